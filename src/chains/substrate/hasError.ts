/** An event that a transaction has caused, as far as it tells whether that one has failed. */
export interface ChainEvent {
  event: { type: string; value: { type: string } };
}

/** Whether a transaction has failed: it can stand in a block all the same. What cannot be read counts as a failure. */
export function hasError(events: ChainEvent[], dispatchError?: unknown, internalError?: unknown): boolean {
  if (dispatchError || internalError) return true;
  try {
    return events.some(({ event }) => event.type === "System" && event.value.type === "ExtrinsicFailed");
  } catch {
    return true;
  }
}
