import { type Hex, parseEther, parseTransaction, toHex } from "viem";
import { generatePrivateKey, privateKeyToAccount } from "viem/accounts";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { keychainStorage } from "~/wallet/keychain";
import { startSandbox } from "../../../sandbox/main";
import type { Trouble } from "../../../sandbox/weather";
import { IAppContract } from "./token";
import { tools } from "./tools";
import { IAppWallet } from "./wallet";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

// A world of its own for this file. The second endpoint of BNB Smart Chain serves Ethereum, by somebody's mistake.
const url = await vi.hoisted(async () => {
  const { freePort } = await import("../../../scripts/lib/freePort.mjs");
  const address = `http://127.0.0.1:${await freePort()}`;
  process.env.EXPO_PUBLIC_SANDBOX_URL = address;
  process.env.EXPO_PUBLIC_BSC_CHAIN_QUICKNODE = `${address}/rpc/1~mistaken`;
  return address;
});

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
beforeAll(async () => {
  sandbox = await startSandbox(Number(new URL(url).port));
}, 60_000);
afterAll(() => sandbox.stop());

const TICKET = "0x0100000000000000000000000000000000000001";
const SAND = "0x0100000000000000000000000000000000000002";
const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";

const weather = (...troubles: Trouble[]) =>
  fetch(`${url}/control/weather/`, { method: "PUT", body: JSON.stringify({ troubles }) });

const node = async (method: string, ...params: unknown[]) => {
  const body = JSON.stringify({ jsonrpc: "2.0", id: 1, method, params });
  const { result } = await fetch(`${url}/control/chain/1`, { method: "POST", body }).then((answer) => answer.json());
  return result;
};

const walletOf = (address: string) => ({ address, name: address }) as WalletInfo;

test("probe", async () => {
  const key = generatePrivateKey();
  const { address } = privateKeyToAccount(key);
  await keychainStorage.storageSensitiveWallet(address, JSON.stringify({ mnemonic: "", privatekey: key }));
  const { store } = await createTestStore({ state: { wallet: { info: walletOf(address) } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  expect(await wallet.connectProviderNetwork(walletOf(address))).toBe(true);
  const t0 = Date.now();
  console.log(await wallet.readBalances(1, [`1_${TICKET}`, `1_${SAND}`, `1_${USDT}`]), Date.now() - t0);
  const hash = await wallet.sendTransaction(1, "0x00000000000000000000000000000000000000aa", "1.5");
  console.log(hash, Date.now() - t0);
  await vi.waitFor(() => expect(JSON.stringify(store.getState().reactiveTransaction)).toContain("successful"), 20000);
  console.log(JSON.stringify(store.getState().reactiveTransaction, null, 1), Date.now() - t0);
}, 60000);
