/*
 * Turns the visited pages, grouped by day in the store, into one flat run of headings and page
 * rows. The same rows are then drawn in one of two ways: in a list that scrolls by itself when
 * everything is asked for, or as plain views inside a screen that scrolls. Opening and removing a
 * page go out to openPage and the store.
 */
import dayjs from "dayjs";
import { useMemo } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { List } from "~/components/List";
import { SectionTitle } from "~/components/SectionTitle";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { openPage } from "~/features/browser/openPage";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { staticDispatch } from "~/store/access";
import { removeHistoryItemAction } from "~/store/browser/actions";
import { type HistorySection, historySelector } from "~/store/browser/historyByDay";
import type { BrowserTab } from "~/store/browser/state";
import { PageRow } from "./PageRow";

const openAll = () => NavigationService.navigate(Screen_Name.History);

type HistoryProps = {
  /**
   * Shows the days without a limit, in a list of its own, and drops the link that leads to them.
   */
  seeAll?: boolean;
  /** In a screen that scrolls by itself: so many rows are drawn. */
  most?: number;
};

/** The pages visited, under their days: the last three of them, or all. */
export function History({ seeAll, most }: HistoryProps) {
  const { t } = useTranslation();
  const sections = useSelector(historySelector);
  // A day with two pages followed by a day with one becomes five rows: heading, page, page,
  // heading, page.
  const rows = useMemo(
    () => sections.slice(0, seeAll ? undefined : 3).flatMap((section) => [section, ...section.data]),
    [sections, seeAll],
  );

  // Only a section has an order, so this tells the two kinds of row apart. The link to the whole
  // history stands at the section of order 0.
  const rowOf = (row: HistorySection | BrowserTab) =>
    "order" in row ? (
      <Day section={row} hasLink={!seeAll && row.order === 0} />
    ) : (
      <PageRow page={row} onPress={() => openPage(row)} onRemove={() => staticDispatch(removeHistoryItemAction(row))} />
    );
  // Neither id nor address need be unique alone: one tab can visit several pages, and two tabs the
  // same page.
  const keyOf = (row: HistorySection | BrowserTab) => ("order" in row ? row.title : `${row.id} ${row.url}`);

  if (!rows.length)
    return (
      <TextVYN sub textAlign="center" paddingTop={64}>
        {t("DappBrowserSCreen.emptyHistoryLabel")}
      </TextVYN>
    );
  if (seeAll)
    return (
      <List
        data={rows}
        keyExtractor={keyOf}
        getItemType={(row) => ("order" in row ? "day" : "page")}
        contentContainerStyle={styles.list}
        renderItem={({ item }) => rowOf(item)}
      />
    );
  // Headings count as rows, too, so a limit of 30 draws fewer than 30 pages. Without a limit slice
  // takes all of them.
  return (
    <View style={styles.list}>
      {rows.slice(0, most).map((row) => (
        <View key={keyOf(row)}>{rowOf(row)}</View>
      ))}
    </View>
  );
}

function Day({ section: { title }, hasLink }: { section: HistorySection; hasLink: boolean }) {
  const { t } = useTranslation();
  const today = dayjs().startOf("day");
  // Gives 0 for today, 1 for yesterday and -1 for other days. At -1 there is no name below, and
  // the bare date is the heading. The format must match the one of the section titles.
  const label = [today, today.subtract(1, "day")].findIndex((day) => day.format("DD/MM/YYYY") === title);
  const name = [t("DappBrowserSCreen.todayLabel"), t("DappBrowserSCreen.yesterdayLabel")][label];
  return (
    <SectionTitle action={hasLink ? { label: t("HistoryScreen.seeAllLabel"), onPress: openAll } : undefined}>
      {name ? `${name} - ${title}` : title}
    </SectionTitle>
  );
}

const styles = createStyles({ list: { paddingHorizontal: MARGIN, paddingBottom: 24 } });
