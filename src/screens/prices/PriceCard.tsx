/*
 * Draws the current price with its change, a line chart and the tabs for the range. It holds no
 * state: price, prices and range come from the screen, and a press on a tab goes back through
 * onRange, after which new prices arrive. The change is measured against the lowest point of the
 * chart, so it depends on the chosen range.
 */
import { ActivityIndicator, View } from "react-native";
import { useSelector } from "react-redux";
import { LineChart } from "~/components/LineChart";
import { Notice } from "~/components/Notice";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { formatNumberic } from "~/core/amounts";
import { useTranslation } from "~/i18n";
import { symbolSelector } from "~/store/config/selectors";
import { Card } from "./Card";
import { RANGES, type Range } from "./useMarket";

/**
 * Shared by the chart and the box that stands in for it, so the tabs below do not jump when prices
 * arrive.
 */
const HEIGHT = 150;

/**
 * Small prices need more digits: 1.5 is written as 1.50, but 0.0123456789 as 0.012346. Exactly 1
 * still gets six decimals.
 */
const written = (price: number) => price.toFixed(price > 1 ? 2 : 6);

/** From the lowest price of the range; undefined without one to compare with. */
function changeOf(price: number | undefined, prices: number[]) {
  // Without prices this is Infinity, and a lowest price of 0 would mean dividing by zero; both
  // cases give undefined below. With a price of 110 and points of 100, 105 and 120 the result is
  // 10, in percent. It is negative only if the price is below every point.
  const min = Math.min(...prices);
  return price === undefined || !prices.length || min === 0 ? undefined : ((price - min) / min) * 100;
}

type PriceCardProps = {
  price?: number | string;
  prices: number[];
  /**
   * Decides, while prices is empty, between the spinner and what follows it: a notice with retry
   * if retryChart is there, otherwise the text for no data.
   */
  isChartLoading: boolean;
  retryChart?: () => void;
  range: Range;
  onRange: (range: Range) => void;
};

/** The price now, how it came there, and how far back to look. */
export function PriceCard({ price, prices, isChartLoading, retryChart, range, onRange }: PriceCardProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const currency = useSelector(symbolSelector);
  // The price may be a string. Undefined is kept apart, because Number would turn it into NaN,
  // which would then be written out as a price.
  const now = price === undefined ? undefined : Number(price);
  // A change of exactly 0 is drawn in the muted colour and without a plus; undefined leaves the
  // line out.
  const change = changeOf(now, prices);

  return (
    <Card>
      <View>
        {now !== undefined && <TextVYN heading="h4" bold>{`${formatNumberic(written(now))} ${currency}`}</TextVYN>}
        {change !== undefined && (
          <TextVYN
            semiBold
            sub={!change}
            success={Number(change) > 0}
            danger={Number(change) < 0}
          >{`${change > 0 ? "+" : ""}${formatNumberic(change.toFixed(4))} %`}</TextVYN>
        )}
      </View>
      {prices.length ? (
        <LineChart
          values={prices}
          height={HEIGHT}
          label={(value) => `${written(value)} ${currency}`}
          description={`${written(Math.min(...prices))} – ${written(Math.max(...prices))} ${currency}`}
        />
      ) : (
        <View style={styles.empty}>
          {isChartLoading ? (
            <ActivityIndicator color={colors.textSub} />
          ) : retryChart ? (
            <Notice onRetry={retryChart}>{t("notLoaded")}</Notice>
          ) : (
            <TextVYN sub>{t("infoTokenScreen.noDataLabel")}</TextVYN>
          )}
        </View>
      )}
      <View style={styles.ranges} role="tablist">
        {(Object.keys(RANGES) as Range[]).map((name) => {
          // The chosen tab is marked for the eye by weight and background and for screen readers
          // by aria-selected.
          const isChosen = name === range;
          return (
            <Touchable
              key={name}
              role="tab"
              aria-selected={isChosen}
              onPress={() => onRange(name)}
              style={[styles.range, isChosen && { backgroundColor: colors.setting_item_color }]}
            >
              <TextVYN semiBold={isChosen} accented={isChosen} sub={!isChosen}>
                {t(`infoTokenScreen.${RANGES[name].label}`)}
              </TextVYN>
            </Touchable>
          );
        })}
      </View>
    </Card>
  );
}

const styles = createStyles({
  empty: { height: HEIGHT, alignItems: "center", justifyContent: "center" },
  ranges: { flexDirection: "row", justifyContent: "space-between" },
  range: {
    minWidth: 48,
    minHeight: 44,
    paddingHorizontal: 8,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 22,
  },
});
