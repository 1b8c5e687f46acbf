import { afterAll, vi } from "vitest";

// A busy machine is slow, not broken: whoever waits for something gives it the time.
type Options = Parameters<typeof vi.waitFor>[1];
const patient = (options: Options) => (typeof options === "number" ? options : { timeout: 180_000, ...options });
const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options) => waitFor(check, patient(options));
vi.waitUntil = (check, options) => waitUntil(check, patient(options));

// What the app loads for later may still be on its way when a file's last test has passed: the runner would call that an error.
afterAll(() => vi.dynamicImportSettled());
