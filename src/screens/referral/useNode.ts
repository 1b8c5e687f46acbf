import { useCallback, useEffect, useState } from "react";
import { useScreenFocused } from "~/components/useScreenFocused";
import { withReferralLogin } from "~/keys/withReferralLogin";
import type { WalletInfo } from "~/store/wallet/state";

/** Whether a wallet has applied a friend's code: undefined until that is known, "failed" when the service did not answer. */
export function useNode(wallet: WalletInfo, stored?: boolean) {
  const isFocused = useScreenFocused();
  const [answer, setAnswer] = useState<boolean | "failed">();
  const check = useCallback(async () => {
    const { ok, status } = await withReferralLogin(wallet, (api) => api.getReferralInfo());
    setAnswer(ok || (status === 404 ? false : "failed"));
  }, [wallet]);
  // What the store says may be from before a code was applied elsewhere.
  useEffect(() => {
    if (isFocused && !stored) check();
  }, [isFocused, stored, check]);
  const node = stored || answer === true || (answer === "failed" ? (stored ?? answer) : (answer ?? stored));
  return { node, check };
}
