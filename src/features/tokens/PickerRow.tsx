/*
 * Lays out one asset as a row: logo, ticker with the chain's badge, and below them the name with
 * the chain's short name. The same row serves for choosing an asset and for switching one on or
 * off, depending on whether `isOn` is given. It keeps no state, so what it shows follows from its
 * props alone.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { SwitchMark } from "~/components/SwitchMark";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { ChainBadge, shortNameOf } from "./ChainBadge";
import { WithChainLogo } from "./WithChainLogo";

type PickerRowProps = {
  logo: ReactNode;
  symbol: string;
  name: string;
  /**
   * Without a chain the row has no badge, no corner logo and no chain name.
   */
  chain?: { chainId: number; name: string; protocol?: string; symbol?: string };
  /** For rows that turn an asset on and off. */
  isOn?: boolean;
  /** What stands at the end of the row. */
  children?: ReactNode;
  /**
   * Called for a press on the row in either use. The switch mark gets only the state, so the
   * parent has to change `isOn` here for it to move.
   */
  onPress: () => void;
};

/** An asset to choose. One and the same token exists on several chains, and what is sent on the wrong one is lost. */
export function PickerRow({ logo, symbol, name, chain, isOn, children, onPress }: PickerRowProps) {
  const colors = useColors();
  // A chain's own coin is told by its name being the chain's name, and then the chain is not named
  // a second time. A token "USD Coin" on "Arbitrum Main Network" reads "USD Coin · Arbitrum".
  const isCoin = chain?.name === name;
  // An `isOn` of false is not the same as none: false makes a switch that is off, undefined a
  // plain button without a mark.
  return (
    <Touchable
      role={isOn === undefined ? "button" : "switch"}
      aria-checked={isOn}
      onPress={onPress}
      style={[styles.row, { borderColor: colors.seperator }]}
    >
      <WithChainLogo chain={chain} coin={isCoin ? symbol : undefined}>
        {logo}
      </WithChainLogo>
      <View style={styles.words}>
        <View style={styles.symbol}>
          <TextVYN typo="body" large bold numberOfLines={1} flexShrink={1}>
            {symbol.toUpperCase()}
          </TextVYN>
          {chain && <ChainBadge chain={chain} />}
        </View>
        <View style={styles.name}>
          <TextVYN typo="body" small sub numberOfLines={1} flexShrink={1}>
            {name}
          </TextVYN>
          {chain && !isCoin && (
            <TextVYN
              typo="body"
              small
              sub
              numberOfLines={1}
              flexShrink={0}
            >{`\u00a0·\u00a0${shortNameOf(chain)}`}</TextVYN>
          )}
        </View>
      </View>
      {isOn !== undefined && <SwitchMark isOn={isOn} />}
      {children}
    </Touchable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 64,
    marginHorizontal: 16,
    paddingVertical: 8,
    borderBottomWidth: 1,
  },
  words: { flex: 1 },
  name: { flexDirection: "row" },
  symbol: { flexDirection: "row", alignItems: "center", gap: 8 },
});
