import { NavigationContext } from "@react-navigation/native";
import { createContext, useContext, useEffect, useState } from "react";
import { appState } from "~/platform/appState";
import { useScreenFocused } from "../useScreenFocused";
import { isJustUnlocked } from "./layers";
import { DOUBLE_TAP_MS } from "./swallowTaps";

/** Whether the sheet around a component has slid in. On a screen there is none. */
export const Arrived = createContext(true);

/** As long as somebody who taps fast needs to notice what lies under the finger now. */
const NOTICE_MS = 700;

/**
 * Whether people can have seen what they would press. A page can have them tap fast and ask for money meanwhile, and the
 * last digit of the PIN can uncover a question: time counts from when it all stands still in front of them, and complete.
 *
 * Where a press of their own has opened the question (`isAwaited`), only the second tap of that press comes too soon. That is
 * over so soon that the yes need not look disabled: `isQuick`.
 */
export function useSeen({ isComplete = true, isAwaited = false } = {}) {
  const hasArrived = useContext(Arrived);
  const isFocused = useScreenFocused();
  const navigation = useContext(NavigationContext);
  const [isQuick, setIsQuick] = useState(() => isAwaited && isComplete && !isJustUnlocked());
  const [isSeen, setIsSeen] = useState(false);
  const isShown = isFocused && isComplete && (isQuick || hasArrived);

  useEffect(() => {
    if (!isShown) return;
    let timer: ReturnType<typeof setTimeout>;
    const begin = (ms: number) => {
      clearTimeout(timer);
      setIsSeen(false);
      timer = setTimeout(setIsSeen, ms, true);
    };
    begin(isQuick ? DOUBLE_TAP_MS : NOTICE_MS);
    const beginAnew = () => {
      setIsQuick(false);
      begin(NOTICE_MS);
    };
    const stops = [
      appState.listen((state) => state === "active" && beginAnew()),
      // Of a screen that slides in. The navigator's general type lacks what only stacks report.
      navigation?.addListener("transitionEnd" as "focus", beginAnew),
    ];
    return () => {
      clearTimeout(timer);
      setIsSeen(false);
      setIsQuick(false);
      for (const stop of stops) stop?.();
    };
  }, [isShown, isQuick, navigation]);
  return { isSeen: isSeen && hasArrived, isQuick };
}
