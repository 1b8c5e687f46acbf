import { LIST_CHAIN_SUPPORT_NFT } from "~/chains/catalogue/chainLists";
import { buildConfig } from "~/platform/config";
import { type ApiResponse, createClient, introduceApp } from "./http";

const { MORALIS_API_URL } = buildConfig;
const keys = [
  buildConfig.MORALIS_API_KEY_1,
  buildConfig.MORALIS_API_KEY_2,
  buildConfig.MORALIS_API_KEY_3,
  buildConfig.MORALIS_API_KEY_4,
].filter(Boolean);

/** Knows which tokens and NFTs an account holds on the EVM chains. */
export const apiMoralis = createClient({ timeout: 20_000, headers: { "Cache-Control": "no-cache" } });

/** Draws one of the keys, so that they share the load. */
export function configApiMoralisScan() {
  introduceApp(apiMoralis, MORALIS_API_URL);
  apiMoralis.setHeader("X-API-Key", keys[Math.floor(Math.random() * keys.length)] ?? "");
}
configApiMoralisScan();

export interface IndexedToken {
  token_address: string;
  symbol: string;
  decimals: number;
  logo?: string | null;
  possible_spam?: boolean;
}

export const fetchHeldTokens = (address: string, chain: string) =>
  apiMoralis.get<IndexedToken[]>(`/api/v2.2/${address}/erc20`, { chain });

/** An NFT as the indexer lists it; texts from outside, some of them missing. */
export interface NFTListItem {
  token_address: string;
  /** In decimal digits. */
  token_id: string;
  token_uri?: string | null;
  /** The document at `token_uri`, as the indexer has read it. */
  metadata?: string | object | null;
  contract_type: string;
  symbol?: string | null;
  name?: string | null;
  /** In base units. */
  amount?: string | null;
}

export interface NFTListPage {
  /** Leads to the next page; empty on the last one. */
  cursor?: string | null;
  result: NFTListItem[];
}

/** One page of the NFTs that an account holds. Fails without a question for a chain that the indexer does not know. */
export async function getNFTEvmByAddress({
  address,
  chain,
  cursor,
}: {
  address: string;
  chain: number;
  cursor?: string;
}) {
  const name = LIST_CHAIN_SUPPORT_NFT[chain];
  const none: ApiResponse<NFTListPage> = { ok: false, data: { cursor: "", result: [] } };
  if (!name) return none;
  return apiMoralis.get<NFTListPage>(`/api/v2/${address}/nft?chain=${name}&format=decimal&limit=100`, { cursor });
}
