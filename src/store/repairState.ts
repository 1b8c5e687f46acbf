import type { StoredState } from "./migrations";

const kindOf = (value: unknown) => (Array.isArray(value) ? "list" : value === null ? "null" : typeof value);
const isRecord = (value: unknown): value is Record<string, unknown> => kindOf(value) === "object";

/** Where something else has to be. A plain value may have become another plain one, but is never a list or a record. */
function hasOtherShape(stored: unknown, initial: unknown): boolean {
  const [found, wanted] = [kindOf(stored), kindOf(initial)];
  if (wanted === "undefined" || wanted === "null") return false;
  if (wanted === "list" || wanted === "object") return found !== wanted;
  return found === "list" || found === "object" || found === "null";
}

const isWallet = (entry: unknown) => isRecord(entry) && typeof entry.address === "string";

/**
 * The stored state without the fields that have another shape than the app's own: each of them would stop every start.
 * What is left out begins anew. The same object when nothing is wrong.
 */
export function leaveOutDamage(stored: StoredState, initial: object): StoredState {
  let isWhole = true;
  const damaged = () => {
    isWhole = false;
    return [];
  };
  const slices = Object.entries(stored).flatMap(([slice, fields]) => {
    const own = (initial as Record<string, unknown>)[slice];
    if (!isRecord(own)) return [[slice, fields] as const];
    if (!isRecord(fields)) return damaged();
    const sound = Object.entries(fields).flatMap(([field, value]) => {
      if (hasOtherShape(value, own[field])) return damaged();
      if (slice !== "wallet") return [[field, value] as const];
      if (field === "info" && value !== undefined && !isWallet(value)) return damaged();
      if (field !== "listWallet" || (value as unknown[]).every(isWallet)) return [[field, value] as const];
      damaged();
      return [[field, (value as unknown[]).filter(isWallet)] as const];
    });
    return [[slice, Object.fromEntries(sound)] as const];
  });
  return isWhole ? stored : Object.fromEntries(slices);
}
