import { useSelector } from "react-redux";
import { AppImages, type Picture } from "~/components/images/appImages";
import { buildConfig } from "~/platform/config";
import { logoCryptoSelector } from "~/store/config/selectors";
import { CoinPicture } from "./CoinPicture";
import { packedLogo } from "./tokenLogo";

export interface LogoAsset {
  chainId: number;
  symbol: string;
  id?: string;
  /** Empty for a chain's own coin. */
  address?: string;
  coin_id?: string;
  token_id?: string;
  /** A ticker that the logo goes by instead of the symbol. */
  currency?: string;
}

/** Logos that no list on the web has, by lower-case price id. */
export const LOCAL_TOKEN_LOGOS: Readonly<Record<string, Picture | undefined>> = {
  [`c9006_t${buildConfig.VUZ_TOKEN_BSC.toLowerCase()}`]: AppImages.crypto.vuz,
};

const lower = (text = "") => text.toLowerCase();

function pictureOf({ chainId, symbol, address, token_id, currency }: LogoAsset) {
  const known = LOCAL_TOKEN_LOGOS[lower(token_id)] ?? packedLogo({ chainId, address, symbol: currency || symbol });
  return known ?? (address ? undefined : AppImages.chain[chainId]);
}

/** The round picture of a coin or token. */
export function AssetLogo({ asset, size }: { asset: LogoAsset; size: number }) {
  const logos = useSelector(logoCryptoSelector);
  const uri = logos[lower(asset.coin_id)] ?? logos[lower(asset.token_id)];
  const packed = pictureOf(asset);
  return <CoinPicture source={uri ? { uri } : (packed ?? {})} packed={packed} ticker={asset.symbol} size={size} />;
}
