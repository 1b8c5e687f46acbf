import { useEffect, useState } from "react";
import type { Quote } from "~/chains/evm/types";
import { withTimeout } from "~/core/async";
import { ethereumMayFail, type MayFailResult, quoteRequest, withFindings } from "~/features/dapps/estimates";
import type { Facts } from "~/features/dapps/readRequest";
import type { CallQuestion } from "~/features/walletconnect/questions";
import { CallPage, type CallProps } from "./CallPage";

interface Forecast extends MayFailResult {
  /** Missing when the fee is not known. */
  quote?: Quote;
  facts: Facts;
}

/** The longest wait for a fee. After that the user can agree without one. */
const TIMEOUT_MS = 8000;

/** What a payment will cost and do, and whether it is likely to fail. Nothing until the chain has answered. */
function useForecast({ call, facts: read }: CallQuestion): Forecast | undefined {
  const [forecast, setForecast] = useState<Forecast>();
  useEffect(() => {
    let isWanted = true;
    const look = async () => {
      const payment = { ...call, method: "eth_sendTransaction" };
      const { chainId } = read;
      const asking = Promise.all([ethereumMayFail(payment, chainId), quoteRequest(payment, chainId)]);
      const [estimate, facts] = await withFindings(payment, read, withTimeout(TIMEOUT_MS, asking, undefined));
      const [outcome, quote] = estimate ?? [{ mayFail: true }];
      if (isWanted) setForecast({ ...outcome, quote, facts });
    };
    look();
    return () => {
      isWanted = false;
    };
  }, [call, read]);
  return forecast;
}

/** A transaction on an EVM chain, with its fee. */
export function WCTransaction({ onTransactionApprove, question, ...request }: CallProps) {
  const forecast = useForecast(question);
  const { mayFail, reason, quote, facts = question.facts } = forecast ?? {};
  const warning = reason === "InsufficientNativeBalance" ? "insufficientNativeBalance" : "transactionMayFail";
  return (
    <CallPage
      {...request}
      question={{ ...question, facts }}
      fee={String(quote?.fee ?? "")}
      notice={mayFail ? warning : undefined}
      onConfirm={forecast && (() => onTransactionApprove(quote))}
    />
  );
}

// Agreed names that nothing in the app calls
export { WCTransaction as WCSendTransaction, WCTransaction as WCSignTransaction };
