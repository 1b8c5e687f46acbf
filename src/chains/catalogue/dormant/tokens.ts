/*
 * Builds two flat lists of token records once, as the module loads. Each chain's own tokens are
 * matched by address against a fixed set of price ids, and a match is turned into a record
 * carrying both the chain's id and the price id. The VUZ rows skip the matching and are written
 * out by hand. A token whose contract address is blank in this build yields no record.
 */
import { buildConfig } from "~/platform/config";
import type { Chain, ListedToken } from "../chain";
import { arbitrum } from "../chains/arbitrum";
import { avalanche } from "../chains/avalanche";
import { base } from "../chains/base";
import { bnb } from "../chains/bnb";
import { bnbTestnet } from "../chains/bnbTestnet";
import { cronos } from "../chains/cronos";
import { ethereum } from "../chains/ethereum";
import { fantom } from "../chains/fantom";
import { optimism } from "../chains/optimism";
import { polygon } from "../chains/polygon";
import { scroll } from "../chains/scroll";
import { solana } from "../chains/solana";
import { tron } from "../chains/tron";
import { zkSync } from "../chains/zkSync";
import { VUZ_TOKEN, VYN_TOKEN } from "../makersTokens";
import type { ContractRecordV3 } from "../types";

/** The price ids of the default tokens that the second generation of records has as well. */
const PRICE_IDS = [
  "c60_t0xdAC17F958D2ee523a2206206994597C13D831ec7",
  "c9006_t0x55d398326f99059ff775485246999027b3197955",
  "c9006_t0xe9e7cea3dedca5984780bafc599bd69add087d56",
  `c9006_t${VYN_TOKEN}`,
  "c966_t0xc2132d05d31c914a87c6611c10748aeb04b58e8f",
  "c1007_t0x049d68029688eAbF473097a2fC38ef61633A3C7A",
  "c9005_t0xc7198437980c041c805a1edcba50c1ce5db95118",
  "c614_t0x4200000000000000000000000000000000000042",
  "c614_t0x94b008aa00579c1307b0ef2c499ad98a8ce58e58",
  "c9001_t0xfd086bc7cd5c481dcc9c85ebe478a1c0b69fcbb9",
  "c614_t0xd9aAEc86B65D86f6A7B5B1b0c42FFA531710b6CA",
  "c394_t0x66e428c3f67a68878562e79a0234c1f83c208770",
  "c501_tEs9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB",
  "c195_tTR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t",
  "c195_tTPYmHEhy5n8TCEfYGqW2rPxsghSfzghPDn",
  "c804_t0x3355df6d4c9c3035724fd0e3914de96a5a83aaf4",
  "c534352_t0xf55BEC9cafDbE8730f096Aa55dad6D22d44099Df",
  "c9006_t0x6ce8da28e2f864420840cf74474eff5fd80e65b8",
  "c9006_t0xd66c6b4f0be8ce5b39d52e0fd1344c389929b378",
  `c9006_t${buildConfig.VYN_TOKEN_BSC_TESTNET.toLowerCase()}`,
];

/**
 * Cuts after the first "_t", so "c195_tTR7N…" gives "TR7N…". A price id built from a blank
 * setting, "c9006_t", gives "".
 */
const addressIn = (priceId: string) => priceId.slice(priceId.indexOf("_t") + 2);

type Row = Pick<ListedToken, "symbol" | "name" | "decimal"> & Partial<ListedToken>;

/** Its address and id follow from the price id, which keeps the address as listed. */
function secondGeneration({ id: chainId }: Chain, row: Row, token_id: string): ContractRecordV3[] {
  // The default fills only the record's url. The description below tests row.url itself, so a row
  // without a url gets the website's address but a blank description.
  const { symbol, name, decimal, url = buildConfig.WEBSITE_URL } = row;
  const listed = addressIn(token_id);
  // Returning an empty array lets callers spread or flatten the result without a check.
  if (!listed) return [];
  // The id takes this spelling on every chain, the address only where the chain id is above zero.
  // Base58 addresses such as Solana's change meaning with letter case, so they must stay as
  // listed.
  const lowerCase = listed.toLowerCase();
  return [
    {
      address: chainId > 0 ? lowerCase : listed,
      chainId,
      decimal,
      // Only the maker's token has kept its description.
      description: row.url === buildConfig.WEBSITE_URL ? (row.description ?? "") : "",
      id: `${chainId}_t${lowerCase}`,
      logo: "url" in row ? row.logo : buildConfig.VYN_TOKEN_LOGO_URL,
      name,
      symbol,
      token_id,
      url,
    },
  ];
}

const listedOn = (chain: Chain) =>
  (chain.tokens ?? []).flatMap((token) => {
    // Only addresses are compared; the chain number in front of "_t" plays no part and may differ
    // from chain.id. Both sides are lowered because the price ids mix letter cases.
    const priceId = PRICE_IDS.find((id) => addressIn(id).toLowerCase() === token.address.toLowerCase());
    return priceId ? secondGeneration(chain, token, priceId) : [];
  });

/**
 * The spreads fix the order of the records: chains as written here, and within a chain the order
 * of its own tokens, not that of the price ids.
 */
export const WhiteListContractMainet = [
  ...[ethereum, bnb].flatMap(listedOn),
  ...secondGeneration(bnb, { symbol: "VUZ", name: "VUZ Coin", decimal: 18 }, `c9006_t${VUZ_TOKEN}`),
  ...[polygon, fantom, avalanche, optimism, arbitrum, cronos, solana, tron].flatMap(listedOn),
  ...secondGeneration(
    bnbTestnet,
    { symbol: "VUZ", name: "VUZ", decimal: 18 },
    `c9006_t${buildConfig.VUZ_TOKEN_BSC_TESTNET.toLowerCase()}`,
  ),
  ...[base, zkSync, scroll].flatMap(listedOn),
];

export const WhiteListContractTestnet = listedOn(bnbTestnet);
