import type { ReactNode } from "react";
import { present } from "./present";

/** "away": the user has left the app without an answer. */
export type Answer = "yes" | "no" | "away";

/** Asks something over whatever is on screen, from any code. `draw` gets what its buttons call. */
export const ask = (label: string, draw: (onAnswer: (given: Answer) => void) => ReactNode): Promise<Answer> =>
  new Promise((answer) => {
    const content = (close: () => void) =>
      draw((given) => {
        answer(given);
        close();
      });
    present(content, { label }, (isAway) => answer(isAway ? "away" : "no"));
  });
