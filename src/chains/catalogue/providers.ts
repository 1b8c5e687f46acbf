import { ChainId, ChainIds, NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "./chains";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "./currencies";
import { nativeCoinId } from "./priceIds";
import type { ChainProviderConfig, ChainRecord, ChainRecordV2 } from "./types";

/** The chains as the network providers know them, without those that they do not serve. */
const forProviders = (chains: ChainRecord[], notServed: number[]): ChainRecordV2[] =>
  chains
    .filter(({ chainId }) => !notServed.includes(chainId))
    .map((chain) => ({
      name: chain.name,
      rpcUrl: chain.rpcUrl,
      chainId: chain.chainId,
      symbol: chain.symbol,
      coin_type: nativeCoinId(chain),
      explorerUrl: chain.explorerUrl,
      tokenStandard: chain.protocol,
      decimals: NATIVE_CURRENCY_BY_CHAIN_ID[chain.chainId]?.decimals ?? 18,
    }));

export const ChainsMainetSupport = forProviders(CHAINS_SUPPORT_MAINET, [
  NonEVMChainId.DOT,
  ChainId.BLAST,
  ChainId.LINEA,
  ChainId.ATLETA_TESTNET,
]);

export const ChainsTestnetSupport = forProviders(CHAINS_SUPPORT_TESTNET, [
  NonEVMChainId.VYC,
  NonEVMChainId.DOT,
  ChainId.ZKSYNC_TESTNET,
  ChainId.SCROLL_TESTNET,
]);

type ChainMap = Readonly<Record<string, ChainRecordV2>>;

const byChainId = (chains: ChainRecordV2[]): ChainMap =>
  Object.fromEntries(chains.map((chain) => [chain.chainId, chain]));

const TEST_NETWORKS: number[] = [ChainIds.ROPSTEN, ChainIds.RINKEBY, ChainIds.GOERLI, ChainIds.BSC_TESTNET];

/** Holds four test networks besides: their ids are no main network's. */
export const MapChainMainet = byChainId([
  ...ChainsMainetSupport,
  ...ChainsTestnetSupport.filter(({ chainId }) => TEST_NETWORKS.includes(chainId)),
]);

export const MapChainTestnet = byChainId(ChainsTestnetSupport);

const provider = (
  chainId: ChainIds,
  rpcUrl: string,
  fallbackRpcUrl: string[] = [],
  apiKeys: string[] = [],
): ChainProviderConfig => ({ chainId, rpcUrl, fallbackRpcUrl, apiKeys: apiKeys.filter(Boolean) });

const [solana = buildConfig.SOLANA_CHAIN, ...furtherSolana] = buildConfig.SOLANA_CHAIN_ALCHEMY;

const reachable = (providers: ChainProviderConfig[]) => providers.filter(({ rpcUrl }) => rpcUrl !== "");

/** Serves the main networks whatever network the app runs on; ZetaChain and Sui have test networks only. */
export const ChainV2Config = {
  evm: reachable([
    provider(ChainIds.ETH, buildConfig.ETHEREUM_CHAIN, [buildConfig.ETHEREUM_CHAIN]),
    provider(ChainIds.BSC_MAINNET, buildConfig.BSC_CHAIN, buildConfig.BSC_PUBLIC_RPC),
    provider(ChainIds.POLYGON, buildConfig.POLYGON_CHAIN, [buildConfig.POLYGON_CHAIN]),
    provider(ChainIds.FANTOM, buildConfig.FANTOM_CHAIN),
    provider(ChainIds.AVAX_MAINNET, buildConfig.AVALANCHE_CHAIN_QUICK_NODE, buildConfig.AVALANCHE_PUBLIC_RPC),
    provider(ChainIds.OPTIMISM, buildConfig.OPTIMISM_CHAIN_QUICK_NODE, buildConfig.OPTIMISM_PUBLIC_RPC),
    provider(ChainIds.ARBITRUM, buildConfig.ARBITRUM_CHAIN_QUICKNODE, buildConfig.ARBITRUM_PUBLIC_RPC),
    provider(ChainIds.BASE, buildConfig.BASE_CHAIN, buildConfig.BASE_PUBLIC_RPC),
    provider(ChainIds.CRONOS, buildConfig.CRONOS_CHAIN),
    provider(ChainIds.ZKSYNC, buildConfig.ZKSYNC_CHAIN),
    provider(ChainIds.SCROLL, buildConfig.SCROLL_CHAIN),
    provider(ChainIds.ZETA_TESTNET, buildConfig.ZETA_CHAIN_TESTNET),
  ]),
  nonEvm: reachable([
    provider(ChainIds.SOLANA, solana, furtherSolana),
    provider(
      ChainIds.TRON,
      buildConfig.TRON_CHAIN,
      [buildConfig.TRON_CHAIN],
      [buildConfig.TRON_API_KEY, buildConfig.TRON_API_KEY_2, buildConfig.TRON_API_KEY_3],
    ),
    provider(
      ChainIds.CARDANO,
      buildConfig.CARDANO_CHAIN,
      [],
      [buildConfig.BLOCKFROST_API_KEY, buildConfig.BLOCKFROST_API_KEY_2, buildConfig.BLOCKFROST_API_KEY_3],
    ),
    provider(ChainIds.SUI, buildConfig.SUI_CHAIN),
  ]),
};
