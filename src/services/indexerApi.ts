import { buildConfig } from "~/platform/config";
import { createClient, introduceApp } from "./http";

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
