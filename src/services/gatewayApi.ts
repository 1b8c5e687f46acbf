import type { Action } from "redux";
import { buildConfig } from "~/platform/config";
import { fetchTokenVYNScan, fetchTokenVYNScanSuccess } from "~/store/auth/actions";
import { tokenVYNByAddressSelector } from "~/store/auth/selectors";
import type { RootState } from "~/store/types";
import { apiClient, createClient, introduceApp, type RequestOptions } from "./http";

interface Store {
  dispatch(action: Action): unknown;
  getState(): RootState;
}

let store: Store | undefined;

export const setStoreApiVYN = (next: Store) => {
  store = next;
};

const mainAddress = () => store?.getState().wallet.info?.address ?? "";
const mainLogin = () => (store ? tokenVYNByAddressSelector(mainAddress())(store.getState()) : "");
const options = { timeout: 20_000, headers: { "Cache-Control": "no-cache" } };

/** The maker's scan and platform gateway. A request carries the login of the wallet that is the main one right then. */
export const apiVYNScan = createClient({
  ...options,
  login: mainLogin,
});

apiVYNScan.addMonitor(({ status }) => {
  const address = mainAddress();
  if (status !== 403 || !address) return;
  store?.dispatch(fetchTokenVYNScanSuccess("", address)); // an empty token is none
  store?.dispatch(fetchTokenVYNScan());
});

/**
 * The same gateway for logging in, and for what any wallet of this device asks under its own login. Nothing here touches
 * the main wallet's, and a refusal asks for no new login, which would only be refused again.
 */
const frontDoor = createClient(options);

const as = (token: string): RequestOptions => ({ headers: { Authorization: `Bearer ${token}` } });

export function configApiVYNScan(token: string, baseURL: string) {
  for (const client of [apiVYNScan, frontDoor]) introduceApp(client, baseURL);
  if (token) apiVYNScan.setHeader("token", token);
  else apiVYNScan.deleteHeader("token");
}

/** A transfer on the VYN chain as the gateway tells it. */
export interface VYNEntry {
  extrinsicHash: string;
  from: string;
  to?: string;
  /** In base units. */
  balance?: string;
  /** Milliseconds. */
  createdAt: { blockTime: number };
}

/** A page, counted from 1, of what the main wallet has sent and received on the VYN chain. Its login says whose. */
export const fetchTransactionVYNChainApi = (query: { page: number; size: number; sort_fields: string }) =>
  apiVYNScan.get<{ data?: VYNEntry[] }>("/platform-gateway/api/v1/dashboard/vyc20", query, {
    headers: { Token: mainLogin() },
  });

export interface NotificationEntry {
  id: number;
  /** Both may name wallets by "<address>". */
  title?: string;
  body?: string;
  uri?: string;
}

type Device = { fcm_token: string };

export const authApi = {
  challenge_oauth2: (query: { wallet: string }, options?: RequestOptions) =>
    frontDoor.get<{ nonce?: unknown }>("/auth-service/api/v1/oauth2/authorize/challenge", query, options),
  verify_oauth2: (proof: { wallet: string; signature: string; nonce: string }) =>
    frontDoor.post<{ access_token?: string }>("/auth-service/api/v1/oauth2/token", {
      ...proof,
      algorithm: "ecdsa",
      grant_type: "web3_sign",
      client_id: buildConfig.CLIENT_ID,
    }),
  bindFcm_v2: (device: Device, token: string) => frontDoor.post("/wallet-api/api/v1/device", device, as(token)),
  unBindFcm_v2: (device: Device, token: string) => frontDoor.delete("/wallet-api/api/v1/device", device, as(token)),
  /** A page of what has been published for a wallet, counted from 1, newest first. `token` is the wallet's second login. */
  listNotification: (query: { wallet: string; page: number; size: number }, token: string) =>
    apiVYNScan.get<{ pagination?: { page: number; total_page: number }; page_data?: NotificationEntry[] }>(
      "/r7q/notification/list",
      { ...query, get_total_count: true, sort: "-published_time" },
      { headers: { token } },
    ),
  checkActiveCode: (query: { code: string; imei: string }) => apiClient.get("/airdrop/public/code", query),
  requestAirdrop: (claim: { code: string; imei: string; bep20_address: string; vyc20_address: string }) =>
    apiClient.post<{ airdrop_detail?: object }>("/airdrop/public/airdrop", claim),
};
