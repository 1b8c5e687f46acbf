// Dormant: no screen uses this yet. "Dormant code" in src/README.md says what to read instead.

import { ChainId, ChainIds, NonEVMChainId } from "~/core/chainIds";
import { chains } from "./all";
import type { Chain } from "./chain";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "./chainLists";
import { arbitrum } from "./chains/arbitrum";
import { avalanche } from "./chains/avalanche";
import { base } from "./chains/base";
import { bnb } from "./chains/bnb";
import { cardano } from "./chains/cardano";
import { cronos } from "./chains/cronos";
import { ethereum } from "./chains/ethereum";
import { fantom } from "./chains/fantom";
import { optimism } from "./chains/optimism";
import { polygon } from "./chains/polygon";
import { scroll } from "./chains/scroll";
import { solana } from "./chains/solana";
import { sui } from "./chains/sui";
import { tron } from "./chains/tron";
import { zetaTestnet } from "./chains/zetaTestnet";
import { zkSync } from "./chains/zkSync";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "./coins";
import { nativeCoinId } from "./priceIds";
import type { ChainProviderConfig, ChainRecord, ChainRecordV2 } from "./types";

/** The chains as the network providers know them. */
const forProviders = (chains: ChainRecord[]): ChainRecordV2[] =>
  chains.map((chain) => ({
    name: chain.name,
    rpcUrl: chain.rpcUrl,
    chainId: chain.chainId,
    symbol: chain.symbol,
    coin_type: nativeCoinId(chain),
    explorerUrl: chain.explorerUrl,
    tokenStandard: chain.protocol,
    decimals: NATIVE_CURRENCY_BY_CHAIN_ID[chain.chainId]?.decimals ?? 18,
  }));

/**
 * Having a dormantProvider is enough to count here, even one with a blank rpcUrl, which
 * providersOf below would drop.
 */
const served = new Set(chains.filter(({ dormantProvider }) => dormantProvider).map(({ id }) => id));
/**
 * Test networks are picked by exclusion: one added to CHAINS_SUPPORT_TESTNET appears here unless
 * it is named in this list, while a main network has to carry a dormantProvider. The number[] type
 * lets includes take a plain chain id.
 */
const NOT_SERVED_TESTNETS: number[] = [
  NonEVMChainId.VYC,
  NonEVMChainId.DOT,
  ChainId.ZKSYNC_TESTNET,
  ChainId.SCROLL_TESTNET,
];

/**
 * The node's url comes from the chain record, not from dormantProvider, which only decides whether
 * the chain is in. The order is that of CHAINS_SUPPORT_MAINET.
 */
export const ChainsMainetSupport = forProviders(CHAINS_SUPPORT_MAINET.filter(({ chainId }) => served.has(chainId)));
export const ChainsTestnetSupport = forProviders(
  CHAINS_SUPPORT_TESTNET.filter(({ chainId }) => !NOT_SERVED_TESTNETS.includes(chainId)),
);

type ChainMap = Readonly<Record<string, ChainRecordV2>>;

/**
 * Object keys are text, so chain id 56 is stored under "56"; looking it up by number works too. If
 * two records share an id, the later one wins.
 */
const byChainId = (chains: ChainRecordV2[]): ChainMap =>
  Object.fromEntries(chains.map((chain) => [chain.chainId, chain]));

/**
 * Only narrows ChainsTestnetSupport: an id named here that is absent from that list adds nothing
 * to the map.
 */
const TEST_NETWORKS: number[] = [ChainIds.ROPSTEN, ChainIds.RINKEBY, ChainIds.GOERLI, ChainIds.BSC_TESTNET];

/** Holds four test networks besides: their ids are no main network's. */
export const MapChainMainet = byChainId([
  ...ChainsMainetSupport,
  ...ChainsTestnetSupport.filter(({ chainId }) => TEST_NETWORKS.includes(chainId)),
]);

/**
 * Shares its record objects with ChainsTestnetSupport and, for the test networks held there too,
 * with MapChainMainet, so changing one in place would show in all of them.
 */
export const MapChainTestnet = byChainId(ChainsTestnetSupport);

/**
 * Keeps the order given and drops a chain that has no provider or a blank rpcUrl. Missing
 * fallbacks become an empty list, and blank keys are removed, so ["k1", ""] becomes ["k1"] and a
 * caller going through the keys never meets an empty one.
 */
const providersOf = (chains: Chain[]): ChainProviderConfig[] =>
  chains.flatMap(({ id, dormantProvider: provider }) =>
    provider?.rpcUrl
      ? [
          {
            chainId: id,
            rpcUrl: provider.rpcUrl,
            fallbackRpcUrl: provider.fallbackRpcUrl ?? [],
            apiKeys: (provider.apiKeys ?? []).filter(Boolean),
          },
        ]
      : [],
  );

/** Serves the main networks whatever network the app runs on; ZetaChain and Sui have test networks only. */
export const ChainV2Config = {
  evm: providersOf([
    ethereum,
    bnb,
    polygon,
    fantom,
    avalanche,
    optimism,
    arbitrum,
    base,
    cronos,
    zkSync,
    scroll,
    zetaTestnet,
  ]),
  nonEvm: providersOf([solana, tron, cardano, sui]),
};
