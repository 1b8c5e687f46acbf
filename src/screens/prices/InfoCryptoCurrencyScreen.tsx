/*
 * Shows the market page of one coin or token: price and chart, description and links, then market
 * figures. The route's record names the asset and fills in until fresher data is there; useMarket
 * fetches the details and the prices for the chosen range, and the store may hold a newer price.
 * The range lives here, because it steers the request as well as the tabs in PriceCard. Without
 * details the page shows a spinner, an error with retry, or an empty state.
 */
import { useState } from "react";
import { ActivityIndicator, View } from "react-native";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { formatNumberic, readDecimal } from "~/core/amounts";
import { getHostName, isWebAddress } from "~/core/web";
import { AssetTitle } from "~/features/tokens/AssetTitle";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { buildConfig } from "~/platform/config";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { symbolSelector } from "~/store/config/selectors";
import { findTicker } from "~/store/dashboard/assetValues";
import type { RootState } from "~/store/types";
import { Card } from "./Card";
import { PriceCard } from "./PriceCard";
import { FIRST_RANGE, useMarket } from "./useMarket";

/**
 * Comes from the screen before and may be sparse: only the symbol is required. An address marks a
 * token, its absence a chain's own coin.
 */
interface MarketRecord {
  address?: string;
  token_id?: string;
  coin_id?: string;
  price?: { price?: number | string };
  name?: string;
  symbol: string;
  chain?: Pick<ChainRecord, "chainId" | "name" | "protocol">;
}

/** A whole number, upwards. */
const whole = (value: number | undefined) =>
  formatNumberic(
    readDecimal(value ?? 0)
      ?.integerValue(2)
      .toFixed() ?? "0",
  );

/**
 * Returns the handler instead of navigating, so that a row can call it with its address while
 * drawing.
 */
const open = (uri: string) => () => NavigationService.navigate(Screen_Name.Webview, { uri });

/** A coin or token on the market: its price over a time, what it is, and how much of it there is. */
export default function InfoCryptoCurrencyScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const currency = useSelector(symbolSelector);
  const record = useRouteData<MarketRecord>();
  const { address, name = "", symbol, chain } = record;
  const [range, setRange] = useState(FIRST_RANGE);
  // Tokens are looked up by token_id and coins by coin_id. A change of range alters only the
  // chart's question, so the details are not fetched again for it.
  const market = useMarket((address ? record.token_id : record.coin_id) ?? "", range);
  // The record is as old as the screen that it comes from.
  const ticker = useSelector(({ contract }: RootState) => findTicker(contract.price, record.coin_id, record.token_id));

  // useMarket keeps earlier details when a later request fails, so these three states appear only
  // as long as no details have ever arrived. Loading is tested first; a failure then has a retry,
  // while an answer of 404 counts as no failure and ends in the empty state.
  const { info } = market;
  if (!info)
    return (
      <Page left={<AssetTitle asset={record} />}>
        {market.isLoading ? (
          <View style={styles.waiting}>
            <ActivityIndicator color={colors.textSub} />
          </View>
        ) : market.retry ? (
          <ErrorState onRetry={market.retry} needs="API_URL" />
        ) : (
          <EmptyState picture={AppImages.error_page}>{t("infoTokenScreen.noDataLabel")}</EmptyState>
        )}
      </Page>
    );

  // The market may know prices but no texts: with these defaults website[0] and explorer[0] are
  // undefined, and LinkRow then draws nothing.
  const { description, website = [], explorer = [] } = info.info ?? {};
  const unitName = symbol.toUpperCase();
  // Becomes the last part of the CoinMarketCap link. The comparison is in lower case, so the one
  // name with an entry of its own there matches however it is capitalised.
  const onList = info.info?.name?.toLowerCase() === "vyn network" ? "norvane" : (info.info?.name ?? "");
  // Each entry is a label key, a value and its unit: money in the user's currency, supplies in the
  // coin's symbol. A missing value is written as 0, and a fraction is rounded up, so 12.3 appears
  // as 13.
  const figures: [TextIn<"infoTokenScreen">, number | undefined, string][] = [
    ["MarketCap", info.market_cap, currency],
    ["24hVol", info.volume_24, currency],
    ["cirulatingsupply", info.circulating_supply, unitName],
    ["maxSupply", info.total_supply, unitName],
  ];

  // A ticker from the store replaces the record's price as a whole. Spreading market hands
  // PriceCard its prices, isChartLoading and retryChart.
  return (
    <Page left={<AssetTitle asset={record} />}>
      <PriceCard price={(ticker ?? record.price)?.price} range={range} onRange={setRange} {...market} />
      <Card>
        <TextVYN sub>{description || name || chain?.name}</TextVYN>
        <LinkRow label={t("infoTokenScreen.Website")} url={website[0]} />
        <LinkRow label="Explorer" url={explorer[0]} />
      </Card>
      <Card>
        {figures.map(([label, value, unit]) => (
          <View key={label} style={styles.row}>
            <TextVYN sub>{t(`infoTokenScreen.${label}`)}</TextVYN>
            <TextVYN semiBold flexShrink={1} textAlign="right">{`${whole(value)} ${unit}`}</TextVYN>
          </View>
        ))}
        <Touchable
          role="link"
          onPress={open(`${buildConfig.COINMARKETCAP_SITE_URL}/currencies/${encodeURIComponent(onList)}`)}
          style={[styles.row, styles.last]}
        >
          <TextVYN semiBold accented underline>
            {t("infoTokenScreen.viewCoinmarketCapLabel")}
          </TextVYN>
          <AppIcon name="chevron_right-round" size={20} color={colors.textSub} />
        </Touchable>
      </Card>
    </Page>
  );
}

/** The way to a page of the coin's own. One that the market does not name, or that is no web page, has no row. */
function LinkRow({ label, url = "" }: { label: string; url?: string }) {
  // Stays above the early return, since React needs the same hooks to run on every render.
  const colors = useColors();
  // Tested before anything is built from the address, so only what passes reaches getHostName and
  // the web view.
  if (!isWebAddress(url)) return undefined;
  return (
    <Touchable role="link" onPress={open(url)} style={[styles.row, styles.link, { borderColor: colors.seperator }]}>
      <TextVYN sub>{label}</TextVYN>
      <TextVYN semiBold flex={1} textAlign="right" numberOfLines={1}>
        {getHostName(url)}
      </TextVYN>
      <AppIcon name="chevron_right-round" size={20} color={colors.textSub} />
    </Touchable>
  );
}

/**
 * In the last row the 20 high icon with 12 above and below makes at least 44 to press, and the
 * margins of -12 take those 24 back, so the card does not grow.
 */
const styles = createStyles({
  waiting: { flex: 1, justifyContent: "center" },
  row: { flexDirection: "row", alignItems: "center", justifyContent: "space-between", gap: 12, minHeight: 24 },
  // Both reach into the margin of their cards, to be as high as a finger.
  link: { borderTopWidth: 1, paddingVertical: 12, marginBottom: -12 },
  last: { paddingVertical: 12, marginVertical: -12 },
});
