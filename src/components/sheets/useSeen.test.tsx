import { setImmediate as turn } from "node:timers/promises";
import { NavigationContext } from "@react-navigation/native";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import { useSeen } from "./useSeen";

const hub = vi.hoisted(() => {
  const heard = new Map<string, Set<(state: string) => void>>();
  return {
    listen(event: string, changed: (state: string) => void) {
      heard.set(event, (heard.get(event) ?? new Set()).add(changed));
      return () => void heard.get(event)?.delete(changed);
    },
    tell: (event: string) => heard.get(event)?.forEach((changed) => void changed(event)),
  };
});
vi.mock("~/platform/appState", () => ({
  appState: { listen: (changed: (state: string) => void) => hub.listen("active", changed) },
}));

test("a yes counts once its question has stood in sight for a moment, and so after whatever came between", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  let isFocused = true;
  let isSeen = false;
  let setComplete = (_isComplete: boolean) => {};
  const Yes = () => {
    const [isComplete, set] = useState(true);
    setComplete = set;
    isSeen = useSeen(isComplete);
    return null;
  };
  const screen = { isFocused: () => isFocused, addListener: hub.listen };
  const end = mount(
    <NavigationContext.Provider value={screen as never}>
      <Yes />
    </NavigationContext.Provider>,
  );
  const after = async (ms: number) => {
    for (let turns = 0; turns < 5; turns++) await turn();
    vi.advanceTimersByTime(ms);
    for (let turns = 0; turns < 5; turns++) await turn();
    return isSeen;
  };
  const lock = (isShown: boolean) => {
    isFocused = !isShown;
    hub.tell(isShown ? "blur" : "focus");
  };

  const events = {
    "it is opened": () => {},
    "its screen has slid in": () => hub.tell("transitionEnd"),
    "the user is back in the app": () => hub.tell("active"),
    async "the app is unlocked"() {
      lock(true);
      expect(await after(5000)).toBe(false);
      lock(false);
    },
    async "what was missing has come"() {
      setComplete(false);
      expect(await after(5000)).toBe(false);
      setComplete(true);
    },
  };
  for (const [event, happens] of Object.entries(events)) {
    await happens();
    expect(await after(690), event).toBe(false);
    expect(await after(10), event).toBe(true);
  }
  end();
  vi.useRealTimers();
});
