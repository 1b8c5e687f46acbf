/*
 * Runs two toasts on a fake clock, the second replacing the first after 900 ms.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { hideToast, readToast, showToast } from "./showToast";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  // The toast is module state and would outlast its test.
  hideToast();
  vi.useRealTimers();
});

test("a newer toast stays for its own time, however soon the older one would have ended", () => {
  showToast({ text2: "first", visibilityTime: 1000 });
  vi.advanceTimersByTime(900);
  showToast({ text2: "second", visibilityTime: 1000 });
  vi.advanceTimersByTime(900);
  // Now at 1800 ms, past the first one's end at 1000.
  expect(readToast()?.text2).toBe("second");
  vi.advanceTimersByTime(100);
  expect(readToast()).toBeUndefined();
});
