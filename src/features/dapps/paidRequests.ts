import { findSent } from "~/chains/evm/sending/nonces";
import type { SignedTransaction } from "~/chains/evm/types";
import { journal, type Note } from "~/store/journal";

/**
 * A dapp's request and its transaction, stored before that is sent. A dapp that got no answer before the app ended
 * repeats the request, and gets the same transaction.
 */
interface PaidNote extends Note {
  kind: "dapp";
  hash: string;
  at: number;
}

/** No dapp asks again after this long. */
const REMEMBERED = 7 * 24 * 60 * 60_000;

/**
 * The hash of the transaction that was sent for a request; undefined when it is new. `key` names the session and the
 * request in it.
 */
export async function findPaid(key: string): Promise<string | undefined> {
  const notes = await journal.all<PaidNote>("dapp");
  const old = notes.filter(({ at }) => Date.now() - at > REMEMBERED);
  if (old.length) await journal.remove(...old);
  const hash = notes.find(({ id }) => id === key)?.hash;
  // A lost one can arrive only in place of the next.
  const isLost = hash !== undefined && (await findSent(hash))?.isLost;
  return isLost ? undefined : hash;
}

export const paidNote = (key: string, { hash }: SignedTransaction): PaidNote => ({
  kind: "dapp",
  id: key,
  hash,
  at: Date.now(),
});

/** What was paid for the first of these requests was paid for all. */
export async function sharePaid([key, ...others]: string[] = []) {
  if (!others.length) return;
  const paid = (await journal.all<PaidNote>("dapp")).find(({ id }) => id === key);
  if (paid) await journal.keep(...others.map((id): PaidNote => ({ ...paid, id })));
}
