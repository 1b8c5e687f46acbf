import { Refusal } from "~/payments/refusal";

// Nodes report the same error in many ways: only a few words are common to them.

const KNOWN =
  /already known|known transaction|already imported|already in (the )?(mem)?pool|already exists|ALREADY_EXISTS/i;

/** The transaction can never be mined as it is. */
const POOR = /insufficient (funds|balance)/i;
const GAS =
  /exceeds (the )?(configured )?(block )?(gas limit|cap)|intrinsic gas|gas limit (is )?(too (low|high)|reached)/i;
const PRICE =
  /underpriced|fee ?cap|max ?fee ?per ?gas|base ?fee|gas ?price (is )?(too low|below)|fee too low|tip (too low|above|higher)|tx fee .*exceeds/i;

/**
 * The node's own message, without what the client adds: the address and the request. The app's own errors have none:
 * their classes tell what they mean, and they may be worded as one likes.
 */
const wordsOf = (error: unknown) => {
  const { details, shortMessage = "" } = Object(error) as { details?: string; shortMessage?: string };
  return String(details ?? shortMessage);
};

/** The account has too few coins, as far as this node knows. */
export const isPoor = (error: unknown) => POOR.test(wordsOf(error));

/** Another transaction with the same nonce waits in the node's pool, and this one offers too little to replace it. */
export const isReplacementRefused = ({ message }: Refusal) => /replac|same nonce/i.test(message);

/** The node does not like the price or the fee. Another one may: the limits are their own. */
export const isPriceRefused = (refusal: Refusal) =>
  PRICE.test(refusal.message) && !POOR.test(refusal.message) && !isReplacementRefused(refusal);

/**
 * What an error after a broadcast means. "taken": the node has the transaction. `Refusal`: it can never be mined.
 * "unknown": any other error, such as a lost connection, or a nonce that is used already, perhaps by this very transaction.
 *
 * "Reverted" is a refusal only from a protected node, which simulates transactions first.
 */
export function readRefusal(error: unknown, isProtected = false): "taken" | "unknown" | Refusal {
  const text = wordsOf(error);
  if (KNOWN.test(text)) return "taken";
  const isRefused = [POOR, GAS, PRICE].some((named) => named.test(text)) || (isProtected && /revert/i.test(text));
  return isRefused ? new Refusal(text.slice(0, 300)) : "unknown";
}

/** A contract has refused in a simulation. */
export class Reverted extends Error {}

/** Whether a contract refuses a call. */
export const isRevert = (error: unknown) => error instanceof Reverted || /revert/i.test(wordsOf(error));

/** Whether the chain itself is the reason for an error: then every other node would answer the same. */
export const isChainError = (error: unknown) =>
  error instanceof Refusal || isRevert(error) || /insufficient funds|exceeds allowance/i.test(wordsOf(error));
