import { useEffect, useRef, useState } from "react";

interface Reading<Answer> {
  /** Names what is asked for. An answer about anything else is dropped. */
  what: string;
  /** Until there is an answer. */
  first: Answer;
  read: () => Promise<Answer> | undefined;
  /** It is read again whenever this changes: with each block, for example. */
  reason: unknown;
}

/** An answer of the chain. A failed read keeps the last one, and so does one that is slower than the next. */
export function useReading<Answer>({ what, first, read, reason }: Reading<Answer>): Answer {
  const [known, setKnown] = useState({ what, answer: first, turn: 0 });
  const newest = useRef({ what, turn: 0 });
  useEffect(() => {
    const turn = newest.current.turn + 1;
    newest.current = { what, turn };
    read()?.then(
      (answer) => {
        if (newest.current.what === what) setKnown((now) => (now.turn > turn ? now : { what, answer, turn }));
      },
      () => {},
    );
  }, [what, reason]);
  return known.what === what ? known.answer : first;
}
