import { agreementFor } from "~/chains/evm/sending/agreement";
import { findPendingCall } from "~/chains/evm/sending/pendingCalls";
import { waitWhilePending } from "~/chains/evm/sending/waitForCall";
import type { Permission } from "~/chains/evm/tokenCallData";
import type { EvmRequest, NoteOf, SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatBigNumber } from "~/core/amounts";
import { withinFee } from "~/features/fees/withinFee";
import { FeeHasRisen } from "~/payments/feeLimit";
import type { ShownTerms } from "~/payments/types";
import { journal } from "~/store/journal";
import { EndUnknown } from "./followedCalls";

/**
 * Calls a contract for the connected wallet, within what the user was shown, and waits until the chain has decided.
 * Returns the hash; throws when it has failed. `allowances`: the approvals that were shown. What the account has asked
 * for already, before the app ended for instance, is waited for and not paid again, unless nobody tells how it has ended.
 */
export async function callContract(
  service: IAppWallet,
  chainId: number,
  request: EvmRequest,
  { from, shownFee }: ShownTerms,
  allowances: readonly Permission[] = [],
  noteOf?: NoteOf,
): Promise<string> {
  const send = async (fee?: string): Promise<SignedTransaction> => {
    // Then the user is asked about it in any case, and need not wait until all is ready to be signed.
    if (fee === undefined) throw new FeeHasRisen(formatBigNumber((await service.quote(chainId, request, from)).fee));
    return service.execute(chainId, request, agreementFor({ from, shownFee: fee }, request.value, allowances), noteOf);
  };
  const endOf = async (sent: SignedTransaction) => {
    const outcome = await waitWhilePending(service, sent);
    if (noteOf) await journal.remove(noteOf(sent));
    return outcome && { ...outcome, hash: sent.hash };
  };
  const pending = await findPendingCall(chainId, from, request);
  const end = (pending && (await endOf(pending))) ?? (await endOf(await withinFee(chainId, shownFee, send)));
  if (!end) throw new EndUnknown();
  if (end.status !== "successful") throw new Error("The contract has refused in its block");
  return end.hash;
}
