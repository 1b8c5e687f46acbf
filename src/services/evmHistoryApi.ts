import { byChainId } from "~/chains/catalogue/all";
import type { ExplorerAccount } from "~/chains/catalogue/chain";
import { randomIndex } from "~/core/texts";
import { buildConfig } from "~/platform/config";
import type { HistoryQuery } from "~/store/reactiveTransaction/paging";
import { type ApiResponse, apiClient } from "./http";

/** A transaction as the explorers of the EVM chains tell it. All figures are texts, amounts are in base units. */
export interface ExplorerTransaction {
  hash: string;
  blockNumber?: string;
  /** The sender's. */
  nonce?: string;
  from: string;
  to: string;
  value: string;
  input: string;
  gasUsed: string;
  gasPrice: string;
  /** Seconds since 1970. */
  timeStamp: string;
  /** "1" is a success and "0" a failure; some explorers leave it empty. */
  txreceipt_status?: string;
  isError?: string;
}

export interface ExplorerTokenTransfer
  extends Pick<ExplorerTransaction, "hash" | "from" | "to" | "value" | "gasUsed" | "gasPrice" | "timeStamp"> {
  contractAddress: string;
  tokenName: string;
  tokenSymbol: string;
  tokenDecimal: string;
}

/** `result` is a text when the explorer refuses: too many requests, or a wrong key. */
type Answer<Entry> = ApiResponse<{ status?: string; result?: Entry[] | string }>;

const keysOf = (account: ExplorerAccount) =>
  [
    buildConfig[`${account}_KEY`],
    buildConfig[`${account}_KEY_2`],
    buildConfig[`${account}_KEY_3`],
    ...buildConfig[`${account}_KEYS`],
  ].filter(Boolean);

/** Explorers cut an account's list there. */
const LONGEST_ANSWER = 10_000;

const addressOf = (url: string) => url.split("?")[0];

/** A chain's explorer, and its keys. */
const EXPLORERS = byChainId(({ explorerApi }) => {
  if (!explorerApi) return undefined;
  const { url, account, keys = account ? keysOf(account) : [] } = explorerApi;
  // One Etherscan account serves all the chains that are asked for at its address.
  const isShared = !keys.length && addressOf(url) === addressOf(buildConfig.ETHERSCAN_API);
  return { url, keys: isShared ? keysOf("ETHERSCAN") : keys };
});

const getApiUrl = (chainId: number) => EXPLORERS[chainId]?.url ?? "";

/** Drawn for each request, so that the keys share the load. Undefined when there is none. */
function getApiKey(chainId: number): string | undefined {
  const { keys = [] } = EXPLORERS[chainId] ?? {};
  return keys[randomIndex(keys.length)];
}

async function ask<Entry>(chainId: number, action: string, query: Record<string, unknown>): Promise<Answer<Entry>> {
  const [url, apikey] = [getApiUrl(chainId), getApiKey(chainId)];
  if (!url || apikey === undefined) return { ok: false };
  return apiClient.get(url, { module: "account", action, startblock: 0, endblock: "latest", apikey, ...query });
}

const pageOf = ({ address, page, offset, sort }: HistoryQuery) => ({ address, page, offset, sort });

/** What happened to a wallet on the EVM chains, from their explorers. Nothing here throws. */
export const evmHistoryApi = {
  /** Some test chains have no explorer that answers questions. */
  knows: (chainId: number) => EXPLORERS[chainId] !== undefined,

  /** The build setting that a chain's explorer lacks. */
  neededKey: (chainId: number) => (EXPLORERS[chainId]?.keys.length === 0 ? "ETHERSCAN_KEY" : undefined),

  /** A page of an account's transactions on a chain. */
  fetchTransactionHistoryChainApi: (query: HistoryQuery) =>
    ask<ExplorerTransaction>(query.chainId, "txlist", pageOf(query)),

  /** A page of an account's transfers of one token. */
  fetchTransactionHistoryContractApi: (query: HistoryQuery) =>
    ask<ExplorerTokenTransfer>(query.chainId, "tokentx", {
      ...pageOf(query),
      contractaddress: query.contractAddress,
    }),

  /** All of an account's transactions on a chain, oldest first; undefined when the explorer does not answer. */
  async fetchFullTransactionHistoryChainApi(
    chainId: number,
    address: string,
  ): Promise<ExplorerTransaction[] | undefined> {
    const known = new Map<string, ExplorerTransaction>();
    for (let startblock = 0; ; ) {
      const { ok, data } = await ask<ExplorerTransaction>(chainId, "txlist", { address, startblock });
      const found = data?.result;
      if (!ok || !Array.isArray(found)) return undefined;
      for (const transaction of found) known.set(transaction?.hash, transaction);
      const last = Number(found.at(-1)?.blockNumber);
      if (found.length < LONGEST_ANSWER || !(last > startblock)) return [...known.values()];
      startblock = last;
    }
  },
};
