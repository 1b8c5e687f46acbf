import { firstAnswer, withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { storage } from "~/platform/storage";
import { mayLeave } from "~/services/mayLeave";

const HOUR = 3_600_000;

/** Endpoints say different things of a name: nobody is paid by it. */
export class DisputedName extends Error {}

/** How long a second opinion may take. Nobody waits for an endpoint that is silent. */
const SECOND_OPINION_MS = 4000;

/** Where a name leads, or the name of an address, unless another endpoint says something else. */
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
 * What a look-up has found within the last hour, or else what it finds now. Failures are answers like "not found", but for
 * `DisputedName`. Whoever is about to pay asks `anew`: a name may lead elsewhere by now.
 */
export async function lookUp(
  key: string,
  field: "address" | "domain",
  find: () => Promise<string | undefined>,
  anew = false,
): Promise<string | undefined> {
  // With dots between its words a phrase looks like a name.
  if (!(await mayLeave(key))) return undefined;
  const entry = anew ? undefined : await entryOf(key);
  // Written by a clock that ran ahead, an answer would hold for as long as that.
  if (entry && Math.abs(Date.now() - entry.timestamp) < HOUR) return entry[field];
  if (entry) await storage.remove(key);
  try {
    const found = await find();
    if (found) storage.set(key, JSON.stringify({ [field]: found, timestamp: Date.now() }));
    return found;
  } catch (error) {
    if (!(error instanceof DisputedName)) return undefined;
    await storage.remove(key);
    throw error;
  }
}
