/*
 * Keeps only Sui's id and a node address under dormantProvider.
 */
import { ChainIds } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import type { Chain } from "../chain";

export const sui: Chain = {
  id: ChainIds.SUI,
  dormantProvider: { rpcUrl: buildConfig.SUI_CHAIN },
};
