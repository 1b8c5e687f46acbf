import type { MarketType } from "~/chains/catalogue/swapMarkets";
import { buildConfig } from "~/platform/config";

/** "" in a build without the pictures. */
export const logoOf = (type: MarketType) =>
  buildConfig.SWAP_LOGOS_URL && `${buildConfig.SWAP_LOGOS_URL.replace(/\/$/, "")}/${type}.png`;
