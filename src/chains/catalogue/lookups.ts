import { isChainId, NonEVMChainId } from "~/core/chainIds";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET, MAIN_EVM_CHAIN_IDS } from "./chainLists";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "./coins";
import { chainConfigs } from "./labels";
import type { ChainExplorerConfig } from "./types";

/** In the order asked; chains without a config are left out. */
export const mapChainIdsToConfigs = (chainIds: number[]): ChainExplorerConfig[] =>
  chainIds.map((id) => chainConfigs[id]).filter((config) => config !== undefined);

/** Whether an address stands for the chain's own coin: an empty one does, and so does the coin's short name. */
export const isNativeToken = (address = "", chainId?: number): boolean =>
  address === "" ||
  (chainId !== undefined && address.toLowerCase() === NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.address.toLowerCase());

// Agreed names that nothing in the app calls

/** "https://node.example:8545/key?x" → "node.example:8545/key" */
function hostAndPath(url: string) {
  try {
    const { host, pathname } = new URL(url);
    return host + pathname;
  } catch {
    return "";
  }
}

const KNOWN_BY_NODE: number[] = [
  ...MAIN_EVM_CHAIN_IDS,
  NonEVMChainId.SOL,
  NonEVMChainId.ADA,
  NonEVMChainId.DOT,
  NonEVMChainId.TRON,
  NonEVMChainId.VYC,
];

/** Which chain a node serves, by its host and path. */
export const CHAIN_RPC_TO_CHAIN_ID: Readonly<Record<string, number>> = Object.fromEntries(
  [...CHAINS_SUPPORT_MAINET, ...CHAINS_SUPPORT_TESTNET]
    .filter(({ chainId }) => KNOWN_BY_NODE.includes(chainId))
    .map(({ rpcUrl, chainId }) => [hostAndPath(rpcUrl), chainId]),
);

/** A wallet names the chains it hides by their nodes; these are the ids of those that a node can name. */
export function getDisabledChainIds(rpcUrls: string[]): number[] {
  const ids = rpcUrls.map((url) => CHAIN_RPC_TO_CHAIN_ID[hostAndPath(url)]).filter((id) => id !== undefined);
  return [...new Set(ids)];
}

/** For comparing: EVM addresses mean the same in any letter case, the others do not. */
export const getTokenAddress = (address: string, chainId: number): string =>
  isChainId(chainId) ? address.toLowerCase() : address;
