import { attempt } from "~/platform/attempt";
import type { Broadcaster, Finding, Outcome, SentTransaction } from "./types";

/** No account's history lags for longer. */
const LONGEST_LAG_MS = 20 * 60_000;

/** How a transaction has ended, whatever its chain; undefined while it is pending. "forgotten": see `Finding`. */
export async function findEnd(
  broadcaster: Broadcaster,
  transaction: SentTransaction,
): Promise<Outcome | "forgotten" | undefined> {
  const found = await broadcaster.findingOf(transaction);
  return (await decideEnd(broadcaster, transaction, found)) ?? (found === "forgotten" ? found : undefined);
}

/**
 * How a transaction has ended, after what its nodes say; undefined while it is pending. If the app believed a wrong "failed", the
 * user would pay again what has arrived. So where the nodes are not clear, the account's own history decides.
 */
export async function decideEnd(
  broadcaster: Broadcaster,
  transaction: SentTransaction,
  found: Finding,
): Promise<Outcome | undefined> {
  if (found === "pending") return undefined;
  if (typeof found === "object" && "status" in found) return found;
  const listed = await attempt(() => findInHistory(broadcaster, transaction));
  const isMissing = listed === "missing";
  if (listed && !isMissing) return listed;
  if (found === "dropped" || (found === "expired" && isMissing)) return { status: "failed" };
  // What is unclear, expired or forgotten waits until the history tells.
  if (typeof found === "string") return undefined;
  // Without a sign: the device's clock may have been set back.
  const isOld = Math.abs(Date.now() - transaction.createdTime) > LONGEST_LAG_MS;
  // A single node is believed once nothing has contradicted it for long. A success may count earlier: nobody pays it again.
  const isBelieved = isOld || (found.unconfirmed.status === "successful" && !isMissing);
  return isBelieved ? found.unconfirmed : undefined;
}

const MAX_PAGES = 10;

/**
 * How a transaction has ended, by its account's own history. "missing": it is not listed, though the history reaches back to
 * something older. Undefined when the history is empty or incomplete, which proves nothing. Throws when it cannot be read.
 */
export async function findInHistory(
  broadcaster: Pick<Broadcaster, "readHistory">,
  transaction: SentTransaction,
): Promise<Outcome | "missing" | undefined> {
  for (let page = 1; page <= MAX_PAGES; page++) {
    const { entries = [], reachesBack, isReplaced } = (await broadcaster.readHistory?.(transaction, page)) ?? {};
    const listed = entries.find(({ id }) => id === transaction.id);
    if (listed) {
      const { status, blockTime, fee } = listed;
      if (status === "pending") return undefined;
      return { status, ...(blockTime && { blockTime }), ...(fee && { fee }) };
    }
    if (isReplaced) return { status: "failed" };
    if (reachesBack) return "missing";
    if (!entries.length) return undefined;
  }
}
