import { View, type ViewStyle } from "react-native";
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors, useTheme } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { acSelector } from "~/store/config/selectors";

type Press = () => void;
export type MoneyButtonsProps = { onSend?: Press; onReceive?: Press; onBuy?: Press; onSwap?: Press };

/** So far they reach into the card above them. */
export const OVERLAP = 20;

// Phones have no such filter: there the colour alone sets the row off.
const blur = { backdropFilter: "blur(10px)" } as unknown as ViewStyle;

/** Send, Receive, Buy and Swap. The last two only where this version of the app has them. */
export function MoneyButtons({ onSend, onReceive, onBuy, onSwap }: MoneyButtonsProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const { balance } = useTheme().style;
  const { m: canBuy, s: canSwap } = useSelector(acSelector);
  const buttons = [
    { key: "send", glyph: "arrow_upward-round", press: onSend, shown: true },
    { key: "receive", glyph: "arrow_downward-round", press: onReceive, shown: true },
    { key: "buy", glyph: "local_mall-outlined", press: onBuy, shown: canBuy },
    { key: "swap", glyph: "swap_vert-round", press: onSwap, shown: canSwap },
  ] as const;
  return (
    <View style={[styles.actions, { backgroundColor: colors.balance_action_background }, balance?.blur && blur]}>
      {buttons
        .filter(({ shown }) => shown)
        .map(({ key, glyph, press }) => (
          <Touchable key={key} onPress={() => press?.()} style={styles.action}>
            <AppIcon name={glyph} size={24} color={colors.text} />
            <TextVYN typo="body" small semiBold numberOfLines={1}>
              {t(`dashboardScreen.${key}`)}
            </TextVYN>
          </Touchable>
        ))}
    </View>
  );
}

const styles = createStyles({
  actions: {
    flexDirection: "row",
    justifyContent: "space-evenly",
    marginTop: -OVERLAP,
    marginHorizontal: 20,
    paddingVertical: 4,
    borderRadius: 16,
  },
  action: { width: 80, flexShrink: 1, minHeight: 56, alignItems: "center", justifyContent: "center", gap: 4 },
});
