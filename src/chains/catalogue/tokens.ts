import type { Chain } from "./chain";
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
import type { SmartContractRecord } from "./types";

/** The default tokens of some chains. A maker's token whose contract this build does not know is left out. */
const tokensOf = (chains: Chain[]): SmartContractRecord[] =>
  chains.flatMap(({ id: chainId, tokens = [] }) =>
    tokens
      .filter(({ address }) => address !== "")
      .map((token) => ({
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
