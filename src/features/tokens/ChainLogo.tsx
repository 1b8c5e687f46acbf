/*
 * Draws a chain's logo as a circle, and offers the choice of picture by itself for code that has
 * to compare pictures.
 */
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { scaled } from "~/components/styles";

type Chain = { chainId: number; symbol?: string };
type ChainLogoProps = { chain?: Chain; size?: number };

/** A chain's own picture, or that of its coin. */
export const chainPicture = (chain?: Chain) =>
  AppImages.chain[chain?.chainId ?? -100] ?? AppImages.crypto[chain?.symbol?.toLowerCase() ?? ""] ?? AppImages.unknown;

/**
 * The radius is half the side: 36 gives 18.
 */
export const ChainLogo = ({ chain, size = 36 }: ChainLogoProps) => (
  <VYNImage source={chainPicture(chain)} style={scaled({ width: size, height: size, borderRadius: size / 2 })} />
);
