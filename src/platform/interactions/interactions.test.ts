/*
 * Queues three tasks, one of them broken, with fake timers and a frame that never comes, so that
 * they run by the 100 ms fallback.
 */
import { expect, test, vi } from "vitest";
import { afterInteractions } from ".";

test("tasks keep their order, never run at once, and survive a broken one among them", async () => {
  vi.useFakeTimers();
  // A page in the background draws no frames.
  vi.stubGlobal("requestAnimationFrame", () => 0);
  const done: string[] = [];
  afterInteractions(() => {
    done.push("first");
    afterInteractions(() => done.push("asked by the first"));
  });
  afterInteractions(() => {
    throw new Error("broken");
  });
  afterInteractions(() => done.push("last"));
  expect(done).toEqual([]);
  expect(() => vi.runAllTimers()).toThrow("broken");
  // The rethrown error broke off the first run of the timers. The nested task was queued in a new
  // batch with its own 100 ms, and runs only now.
  vi.runAllTimers();
  expect(done).toEqual(["first", "last", "asked by the first"]);
  vi.useRealTimers();
});
