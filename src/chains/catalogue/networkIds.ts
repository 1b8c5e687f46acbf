import { ChainId } from "~/core/chainIds";

// Blast was filed under 238 before its network was known. Stored keys keep that number; nodes and pages use the real one.
const BLAST_NETWORK_ID = 81457;

/** The id to sign with and to show to web pages, for a chain id of ours. */
export const toNetworkId = (chainId: number) => (chainId === ChainId.BLAST ? BLAST_NETWORK_ID : chainId);

/** The chain id of ours for an id that a node or a web page names. To them 238 is another network, which we lack. */
export const fromNetworkId = (networkId: number) => {
  if (networkId === ChainId.BLAST) return undefined;
  return networkId === BLAST_NETWORK_ID ? ChainId.BLAST : networkId;
};
