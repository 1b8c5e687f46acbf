import type { Hex } from "viem";
import type { Finding, SentTransaction } from "~/payments/types";
import type { EvmProvider } from "../nodes/provider";
import { agreedCount, countMined } from "./minedCounts";
import { minedBetween, nonceOf, noteUse } from "./nonces";
import { rebroadcast } from "./sendSigned";
import { judgeReplaced } from "./usedNonce";

/** Nodes lag and forget: a transaction that all of them lack counts as dropped only after this long. */
const MISSING_MS = 3 * 60_000;

/**
 * From this age on, a transaction that no node knows is not sent again. Nobody expects it to leave any more, and some nodes
 * accept one and silently drop it, each time anew.
 */
const OLD_MS = 20 * 60_000;

/** The same as `MISSING_MS`, for an old transaction. */
const MISSING_OLD_MS = 30_000;

/** What has been found out about a transaction. */
interface Knowledge {
  /** The nodes that have been asked. */
  providers: EvmProvider[];
  /** Those among them that do not know the transaction. */
  unaware: EvmProvider[];
  /** The only node that the transaction may be sent to. */
  protectedNode?: EvmProvider;
  /** Some node has it in its pool. */
  isPending: boolean;
  /** In milliseconds. */
  age: number;
  /** The time that its user has agreed to is over: it may still arrive, but is not sent again. */
  isTimeOver: boolean;
}

/** For a transaction that the nodes do not agree to have in a block. */
export async function judgeUnmined(sent: SentTransaction, knowledge: Knowledge): Promise<Finding> {
  const { id, from } = sent;
  const { providers, unaware, isPending, age } = knowledge;
  const [nonce, counts] = await Promise.all([nonceOf(sent), countMined(providers, from)]);
  const mined = agreedCount(counts);
  if (mined === undefined) return "pending";
  if (nonce !== undefined && mined > nonce) return judgeReplaced(providers, sent, nonce);
  await noteUse(id, undefined);

  // Some node has it, or none denies that.
  if (isPending || !unaware.length) {
    missingSince.delete(id);
    if (nonce !== undefined) await supportPending(sent, knowledge, mined, nonce);
    return "pending";
  }

  const isMissingTooLong = missingFor(id) > (age > OLD_MS ? MISSING_OLD_MS : MISSING_MS);
  if (nonce === undefined) return isMissingTooLong ? "forgotten" : "pending";
  const mayBeTaken = await sendAgain(sent, knowledge);
  if (!isMissingTooLong || mayBeTaken) return "pending";
  // The only node that counts more may be the only one that is up to date.
  if (Math.max(...counts) > nonce) return "unclear";
  missingSince.delete(id);
  return "dropped";
}

/** Some node has the transaction, but may not pass it on. Or it waits for an earlier one, whose block the chain has dropped. */
async function supportPending(
  { chainId, from, signedTransaction }: SentTransaction,
  { providers, unaware, protectedNode, isTimeOver }: Knowledge,
  mined: number,
  nonce: number,
) {
  if (signedTransaction && !protectedNode && !isTimeOver) await rebroadcast(unaware, signedTransaction as Hex);
  for (const earlier of await minedBetween(from, chainId, mined, nonce)) await rebroadcast(providers, earlier);
}

/** Sends a transaction that no node has once more, unless it is too late. Returns whether one may have taken it. */
async function sendAgain({ signedTransaction }: SentTransaction, knowledge: Knowledge): Promise<boolean> {
  const { unaware, protectedNode, age, isTimeOver } = knowledge;
  if (age > OLD_MS || isTimeOver) return false;
  return rebroadcast(protectedNode ? [protectedNode] : unaware, signedTransaction as Hex);
}

/** Since when no node has known a transaction, by id. Not by the device's clock, which may jump. */
const missingSince = new Map<string, number>();

/** For how many milliseconds that has been so. The first call starts the clock. */
function missingFor(id: string): number {
  const now = performance.now();
  const start = missingSince.get(id) ?? now;
  missingSince.set(id, start);
  return now - start;
}
