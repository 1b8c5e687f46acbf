import { createContext, type ReactNode, useContext, useLayoutEffect, useRef, useState } from "react";
import { View } from "react-native";
import { useInert } from "./sheets/useInert";

const Stuck = createContext<[isStuck: boolean, setIsStuck: (isStuck: boolean) => void]>([false, () => {}]);

/** Around a list with a sticky row. */
export const StickyRows = ({ children }: { children: ReactNode }) => <Stuck value={useState(false)}>{children}</Stuck>;

/** A row that sticks to the top is drawn there once more. Screen readers and the keyboard find only that copy. */
export function StickyRow({ isCopy, children }: { isCopy: boolean; children: ReactNode }) {
  const [isStuck, setIsStuck] = useContext(Stuck);
  const row = useRef<View>(null);
  const isBehind = isStuck && !isCopy;
  useInert(row, isBehind);
  useLayoutEffect(() => {
    if (!isCopy) return;
    setIsStuck(true);
    return () => setIsStuck(false);
  }, [isCopy, setIsStuck]);

  return (
    <View ref={row} aria-hidden={isBehind}>
      {children}
    </View>
  );
}
