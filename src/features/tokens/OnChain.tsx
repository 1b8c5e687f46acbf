import type { ReactNode } from "react";
import { View } from "react-native";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { ChainLogo } from "./ChainLogo";

type OnChainProps = { chain?: { chainId: number; symbol?: string }; children: ReactNode };

/** A token's logo with its chain's small one at the corner: many tokens exist on several chains. */
export function OnChain({ chain, children }: OnChainProps) {
  const { mainBackground } = useColors();
  if (!chain) return children;
  return (
    <View>
      {children}
      <View style={[styles.chain, { borderColor: mainBackground, backgroundColor: mainBackground }]}>
        <ChainLogo chain={chain} size={16} />
      </View>
    </View>
  );
}

const styles = createStyles({
  chain: { position: "absolute", right: -4, bottom: -4, borderWidth: 2, borderRadius: 10 },
});
