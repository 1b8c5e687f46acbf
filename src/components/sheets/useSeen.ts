import { NavigationContext } from "@react-navigation/native";
import { createContext, useContext, useEffect, useState } from "react";
import { appState } from "~/platform/appState";
import { useScreenFocused } from "../useScreenFocused";

/** Whether the sheet around a component has slid in. On a screen there is none. */
export const Arrived = createContext(true);

/** As long as somebody who taps fast needs to notice what lies under the finger now. */
const NOTICE_MS = 700;

/**
 * Whether people can have seen what they would press. A page can have them tap fast and ask for money meanwhile, and the
 * last digit of the PIN can uncover a question: time counts from when it all stands still in front of them, and complete.
 */
export function useSeen(isComplete = true): boolean {
  const hasArrived = useContext(Arrived);
  const isShown = useScreenFocused() && hasArrived && isComplete;
  const navigation = useContext(NavigationContext);
  const [isSeen, setIsSeen] = useState(false);

  useEffect(() => {
    if (!isShown) return;
    let timer: ReturnType<typeof setTimeout>;
    const begin = () => {
      clearTimeout(timer);
      setIsSeen(false);
      timer = setTimeout(setIsSeen, NOTICE_MS, true);
    };
    begin();
    const stops = [
      appState.listen((state) => state === "active" && begin()),
      // Of a screen that slides in. The navigator's general type lacks what only stacks report.
      navigation?.addListener("transitionEnd" as "focus", begin),
    ];
    return () => {
      clearTimeout(timer);
      setIsSeen(false);
      for (const stop of stops) stop?.();
    };
  }, [isShown, navigation]);
  return isSeen;
}
