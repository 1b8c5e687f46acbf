import { useEffect, useState } from "react";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { Notice } from "~/components/Notice";
import { TextVYN } from "~/components/TextVYN";
import { ethereumMayFail, ethereumPreEstimateFee, type MayFailResult } from "~/features/dapps/estimates";
import { RequestFacts } from "~/features/dapps/RequestFacts";
import { requestTitles } from "~/features/dapps/requestTitles";
import type { CallQuestion, Yes } from "~/features/walletconnect/questions";
import { useTranslation } from "~/i18n";

/** What a payment will cost, and whether it is likely to fail. Nothing until the chain has answered. */
function useForecast({ call, facts: { chainId } }: CallQuestion, isPayment: boolean): MayFailResult | undefined {
  const [forecast, setForecast] = useState<MayFailResult>();
  useEffect(() => {
    let isWanted = isPayment;
    const look = async () => {
      const payment = { ...call, method: "eth_sendTransaction" };
      const found = await ethereumMayFail(payment, chainId);
      // Whoever lacks the coins for it still wants to know how many.
      const isPoor = found.reason === "InsufficientNativeBalance" && !found.estimatedFee;
      const fee = isPoor ? await ethereumPreEstimateFee(payment, chainId) : found.estimatedFee;
      if (isWanted) setForecast({ ...found, estimatedFee: fee === "0" ? undefined : fee });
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
  // Whoever gets a signed one can send it: it costs the same.
  const isPayment = /^eth_(send|sign)Transaction$/.test(call.method);
  const forecast = useForecast(question, isPayment);
  const { mayFail, reason, estimatedFee = "" } = forecast ?? {};
  const isReady = !isPayment || forecast !== undefined;
  useEffect(() => {
    if (isReady) onReady({ fee: estimatedFee });
  }, [isReady, estimatedFee, onReady]);

  const symbol = NATIVE_CURRENCY_BY_CHAIN_ID[facts.chainId]?.symbol.toUpperCase() ?? "";
  const warning = reason === "InsufficientNativeBalance" ? "insufficientNativeBalance" : "transactionMayFail";
  return (
    <>
      <TextVYN typo="title" textAlign="center">
        {t(isOnlySigned ? "wcRequestTransactionModal.signTransaction" : requestTitles[facts.kind])}
      </TextVYN>
      <RequestFacts facts={facts} fee={isPayment ? estimatedFee : undefined} />
      <Notice>{t(`wcRequestTransactionModal.${mayFail ? warning : "makeSureYouTrustThisSite"}`, { symbol })}</Notice>
    </>
  );
}
