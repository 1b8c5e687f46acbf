import { useDebugValue, useEffect, useRef } from "react";

/** Counts how often a component is drawn. The developer tools show the figure beside its other hooks. */
export function useCountRender() {
  const count = useRef(0);
  useEffect(() => {
    count.current++;
  });
  useDebugValue(count, ({ current }) => current + 1);
}
