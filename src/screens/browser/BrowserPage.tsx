import { type RefObject, useCallback, useEffect, useMemo, useRef, useState } from "react";
import { View } from "react-native";
import { BrowserProgressBar } from "~/components/BrowserProgressBar";
import { LivePage } from "~/components/LivePage";
import type { LivePageHandle, Place } from "~/components/LivePage/api";
import { Notice } from "~/components/Notice";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles, MARGIN } from "~/components/styles";
import { Touchable } from "~/components/Touchable";
import { useCloseScreen } from "~/components/useCloseScreen";
import { getDomain, isWebAddress } from "~/core/web";
import { PhishingPopupRef } from "~/features/browser/PhishingPopup";
import { PAGE_SCRIPT } from "~/features/browser/pageScript";
import { recordPage } from "~/features/browser/recordPage";
import { readReport } from "~/features/browser/urlListener";
import { useDappBridge } from "~/features/browser/useDappBridge";
import { isWarnedOf } from "~/features/browser/warnedSites";
import { DeepLinkManager, isAppLink } from "~/features/links/deepLinks";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { links } from "~/platform/links";
import { staticDispatch } from "~/store/access";
import { closeTabAction } from "~/store/browser/actions";
import type { BrowserTab } from "~/store/browser/state";
import { BrowserError } from "./BrowserError";

// Many sites send the view of an app away, or show it a poorer page.
const USER_AGENT = OS.IS_Android
  ? "Mozilla/5.0 (Linux; Android 10; Android SDK built for x86 Build/OSM1.180201.023) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/77.0.3865.92 Mobile Safari/537.36"
  : "Mozilla/5.0 (iPhone; CPU iPhone OS 16_4_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) CriOS/112.0.5615.46 Mobile/15E148 Safari/604.1";

/** Links to the app itself are followed here: their pages would only lead back. */
function mayOpen(url: string) {
  const isOurs = isAppLink(url);
  if (isOurs) DeepLinkManager.parse(url.replace("://www.", "://"), { ignoreRedirect: true, isFromPage: true });
  return !isOurs;
}

type BrowserPageProps = {
  page: RefObject<LivePageHandle | null>;
  tab: BrowserTab;
  isShown: boolean;
  onMove: (place: Place) => void;
};

/** The one page that lives. It goes with its tab: the next tab gets a page of its own. */
export function BrowserPage({ page, tab, isShown, onMove }: BrowserPageProps) {
  const { t } = useTranslation();
  const close = useCloseScreen();
  const [first, setFirst] = useState(tab.url);
  const [progress, setProgress] = useState(0.1);
  const [life, setLife] = useState(0);
  /** The address that could not be loaded. */
  const [failed, setFailed] = useState<string>();
  const [isSilent, setIsSilent] = useState(false);
  const [isWarned, setIsWarned] = useState(false);
  const warning = useRef<SheetHandle>(null);
  const dapp = useDappBridge(page);
  const now = useRef<Place>(undefined);
  const record = useMemo(() => recordPage(tab.id), [tab.id]);
  useEffect(() => record.stop, [record]);

  const warnOf = useCallback((url: string) => {
    if (!isWarnedOf(url)) return;
    setIsWarned(true);
    warning.current?.showModal();
  }, []);
  // Before the page says anything, and also when it never does.
  useEffect(() => warnOf(first), [first, warnOf]);

  const moved = ({ url, canGoBack, canGoForward }: Place) => {
    const last = now.current;
    if (last?.url === url && last.canGoBack === canGoBack && last.canGoForward === canGoForward) return;
    now.current = { url, canGoBack, canGoForward };
    onMove(now.current);
    if (last?.url === url) return;
    record.note({ url });
    if (last || url !== first) warnOf(url);
  };

  const heard = (text: string, from: string) => {
    if (dapp.onMessage(text, from)) return;
    const report = readReport(text);
    // A frame inside the page may speak, too, and has no say in what the page is called.
    if (report && now.current && getDomain(from) === getDomain(now.current.url))
      record.note({ title: report.title, icon: report.icon });
  };

  const silent = (is: boolean) => {
    setIsSilent(is);
    if (is) dapp.leavePage();
  };

  const progressed = (part: number) => {
    setProgress(part);
    // Another page is on its way.
    if (part < 1) setFailed(undefined);
  };

  const leave = () => {
    staticDispatch(closeTabAction(tab.id));
    // Without any tab the browser closes by itself, too: going back twice would take the screen under it along.
    close();
  };

  const tryAgain = () => {
    if (failed && isWebAddress(failed)) setFirst(failed);
    setFailed(undefined);
    setLife(life + 1);
  };

  return (
    <View style={[styles.page, !isShown && styles.hidden]}>
      <BrowserProgressBar progress={progress} />
      {isSilent && (
        <Touchable role="link" onPress={() => links.open(tab.url)} style={styles.notice}>
          <Notice>{t("browserScreen.withoutWallet")}</Notice>
        </Touchable>
      )}
      <View style={styles.page}>
        <LivePage
          key={life}
          ref={page}
          url={first}
          script={PAGE_SCRIPT}
          userAgent={USER_AGENT}
          onMessage={heard}
          onMove={moved}
          onProgress={progressed}
          onSilence={silent}
          mayOpen={mayOpen}
          onError={setFailed}
        />
        {failed !== undefined && <BrowserError onTryAgain={tryAgain} />}
      </View>
      {/* Nobody is asked by a page out of sight, or by one of which they have just been warned. */}
      {isShown && !isWarned && dapp.sheet}
      <PhishingPopupRef ref={warning} onCancelEffect={leave} onStay={() => setIsWarned(false)} />
    </View>
  );
}

const styles = createStyles({
  page: { flex: 1 },
  hidden: { display: "none" },
  notice: { paddingHorizontal: MARGIN, paddingVertical: 4 },
});
