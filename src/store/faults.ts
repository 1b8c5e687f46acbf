type Listener = (message: string) => void;

let listener: Listener | undefined;
const reported = new Set<string>();

/** The crash log sits above the store, so it comes here for what selectors find wrong in the state. */
export const onStoreFault = (next: Listener) => {
  listener = next;
};

/** Selectors run repeatedly over the same state: each fault is reported once. */
export function reportStoreFault(message: string) {
  if (reported.has(message)) return;
  reported.add(message);
  listener?.(message);
}
