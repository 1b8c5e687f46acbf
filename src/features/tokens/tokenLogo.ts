import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { VUZ_TOKEN } from "~/chains/catalogue/makersTokens";
import { isBuiltIn } from "~/chains/catalogue/priceIds";
import { AppImages, type Picture } from "~/components/images/appImages";
import type { PictureSource } from "~/components/images/Picture";
import { ChainId } from "~/core/chainIds";
import { tokenData } from "~/data/tokens/load";
import { readState } from "~/store/access";

/** The logo that the app has come across for a coin or token id, as known at this moment. */
export function logoCrypto(key: string): string | undefined {
  const logos = readState().config?.logCrypto ?? {};
  const id = key.toLowerCase();
  return Object.hasOwn(logos, id) ? logos[id] : undefined;
}

/** A picture on the web, over a safe connection or not at all, or one of the app's own by its name ("crypto/eth.png"). */
function pictureOf(logo: string | undefined): PictureSource | undefined {
  if (logo?.startsWith("https://")) return { uri: logo };
  return AppImages.crypto[logo?.match(/^crypto\/(\w+)\.png$/)?.[1] ?? ""];
}

interface Named {
  symbol?: string;
  /** Empty, or the coin's short name, for a chain's own coin. */
  address?: string;
  /** Unknown for what the market lists on a chain that this wallet does not have. */
  chainId?: number;
}

/**
 * The app's own picture for a ticker. Anyone can make a token called USDT: only coins, and tokens that the app brings
 * along, go by their tickers.
 */
export function packedLogo({ symbol = "", address, chainId = Number.NaN }: Named): Picture | undefined {
  const isCoin = !address || address === NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.address;
  // The price game's token is on no list.
  const isOfGame = chainId === ChainId.BSCMAINNET && address?.toLowerCase() === VUZ_TOKEN.toLowerCase();
  const isOurs = isCoin || isOfGame || isBuiltIn({ chainId, address }) || tokenData()?.isListed({ chainId, address });
  return isOurs ? AppImages.crypto[symbol.toLowerCase()] : undefined;
}

/** The picture of a token. Its address can be empty: `VYNImage` then draws a default. */
export function getTokenLogo(
  symbol: string | undefined,
  address: string,
  chainId: number,
  logoURI?: Picture | string,
  tokenOrCoinId?: string,
): PictureSource {
  return (
    (typeof logoURI === "string" ? pictureOf(logoURI) : logoURI) ||
    packedLogo({ symbol, address, chainId }) ||
    pictureOf(tokenOrCoinId && logoCrypto(tokenOrCoinId)) || {
      uri: tokenData()?.getTokenLogoURL(address, chainId) ?? "",
    }
  );
}
