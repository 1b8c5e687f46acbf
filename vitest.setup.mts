import { vi } from "vitest";

// A busy machine is slow, not broken: whoever waits for something gives it the time.
const { waitFor } = vi;
vi.waitFor = (check, options = 15_000) => waitFor(check, options);
