import { useEffect, useState } from "react";
import type { Quote } from "~/chains/evm/types";
import { withTimeout } from "~/core/async";
import { ethereumMayFail, type MayFailResult, quoteRequest } from "~/features/dapps/estimates";
import type { CallQuestion } from "~/features/walletconnect/questions";
import { CallPage, type CallProps } from "./CallPage";

interface Forecast extends MayFailResult {
  /** Missing when the fee is not known. */
  quote?: Quote;
}

/** The longest wait for a fee. After that the user can agree without one. */
const TIMEOUT_MS = 8000;

/** What a payment will cost, and whether it is likely to fail. Nothing until the chain has answered. */
function useForecast({ call, facts: { chainId } }: CallQuestion): Forecast | undefined {
  const [forecast, setForecast] = useState<Forecast>();
  useEffect(() => {
    let isWanted = true;
    const look = async () => {
      const payment = { ...call, method: "eth_sendTransaction" };
      const asking = Promise.all([ethereumMayFail(payment, chainId), quoteRequest(payment, chainId)]);
      const [found, quote] = (await withTimeout(TIMEOUT_MS, asking, undefined)) ?? [{ mayFail: true }];
      if (isWanted) setForecast({ ...found, quote });
    };
    look();
    return () => {
      isWanted = false;
    };
  }, [call, chainId]);
  return forecast;
}

/** A transaction on an EVM chain, with its fee. */
export function WCTransaction({ onTransactionApprove, ...request }: CallProps) {
  const forecast = useForecast(request.question);
  const { mayFail, reason, quote } = forecast ?? {};
  const warning = reason === "InsufficientNativeBalance" ? "insufficientNativeBalance" : "transactionMayFail";
  return (
    <CallPage
      {...request}
      fee={String(quote?.fee ?? "")}
      notice={mayFail ? warning : undefined}
      onConfirm={forecast && (() => onTransactionApprove(quote))}
    />
  );
}

// Agreed names that nothing in the app calls
export { WCTransaction as WCSendTransaction, WCTransaction as WCSignTransaction };
