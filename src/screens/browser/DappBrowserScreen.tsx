/*
 * Puts a picture with a search field over three segments, of which the chosen one alone is
 * mounted, in a single scroll view. The segments do not scroll by themselves, so this screen does
 * it for them: it hands the history a growing number of rows as the end comes near, and moves to
 * the tab in front when the list of tabs asks for it. Pages are not shown here; the search field
 * and the tabs lead to other screens.
 */
import { useCallback, useRef, useState } from "react";
import { type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView, View } from "react-native";
import { useSelector } from "react-redux";
import { SScrollView } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { COLUMN, createStyles, MARGIN } from "~/components/styles";
import { Tabs as Segments } from "~/components/Tabs";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors, useTheme } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { afterInteractions } from "~/platform/interactions";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { tabsSelector } from "~/store/browser/selectors";
import { Favorites } from "./Favorites";
import { History } from "./History";
import { Tabs } from "./Tabs";

/**
 * These keys also choose which body is drawn below the row of segments.
 */
type Segment = "favorite" | "tabs" | "history";

const openSearch = () => NavigationService.navigate(Screen_Name.SearchWeb);
const openBrowser = () => NavigationService.navigate("Browser1");

/** Days may have hundreds of pages: so many more are drawn whenever the end of those before comes near. */
const ROWS = 30;

/**
 * Starts with 30 rows and adds 30 at a time, so 60, then 90. The number lives in the screen and
 * not in the history, and thus outlasts a change of segment.
 */
function useDrawnRows() {
  const [rows, setRows] = useState(ROWS);
  /** How high all was when rows were last added: without more of them it stays as it is. */
  const height = useRef(0);
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // Near means that less than one more view is left below the visible part. With a view of 800
    // and a content of 3000 that is so beyond an offset of 1400, since 1400 + 2 * 800 = 3000.
    const isNearEnd = contentOffset.y + 2 * layoutMeasurement.height > contentSize.height;
    // Scroll events keep coming before the new rows are laid out, and also when there are no more
    // rows. The height is the same in both cases, and without this test each event would add
    // another 30.
    if (!isNearEnd || contentSize.height === height.current) return;
    height.current = contentSize.height;
    setRows(rows + ROWS);
  };
  return { rows, onScroll };
}

/** The Browser tab: where to go, what is open, and where one has been. */
export default function DappBrowserScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const theme = useTheme();
  // Stands in brackets behind the label of its segment. At zero the brackets are left out, and
  // trim takes off the space before them.
  const openTabs = useSelector(tabsSelector).length;
  const [segment, setSegment] = useState<Segment>("favorite");
  const screen = useRef<ScrollView>(null);
  const drawn = useDrawnRows();

  // Keeps its identity between renders, which is possible without dependencies because it reads
  // the store and the ref when it runs.
  const showActiveTab = useCallback(
    () =>
      afterInteractions(() => {
        const { tabs, activeTab } = readState().browser;
        // Counts 80 for a row and one row more for what is above: the third tab, at index 2, gives
        // 240. If the tab is not found, indexOf gives -1 and the screen scrolls to the top.
        screen.current?.scrollTo({ y: (tabs.indexOf(activeTab?.id ?? "") + 1) * 80, animated: true });
      }),
    [],
  );

  // The sticky index 1 is the view around the segments, the second child of the scroll view.
  // Putting another child before it means changing that index.
  return (
    <View style={[styles.screen, { backgroundColor: colors.mainBackground }]}>
      <StatusBarVYN />
      <SScrollView
        ref={screen}
        stickyHeaderIndices={[1]}
        contentContainerStyle={styles.body}
        onScroll={drawn.onScroll}
        scrollEventThrottle={100}
      >
        <View>
          <VYNImage source={theme.style.dapp?.background ?? AppImages.dappBackground3} style={styles.picture} />
          <View style={styles.column}>
            <Touchable onPress={openSearch} style={[styles.search, { backgroundColor: colors.secondBackground }]}>
              <AppIcon name="search-round" size={20} color={colors.textSub} />
              <TextVYN sub numberOfLines={1} flexShrink={1}>
                {t("DappBrowserSCreen.placeHolderSearch")}
              </TextVYN>
            </Touchable>
          </View>
        </View>
        <View style={{ backgroundColor: colors.mainBackground }}>
          <Segments
            active={segment}
            onChange={setSegment}
            tabs={[
              { key: "favorite", label: t("DappBrowserSCreen.labelFavorite") },
              { key: "tabs", label: `${t("DappBrowserSCreen.labelTabs")} ${openTabs ? `(${openTabs})` : ""}`.trim() },
              { key: "history", label: t("DappBrowserSCreen.labelHistory") },
            ]}
          />
        </View>
        <View style={[styles.column, styles.segment]}>
          {segment === "favorite" && <Favorites onSeeMore={openSearch} />}
          {segment === "tabs" && <Tabs shortContent onActiveTab={openBrowser} onFocusItem={showActiveTab} />}
          {segment === "history" && <History most={drawn.rows} />}
        </View>
      </SScrollView>
    </View>
  );
}

/**
 * The search field is 56 high and drawn up by 30, so that a little more than its upper half lies
 * over the picture.
 */
const styles = createStyles({
  screen: { flex: 1 },
  // The picture is as wide as the screen.
  body: { maxWidth: "100%", flexGrow: 1, paddingBottom: 24 },
  column: COLUMN,
  segment: { flexGrow: 1 },
  picture: { width: "100%", height: 147 },
  search: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    height: 56,
    marginTop: -30,
    marginBottom: 8,
    marginHorizontal: MARGIN,
    paddingHorizontal: 18,
    borderRadius: 28,
  },
});
