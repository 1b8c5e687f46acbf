import type { WalletInfo } from "./state";

/** Whether the owner has locked the phrase away, and the day of its return has not come. Less than a second is no time. */
export const isPhraseHidden = (wallet: Partial<WalletInfo> | undefined) =>
  Math.trunc(((wallet?.timeEnableShowKey ?? 0) - Date.now()) / 1000) > 0;

/** What keeps a wallet from being secured: the phrase quiz, trusted dapps, or a phrase that anyone may reveal. */
export function securityLevel(wallet: WalletInfo | undefined, trustedDapps: number) {
  if (!wallet?.doneSafeWordPharse) return 1;
  if (trustedDapps) return 2;
  return isPhraseHidden(wallet) ? undefined : 3;
}
