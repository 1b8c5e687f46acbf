/*
 * Joins a market entry's own logo address with the picture that the app may have for the same
 * token, and leaves the choice between them to the shared coin picture.
 */
import type { ChainRecord } from "~/chains/catalogue/types";
import type { MarketAsset } from "~/services/marketApi";
import { CoinPicture } from "./CoinPicture";
import { packedLogo } from "./tokenLogo";

/**
 * Without `chain_info` the packed picture is looked up with no chain id.
 */
type MarketLogoProps = { asset: MarketAsset & { chain_info?: ChainRecord }; size: number };

/** The logo of something that the market lists. */
export const MarketLogo = ({ asset, size }: MarketLogoProps) => (
  <CoinPicture
    source={{ uri: asset.logo }}
    packed={packedLogo({ symbol: asset.symbol, address: asset.token_id, chainId: asset.chain_info?.chainId })}
    ticker={asset.symbol}
    size={size}
  />
);
