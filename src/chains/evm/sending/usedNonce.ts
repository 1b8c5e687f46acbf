import type { Finding, SentTransaction } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { EvmProvider } from "../nodes/provider";
import { askAbout } from "./lostOutcome";
import { noteUse } from "./nonces";

/** For so long the transaction stays pending: nodes lag, and a chain may drop its newest blocks. */
const CERTAIN_MS = 3 * 60_000;

/** For so long every node can look a transaction up. */
const KEPT_MS = 24 * 60 * 60_000;

/**
 * For a transaction whose nonce is used, though the nodes do not agree to have it in a block: most likely another device
 * of its owner was faster. Times are those of the blocks, since the device's clock may jump.
 */
export async function judgeReplaced(
  providers: EvmProvider[],
  transaction: SentTransaction,
  nonce: number,
): Promise<Finding> {
  const asked = providers.map((provider) =>
    attempt(async () => {
      const client = await provider.client();
      const [{ mined, found }, { timestamp }] = await Promise.all([askAbout(client, transaction), client.getBlock()]);
      // One that lags cannot tell.
      return mined > nonce ? { found, time: Number(timestamp) * 1000 } : undefined;
    }),
  );
  const answers = (await Promise.all(asked)).filter((answer) => answer !== undefined);
  if (!answers.length) return "pending";
  const now = Math.max(...answers.map(({ time }) => time));
  const since = await noteUse(transaction.id, now);
  // This device has no note of it any more.
  if (since === undefined) return "forgotten";
  const late = answers.filter(({ time }) => time - since > CERTAIN_MS);
  if (!late.length) return "pending";
  const isMissing = late.length > 1 && answers.every(({ found }) => found === "unknown");
  return isMissing && Math.abs(now - transaction.createdTime) < KEPT_MS ? "dropped" : "forgotten";
}
