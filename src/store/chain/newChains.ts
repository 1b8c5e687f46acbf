import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET, WHITELIST_CHAINS } from "~/chains/catalogue/chainLists";
import type { Network } from "~/chains/catalogue/types";
import type { ChainState } from "./state";

/**
 * The chains that an update of the app has brought to a network. They start switched off, except those that most people use.
 * On a network that is opened for the first time none is new: there each wallet has had its choice since it was made.
 */
export function newChains({ chains, seen }: Pick<ChainState, "chains" | "seen">, network: Network) {
  const lists = [CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET];
  const [own = [], other = []] = network === "mainet" ? lists : lists.reverse();
  // The list is empty after a switch of the network.
  const known = new Set(chains.length ? chains.map(({ chainId }) => chainId) : seen);
  const isOnBoth = (id: number) => other.some(({ chainId }) => chainId === id);
  if (!own.some(({ chainId }) => known.has(chainId) && !isOnBoth(chainId))) return [];
  return own.filter(({ chainId }) => !WHITELIST_CHAINS[chainId] && !known.has(chainId));
}
