import { loadTools } from "../loadTools";
import type { EvmRequest, SignedTransaction } from "../types";
import { pendingTransactionsOf } from "./nonces";

/** A pending transaction of the account that makes exactly this call. */
export async function findPendingCall(
  chainId: number,
  from: string,
  request: EvmRequest,
): Promise<SignedTransaction | undefined> {
  const pending = (await pendingTransactionsOf(from)).filter((note) => note.chainId === chainId);
  if (!pending.length) return undefined;
  const { callOf, decodeSigned } = await loadTools();
  const asked = callOf(from, request);
  const note = pending.find(({ raw }) => {
    const { to, value, data } = decodeSigned(raw);
    return to?.toLowerCase() === asked.to?.toLowerCase() && value === asked.value && data === asked.data;
  });
  return note && { ...note, hash: note.id as SignedTransaction["hash"] };
}
