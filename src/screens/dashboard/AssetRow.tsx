/*
 * Draws one holding on the dashboard and handles presses and swipes on it. The list passes just a
 * key; the row selects its own cell, so it follows changes of its figures without the list handing
 * them down. Pressing opens the detail screen, and swiping reveals buttons to buy or disable, both
 * of which close the row again. Which row is swiped is held by the list, which passes that one key
 * to its asset rows. The texts for balance, price and worth are worked out apart, in the inner
 * component.
 */
import { memo, useRef } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { fitting } from "~/components/fitting";
import { SwipeableRowContainerRef, type SwipeableRowHandle } from "~/components/SwipeableRowContainerRef";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { readDecimal } from "~/core/amounts";
import { rowBalance, rowWorth } from "~/core/balanceTexts";
import { truncateString } from "~/core/texts";
import { BalanceText } from "~/features/balance/BalanceText";
import { AssetLogo } from "~/features/tokens/AssetLogo";
import { assetEvent } from "~/features/tokens/assetEvent";
import { assetRoutes } from "~/features/tokens/assetRoutes";
import { WithChainLogo } from "~/features/tokens/WithChainLogo";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, staticDispatch } from "~/store/access";
import { acSelector, symbolSelector } from "~/store/config/selectors";
import { isBalanceRead, lacksPrice } from "~/store/dashboard/assetValues";
import type { DashboardAssetRow } from "~/store/dashboard/dashboard";
import { dashBoardInfoSelector, dashboardCellSelector } from "~/store/dashboard/selectors";
import { disableToken } from "~/store/settingAccount/actions";
import type { RootState } from "~/store/types";
import { cryptoBuySupportSelector } from "~/store/vender/selectors";
import { mainWallet } from "~/store/wallet/selectors";
import { priceTexts } from "./priceTexts";

type Asset = Omit<DashboardAssetRow, "chain">;

type AssetRowProps = {
  /** The row's key on the dashboard. */
  id: string;
  /** The row whose buttons show now. */
  swiped?: string;
  onSwipe: (id: string) => void;
  /** Called right before the row goes, for the list to close the gap gently. */
  onRemove: () => void;
};

/** The whole record, which other screens are opened with. */
const recordOf = ({ id, chainId }: Asset) =>
  dashBoardInfoSelector(readState()).data.find(
    (row): row is DashboardAssetRow => "chain" in row && row.id === id && row.chainId === chainId,
  );

/** A coin or token that the main wallet holds. Pushed to the left, it shows what else can be done with it. */
export const AssetRow = memo(function AssetRow({ id, swiped, onSwipe, onRemove }: AssetRowProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const asset = useSelector((state: RootState) => dashboardCellSelector(state, id));
  const chain = useSelector((state: RootState) => state.chain.chains.find(({ chainId }) => chainId === asset?.chainId));
  const canBuy = useSelector(acSelector).m;
  const onSale = useSelector(cryptoBuySupportSelector);
  const swipe = useRef<SwipeableRowHandle>(null);
  // Stands below the hooks, which must run in the same order on each render. A key may have lost
  // its cell, and a cell with chainRPC is a chain's heading, not an asset.
  if (!asset || "chainRPC" in asset) return null;

  const open = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.TokenDashboardClicked, assetEvent(asset));
    // Read from the store at the press, so the screen gets the current record. It is undefined if
    // no row matches both id and chainId.
    const data = recordOf(asset);
    NavigationService.navigate(assetRoutes(data?.chain).detail, { data });
  };
  const buy = () => {
    swipe.current?.closeAnimation();
    mixpanelTrackEvent(MIXPANEL_EVENTS.TokenDashboardBuyClicked, assetEvent(asset));
    NavigationService.navigate(Screen_Name.Vender, { data: recordOf(asset) });
  };
  const disable = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.TokenDashboardDisabled, assetEvent(asset));
    swipe.current?.closeAnimation();
    const wallet = mainWallet(readState())?.address;
    if (!wallet) return;
    // Must come before the dispatch: the layout animation it sets up applies to the next layout
    // change, which is the one that the removal causes.
    onRemove();
    staticDispatch(disableToken(wallet, asset.id));
  };

  // Buying needs the flag m as well as the symbol among those on sale. Disabling needs an id, so
  // an entry with an empty id does not offer it.
  const buttons = [
    ...(canBuy && onSale.includes(asset.symbol) ? [{ label: t("dashboardScreen.buy"), press: buy }] : []),
    ...(asset.id ? [{ label: t("dashboardScreen.disable"), press: disable }] : []),
  ];
  // The revealed width follows the number of buttons: 14 + 200 = 214 for two, 114 for one. With
  // none the gesture is off, so the 14 that remain do not matter.
  return (
    <SwipeableRowContainerRef
      ref={swipe}
      data={id}
      width={14 + 100 * buttons.length}
      disableGesture={!buttons.length}
      itemSwiped={swiped}
      setItemSwiped={onSwipe}
      renderRightComponet={
        <View style={styles.buttons}>
          {buttons.map(({ label, press }) => (
            <Touchable
              key={label}
              aria-label={`${label}: ${asset.symbol}`}
              onPress={press}
              style={[styles.button, { backgroundColor: colors.thirdBackgroundButton }]}
            >
              <TextVYN semiBold color="#FFFFFF" numberOfLines={1}>
                {label}
              </TextVYN>
            </Touchable>
          ))}
        </View>
      }
    >
      <Touchable onPress={open} style={[styles.row, { backgroundColor: colors.mainBackground }]}>
        <WithChainLogo chain={chain} coin={asset.id ? undefined : asset.symbol} size={18}>
          <AssetLogo asset={asset} size={44} />
        </WithChainLogo>
        <Figures asset={asset} chainName={chain?.name} />
      </Touchable>
    </SwipeableRowContainerRef>
  );
});

/**
 * A dash stands for a figure that is not known, so that it is not mistaken for zero. Balance and
 * price are judged apart: a price can show beside a balance that is still unread.
 */
function Figures({ asset, chainName }: { asset: Asset; chainName?: string }) {
  const { id, symbol, balance, cash } = asset;
  const colors = useColors();
  const currency = useSelector(symbolSelector).toUpperCase();
  const isRead = useSelector((state: RootState) => isBalanceRead(state, asset));
  // Above 1,000,000 the name has a limit of 7 characters instead of 30, which leaves room for the
  // long amount. Exactly 1,000,000 is not huge, nor is a balance for which readDecimal gives
  // nothing.
  const isHuge = readDecimal(balance)?.isGreaterThan(1_000_000);
  const held = isRead ? `${rowBalance(balance, cash)} ${truncateString(symbol, 10)}` : "–";
  const isOpen = useSelector(({ contract }: RootState) => lacksPrice(contract, asset.coin_id, asset.token_id));
  const worth = isOpen || !isRead ? "–" : `${rowWorth(cash)} ${currency}`;
  // Without a price there is no currency that it could be in.
  const noPrice = { price: isOpen ? "–" : "$0.00", change: "", rises: false };
  // A falsy price takes noPrice: a dash while the price is lacking, otherwise "$0.00". Its change
  // is empty, so the danger colour that comes with rises being false has no text to colour.
  const { price, change = "", rises } = asset.price ? priceTexts(asset.price, currency) : noPrice;
  // One size for the whole line, reckoned from all three texts, so price and worth do not end up
  // in different sizes.
  const small = fitting(14, 470, price, change, worth);

  return (
    <View style={styles.figures}>
      <View style={styles.line}>
        <TextVYN typo="body" large semiBold numberOfLines={1} flexShrink={1} color={id ? colors.text : colors.primary}>
          {truncateString((!id && chainName) || symbol, isHuge ? 7 : 30)}
        </TextVYN>
        <View style={styles.amount}>
          <BalanceText disableClick semiBold fontSize={fitting(16, 370, held)} lineHeight={24}>
            {held}
          </BalanceText>
        </View>
      </View>
      <View style={styles.line}>
        <TextVYN sub fontSize={small} lineHeight={22} numberOfLines={1} flexShrink={1}>
          {price}
          <TextVYN fontSize={small} success={rises} danger={!rises}>
            {change && `\u00a0\u00a0\u00a0${change}`}
          </TextVYN>
        </TextVYN>
        <View style={styles.amount}>
          <BalanceText disableClick sub fontSize={small} lineHeight={22}>
            {worth}
          </BalanceText>
        </View>
      </View>
    </View>
  );
}

/**
 * An amount does not shrink and may take up to 80% of its line; the text on the left has
 * flexShrink 1 and gives way first.
 */
const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 68,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  figures: { flex: 1 },
  line: { flexDirection: "row", alignItems: "center", justifyContent: "space-between", gap: 8 },
  amount: { flexShrink: 0, maxWidth: "80%" },
  buttons: { flex: 1, flexDirection: "row", alignItems: "center", gap: 8, paddingRight: 16 },
  button: { flex: 1, minHeight: 44, borderRadius: 12, alignItems: "center", justifyContent: "center" },
});
