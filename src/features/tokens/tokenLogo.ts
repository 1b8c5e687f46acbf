import { AppImages, type Picture } from "~/components/images/appImages";
import type { PictureSource } from "~/components/images/Picture";
import { tokenData } from "~/data/tokens/load";
import { readState } from "~/store/access";

/** The logo that the app has come across for a coin or token id, as known at this moment. */
export function logoCrypto(key: string): string | undefined {
  const logos = readState().config?.logCrypto ?? {};
  return Object.hasOwn(logos, key) ? logos[key] : undefined;
}

/** A picture on the web, over a safe connection or not at all, or one of the app's own by its name ("crypto/eth.png"). */
function pictureOf(logo: string | undefined): PictureSource | undefined {
  if (logo?.startsWith("https://")) return { uri: logo };
  return AppImages.crypto[logo?.match(/^crypto\/(\w+)\.png$/)?.[1] ?? ""];
}

/** The picture of a token. Its address can be empty, and whoever draws it has a default for that. */
export function getTokenLogo(
  symbol: string | undefined,
  address: string,
  chainId: number,
  logoURI?: Picture | string,
  tokenOrCoinId?: string,
): PictureSource {
  return (
    (typeof logoURI === "string" ? pictureOf(logoURI) : logoURI) ||
    AppImages.crypto[symbol?.toLowerCase() ?? ""] ||
    pictureOf(tokenOrCoinId && logoCrypto(tokenOrCoinId)) || {
      uri: tokenData()?.getTokenLogoURL(address, chainId) ?? "",
    }
  );
}
