import { byChainId } from "./all";

/** Where to turn when a chain's node fails: first one of our own, then a public one. Other chains have a single node. */
export const LIST_RPC_ROUND_ROBIN = byChainId(
  ({ endpoints }) => endpoints && { privateRPC: endpoints.own.filter(Boolean), publicRPC: endpoints.public },
);
