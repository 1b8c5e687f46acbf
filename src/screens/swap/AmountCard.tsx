import type { ReactNode } from "react";
import { View } from "react-native";
import { chainConfigs } from "~/chains/catalogue/labels";
import { RowContainer } from "~/components/containers";
import { fitting } from "~/components/fitting";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles, scaled } from "~/components/styles";
import { TextInputVYN } from "~/components/TextInputVYN";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { swapBalance } from "~/core/balanceTexts";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { ChainLogo } from "~/features/tokens/ChainLogo";
import { TokenPicture } from "~/features/tokens/TokenPicture";
import { useTranslation } from "~/i18n";

type AmountTokenInputProps = {
  label: string;
  chainId: number;
  onSelectChain: () => void;
  token?: TokenListToken;
  onSelectToken: () => void;
  /** In whole tokens; undefined while it is not known. */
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
  const size = fitting(28, 225, value);
  const { title: chain = "" } = chainConfigs[chainId] ?? {};
  // A chain with a single token has none for the other side.
  const symbol = token?.symbol.toUpperCase() ?? t("evmSwapScreen.tokens");
  return (
    <View style={[styles.card, { backgroundColor: colors.setting_item_color }]}>
      <RowContainer justifyContent="space-between" gap={8}>
        <Touchable aria-label={`${label}: ${chain}`} small onPress={card.onSelectChain} style={styles.chain}>
          <TextVYN sub flexShrink={0}>
            {label}
          </TextVYN>
          <ChainLogo chain={{ chainId }} size={16} />
          <TextVYN semiBold fontSize={fitting(14, 255, chain)} numberOfLines={1} flexShrink={1}>
            {chain}
          </TextVYN>
          {chevron}
        </Touchable>
        <RowContainer gap={4}>
          <AppIcon name="account_balance_wallet-outlined" size={14} color={colors.textSub} />
          <TextVYN sub numberOfLines={1} maxWidth={100} aria-label={`${t("evmSwapScreen.balance")}: ${balance ?? "–"}`}>
            {balance === undefined ? "–" : swapBalance(balance)}
          </TextVYN>
          {card.onSetMax && (
            <Touchable
              disabled={isLoading}
              small
              onPress={card.onSetMax}
              style={[styles.max, isLoading && styles.idle]}
            >
              <TextVYN bold accented>
                {t("evmSwapScreen.max")}
              </TextVYN>
            </Touchable>
          )}
        </RowContainer>
      </RowContainer>

      <RowContainer gap={12}>
        <Touchable
          aria-label={`${label}: ${symbol}`}
          disabled={isLoading}
          onPress={card.onSelectToken}
          style={[styles.token, !token && styles.open, { backgroundColor: colors.mainBackground }]}
        >
          {token && <TokenPicture key={token.address} token={token} size={32} />}
          <TextVYN typo="body" large bold numberOfLines={1} flexShrink={1}>
            {symbol}
          </TextVYN>
          {chevron}
        </Touchable>
        {card.onChangeInAmount ? (
          <TextInputVYN
            bold
            aria-label={t("evmSwapScreen.amount")}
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
        <Touchable
          aria-label={t("evmSwapScreen.swap")}
          onPress={card.onSwitch}
          style={[styles.turn, { backgroundColor: colors.mainBackground, borderColor: colors.setting_item_color }]}
        >
          <AppIcon name="swap_vert-round" size={24} color={colors.primary} />
        </Touchable>
      )}
    </View>
  );
}

const styles = createStyles({
  card: { borderRadius: 16, padding: 16, gap: 12 },
  // The arrow has blank space of its own.
  chain: { flexDirection: "row", alignItems: "center", gap: 6, flexShrink: 1, marginRight: -18 },
  max: { marginLeft: -4 },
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
  open: { paddingLeft: 16 },
  amount: { flex: 1, minWidth: 0, height: 44, textAlign: "right" },
  turn: {
    position: "absolute",
    top: -26,
    alignSelf: "center",
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 4,
    alignItems: "center",
    justifyContent: "center",
  },
  idle: { opacity: 0.4 },
});
