import { useEffect, useState } from "react";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { Quote } from "~/chains/evm/types";
import { Notice } from "~/components/Notice";
import { TextVYN } from "~/components/TextVYN";
import { withTimeout } from "~/core/async";
import { ethereumMayFail, type MayFailResult, quoteRequest } from "~/features/dapps/estimates";
import { RequestFacts } from "~/features/dapps/RequestFacts";
import { requestTitles } from "~/features/dapps/requestTitles";
import type { CallQuestion, Yes } from "~/features/walletconnect/questions";
import { useTranslation } from "~/i18n";

interface Forecast extends MayFailResult {
  /** Missing when the fee is not known. */
  quote?: Quote;
}

/** The longest wait for a fee. After that the user can agree without one. */
const TIMEOUT_MS = 8000;

/** What a payment will cost, and whether it is likely to fail. Nothing until the chain has answered. */
function useForecast({ call, facts: { chainId } }: CallQuestion, isPayment: boolean): Forecast | undefined {
  const [forecast, setForecast] = useState<Forecast>();
  useEffect(() => {
    let isWanted = isPayment;
    const look = async () => {
      const payment = { ...call, method: "eth_sendTransaction" };
      const asking = Promise.all([ethereumMayFail(payment, chainId), quoteRequest(payment, chainId)]);
      const [found, quote] = (await withTimeout(TIMEOUT_MS, asking, undefined)) ?? [{ mayFail: true }];
      if (isWanted) setForecast({ ...found, quote });
    };
    if (isWanted) look();
    return () => {
      isWanted = false;
    };
  }, [call, chainId, isPayment]);
  return forecast;
}

type CallFactsProps = { question: CallQuestion; onReady: (yes: Omit<Yes, "key">) => void };

/** What a dapp wants signed or sent. */
export function CallFacts({ question, onReady }: CallFactsProps) {
  const { t } = useTranslation();
  const { facts, call } = question;
  const isOnlySigned = /_signTransaction$/.test(call.method);
  // A transaction that is only signed can be sent by the dapp: it costs the same.
  const isPayment = /^eth_(send|sign)Transaction$/.test(call.method);
  const forecast = useForecast(question, isPayment);
  const { mayFail, reason, quote } = forecast ?? {};
  const isReady = !isPayment || forecast !== undefined;
  useEffect(() => {
    if (isReady) onReady({ quote });
  }, [isReady, quote, onReady]);

  const symbol = NATIVE_CURRENCY_BY_CHAIN_ID[facts.chainId]?.symbol.toUpperCase() ?? "";
  const warning = reason === "InsufficientNativeBalance" ? "insufficientNativeBalance" : "transactionMayFail";
  return (
    <>
      <TextVYN typo="title" textAlign="center">
        {t(isOnlySigned ? "wcRequestTransactionModal.signTransaction" : requestTitles[facts.kind])}
      </TextVYN>
      <RequestFacts facts={facts} fee={isPayment ? String(quote?.fee ?? "") : undefined}>
        <Notice>{t(`wcRequestTransactionModal.${mayFail ? warning : "makeSureYouTrustThisSite"}`, { symbol })}</Notice>
      </RequestFacts>
    </>
  );
}
