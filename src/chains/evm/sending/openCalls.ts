import { loadTools } from "../loadTools";
import type { EvmRequest, SignedTransaction } from "../types";
import { openTransactionsOf } from "./nonces";

/** An open transaction of the account that makes exactly this call. */
export async function findOpenCall(
  chainId: number,
  from: string,
  request: EvmRequest,
): Promise<SignedTransaction | undefined> {
  const open = (await openTransactionsOf(from)).filter((note) => note.chainId === chainId);
  if (!open.length) return undefined;
  const { callOf, decodeSigned } = await loadTools();
  const asked = callOf(from, request);
  const note = open.find(({ raw }) => {
    const { to, value, data } = decodeSigned(raw);
    return to?.toLowerCase() === asked.to?.toLowerCase() && value === asked.value && data === asked.data;
  });
  return note && { ...note, hash: note.id as SignedTransaction["hash"] };
}
