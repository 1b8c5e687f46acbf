import type { ReactNode } from "react";
import { View } from "react-native";
import { AppImages } from "~/components/images/appImages";
import { scaled } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { ChainLogo, chainPicture } from "./ChainLogo";

type WithChainLogoProps = {
  chain?: { chainId: number; symbol?: string };
  /** The ticker of the chain's own coin, where that is what the logo stands for: often the chain's logo is the same. */
  coin?: string;
  size?: number;
  children: ReactNode;
};

/** A logo with its chain's small one at the corner: many coins and tokens exist on several chains. */
export function WithChainLogo({ chain, coin, size = 16, children }: WithChainLogoProps) {
  const { mainBackground } = useColors();
  // A coin without a picture of its own goes by its chain's.
  const coinPicture = chain && coin && (AppImages.crypto[coin.toLowerCase()] ?? AppImages.chain[chain.chainId]);
  const isSame = coinPicture === chainPicture(chain);
  if (!chain || isSame) return children;
  const ring = { borderColor: mainBackground, backgroundColor: mainBackground, borderRadius: size / 2 + BORDER };
  return (
    <View>
      {children}
      <View style={scaled({ position: "absolute", right: -4, bottom: -4, borderWidth: BORDER, ...ring })}>
        <ChainLogo chain={chain} size={size} />
      </View>
    </View>
  );
}

const BORDER = 2;
