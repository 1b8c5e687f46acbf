import { expect, test, vi } from "vitest";
import { Refusal } from "~/payments/refusal";
import { journal } from "~/store/journal";
import { readRefusal } from "../nodes/errors";
import { findGap, forgetSettled, nextNonce, type SentNote } from "./nonces";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const sent = (nonce: number, end: Partial<SentNote> = {}): SentNote => ({
  kind: "evm",
  id: `${nonce}`,
  raw: "0x",
  from: "0xMe",
  chainId: 1,
  nonce,
  signedAt: 0,
  ...end,
});

test.each<[string, mined: number, pending: number, SentNote[], expected: number]>([
  ["the node's count, while nothing else is known", 4, 6, [], 6],
  ["after pending ones that the node has not heard of", 4, 4, [sent(4), sent(5)], 6],
  ["before a pending one that waits for a gap to close", 4, 4, [sent(5)], 4],
  ["where one was lost, which then can never arrive", 4, 7, [sent(4, { isLost: true }), sent(5), sent(6)], 4],
  ["where one was lost that has a successor, after all", 4, 4, [sent(4, { isLost: true }), sent(4), sent(5)], 6],
  ["before a lost one whose nonce was too high", 4, 4, [sent(9, { isLost: true })], 4],
  ["after a mined one that a lagging node does not know", 4, 4, [sent(4, { minedAt: 1 })], 5],
])("a transaction takes its place: %s", (_, mined, pending, notes, expected) => {
  expect(nextNonce(mined, pending, notes)).toBe(expected);
});

// As the usual nodes put it.
test.each([
  ["already known", "taken"],
  ["ALREADY_EXISTS: already known", "taken"],
  ["nonce too low: next nonce 5, tx nonce 4", "unknown"],
  ["internal error", "unknown"],
  ["The request took too long to respond.", "unknown"],
  ["insufficient funds for gas * price + value: balance 1, tx cost 2", "refusal"],
  ["replacement transaction underpriced", "refusal"],
  ["max fee per gas less than block base fee: address 0x…", "refusal"],
  ["intrinsic gas too low", "refusal"],
  ["exceeds block gas limit", "refusal"],
])("'%s' means %s", (message, meaning) => {
  const answer = readRefusal({ details: message });
  expect(answer instanceof Refusal ? "refusal" : answer).toBe(meaning);
});

test("only a node that tries transactions out refuses one by 'reverted'", () => {
  const error = { details: "execution reverted: TOO_LITTLE_RECEIVED" };
  expect([readRefusal(error), readRefusal(error, true)]).toEqual(["unknown", expect.any(Refusal)]);
});

test("a nonce that another device had used is free again when nothing of it is left", async () => {
  const outrun = sent(4, { isOutrun: true, signedAt: Date.now() });
  await journal.keep(outrun, sent(5));
  await forgetSettled("0xMe", 1, 4);
  expect(await findGap("0xMe", 1)).toEqual([]);
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 11 * 60_000 });
  await forgetSettled("0xMe", 1, 4);
  expect(await findGap("0xMe", 1)).toEqual([outrun]);
});
