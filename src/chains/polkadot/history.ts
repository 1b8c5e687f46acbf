import type { Network } from "~/chains/catalogue/types";
import { NonEVMChainId } from "~/core/chainIds";
import { drawKey } from "~/core/texts";
import type { Outcome } from "~/payments/types";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";
import type { HistoryPage, HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { readPage } from "../substrate/pages";
import { fromBigAmount } from "./units";

const { SUBSCAN_POLKADOT_API, SUBSCAN_API_KEY, SUBSCAN_API_KEY_2, SUBSCAN_API_KEY_3 } = buildConfig;
const { SUBSCAN_ROCOCO_API, SUBSCAN_API_KEY_TESTNET } = buildConfig;

const explorers: Record<Network, { subscanApiUrl: string; keys: string[] }> = {
  mainet: { subscanApiUrl: SUBSCAN_POLKADOT_API, keys: [SUBSCAN_API_KEY, SUBSCAN_API_KEY_2, SUBSCAN_API_KEY_3] },
  testnet: { subscanApiUrl: SUBSCAN_ROCOCO_API, keys: [SUBSCAN_API_KEY_TESTNET] },
};

/** The explorer's ids of the networks' coins. Symbols are no proof: any asset may use the coin's. */
const COINS: Record<Network, string> = { mainet: "DOT", testnet: "ROC" };

/** The explorer's record of a payment. The amount is in whole coins, the fee in base units, the time in seconds. */
interface Entry {
  from: string;
  to: string;
  amount: string;
  fee: string;
  block_timestamp: number;
  hash: string;
  success: boolean;
  /** Missing when the chain has no other assets. */
  asset_unique_id?: string;
}

interface Extrinsic {
  fee?: string;
  success?: boolean;
  finalized?: boolean;
  block_timestamp?: number;
}

/** The HTTP status is always 200. The explorer's own code is 0 for a success. */
type Answer<Data> = { code?: number; data?: Data | null };

/** For one request. */
export const getApiKey = (network: Network) => drawKey(explorers[network].keys);

function ask<Data>(network: Network, path: string, question: object) {
  const headers = { "X-API-Key": getApiKey(network) };
  return apiClient.post<Answer<Data>>(`${explorers[network].subscanApiUrl}${path}`, question, { headers });
}

/** A page of an account's payments, counted from 0. */
export const getTransferHistory = (network: Network, query: { page: number; row: number; address: string }) =>
  ask<{ transfers?: Entry[] | null }>(network, "/api/v2/scan/transfers", query);

export const getExtrinsicByHash = (network: Network, hash: string) =>
  ask<Extrinsic>(network, "/api/scan/extrinsic", { hash });

function readEntry(network: Network, entry: Entry): TrackedTransaction {
  const time = entry.block_timestamp * 1000;
  return {
    id: entry.hash,
    hashes: [entry.hash],
    from: entry.from,
    to: entry.to,
    value: entry.amount,
    fee: fromBigAmount(network, entry.fee),
    createdTime: time,
    blockTime: time,
    chainId: NonEVMChainId.DOT,
    status: entry.success ? "successful" : "failed",
  };
}

/** A page of an account's payments in the coin, newest first. Throws when the explorer does not answer. */
export async function readHistory(network: Network, address: string, query: HistoryQuery): Promise<HistoryPage> {
  const entries = await readPage(query, async (page, row) => {
    const { ok, status, data } = await getTransferHistory(network, { page, row, address });
    if (!ok || data?.code !== 0) throw new Error(`Polkadot's explorer does not tell: ${status} ${data?.code}`);
    return data.data?.transfers ?? [];
  });
  const own = entries.filter(({ asset_unique_id: asset }) => !asset || asset === COINS[network]);
  return { transactions: own.map((entry) => readEntry(network, entry)), found: entries.length };
}

/** Undefined when the explorer does not know the final outcome. */
export async function lookUp(network: Network, hash: string): Promise<Outcome | undefined> {
  const { ok, data } = await getExtrinsicByHash(network, hash);
  const found = ok && data?.code === 0 ? data.data : undefined;
  if (typeof found?.success !== "boolean" || found.finalized === false) return undefined;
  return {
    status: found.success ? "successful" : "failed",
    blockTime: found.block_timestamp && found.block_timestamp * 1000,
    fee: found.fee && fromBigAmount(network, found.fee),
  };
}
