/** Reports uncaught errors until the returned function is called. A page goes on after them. */
export function onUncaughtError(tell: (error: unknown) => Promise<unknown>): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  addEventListener("error", ({ error }) => void tell(error), { signal });
  addEventListener("unhandledrejection", ({ reason }) => void tell(reason), { signal });
  return () => listening.abort();
}
