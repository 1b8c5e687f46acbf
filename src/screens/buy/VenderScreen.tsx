import { useEffect, useMemo, useRef, useState } from "react";
import { BrowserProgressBar } from "~/components/BrowserProgressBar";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer } from "~/components/containers";
import { LightLook } from "~/components/LightLook";
import { LivePage } from "~/components/LivePage";
import type { LivePageHandle } from "~/components/LivePage/api";
import { useRouteData } from "~/components/useRouteData";
import { getHostName } from "~/core/web";
import { JS_WEBVIEW_URL, readReport } from "~/features/browser/urlListener";
import { buildConfig } from "~/platform/config";
import { storage } from "~/platform/storage";
import { staticDispatch } from "~/store/access";
import { getBalanceOnAllChain } from "~/store/chain/actions";
import { getBalanceAllContract } from "~/store/contract/actions";
import { fetchTransactionInfoVender } from "~/store/vender/actions";
import { purchaseKey } from "~/store/vender/purchaseKey";

const { MOONPAY_PRODUCTION_URL, PUBLIC_KEY_MOONPAY } = buildConfig;

function purchasePage(symbol?: string) {
  const query = new URLSearchParams({ apiKey: PUBLIC_KEY_MOONPAY, baseCurrencyCode: "usd" });
  if (symbol) query.set("currencyCode", symbol);
  return `${MOONPAY_PRODUCTION_URL}?${query}`;
}

/** The id of the current purchase, once the vendor's page has it in its address. */
function purchaseIn(message: string) {
  try {
    return new URL(readReport(message)?.url ?? "").searchParams.get("transactionId");
  } catch {
    return null;
  }
}

/** The vendor's own page, where coins are bought with a card. A purchase is followed from the moment it has an id. */
export default function VenderScreen() {
  const asset = useRouteData<{ symbol?: string; address?: string }>();
  const url = useMemo(() => purchasePage(asset.symbol), [asset.symbol]);
  const [purchase, setPurchase] = useState("");
  const [progress, setProgress] = useState(0);
  const page = useRef<LivePageHandle>(null);

  useEffect(() => {
    if (!purchase) return;
    storage.set(purchaseKey(purchase), purchase);
    staticDispatch(fetchTransactionInfoVender(purchase));
  }, [purchase]);

  const leave = () => {
    if (purchase) staticDispatch(asset.address ? getBalanceAllContract() : getBalanceOnAllChain());
  };

  return (
    <LightLook>
      <FlexContainer>
        <CommonHeader isWide title={getHostName(url)} onLeftAction={leave} />
        <BrowserProgressBar progress={progress} />
        <LivePage
          ref={page}
          url={url}
          script={JS_WEBVIEW_URL}
          onProgress={(loaded) => {
            setProgress(loaded);
            // Some pages replace everything that stood in them before they were loaded.
            if (loaded === 1) page.current?.run(JS_WEBVIEW_URL);
          }}
          onMessage={(text) => setPurchase((known) => purchaseIn(text) ?? known)}
        />
      </FlexContainer>
    </LightLook>
  );
}
