import { attempt } from "~/platform/attempt";
import type { Follower, Outcome, SentTransaction } from "./paymentTypes";

/** No account's history lags for longer: what it lacks then is in no block. */
const LONGEST_LAG_MS = 20 * 60_000;

/**
 * How a transaction has ended, whatever its chain; undefined while that is open. If the app believed a wrong "failed", the user
 * would pay again what has arrived. So where the nodes are not clear, the account's own history decides. What a single node
 * says is believed without it only when nothing has contradicted that for long.
 */
export async function findEnd(follower: Follower, transaction: SentTransaction): Promise<Outcome | undefined> {
  const found = await follower.outcomeOf(transaction);
  if (found === "ask history") return findInHistory(follower, transaction, true);
  if (!found || !("unconfirmed" in found)) return found;
  // Without a sign: the device's clock may have been set back.
  const isOver = Math.abs(Date.now() - transaction.createdTime) > LONGEST_LAG_MS;
  const listed = await attempt(() => findInHistory(follower, transaction, isOver));
  return listed ?? (isOver ? found.unconfirmed : undefined);
}

const MAX_PAGES = 10;

/**
 * How a transaction has ended, by its account's own history. `isOver`: no block can take it any more. Then it has failed when
 * the history lacks it and reaches back to something older. An empty or incomplete one proves nothing: the answer is undefined.
 * Throws when the history cannot be read.
 */
export async function findInHistory(
  follower: Pick<Follower, "readHistory">,
  transaction: SentTransaction,
  isOver: boolean,
): Promise<Outcome | undefined> {
  for (let page = 1; page <= MAX_PAGES; page++) {
    const { entries = [], reachesBack } = (await follower.readHistory?.(transaction, page)) ?? {};
    const listed = entries.find(({ id }) => id === transaction.id);
    if (listed) {
      const { status, blockTime, fee } = listed;
      if (status === "pending") return undefined;
      return { status, ...(blockTime && { blockTime }), ...(fee && { fee }) };
    }
    if (reachesBack) return isOver ? { status: "failed" } : undefined;
    if (!entries.length) return undefined;
  }
}
