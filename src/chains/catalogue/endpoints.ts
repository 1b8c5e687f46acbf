import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

interface ChainEndpoints {
  privateRPC: string[];
  publicRPC: string[];
}

const endpoints = (publicRPC: string[], ...privateRPC: string[]): ChainEndpoints => ({
  privateRPC: privateRPC.filter(Boolean),
  publicRPC,
});

/** Where to turn when a chain's node fails: first one of our own, then a public one. Other chains have a single node. */
export const LIST_RPC_ROUND_ROBIN: Readonly<Record<number, ChainEndpoints>> = {
  [ChainId.BSCMAINNET]: endpoints(buildConfig.BSC_PUBLIC_RPC, buildConfig.BSC_CHAIN, buildConfig.BSC_CHAIN_QUICKNODE),
  [ChainId.ETH]: endpoints(
    buildConfig.ETHEREUM_PUBLIC_RPC,
    buildConfig.ETHEREUM_CHAIN,
    buildConfig.ETHEREUM_CHAIN_QUICKNODE,
  ),
  [ChainId.MATIC]: endpoints(
    buildConfig.POLYGON_PUBLIC_RPC,
    buildConfig.POLYGON_CHAIN,
    buildConfig.POLYGON_CHAIN_QUICKNODE,
  ),
  [ChainId.FANTOM]: endpoints(buildConfig.FANTOM_PUBLIC_RPC, buildConfig.FANTOM_CHAIN_QUICKNODE),
  [ChainId.AVAXMAINNET]: endpoints(buildConfig.AVALANCHE_PUBLIC_RPC, buildConfig.AVALANCHE_CHAIN_QUICK_NODE),
  [ChainId.OPTIMISM]: endpoints(buildConfig.OPTIMISM_PUBLIC_RPC, buildConfig.OPTIMISM_CHAIN_QUICK_NODE),
  [ChainId.CRONOS]: endpoints(buildConfig.CRONOS_PUBLIC_RPC),
  [ChainId.BSCTESTNET]: endpoints(buildConfig.BSC_TESTNET_PUBLIC_RPC),
  [NonEVMChainId.SOL]: endpoints(buildConfig.SOLANA_PUBLIC_RPC),
};
