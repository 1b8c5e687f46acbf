import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";

/** A chain's own picture, or that of its coin. */
export const ChainLogo = ({ chain }: { chain?: { chainId: number; symbol: string } }) => (
  <VYNImage
    source={
      AppImages.chain[chain?.chainId ?? -100] ??
      AppImages.crypto[chain?.symbol.toLowerCase() ?? ""] ??
      AppImages.unknown
    }
    style={{ width: 36, height: 36, borderRadius: 18 }}
  />
);
