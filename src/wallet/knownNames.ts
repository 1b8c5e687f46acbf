import { storage } from "~/platform/storage";
import { mayLeave } from "~/services/mayLeave";

const HOUR = 3_600_000;

type Entry = { address?: string; domain?: string; timestamp: number };

async function entryOf(key: string): Promise<Entry | undefined> {
  try {
    return JSON.parse((await storage.get(key)) ?? "null") ?? undefined;
  } catch {
    return undefined;
  }
}

/**
 * What a look-up has found within the last hour, or else what it finds now. Failures are answers like "not found". Whoever is
 * about to pay asks `anew`: a name may lead elsewhere by now.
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
  } catch {
    return undefined;
  }
}
