/*
 * Shows the open tabs from the store in one of two forms: plain rows for a parent that scrolls, or
 * a list of thumbnail cards that scrolls itself to the active tab. Both forms share the same two
 * ways out: `select` dispatches the tab as active and then tells the parent, while `closeTab`
 * dispatches its removal by id. Nothing about the tabs is kept in local state, so what is drawn
 * follows the store.
 */
import { useEffect, useRef } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";
import { useSelector } from "react-redux";
import { linkInk } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { List, type ListRef } from "~/components/List";
import { pressOnce } from "~/components/sheets/swallowTaps";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { thisSecond } from "~/core/time";
import { getDomain } from "~/core/web";
import { useTranslation } from "~/i18n";
import { staticDispatch } from "~/store/access";
import { closeTabAction, setActiveTabAction } from "~/store/browser/actions";
import { activeTabSeletor, tabsDetailSelector } from "~/store/browser/selectors";
import type { BrowserTab } from "~/store/browser/state";
import { PageRow } from "./PageRow";

type TabsProps = {
  /** In place of the list's own way to the tab in front. */
  onFocusItem?: () => void;
  /** A tab has come to the front. */
  onActiveTab?: () => void;
  /**
   * Added after the component's own padding in both forms, so its values win over those.
   */
  contentStyle?: StyleProp<ViewStyle>;
  /** Short rows, in a screen that scrolls by itself. */
  shortContent?: boolean;
};

/**
 * Stands outside the component because it needs nothing from a render, only the tab's id.
 */
const closeTab = ({ id }: BrowserTab) => staticDispatch(closeTabAction(id));

/** The open tabs. None of them lives here: each is a record of where it was. */
export function Tabs({ onFocusItem, onActiveTab, contentStyle, shortContent }: TabsProps) {
  const { t } = useTranslation();
  const tabs = useSelector(tabsDetailSelector);
  const activeId = useSelector(activeTabSeletor)?.id;
  // Position of the active tab in `tabs`, or -1 when none is active or the active one is not among
  // them.
  const place = tabs.findIndex(({ id }) => id === activeId);
  const list = useRef<ListRef<BrowserTab>>(null);

  // Runs after mounting and whenever the active tab's position changes. `onFocusItem` is a
  // dependency too, so a parent that passes a new function on each render starts the wait again
  // each time.
  useEffect(() => {
    // With `shortContent` or without tabs no list is mounted, the ref is null and nothing happens.
    // A scroll that fails is ignored, since the tabs remain usable without it.
    const show = () => list.current?.scrollToIndex({ index: place, animated: true }).catch(() => undefined);
    // Waits 200 ms before moving. A parent's `onFocusItem` replaces the scroll and is called even
    // when `place` is -1; the list's own scroll needs a real index.
    const timer = setTimeout(() => (onFocusItem ? onFocusItem() : place >= 0 && show()), 200);
    // Drops a pending scroll when the position changes within the 200 ms or the component goes
    // away.
    return () => clearTimeout(timer);
  }, [place, onFocusItem]);

  const select = (tab: BrowserTab) => {
    // Dispatches a copy with the current time as its date; the record from the selector itself is
    // not changed.
    staticDispatch(setActiveTabAction({ ...tab, date: thisSecond() }));
    onActiveTab?.();
  };

  if (!tabs.length)
    return (
      <TextVYN sub textAlign="center" paddingTop={64}>
        {t("DappBrowserSCreen.emptyTabsLabel")}
      </TextVYN>
    );
  if (shortContent)
    return (
      <View style={[styles.rows, contentStyle]}>
        {tabs.map((tab) => (
          <PageRow
            key={tab.id}
            page={tab}
            look={tab.id === activeId ? "active" : "card"}
            onPress={() => select(tab)}
            onRemove={() => closeTab(tab)}
          />
        ))}
      </View>
    );
  // `activeId` is no part of `data`, so it goes in as `extraData` to let the rows follow a change
  // of the active tab.
  return (
    <List
      ref={list}
      data={tabs}
      extraData={activeId}
      keyExtractor={({ id }) => id}
      contentContainerStyle={[styles.cards, contentStyle]}
      renderItem={({ item }) => <TabThumbnail item={item} onActiveItem={select} onCloseTabItem={closeTab} />}
    />
  );
}

type TabThumbnailProps = {
  item: BrowserTab;
  onActiveItem: (tab: BrowserTab) => void;
  onCloseTabItem: (tab: BrowserTab) => void;
};

/** A tab as a card, with the last picture of its page where the device can take one. */
export function TabThumbnail({ item, onActiveItem, onCloseTabItem }: TabThumbnailProps) {
  const colors = useColors();
  const { t } = useTranslation();
  // Each card asks the store itself whether it is active, so callers pass only the tab and the two
  // handlers.
  const isActive = useSelector(activeTabSeletor)?.id === item.id;
  // `||` rather than `??`, so that an empty `icon` also falls back to `logo`.
  const icon = { uri: item.icon || item.logo };
  return (
    <View
      style={[
        styles.card,
        { backgroundColor: colors.secondBackground, borderColor: isActive ? colors.primary : colors.seperator },
      ]}
    >
      <Touchable aria-current={isActive || undefined} onPress={() => onActiveItem(item)}>
        <View style={styles.bar}>
          <VYNImage source={icon} defaultSource={AppImages.splash} style={styles.icon} />
          <TextVYN typo="caption" color={linkInk(colors)} numberOfLines={1} flexShrink={1}>
            {item.url}
          </TextVYN>
        </View>
        {item.previewImage ? (
          <VYNImage source={{ uri: item.previewImage }} style={styles.preview} />
        ) : (
          <View style={[styles.preview, styles.name]}>
            <TextVYN typo="title" medium numberOfLines={2} textAlign="center">
              {item.title || item.name || getDomain(item.url)}
            </TextVYN>
          </View>
        )}
      </Touchable>
      <Touchable
        aria-label={t("browserScreen.remove", { page: getDomain(item.url) })}
        onPress={pressOnce(() => onCloseTabItem(item))}
        style={styles.close}
      >
        <AppIcon name="close-round" size={20} color={colors.textSub} />
      </Touchable>
    </View>
  );
}

/**
 * `close` is laid over the card's top right corner, beside the large touch area and not inside it.
 * Its 44 points of width match the right padding of `bar`, which keeps a long url from running
 * under the button. The picture and the name that replaces it share `preview`, so cards are
 * equally high: 44 + 120 plus two borders of 2 makes 168, and the margin brings the step to 184.
 */
const styles = createStyles({
  rows: { gap: 12, paddingHorizontal: MARGIN, paddingTop: 16 },
  cards: { paddingHorizontal: MARGIN, paddingTop: 16 },
  card: { borderWidth: 2, borderRadius: 16, overflow: "hidden", marginBottom: 16 },
  bar: { flexDirection: "row", alignItems: "center", gap: 8, height: 44, paddingLeft: 12, paddingRight: 44 },
  icon: { width: 24, height: 24, borderRadius: 12 },
  preview: { height: 120 },
  name: { justifyContent: "center", paddingHorizontal: 24, paddingBottom: 24 },
  close: {
    position: "absolute",
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    alignItems: "center",
    justifyContent: "center",
  },
});
