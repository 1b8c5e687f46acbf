import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { HistoryQuery } from "~/store/transaction/paging";
import { type ApiResponse, apiClient } from "./http";

/** A transaction as the explorers of the EVM chains tell it. All figures are texts, amounts are in base units. */
export interface ExplorerTransaction {
  hash: string;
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

interface Explorer {
  url: string;
  /** One is drawn for each request. Without any, no request is made. */
  keys: string[];
}

type Account =
  "ETHERSCAN" | "BSCSCAN" | "POLYGONSCAN" | "ARBISCAN" | "OPETHERSCAN" | "CRONOSCAN" | "FTMSCAN" | "SNOWTRACE";

const keysOf = (name: Account) =>
  [
    buildConfig[`${name}_KEY`],
    buildConfig[`${name}_KEY_2`],
    buildConfig[`${name}_KEY_3`],
    ...buildConfig[`${name}_KEYS`],
  ].filter(Boolean);

const addressOf = (url: string) => url.split("?")[0];

/** One Etherscan account serves all the chains that are asked for at its address. */
const explorer = (url: string, keys: string[]): Explorer => ({
  url,
  keys: keys.length || addressOf(url) !== addressOf(buildConfig.ETHERSCAN_API) ? keys : keysOf("ETHERSCAN"),
});
const withAccount = (name: Account) => explorer(buildConfig[`${name}_API`], keysOf(name));
/** Wants no key, but its parameter. */
const withoutAccount = (url: string): Explorer => ({ url, keys: [""] });

const EXPLORERS: Readonly<Record<number, Explorer>> = {
  [ChainId.ETH]: withAccount("ETHERSCAN"),
  [ChainId.ROPSTEN]: explorer(buildConfig.ROPSTEN_ETHERSCAN_API, keysOf("ETHERSCAN")),
  [ChainId.RINKEBY]: explorer(buildConfig.RINKEBY_ETHERSCAN_API, keysOf("ETHERSCAN")),
  [ChainId.BSCMAINNET]: withAccount("BSCSCAN"),
  [ChainId.BSCTESTNET]: explorer(buildConfig.BSCSCAN_TESTNET_API, keysOf("BSCSCAN")),
  [ChainId.MATIC]: withAccount("POLYGONSCAN"),
  [ChainId.ARBITRUM]: withAccount("ARBISCAN"),
  [ChainId.OPTIMISM]: withAccount("OPETHERSCAN"),
  [ChainId.CRONOS]: withAccount("CRONOSCAN"),
  [ChainId.FANTOM]: withAccount("FTMSCAN"),
  [ChainId.AVAXMAINNET]: withAccount("SNOWTRACE"),
  [ChainId.BASE]: explorer(buildConfig.BASESCAN_API, buildConfig.BASESCAN_KEYS),
  [ChainId.SCROLL]: explorer(buildConfig.SCROLLSCAN_API, buildConfig.SCROLLSCAN_KEYS),
  [ChainId.BLAST]: explorer(buildConfig.BLASTSCAN_API, buildConfig.BLASTSCAN_KEYS),
  [ChainId.LINEA]: explorer(buildConfig.LINEASCAN_API, buildConfig.LINEASCAN_KEYS),
  [ChainId.ZKSYNC]: withoutAccount(buildConfig.ZKSYNC_EXPLORER_API),
  [ChainId.ZETA_TESTNET]: withoutAccount(buildConfig.ZETA_EXPLORER_API),
};

/** Where a chain's explorer answers; "" without one. */
const getApiUrl = (chainId: number) => EXPLORERS[chainId]?.url ?? "";

/** Any of a chain's keys, so that they share the load. */
function getApiKey(chainId: number) {
  const { keys = [] } = EXPLORERS[chainId] ?? {};
  return keys[Math.floor(Math.random() * keys.length)];
}

async function ask<Entry>(chainId: number, action: string, query: Record<string, unknown>): Promise<Answer<Entry>> {
  const [url, apikey] = [getApiUrl(chainId), getApiKey(chainId)];
  if (!url || apikey === undefined) return { ok: false };
  return apiClient.get(url, { module: "account", action, startblock: 0, endblock: "latest", apikey, ...query });
}

const pageOf = ({ address, page, offset, sort }: HistoryQuery) => ({ address, page, offset, sort });

/** What happened to a wallet, from the chains' explorers. Nothing here throws. */
export const transactionHistoryApi = {
  /** A page of an account's transactions on a chain. */
  fetchTransactionHistoryChainApi: (query: HistoryQuery) =>
    ask<ExplorerTransaction>(query.chainId, "txlist", pageOf(query)),

  /** A page of an account's transfers of one token. */
  fetchTransactionHistoryContractApi: (query: HistoryQuery) =>
    ask<ExplorerTokenTransfer>(query.chainId, "tokentx", {
      ...pageOf(query),
      contractaddress: query.contractAddress,
    }),

  /** All of an account's transactions on a chain; empty when the explorer does not tell. */
  async fetchFullTransactionHistoryChainApi(chainId: number, address: string): Promise<ExplorerTransaction[]> {
    const { ok, data } = await ask<ExplorerTransaction>(chainId, "txlist", { address });
    return ok && Array.isArray(data?.result) ? data.result : [];
  },
};
