import { readState } from "~/store/access";
import { transactionAuthSelector } from "~/store/settingAccount/selectors";
import { mainWallet } from "~/store/wallet/selectors";
import { isLockOn } from "./useProof";

/** Whether the owner of the main wallet wants to be asked for a proof before each payment. */
export async function isProofWanted(): Promise<boolean> {
  const state = readState();
  const isAsked = transactionAuthSelector(mainWallet(state)?.address ?? "")(state);
  return isAsked && (await isLockOn());
}
