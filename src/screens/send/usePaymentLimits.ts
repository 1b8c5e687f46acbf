import { useEffect, useState } from "react";
import { familyOf } from "~/features/send/families";
import type { PaymentLimits, SentAsset } from "~/features/send/families/family";

/** Nothing is asked until the form is unchanged for so long, in milliseconds. */
export const TYPING_PAUSE_MS = 300;
/** After this time an answer is old. */
export const MAX_AGE_MS = 30_000;

interface Asked {
  asset: SentAsset;
  from: string;
  to: string;
  balance: string;
}

/**
 * Estimated fee and limits while the form is being filled in; undefined until they are read for this receiver and
 * balance. It is asked again when its answer is old, and sooner when it gave none.
 */
export function usePaymentLimits({ asset, from, to, balance }: Asked, isReady: boolean): PaymentLimits | undefined {
  const question = [from, to, balance].join(" ");
  const [answer, setAnswer] = useState<{ question: string; limits: PaymentLimits }>();

  useEffect(() => {
    if (!from || !isReady) return;
    let isWanted = true;
    let failures = 0;
    let next: ReturnType<typeof setTimeout>;
    const getFee = async () => {
      let pause = MAX_AGE_MS;
      try {
        const limits = await familyOf(asset.chainId).readLimits({ asset, from, to, balance });
        if (isWanted) setAnswer({ question, limits });
      } catch {
        pause = 1000 * ++failures;
      }
      if (isWanted) next = setTimeout(getFee, Math.min(pause, MAX_AGE_MS));
    };
    next = setTimeout(getFee, to ? TYPING_PAUSE_MS : 0);
    return () => {
      isWanted = false;
      clearTimeout(next);
    };
  }, [asset, from, to, balance, question, isReady]);

  return answer?.question === question ? answer.limits : undefined;
}
