import { useEffect, useMemo, useRef, useState } from "react";

export const PIN_LENGTH = 6;

/** The digits typed so far. The sixth one hands the whole PIN on. */
export function usePinEntry(onFull: (pin: string) => void) {
  const [value, setValue] = useState("");
  // Keys can be pressed faster than the screen is drawn.
  const typed = useRef("");
  const full = useRef(onFull);
  useEffect(() => {
    full.current = onFull;
  });

  // The same ones each time: the keys need not be drawn again for every digit.
  const actions = useMemo(() => {
    const show = (text: string) => {
      typed.current = text;
      setValue(text);
    };
    return {
      add(digit: string) {
        if (typed.current.length === PIN_LENGTH) return;
        show(typed.current + digit);
        if (typed.current.length === PIN_LENGTH) full.current(typed.current);
      },
      erase: () => show(typed.current.slice(0, -1)),
      clear: () => show(""),
      /** What is typed at this moment, which can be more than the screen shows yet. */
      read: () => typed.current,
    };
  }, []);
  return { value, ...actions };
}

export type PinEntry = ReturnType<typeof usePinEntry>;
