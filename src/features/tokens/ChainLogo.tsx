import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { scaled } from "~/components/styles";

type ChainLogoProps = { chain?: { chainId: number; symbol?: string }; size?: number };

/** A chain's own picture, or that of its coin. */
export const ChainLogo = ({ chain, size = 36 }: ChainLogoProps) => (
  <VYNImage
    source={
      AppImages.chain[chain?.chainId ?? -100] ??
      AppImages.crypto[chain?.symbol?.toLowerCase() ?? ""] ??
      AppImages.unknown
    }
    style={scaled({ width: size, height: size, borderRadius: size / 2 })}
  />
);
