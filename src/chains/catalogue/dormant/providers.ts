/*
 * Prepares the chain lists and node settings that network providers take. The evm and nonEvm lists
 * have two uses: their ids decide which main networks are listed, and withNode turns them into
 * ChainV2Config. Test networks are instead chosen by leaving some out. All of it is computed in
 * order as the module loads.
 */
import { ChainId, ChainIds, NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "../chainLists";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "../coins";
import { nativeCoinId } from "../priceIds";
import type { ChainProviderConfig, ChainRecord, ChainRecordV2 } from "../types";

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
 * Only the id and the node address are required; withNode fills in missing fallback nodes and
 * keys.
 */
type Provider = Partial<ChainProviderConfig> & Pick<ChainProviderConfig, "chainId" | "rpcUrl">;

const evm: Provider[] = [
  { chainId: ChainId.ETH, rpcUrl: buildConfig.ETHEREUM_CHAIN, fallbackRpcUrl: [buildConfig.ETHEREUM_CHAIN] },
  { chainId: ChainId.BSCMAINNET, rpcUrl: buildConfig.BSC_CHAIN, fallbackRpcUrl: buildConfig.BSC_PUBLIC_RPC },
  { chainId: ChainId.MATIC, rpcUrl: buildConfig.POLYGON_CHAIN, fallbackRpcUrl: [buildConfig.POLYGON_CHAIN] },
  { chainId: ChainId.FANTOM, rpcUrl: buildConfig.FANTOM_CHAIN },
  {
    chainId: ChainId.AVAXMAINNET,
    rpcUrl: buildConfig.AVALANCHE_CHAIN_QUICK_NODE,
    fallbackRpcUrl: buildConfig.AVALANCHE_PUBLIC_RPC,
  },
  {
    chainId: ChainId.OPTIMISM,
    rpcUrl: buildConfig.OPTIMISM_CHAIN_QUICK_NODE,
    fallbackRpcUrl: buildConfig.OPTIMISM_PUBLIC_RPC,
  },
  {
    chainId: ChainId.ARBITRUM,
    rpcUrl: buildConfig.ARBITRUM_CHAIN_QUICKNODE,
    fallbackRpcUrl: buildConfig.ARBITRUM_PUBLIC_RPC,
  },
  { chainId: ChainId.BASE, rpcUrl: buildConfig.BASE_CHAIN, fallbackRpcUrl: buildConfig.BASE_PUBLIC_RPC },
  { chainId: ChainId.CRONOS, rpcUrl: buildConfig.CRONOS_CHAIN },
  { chainId: ChainId.ZKSYNC, rpcUrl: buildConfig.ZKSYNC_CHAIN },
  { chainId: ChainId.SCROLL, rpcUrl: buildConfig.SCROLL_CHAIN },
  { chainId: ChainId.ZETA_TESTNET, rpcUrl: buildConfig.ZETA_CHAIN_TESTNET },
];

/**
 * The first Alchemy address becomes the main node and the rest its fallbacks: [a, b, c] gives a
 * and [b, c]. An empty list gives SOLANA_CHAIN and no fallbacks.
 */
const [solanaUrl = buildConfig.SOLANA_CHAIN, ...furtherSolanaUrls] = buildConfig.SOLANA_CHAIN_ALCHEMY;
const nonEvm: Provider[] = [
  { chainId: NonEVMChainId.SOL, rpcUrl: solanaUrl, fallbackRpcUrl: furtherSolanaUrls },
  {
    chainId: NonEVMChainId.TRON,
    rpcUrl: buildConfig.TRON_CHAIN,
    fallbackRpcUrl: [buildConfig.TRON_CHAIN],
    apiKeys: [buildConfig.TRON_API_KEY, buildConfig.TRON_API_KEY_2, buildConfig.TRON_API_KEY_3],
  },
  {
    chainId: NonEVMChainId.ADA,
    rpcUrl: buildConfig.CARDANO_CHAIN,
    apiKeys: [buildConfig.BLOCKFROST_API_KEY, buildConfig.BLOCKFROST_API_KEY_2, buildConfig.BLOCKFROST_API_KEY_3],
  },
  { chainId: ChainIds.SUI, rpcUrl: buildConfig.SUI_CHAIN },
];

/**
 * Uses the lists before withNode filters them, so a chain counts here even if its rpcUrl is empty.
 */
const served = new Set([...evm, ...nonEvm].map(({ chainId }) => chainId));
/**
 * A test network missing from this list is offered, whereas a main network must be in evm or
 * nonEvm to appear.
 */
const NOT_SERVED_TESTNETS: number[] = [
  NonEVMChainId.VYC,
  NonEVMChainId.DOT,
  ChainId.ZKSYNC_TESTNET,
  ChainId.SCROLL_TESTNET,
];

export const ChainsMainetSupport = forProviders(CHAINS_SUPPORT_MAINET.filter(({ chainId }) => served.has(chainId)));
export const ChainsTestnetSupport = forProviders(
  CHAINS_SUPPORT_TESTNET.filter(({ chainId }) => !NOT_SERVED_TESTNETS.includes(chainId)),
);

type ChainMap = Readonly<Record<string, ChainRecordV2>>;

/**
 * A later chain replaces an earlier one with the same id, so the order of the spread lists matters
 * if ids ever overlap.
 */
const byChainId = (chains: ChainRecordV2[]): ChainMap =>
  Object.fromEntries(chains.map((chain) => [chain.chainId, chain]));

const TEST_NETWORKS: number[] = [ChainIds.ROPSTEN, ChainIds.RINKEBY, ChainIds.GOERLI, ChainIds.BSC_TESTNET];

/** Holds four test networks besides: their ids are no main network's. */
export const MapChainMainet = byChainId([
  ...ChainsMainetSupport,
  ...ChainsTestnetSupport.filter(({ chainId }) => TEST_NETWORKS.includes(chainId)),
]);

export const MapChainTestnet = byChainId(ChainsTestnetSupport);

/**
 * Drops providers without a node address, then removes empty keys while keeping their order: [k1,
 * "", k3] becomes [k1, k3]. Fallback addresses pass through unfiltered.
 */
const withNode = (providers: Provider[]): ChainProviderConfig[] =>
  providers
    .filter(({ rpcUrl }) => rpcUrl)
    .map(({ apiKeys = [], fallbackRpcUrl = [], ...provider }) => ({
      ...provider,
      fallbackRpcUrl,
      apiKeys: apiKeys.filter(Boolean),
    }));

/** Serves the main networks whatever network the app runs on; ZetaChain and Sui have test networks only. */
export const ChainV2Config = { evm: withNode(evm), nonEvm: withNode(nonEvm) };
