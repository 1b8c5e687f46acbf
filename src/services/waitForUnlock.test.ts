/*
 * Tests the wait for the unlock on fake timers, and the rule that a lock screen in front keeps the
 * app locked. Each test begins with a new store that is locked.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { readState, staticDispatch } from "~/store/access";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { createTestStore } from "~/store/testStore";
import { NavigationService } from "./navigation";
import { delayUntilAppUnlock, openUnlessLocked } from "./waitForUnlock";

beforeEach(async () => {
  vi.useFakeTimers();
  await createTestStore({});
  staticDispatch(setIsAppUnlocked(false));
});
afterEach(() => void vi.useRealTimers());

test("a call waits for the unlock, and is dropped after 202 looks", async () => {
  const delayedCall = vi.fn();
  const first = delayUntilAppUnlock({ ms: 100, delayedCall });
  // 202 looks at 100 ms each make 20,200 ms.
  await vi.advanceTimersByTimeAsync(20_200);
  expect([await first, delayedCall.mock.calls.length]).toEqual([false, 0]);

  // A time of 0 counts as not given, so the looks are 1000 ms apart: the unlock goes unnoticed at
  // 999 ms.
  const second = delayUntilAppUnlock({ ms: 0, delayedCall });
  staticDispatch(setIsAppUnlocked(true));
  await vi.advanceTimersByTimeAsync(999);
  expect(delayedCall).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect([await second, delayedCall.mock.calls.length]).toEqual([true, 1]);
});

test("an import that ends while the lock is shown does not open the app", () => {
  // The container reads this variable at each call, so a new value moves the navigation.
  let name = "Welcomeback";
  const container = { isReady: () => true, getCurrentRoute: () => ({ key: name, name }) };
  NavigationService.setContainer(container as Parameters<typeof NavigationService.setContainer>[0]);
  openUnlessLocked();
  expect(readState().auth.isAppUnlocked).toBe(false);
  name = "ImportWallet";
  openUnlessLocked();
  expect(readState().auth.isAppUnlocked).toBe(true);
});
