type Handler = (error: unknown, isFatal?: boolean) => void;

/** The toolkit's own, without types: the last handler ends the app after a fatal error. */
const { ErrorUtils } = globalThis as unknown as {
  ErrorUtils: { getGlobalHandler(): Handler; setGlobalHandler(handler: Handler): void };
};

/** Reports uncaught errors until the returned function is called. A fatal one ends the app only after that. */
export function onUncaughtError(tell: (error: unknown) => Promise<unknown>): () => void {
  const usual = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    tell(error).finally(() => usual(error, isFatal));
  });
  return () => ErrorUtils.setGlobalHandler(usual);
}
