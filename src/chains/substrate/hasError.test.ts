/*
 * Checks which events and errors make `hasError` count a transaction as failed, including events
 * it cannot read.
 */
import { expect, test } from "vitest";
import { hasError } from "./hasError";

const failureIn = (pallet: string) => ({ event: { type: pallet, value: { type: "ExtrinsicFailed" } } });

test.each([
  [true, "the system reports a failure", [failureIn("System")], undefined],
  [false, "another pallet has an event of that name", [failureIn("Utility")], undefined],
  [true, "an error stands beside the events", [], "BadOrigin"],
  [true, "the events cannot be read", [{}], undefined],
])("%s when %s", (isFailed, _case, events, dispatchError) => {
  // The cast lets `{}` through: reading `type` of its missing `event` throws, which counts as
  // failure.
  expect(hasError(events as never, dispatchError)).toBe(isFailed);
});
