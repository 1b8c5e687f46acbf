import { Refusal } from "~/wallet/payments";

// Nodes say the same thing in many ways, and all that they have in common are a few words.

const KNOWN =
  /already known|known transaction|already imported|already in (the )?(mem)?pool|already exists|ALREADY_EXISTS/i;

/** Why no node will ever carry a transaction out as it is: funds, gas or price. */
const NAMED =
  /insufficient (funds|balance)|exceeds (the )?(configured )?(block )?(gas limit|cap)|intrinsic gas|gas limit (is )?(too (low|high)|reached)|underpriced|fee ?cap|max ?fee ?per ?gas|base ?fee|gas ?price (is )?(too low|below)|fee too low|tip (too low|above|higher)/i;

/** A transaction whose place in the account's history is taken, perhaps by itself. */
const PLACE_TAKEN = /nonce (is )?too low|nonce has already been used|old nonce|invalid nonce/i;

/** A node's own words; what the client adds to them quotes the address and the question. */
const wordsOf = (error: unknown) => {
  const { message = "", details = message } = Object(error) as { message?: string; details?: string };
  return String(details);
};

/**
 * What a node's answer to a broadcast means. "taken": it has the transaction. A `Refusal` names a reason. "used": another
 * transaction, or this very one, has its place. "unknown": everything that names no reason, a broken line included.
 *
 * A protected node takes nothing that would fail: "reverted" is its refusal. From any other node it says nothing.
 */
export function readRefusal(error: unknown, isProtected = false): "taken" | "used" | "unknown" | Refusal {
  const text = wordsOf(error);
  if (KNOWN.test(text)) return "taken";
  if (PLACE_TAKEN.test(text)) return "used";
  const isRefused = NAMED.test(text) || (isProtected && /revert/i.test(text));
  return isRefused ? new Refusal(text.slice(0, 300)) : "unknown";
}

/** Whether a question failed by what the chain says: then every other endpoint would say the same. */
export const isChainError = (error: unknown) =>
  error instanceof Refusal || /revert|insufficient funds|exceeds allowance/i.test(wordsOf(error));
