import type { ReactNode } from "react";
import { Pressable, View } from "react-native";
import { chainConfigs } from "~/chains/catalogue/explorers";
import { RowContainer } from "~/components/containers";
import { fitting } from "~/components/fitting";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles, scaled } from "~/components/styles";
import { TextInputVYN } from "~/components/TextInputVYN";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { ChainLogo } from "~/features/tokens/ChainLogo";
import { TokenPicture } from "~/features/tokens/TokenPicture";
import { useTranslation } from "~/i18n";
import { shortBalance } from "./figures";

type AmountTokenInputProps = {
  label: string;
  chainId: number;
  onSelectChain: () => void;
  token?: TokenListToken;
  onSelectToken: () => void;
  /** In whole tokens; nothing while it is not known. */
  balance?: string;
  value?: string;
  /** Without it the amount is only shown. */
  onChangeInAmount?: (typed: string) => void;
  onSetMax?: () => void;
  /** Neither another token nor Max can be chosen. */
  isLoading?: boolean;
  /** What the amount is worth. */
  amountUsdt?: string;
  /** Turns the pair round; the button stands on the upper edge. */
  onSwitch?: () => void;
  /** Stands beside the worth. */
  children?: ReactNode;
};

/** One side of a swap: which token on which chain, and how much of it. */
export function AmountTokenInput({
  label,
  chainId,
  token,
  balance,
  value = "",
  isLoading,
  ...card
}: AmountTokenInputProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const chevron = <AppIcon name="arrow_drop_down-round" size={20} color={colors.textSub} />;
  const size = fitting(28, 240, value);
  return (
    <View style={[styles.card, { backgroundColor: colors.setting_item_color }]}>
      <RowContainer justifyContent="space-between" gap={8}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${label}: ${chainConfigs[chainId]?.title}`}
          hitSlop={12}
          onPress={card.onSelectChain}
          style={({ pressed }) => [styles.chain, pressed && styles.pressed]}
        >
          <TextVYN sub>{label}</TextVYN>
          <ChainLogo chain={{ chainId }} size={16} />
          <TextVYN semiBold numberOfLines={1} flexShrink={1}>
            {chainConfigs[chainId]?.title}
          </TextVYN>
          {chevron}
        </Pressable>
        <RowContainer gap={4}>
          <AppIcon name="account_balance_wallet-outlined" size={14} color={colors.textSub} />
          <TextVYN sub numberOfLines={1} maxWidth={150} aria-label={`${t("evmSwapScreen.balance")}: ${balance ?? "–"}`}>
            {balance === undefined ? "–" : shortBalance(balance)}
          </TextVYN>
          {card.onSetMax && (
            <Pressable
              accessibilityRole="button"
              disabled={isLoading}
              hitSlop={12}
              onPress={card.onSetMax}
              style={({ pressed }) => [styles.max, isLoading ? styles.idle : pressed && styles.pressed]}
            >
              <TextVYN bold accented>
                {t("evmSwapScreen.max")}
              </TextVYN>
            </Pressable>
          )}
        </RowContainer>
      </RowContainer>

      <RowContainer gap={12}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${label}: ${token?.symbol.toUpperCase() ?? t("evmSwapScreen.tokens")}`}
          disabled={isLoading}
          hitSlop={8}
          onPress={card.onSelectToken}
          style={({ pressed }) => [styles.token, { backgroundColor: colors.mainBackground }, pressed && styles.pressed]}
        >
          {token && <TokenPicture key={token.address} token={token} size={32} />}
          <TextVYN typo="body" large bold numberOfLines={1} flexShrink={1}>
            {token?.symbol.toUpperCase()}
          </TextVYN>
          {chevron}
        </Pressable>
        {card.onChangeInAmount ? (
          <TextInputVYN
            bold
            accessibilityLabel={t("evmSwapScreen.amount")}
            placeholder="0"
            keyboardType="decimal-pad"
            value={value}
            onChangeText={card.onChangeInAmount}
            style={[styles.amount, scaled({ fontSize: size })]}
          />
        ) : (
          <TextVYN bold sub={!value} fontSize={size} lineHeight={44} textAlign="right" flex={1} numberOfLines={1}>
            {value || "0"}
          </TextVYN>
        )}
      </RowContainer>

      <RowContainer justifyContent="space-between" gap={12} minHeight={22}>
        {card.children ?? <View />}
        <TextVYN sub textAlign="right">
          {card.amountUsdt && `$${card.amountUsdt}`}
        </TextVYN>
      </RowContainer>

      {card.onSwitch && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t("evmSwapScreen.swap")}
          hitSlop={4}
          onPress={card.onSwitch}
          style={({ pressed }) => [
            styles.turn,
            { backgroundColor: colors.mainBackground, borderColor: colors.setting_item_color },
            pressed && styles.pressed,
          ]}
        >
          <AppIcon name="swap_vert-round" size={24} color={colors.primary} />
        </Pressable>
      )}
    </View>
  );
}

const styles = createStyles({
  card: { borderRadius: 16, padding: 16, gap: 12 },
  chain: { flexDirection: "row", alignItems: "center", gap: 6, flexShrink: 1 },
  max: { marginLeft: 8 },
  token: {
    flexDirection: "row",
    alignItems: "center",
    gap: 6,
    maxWidth: 150,
    minHeight: 44,
    borderRadius: 22,
    paddingLeft: 6,
    paddingRight: 8,
  },
  amount: { flex: 1, minWidth: 0, height: 44, textAlign: "right" },
  turn: {
    position: "absolute",
    top: -24,
    alignSelf: "center",
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 3,
    alignItems: "center",
    justifyContent: "center",
  },
  idle: { opacity: 0.4 },
  pressed: { opacity: 0.5 },
});
