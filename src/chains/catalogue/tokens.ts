import { buildConfig } from "~/platform/config";
import type { Chain, ListedToken } from "./chain";
import { arbitrum } from "./chains/arbitrum";
import { avalanche } from "./chains/avalanche";
import { base } from "./chains/base";
import { blast } from "./chains/blast";
import { bnb } from "./chains/bnb";
import { bnbTestnet } from "./chains/bnbTestnet";
import { cronos } from "./chains/cronos";
import { ethereum } from "./chains/ethereum";
import { fantom } from "./chains/fantom";
import { optimism } from "./chains/optimism";
import { polygon } from "./chains/polygon";
import { rinkeby } from "./chains/rinkeby";
import { scroll } from "./chains/scroll";
import { solana } from "./chains/solana";
import { tron } from "./chains/tron";
import { zkSync } from "./chains/zkSync";
import type { ContractRecordV3, SmartContractRecord } from "./types";

/** The default tokens of some chains. A maker's token whose contract this build does not know is left out. */
const tokensOf = (chains: Chain[]): SmartContractRecord[] =>
  chains.flatMap(({ id: chainId, tokens = [] }) =>
    tokens
      .filter(({ address }) => address !== "")
      .map(({ priceId: _, ...token }) => ({
        chainId,
        // As `constructTokenId` makes it: these addresses have their checksum, and to hash them would hold the start up.
        id: `${chainId}_${token.address}`,
        balance: "0",
        description: "",
        ...token,
      })),
  );

export const SMART_CONTRACTS_MAINET = tokensOf([
  ethereum,
  bnb,
  polygon,
  fantom,
  avalanche,
  optimism,
  arbitrum,
  cronos,
  solana,
  tron,
  base,
  zkSync,
  scroll,
  blast,
]);

export const SMART_CONTRACTS_TESTNET = tokensOf([rinkeby, bnbTestnet]);

type Row = Pick<ListedToken, "symbol" | "name" | "decimal"> & Partial<SmartContractRecord> & { priceId: string };

/** The second generation's record. Its address and id follow from the price id, which keeps the address as listed. */
function secondGeneration({ id: chainId }: Chain, row: Row): ContractRecordV3[] {
  const { priceId: token_id, symbol, name, decimal, url = buildConfig.WEBSITE_URL } = row;
  const listed = token_id.slice(token_id.indexOf("_t") + 2);
  if (!listed) return [];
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

const firstOf = (chain: Chain) =>
  (chain.tokens ?? []).flatMap(({ priceId, ...token }) =>
    priceId ? secondGeneration(chain, { ...token, priceId }) : [],
  );
const laterOf = (chain: Chain) => (chain.dormantTokens ?? []).flatMap((token) => secondGeneration(chain, token));

export const WhiteListContractMainet = [
  ...[ethereum, bnb, polygon, fantom, avalanche, optimism, arbitrum, cronos, solana, tron].flatMap((chain) => [
    ...firstOf(chain),
    ...laterOf(chain),
  ]),
  ...laterOf(bnbTestnet),
  ...[base, zkSync, scroll].flatMap(firstOf),
];

export const WhiteListContractTestnet = firstOf(bnbTestnet);
