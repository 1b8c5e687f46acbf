/*
 * Tests the waiting and retrying helpers on a fake clock, along with sorting, the newest-start
 * check, error classes and chain id checks. Time moves only when a test advances it, so pauses can
 * be measured exactly and take no real time.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { asyncSort, promiseRacing, retryFuntion, timeoutPromise } from "./async";
import { isPrefixedFormattedHexString, isSafeChainId } from "./chainIds";
import { getTypeError } from "./errors";
import { latest } from "./latest";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("an operation is tried again after a pause, and its last failure is passed on", async () => {
  const run = vi
    .fn()
    .mockRejectedValueOnce(new Error("1"))
    .mockRejectedValueOnce(new Error("2"))
    .mockRejectedValue(new Error("3"));
  const start = Date.now();
  // The expectation is attached before the clock runs; otherwise the rejection would come with
  // nobody handling it.
  const outcome = expect(retryFuntion(3, 100, run, "always fails")).rejects.toThrow("3");
  await vi.runAllTimersAsync();
  await outcome;
  // Three failures with 100 ms after each make 300, the pause after the last one included.
  expect([run.mock.calls.length, Date.now() - start]).toEqual([3, 300]);

  run.mockReset().mockRejectedValueOnce(new Error()).mockResolvedValue("fine");
  const success = retryFuntion(undefined, undefined, run);
  await vi.runAllTimersAsync();
  await success;
  expect(run).toHaveBeenCalledTimes(2);
});

test("a slow operation fails with the given message, or ends without one", async () => {
  const never = () => new Promise(() => {});
  const race = expect(promiseRacing("NONETWORK", 500, never)).rejects.toThrow(/^NONETWORK$/);
  const wait = expect(timeoutPromise(never(), 500)).resolves.toBeUndefined();
  await vi.advanceTimersByTimeAsync(500);
  await Promise.all([race, wait]);
  // The argument 7 reaches the operation, but its answer is dropped: only success or failure comes
  // out.
  await expect(promiseRacing("late", undefined, async (block: number) => block, 7)).resolves.toBeUndefined();
});

test("sorting asks one question at a time and keeps equal entries in order", async () => {
  const list = ["b1", "a1", "b2", "a2"];
  // Only first letters are compared, so "b1" and "b2" tie and must not swap. The comparison may
  // answer with a bigint.
  await asyncSort(list, async (a, b) => BigInt(a.charCodeAt(0) - b.charCodeAt(0)));
  expect(list).toEqual(["a1", "a2", "b1", "b2"]);
});

test("only the newest start still counts", () => {
  const start = latest();
  // The second start makes the first one outdated, even though both checks are called afterwards.
  const [first, second] = [start(), start()];
  expect([first(), second()]).toEqual([false, true]);
});

test("a node's failure is told from other errors", () => {
  // A failure may arrive as an Error, an object with a code or a bare text.
  const network = [new Error("NONETWORK"), { code: "TIMEOUT" }, "Error: Bad Response"];
  const other = [undefined, null, new Error("execution reverted: Pivora-BBE3")];
  expect([...network, ...other].map((error) => getTypeError(error).error_network)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
  expect(getTypeError(other[2]).error_betting).toBe(true);
});

test("a web page cannot propose a chain id that breaks arithmetic", () => {
  // Refused are a leading zero, a prefix without digits, a missing prefix and a value that is no
  // text.
  expect(["0x1", "0X38", "0x01", "0x", "56", 1].map(isPrefixedFormattedHexString)).toEqual([
    true,
    true,
    false,
    false,
    false,
    false,
  ]);
  // The first two values mark the exact upper limit.
  expect([4503599627370476, 4503599627370477, 0, -1, 1.5].map(isSafeChainId)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
});
