import { firstAnswer, withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { storage } from "~/platform/storage";
import { isFreeOfSecrets } from "~/services/isFreeOfSecrets";

const HOUR = 3_600_000;

/** Nodes disagree about a name: no payment must be made by it. */
export class DisputedName extends Error {}

/** How long to wait for a second node. */
const SECOND_OPINION_MS = 4000;

/** The address of a name, or the name of an address. Throws `DisputedName` when another node disagrees. */
export async function findUndisputed(
  ask: () => Promise<string | undefined>,
  others: (() => Promise<string | undefined>)[],
): Promise<string | undefined> {
  const second = firstAnswer(others.map((askOther) => attempt(async () => ({ found: await askOther() }))));
  const [found, other] = await Promise.all([ask(), withTimeout(SECOND_OPINION_MS, second, undefined)]);
  if (other && other.found !== found) throw new DisputedName(`${found} or ${other.found}`);
  return found;
}

type Entry = { address?: string; domain?: string; timestamp: number };

async function entryOf(key: string): Promise<Entry | undefined> {
  try {
    return JSON.parse((await storage.get(key)) ?? "null") ?? undefined;
  } catch {
    return undefined;
  }
}

/**
 * A look-up with a cache of one hour. Failures count as "not found", except for `DisputedName`. `anew` is for the moment
 * before a payment, since a name may have a new address or none: it skips the cache, and throws when nobody answers.
 */
export async function lookUp(
  key: string,
  field: "address" | "domain",
  find: () => Promise<string | undefined>,
  anew = false,
): Promise<string | undefined> {
  // A phrase with dots between its words looks like a name, and must not leave the device.
  if (!(await isFreeOfSecrets(key))) return undefined;
  const entry = anew ? undefined : await entryOf(key);
  // An entry from the future, written when the clock was wrong, would stay valid too long.
  if (entry && Math.abs(Date.now() - entry.timestamp) < HOUR) return entry[field];
  if (entry) await storage.remove(key);
  try {
    const found = await find();
    await (found ? storage.set(key, JSON.stringify({ [field]: found, timestamp: Date.now() })) : storage.remove(key));
    return found;
  } catch (error) {
    const isDisputed = error instanceof DisputedName;
    if (isDisputed) await storage.remove(key);
    if (isDisputed || anew) throw error;
    return undefined;
  }
}
