import { byChainId } from "./all";

/** Where to turn when a chain's node fails: first one of our own, then a public one. Other chains stay with theirs. */
export const LIST_RPC_ROUND_ROBIN = byChainId(
  ({ furtherNodes }) =>
    furtherNodes && { privateRPC: furtherNodes.own.filter(Boolean), publicRPC: furtherNodes.public },
);

const witnesses = byChainId((chain) => chain.witnesses);

/** All nodes that can be asked for a second opinion on a chain. */
export const nodesFor = (chainId: number): string[] => {
  const { privateRPC = [], publicRPC = [] } = LIST_RPC_ROUND_ROBIN[chainId] ?? {};
  return [...new Set([...privateRPC, ...publicRPC, ...(witnesses[chainId] ?? [])])];
};

export const balanceKeys = byChainId(({ balanceKey }) => balanceKey);
export const historyKeys = byChainId(({ historyKey }) => historyKey);
