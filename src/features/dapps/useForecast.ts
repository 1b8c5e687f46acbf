import { useEffect, useState } from "react";
import { useScreenFocused } from "~/components/useScreenFocused";
import type { DappCall } from "./errors";
import { type Forecast, forecast } from "./forecast";
import type { Facts } from "./readRequest";

interface Asked {
  call?: DappCall;
  facts: Facts;
  /** When somebody has begun to ask the chain already. */
  forecasting?: Promise<Forecast>;
}

/** Each is good for one look: after the lock, or another request, it is out of date. */
const seen = new WeakSet<Promise<Forecast>>();

/** What the sheet of a request shows. Until `isComplete` the chain is still being asked, and nobody can agree. */
export function useForecast({ call, facts, forecasting }: Asked) {
  const [last, setLast] = useState<{ of: Facts; found: Forecast }>();
  const isFocused = useScreenFocused();
  // A transaction that is only signed can be sent by the dapp: it costs the same.
  const isPaid = call !== undefined && /^eth_(send|sign)Transaction$/.test(call.method);
  useEffect(() => {
    if (!isPaid || !isFocused) return;
    let isWanted = true;
    const asking = forecasting && !seen.has(forecasting) ? forecasting : forecast(call, facts);
    seen.add(asking);
    asking.then((found) => isWanted && setLast({ of: facts, found }));
    return () => {
      isWanted = false;
      setLast(undefined);
    };
  }, [isPaid, isFocused, call, facts, forecasting]);
  // The sheet may have shown another request before this one.
  const found = last?.of === facts ? last.found : undefined;
  return { facts, ...found, fee: isPaid ? String(found?.quote?.fee ?? "") : undefined, isComplete: !isPaid || !!found };
}
