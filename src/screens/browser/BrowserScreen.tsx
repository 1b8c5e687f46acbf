/*
 * Shows the live page of the tab in front, or the list of tabs instead of it, between a header and
 * a toolbar. The store holds the tabs; kept here are the tab that was left for the list and the
 * place its page last reported. Both carry a tab id, so they lapse by themselves when another tab
 * comes to the front. Under the list the page stays mounted but hidden, and the toolbar and the
 * back button steer it through one ref.
 */
import { useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import type { LivePageHandle, Place } from "~/components/LivePage/api";
import { useBack } from "~/components/sheets/useBack";
import { createStyles } from "~/components/styles";
import { useCloseScreen } from "~/components/useCloseScreen";
import { useColors } from "~/components/useColors";
import { useScreenFocused } from "~/components/useScreenFocused";
import { thisSecond } from "~/core/time";
import { openStartPage } from "~/features/browser/openPage";
import { GameBot, type GameBotHandle } from "~/features/game/GameBot";
import { PivoraContainer } from "~/features/game/PivoraContainer";
import { OS } from "~/platform/device/os";
import { screenPicture } from "~/platform/screenPicture";
import { readState, staticDispatch } from "~/store/access";
import { closeAllTabAction, setActiveTabAction, updateTabAction } from "~/store/browser/actions";
import { activeTabSeletor, tabsSelector } from "~/store/browser/selectors";
import { BrowserPage } from "./BrowserPage";
import { HeaderBrowser } from "./HeaderBrowser";
import { Tabs } from "./Tabs";
import { ToolbarWebView } from "./ToolbarWebView";

/**
 * With OS.Width at 400 a preview is 168 wide, and with the factor 1.81 about 304 high.
 */
const width = OS.Width / 2 - 32;
const PREVIEW = { width, height: width * (OS.IS_Android ? 1.48 : 1.81) };

const startOf = (url = ""): Place => ({ url, canGoBack: false, canGoForward: false });

/** The wallet's own browser: the page of the tab in front, or the list of all tabs over it. */
export default function BrowserScreen() {
  return (
    <PivoraContainer>
      <Browser />
    </PivoraContainer>
  );
}

function Browser() {
  const colors = useColors();
  const close = useCloseScreen();
  const isFocused = useScreenFocused();
  const tabs = useSelector(tabsSelector);
  const tab = useSelector(activeTabSeletor);
  const page = useRef<LivePageHandle>(null);
  const bot = useRef<GameBotHandle>(null);
  /** The list belongs to the tab that was left for it: once another one is in front, that one shows. */
  const [listedFrom, setListedFrom] = useState<string>();
  // The id says whose place this is. Without it a new tab would start with the back and forward
  // state of the tab before.
  const [moved, setMoved] = useState({ id: "", place: startOf() });

  // The tab in front may already be closed while the store still names it, so it must be in the
  // list of open tabs, too.
  const isOpen = tab !== undefined && tabs.includes(tab.id);
  // Without the first test, no listed tab and no tab in front would both be undefined, hence
  // equal, and would count as the list.
  const mode = listedFrom !== undefined && listedFrom === tab?.id ? "list" : "active";
  const place = moved.id === tab?.id ? moved.place : startOf(tab?.url);

  // When the last tab goes while another screen is in front, closing waits until this one has the
  // focus again.
  useEffect(() => {
    if (isFocused && !tabs.length) close();
  }, [isFocused, tabs.length, close]);

  const showPage = () => {
    // Read from the store at the time of the call, as tabs may have changed since this was last
    // rendered.
    const { activeTab, tabs: open, detailTabs } = readState().browser;
    // With a, b and c open and a closed d still in front, c takes its place. With nothing open
    // this is undefined, and no tab is activated.
    const last = detailTabs[open.at(-1) ?? ""];
    // The tab that was in front may have been closed meanwhile.
    if (last && !open.includes(activeTab?.id ?? ""))
      staticDispatch(setActiveTabAction({ ...last, date: thisSecond() }));
    setListedFrom(undefined);
  };

  const showList = async () => {
    // Taken before the mode changes, while the page is still what the screen shows.
    const previewImage = await screenPicture.take(PREVIEW);
    const { activeTab } = readState().browser;
    // Another tab may have come to the front during the wait, and would otherwise be given the
    // picture of this one.
    if (previewImage && activeTab && activeTab.id === tab?.id)
      staticDispatch(updateTabAction({ ...activeTab, previewImage, date: thisSecond() }));
    setListedFrom(activeTab?.id);
  };

  const isList = mode === "list";
  // The list is left first, and after that the page goes back step by step. With neither to do,
  // the condition is false.
  useBack(isFocused && (isList || place.canGoBack), () => (isList ? showPage() : page.current?.goBack()));

  return (
    <View style={[styles.screen, { backgroundColor: colors.mainBackground }]}>
      <HeaderBrowser mode={mode} onOpenSetting={() => bot.current?.open()} />
      <View style={styles.screen}>
        {isOpen && (
          <BrowserPage
            key={tab.id}
            page={page}
            tab={tab}
            isShown={!isList}
            onMove={(next) => setMoved({ id: tab.id, place: next })}
          />
        )}
        {isList && <Tabs onActiveTab={showPage} />}
        <GameBot ref={bot} />
      </View>
      <ToolbarWebView
        mode={mode}
        stateNavigation={place}
        onBack={() => page.current?.goBack()}
        onForward={() => page.current?.goForward()}
        onReload={() => page.current?.reload()}
        onCreateTab={openStartPage}
        onChangeMode={showList}
        onCloseAllTab={() => staticDispatch(closeAllTabAction())}
        onDone={showPage}
      />
    </View>
  );
}

const styles = createStyles({ screen: { flex: 1 } });
