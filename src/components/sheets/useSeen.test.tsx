/*
 * Checks when a yes starts to count, with a clock that the tests move by hand. One small event hub
 * stands in for both the app's state and the navigator, so a test can report a return to the app,
 * a finished transition or a change of focus. `show` mounts a component that records what
 * `useSeen` returns, and hands back the controls. Each step then lets React settle, moves the
 * clock and reads the latest record.
 */
import { setImmediate as turn } from "node:timers/promises";
import { NavigationContext } from "@react-navigation/native";
import { useState } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import { lockLayers } from "./layers";
import { Arrived, useSeen } from "./useSeen";

/**
 * `vi.mock` is moved above the imports, and its factory uses the hub, so the hub must be hoisted
 * as well.
 */
const hub = vi.hoisted(() => {
  const heard = new Map<string, Set<(state: string) => void>>();
  return {
    listen(event: string, changed: (state: string) => void) {
      // `add` returns the set itself, so the first listener of an event and later ones are stored
      // by the same line.
      heard.set(event, (heard.get(event) ?? new Set()).add(changed));
      return () => void heard.get(event)?.delete(changed);
    },
    // The name of the event doubles as the state: telling "active" gives the listeners of the
    // app's state exactly the value they compare with.
    tell: (event: string) => heard.get(event)?.forEach((changed) => void changed(event)),
  };
});
vi.mock("~/platform/appState", () => ({
  appState: { listen: (changed: (state: string) => void) => hub.listen("active", changed) },
}));

// Just these three are faked. `setImmediate` stays real, so `settle` can let work finish while the
// clock stands still.
beforeEach(() => void vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] }));
afterEach(() => void vi.useRealTimers());

/** Draws a yes on a screen, and gives what happens to it and how it is some time later. */
function show(isAwaited = false) {
  let isFocused = true;
  let yes: Partial<ReturnType<typeof useSeen>> = {};
  let setComplete = (_isComplete: boolean) => {};
  const Yes = () => {
    const [isComplete, set] = useState(true);
    setComplete = set;
    yes = useSeen({ isComplete, isAwaited });
    return null;
  };
  const screen = { isFocused: () => isFocused, addListener: hub.listen };
  let arrive = () => {};
  const Sheet = () => {
    // An awaited question starts as a sheet still sliding in, until `arrive` is called; any other
    // counts as standing there from the start.
    const [hasArrived, setHasArrived] = useState(!isAwaited);
    arrive = () => setHasArrived(true);
    return (
      <Arrived.Provider value={hasArrived}>
        <Yes />
      </Arrived.Provider>
    );
  };
  const unmount = mount(
    <NavigationContext.Provider value={screen as never}>
      <Sheet />
    </NavigationContext.Provider>,
  );
  const settle = async () => {
    // A state change may need a render, then an effect, then another render; a few real turns let
    // these pass before the clock moves and again before the result is read.
    for (let turns = 0; turns < 5; turns++) await turn();
  };
  return {
    async after(ms: number) {
      await settle();
      vi.advanceTimersByTime(ms);
      await settle();
      return yes;
    },
    lock(isShown: boolean) {
      // Set before the event is told, since listeners may ask for the focus at once.
      // `lockLayers(false)` also notes the time of unlocking, which `isJustUnlocked` reads.
      isFocused = !isShown;
      lockLayers(isShown);
      hub.tell(isShown ? "blur" : "focus");
    },
    arrive: () => arrive(),
    complete: (isComplete: boolean) => setComplete(isComplete),
    end: unmount,
  };
}

test("a yes counts once its question has stood in sight for a moment, and so after whatever came between", async () => {
  const { after, lock, complete, end } = show();
  const events = {
    "it is opened": () => {},
    "its screen has slid in": () => hub.tell("transitionEnd"),
    "the user is back in the app": () => hub.tell("active"),
    async "the app is unlocked"() {
      lock(true);
      expect((await after(5000)).isSeen).toBe(false);
      lock(false);
    },
    async "what was missing has come"() {
      complete(false);
      expect((await after(5000)).isSeen).toBe(false);
      complete(true);
    },
  };
  for (const [event, happens] of Object.entries(events)) {
    await happens();
    // 690 ms is just short of the 700 that a yes must stand in sight, and the next 10 complete it.
    // Each event has to start that count from zero, though the round before ended with the yes
    // seen.
    expect(await after(690), event).toEqual({ isSeen: false, isQuick: false });
    expect((await after(10)).isSeen, event).toBe(true);
  }
  end();
});

test("whoever has opened a question waits for its yes no longer than a double tap takes, but after the lock", async () => {
  const opened = show(true);
  expect(await opened.after(340)).toEqual({ isSeen: false, isQuick: true });
  // The timer of 350 ms has run out by now, but the result is held back until the sheet has
  // arrived. That is why arriving then makes it seen with no further wait.
  expect((await opened.after(1000)).isSeen, "while it slides in").toBe(false);
  opened.arrive();
  expect(await opened.after(0)).toEqual({ isSeen: true, isQuick: true });
  hub.tell("active");
  expect(await opened.after(690), "back in the app").toEqual({ isSeen: false, isQuick: false });
  // Unlocking right before the next question opens puts it within the second in which
  // `isJustUnlocked` holds. It therefore loses its quick start and waits the full 700 ms, counted
  // from its arrival.
  opened.lock(true);
  opened.lock(false);
  opened.end();

  const uncovered = show(true);
  await uncovered.after(0);
  uncovered.arrive();
  expect(await uncovered.after(690), "uncovered by the PIN").toEqual({ isSeen: false, isQuick: false });
  expect((await uncovered.after(10)).isSeen).toBe(true);
  uncovered.end();
});
