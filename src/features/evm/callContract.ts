import { agreementFor } from "~/chains/evm/agreement";
import { findOpenCall } from "~/chains/evm/openCalls";
import type { Permission } from "~/chains/evm/tokenCallData";
import type { EvmRequest, SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { withinFee } from "~/features/fees/withinFee";
import { journal } from "~/wallet/journal";
import type { ShownTerms } from "~/wallet/paymentTypes";
import type { NoteOf } from "./followedCalls";

/**
 * Calls a contract for the connected wallet, within what the user was shown, and waits until the chain has decided.
 * Returns the hash; throws when it has failed. `allowances`: the approvals that were shown. What the account has asked
 * for already, before the app ended for instance, is waited for and not paid again.
 */
export async function callContract(
  service: IAppWallet,
  chainId: number,
  request: EvmRequest,
  { from, shownFee }: ShownTerms,
  allowances: readonly Permission[] = [],
  noteOf?: NoteOf,
): Promise<string> {
  const send = (fee?: string): Promise<SignedTransaction> =>
    service.execute(chainId, request, agreementFor({ from, shownFee: fee }, request.value, allowances), noteOf);
  const sent = (await findOpenCall(chainId, from, request)) ?? (await withinFee(chainId, shownFee, send));
  const { status } = await service.waitFor(sent);
  if (noteOf) await journal.remove(noteOf(sent));
  if (status !== "successful") throw new Error("The contract has refused in its block");
  return sent.hash;
}
