/*
 * Draws the balance card: a gradient panel with the total or a single asset in it, and the money
 * buttons below. The type chooses between Total and Asset, and each of them reads its amounts from
 * the store by itself. An amount that is not known yet appears as a dash, so that nobody takes it
 * for zero.
 */
import { memo } from "react";
import { Image, View } from "react-native";
import { useSelector } from "react-redux";
import { fitting } from "~/components/fitting";
import { Gradient } from "~/components/images/Gradient";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors, useTheme } from "~/components/useColors";
import { assetBalance, assetWorth, totalText } from "~/core/balanceTexts";
import { truncateString } from "~/core/texts";
import { useTranslation } from "~/i18n";
import { symbolSelector } from "~/store/config/selectors";
import { isBalanceRead, lacksPrice } from "~/store/dashboard/assetValues";
import { dashBoardInfoSelector, infoCoinOrTokenSelector, lacksTotalSelector } from "~/store/dashboard/selectors";
import type { RootState } from "~/store/types";
import { AssetLogo, type LogoAsset } from "../tokens/AssetLogo";
import { WithChainLogo } from "../tokens/WithChainLogo";
import { AroundEye, BalanceEye, BalanceText } from "./BalanceText";
import { MoneyButtons, type MoneyButtonsProps, OVERLAP } from "./MoneyButtons";
import { ThemeSignature } from "./ThemeSignature";

type BalanceAccountProps = MoneyButtonsProps & {
  /** "dashboard": all that the main wallet holds. Anything else: one asset, given as `data`. */
  type: string;
  /**
   * Not read on the dashboard. For a single asset it says which one is meant; the amounts shown
   * come from the store.
   */
  data?: CardAsset;
};
export type CardAsset = LogoAsset & { balance?: string; cash?: string; chain?: { chainId: number } };

/** The colour of texts on the cards: that of other coloured blocks, but white where a picture lies behind them. */
export function useCardInk() {
  const { textButton, textInBlock } = useColors();
  return useTheme().style.balance ? textButton : textInBlock;
}

/** The total balance, with the buttons to send, receive and so on. */
export const BalanceAccount = memo(function BalanceAccount({ type, data, ...actions }: BalanceAccountProps) {
  // memo compares the props one by one, so a parent that makes a new data object or new callbacks
  // at each render gains nothing from it. Changes in the store still arrive, through the selectors
  // inside Total and Asset.
  const { gradientTop, gradientMid, gradientBottom } = useColors();
  const { gradient, style: theme } = useTheme();
  // The picture comes before the texts so that it lies behind them.
  return (
    <View>
      <Gradient colors={[gradientTop, gradientMid, gradientBottom]} {...gradient} style={styles.panel}>
        {type === "dashboard" && theme.balance && <Image source={theme.balance.background_theme} style={styles.art} />}
        {type === "dashboard" ? <Total /> : <Asset data={data} />}
      </Gradient>
      {type === "dashboard" && <ThemeSignature />}
      <MoneyButtons {...actions} />
    </View>
  );
});

function Total() {
  const { t } = useTranslation();
  const ink = useCardInk();
  const { balance } = useSelector(dashBoardInfoSelector);
  const symbol = useSelector(symbolSelector);
  // Open in the sense of unsettled: the total cannot be given yet. It has nothing to do with the
  // eye that hides amounts.
  const isOpen = useSelector(lacksTotalSelector);
  // Built as one text because fitting needs the whole line, symbol included, to choose the font
  // size. The dash stands without a symbol.
  const total = isOpen ? "–" : `${totalText(balance)} ${symbol.toUpperCase()}`;
  // The ring at the corner takes its part of the line.
  const room = useTheme().style.balance ? 365 : 520;
  return (
    <>
      <AroundEye style={styles.title}>
        <TextVYN color={ink}>{t("dashboardScreen.balanceAllTitle")}</TextVYN>
        <BalanceEye color={ink} />
      </AroundEye>
      <BalanceText semiBold fontSize={fitting(24, room, total)} lineHeight={36} color={ink}>
        {total}
      </BalanceText>
    </>
  );
}

function Asset({ data }: { data?: CardAsset }) {
  const ink = useCardInk();
  const symbol = useSelector(symbolSelector);
  // Looks up the asset's current record by data. What is drawn below is this record, so an old
  // balance in data does no harm.
  const asset = useSelector((state: RootState) => infoCoinOrTokenSelector(state, data));
  const isOpen = useSelector(({ contract }: RootState) => lacksPrice(contract, data?.coin_id, data?.token_id));
  // Without an asset the check stops at once, and isBalanceRead is not called with nothing.
  const isRead = useSelector((state: RootState) => asset && isBalanceRead(state, asset));
  // Must stay below the hooks: React needs the same hooks in the same order at each render, also
  // when the asset turns up later.
  if (!asset) return null;
  const held = isRead ? `${assetBalance(asset.balance)} ${truncateString(asset.symbol.toUpperCase(), 10)}` : "–";
  // The worth needs both a price and a balance. With the balance read but no price, the line above
  // shows the amount and this one a dash.
  const cash = isOpen || !isRead ? "–" : `${assetWorth(asset.cash)} ${symbol.toUpperCase()}`;
  // The worth gets a line when it is there or still open. Otherwise an empty block of 24, the same
  // as the line's height, keeps the card from changing size. The chain logo gets a coin symbol
  // only for an asset without an address.
  return (
    <View style={styles.asset}>
      <View style={styles.logo}>
        <WithChainLogo chain={asset.chain} coin={asset.address ? undefined : asset.symbol} size={22}>
          <AssetLogo asset={asset} size={66} />
        </WithChainLogo>
      </View>
      <BalanceText showIcon semiBold fontSize={fitting(24, 440, held)} lineHeight={36} color={ink} textAlign="center">
        {held}
      </BalanceText>
      {isOpen || asset.cash ? (
        <BalanceText fontSize={fitting(18, 480, cash)} lineHeight={24} color={ink}>
          {cash}
        </BalanceText>
      ) : (
        <View style={styles.noCash} />
      )}
    </View>
  );
}

/**
 * Some of these numbers belong together: the panel has OVERLAP more room at the bottom for the
 * buttons that reach over it, and the logo's radius of 33 is half of its size of 66. The hidden
 * overflow cuts the picture to the round corners.
 */
const styles = createStyles({
  panel: {
    minHeight: 144,
    borderRadius: 11,
    overflow: "hidden",
    paddingHorizontal: 20,
    paddingTop: 20,
    paddingBottom: 20 + OVERLAP,
  },
  // Within the card: what reaches over its edge looks like splinters beside it.
  art: { position: "absolute", top: 0, left: 0, width: "100%", height: "100%" },
  title: { flexDirection: "row", alignItems: "center", gap: 8, minHeight: 32 },
  asset: { alignItems: "center" },
  logo: { borderRadius: 33, marginBottom: 12, backgroundColor: "#FFFFFF" },
  noCash: { height: 24 },
});
