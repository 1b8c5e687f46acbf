import { View } from "react-native";
import { CHAIN_THEME } from "~/chains/catalogue/labels";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";

/** "Arbitrum Main Network" → "Arbitrum" */
export const shortNameOf = (chain: { name: string }) => chain.name.replace(/ Main Network$/, "");

/** Black or white, whichever reads better on the colour. */
function inkOn(color: string) {
  const [red = 0, green = 0, blue = 0] = color.startsWith("#")
    ? [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16))
    : (color.match(/\d+/g) ?? []).map(Number);
  const light = (value: number) => (value / 255) ** 2.2;
  // Where both have the same contrast.
  return light(red) * 0.2126 + light(green) * 0.7152 + light(blue) * 0.0722 > 0.179 ? "#000000" : "#FFFFFF";
}

const UNKNOWN = "#6F787E";

/** Says on which chain something is: the chain's token standard on its colour. */
export function ChainBadge({ chain, large }: { chain?: { chainId: number; protocol?: string }; large?: boolean }) {
  const color = (chain && CHAIN_THEME[chain.chainId]) ?? UNKNOWN;
  return (
    <View style={[styles.badge, large && styles.large, { backgroundColor: color }]}>
      <TextVYN fontSize={large ? 13 : 10} lineHeight={large ? 20 : 16} bold color={inkOn(color)} numberOfLines={1}>
        {chain?.protocol?.toUpperCase()}
      </TextVYN>
    </View>
  );
}

const styles = createStyles({
  badge: {
    minWidth: 24,
    minHeight: 16,
    borderRadius: 8,
    paddingHorizontal: 7,
    alignItems: "center",
    justifyContent: "center",
  },
  large: { minWidth: 70, minHeight: 24, borderRadius: 16, paddingVertical: 2 },
});
