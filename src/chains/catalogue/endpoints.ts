import { buildConfig } from "~/platform/config";
import { byChainId } from "./all";

/** Where to turn when a chain's node fails: first one of our own, then a public one. Other chains have a single node. */
export const LIST_RPC_ROUND_ROBIN = byChainId(
  ({ endpoints }) => endpoints && { privateRPC: endpoints.own.filter(Boolean), publicRPC: endpoints.public },
);

/** Where a chain's current gas prices are asked for; empty in a build without the service. */
export const gasPriceUri = byChainId(({ gasPriceName }) =>
  buildConfig.VIZEDOD_API && gasPriceName ? `${buildConfig.VIZEDOD_API}/${gasPriceName}/v2/swap/gasPrice` : undefined,
);
