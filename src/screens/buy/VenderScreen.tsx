/*
 * Opens the vendor's purchase page inside the app, or explains which setting is missing. An
 * injected script reports from the page; once a report's url carries a transaction id, that id is
 * stored and its details are fetched. Load progress drives the bar and lifts the cover that hides
 * the page, while an error turns the cover into a retry. Leaving after a purchase refreshes the
 * balances.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import loading from "~/assets/animations/loading.json";
import { Animation } from "~/components/Animation";
import { BrowserProgressBar } from "~/components/BrowserProgressBar";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer } from "~/components/containers";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppImages } from "~/components/images/appImages";
import { LightLook } from "~/components/LightLook";
import { LivePage } from "~/components/LivePage";
import type { LivePageHandle } from "~/components/LivePage/api";
import { missingSetting } from "~/components/missingSetting";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { getHostName } from "~/core/web";
import { JS_WEBVIEW_URL, readReport } from "~/features/browser/urlListener";
import { useTranslation } from "~/i18n";
import { buildConfig } from "~/platform/config";
import { storage } from "~/platform/storage";
import { staticDispatch } from "~/store/access";
import { getBalanceOnAllChain } from "~/store/chain/actions";
import { getBalanceAllContract } from "~/store/contract/actions";
import { fetchTransactionInfoVender } from "~/store/vender/actions";
import { purchaseKey } from "~/store/vender/purchaseKey";

const { MOONPAY_PRODUCTION_URL, PUBLIC_KEY_MOONPAY } = buildConfig;

/**
 * Builds the address with the key and US dollars as the currency to pay in. With the symbol "eth"
 * the query ends in `baseCurrencyCode=usd&currencyCode=eth`; without a symbol the last part is
 * left out. `URLSearchParams` takes care of the escaping.
 */
function purchasePage(symbol?: string) {
  const query = new URLSearchParams({ apiKey: PUBLIC_KEY_MOONPAY, baseCurrencyCode: "usd" });
  if (symbol) query.set("currencyCode", symbol);
  return `${MOONPAY_PRODUCTION_URL}?${query}`;
}

/** The id of the current purchase, once the vendor's page has it in its address. */
function purchaseIn(message: string) {
  // A message that yields no url makes `new URL("")` throw, and that counts as having no id, just
  // like an address without the parameter.
  try {
    return new URL(readReport(message)?.url ?? "").searchParams.get("transactionId");
  } catch {
    return null;
  }
}

/** Where coins are bought with a card. */
export default function VenderScreen() {
  const { t } = useTranslation();
  // Decided before `Shop` is mounted, so none of its hooks and no page run without the settings.
  const lack = missingSetting("PUBLIC_KEY_MOONPAY", "MOONPAY_PRODUCTION_URL");
  return (
    <LightLook>
      <FlexContainer>
        {lack ? (
          <>
            <CommonHeader isWide title={t("missingKey.title")} />
            <EmptyState picture={AppImages.error_page}>{lack}</EmptyState>
          </>
        ) : (
          <Shop />
        )}
      </FlexContainer>
    </LightLook>
  );
}

/** The vendor's own page. A purchase is followed from the moment it has an id. */
function Shop() {
  const { mainBackground } = useColors();
  const asset = useRouteData<{ symbol?: string; address?: string }>();
  const url = useMemo(() => purchasePage(asset.symbol), [asset.symbol]);
  // Empty until a report brings an id. Later reports without one keep the known id, because
  // `purchaseIn` gives null and `??` falls back to it.
  const [purchase, setPurchase] = useState("");
  const [progress, setProgress] = useState(0);
  const [state, setState] = useState<"loading" | "open" | "failed">("loading");
  // Serves as the key of `LivePage`: a new number discards the old page and mounts a fresh one.
  const [life, setLife] = useState(0);
  const page = useRef<LivePageHandle>(null);

  // Depends on the id alone, so repeated reports of the same purchase neither store nor fetch it
  // again.
  useEffect(() => {
    if (!purchase) return;
    storage.set(purchaseKey(purchase), purchase);
    staticDispatch(fetchTransactionInfoVender(purchase));
  }, [purchase]);

  // Without a purchase there is nothing to refresh. With one, an asset that has an address
  // refreshes the contract balances, and one without refreshes the balances on the chains.
  const leave = () => {
    if (purchase) staticDispatch(asset.address ? getBalanceAllContract() : getBalanceOnAllChain());
  };
  // `loaded` is a fraction: 0.4 only moves the bar, while 1 goes on to uncover the page and run
  // the script once more. The updater form reads the newest state, so an error reported just
  // before is not overwritten.
  const progressed = (loaded: number) => {
    setProgress(loaded);
    if (loaded < 1) return;
    // The device's own error page is no shop.
    setState((now) => (now === "failed" ? now : "open"));
    // Some pages replace everything that stood in them before they were loaded.
    page.current?.run(JS_WEBVIEW_URL);
  };
  // Both steps are needed. The new key loads the page again, and the return to "loading" lets
  // `progressed` open it, which it refuses to do while the state is "failed". The purchase id
  // lives here in `Shop` and survives the retry.
  const tryAgain = () => {
    setState("loading");
    setLife(life + 1);
  };

  return (
    <>
      <CommonHeader isWide title={getHostName(url)} onLeftAction={leave} />
      <BrowserProgressBar progress={progress} />
      <View style={styles.page}>
        <LivePage
          key={life}
          ref={page}
          url={url}
          script={JS_WEBVIEW_URL}
          onProgress={progressed}
          onMessage={(text) => setPurchase((known) => purchaseIn(text) ?? known)}
          onError={() => setState("failed")}
        />
        {state !== "open" && (
          <View
            role={state === "loading" ? "progressbar" : undefined}
            style={[styles.cover, { backgroundColor: mainBackground }]}
          >
            {state === "loading" ? (
              <Animation source={loading} loop style={styles.loading} />
            ) : (
              <ErrorState onRetry={tryAgain} />
            )}
          </View>
        )}
      </View>
    </>
  );
}

/**
 * `cover` lies over the page instead of replacing it, so the page stays mounted and goes on
 * loading underneath.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  cover: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
  loading: { width: 150, height: 150 },
});
