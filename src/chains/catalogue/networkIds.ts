import { chains } from "./all";

const renamed = chains.flatMap(({ id, networkId }) => (networkId === undefined ? [] : [{ id, networkId }]));

/** The id to sign with and to show to web pages, for a chain id of ours. */
export const toNetworkId = (chainId: number) => renamed.find(({ id }) => id === chainId)?.networkId ?? chainId;

/** The chain id of ours for an id that a node or a web page names. To them one of ours may be another network. */
export function fromNetworkId(networkId: number) {
  if (renamed.some(({ id }) => id === networkId)) return undefined;
  return renamed.find((chain) => chain.networkId === networkId)?.id ?? networkId;
}
