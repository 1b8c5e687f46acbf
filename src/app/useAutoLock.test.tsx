/*
 * Checks when useAutoLock sends a returning user to another screen. Each row mounts the hook with
 * a wallet, a PIN and the app lock on, marks an errand, sends the app away, moves the clock and
 * brings it back, then counts the navigations.
 */
import { setImmediate as turn } from "node:timers/promises";
import { Provider } from "react-redux";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { AppStateName } from "~/platform/appState";
import { mount } from "~/platform/testing/mount";
import { setIgnoreBackgroundState } from "~/services/stayUnlocked";
import { setUseThirdView } from "~/store/config/actions";
import { createTestStore } from "~/store/testStore";
import { useAutoLock } from "./useAutoLock";

/**
 * Mocks are lifted above the imports, so what their factories use has to be lifted too.
 */
const phone = vi.hoisted(() => ({ tell: (_state: AppStateName) => {}, navigate: vi.fn() }));
vi.mock("~/platform/appState", () => ({
  appState: {
    current: () => "active",
    listen(heard: typeof phone.tell) {
      phone.tell = heard;
      return () => {};
    },
  },
}));
vi.mock("~/services/navigation", () => ({
  NavigationService: { getCurrentRoute: () => "Receive", navigate: phone.navigate },
}));

// Only timeouts and the clock are faked, because settle needs real turns of the event loop.
beforeEach(() => void vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] }));
afterEach(() => {
  vi.runAllTimers();
  vi.useRealTimers();
});

const MINUTE = 60_000;

// An errand with 0 chosen still gets 60,000 ms, so 50,000 away stays open. Another app gets 0, so
// 1000 locks.
test.each<[string, chosen: number, away: number, isLocked: boolean]>([
  ["share", 0, 50_000, false],
  ["share", 0, 360 * MINUTE, true],
  ["share", 300 * MINUTE, 299 * MINUTE, false],
  ["pick an account", 0, 50_000, false],
  ["pick an account", 0, 2 * MINUTE, true],
  ["another app", 0, 1000, true],
])(
  "who goes to %s and locks after %i ms, but comes back after %i ms, finds the lock: %s",
  async (errand, autoLock, away, is) => {
    const { store } = await createTestStore({
      state: {
        wallet: { info: { address: "0xAb" }, isSetupPincode: true },
        security: { appLock: true, autoLock },
      } as never,
    });
    const Hook = () => {
      useAutoLock();
      return null;
    };
    const end = mount(
      <Provider store={store}>
        <Hook />
      </Provider>,
    );
    const settle = async () => {
      for (let turns = 0; turns < 5; turns++) await turn();
    };
    await settle();
    phone.navigate.mockClear();
    if (errand === "share") setIgnoreBackgroundState(true);
    if (errand === "pick an account") store.dispatch(setUseThirdView(true));
    // A changed third view makes the hook listen afresh; without this wait phone.tell could still
    // be the old listener.
    await settle();
    phone.tell("background");
    // Timers sleep with the app.
    vi.setSystemTime(Date.now() + away);
    phone.tell("active");
    expect(phone.navigate).toHaveBeenCalledTimes(is ? 1 : 0);
    end();
  },
);
