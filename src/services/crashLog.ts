import { sleeper } from "~/core/async";
import { buildConfig } from "~/platform/config";
import { onUncaughtError } from "~/platform/uncaughtErrors";
import type { WatchedContainer } from "./crashReporter";

let reporter: Promise<typeof import("./crashReporter")> | undefined;

/** The package is large: the first screens have the processor to themselves, unless something is wrong already. */
async function load(isWrong: Promise<void>, stopListening: () => void) {
  await Promise.race([sleeper(5000), isWrong]);
  const loaded = await import("./crashReporter");
  stopListening();
  loaded.start();
  return loaded;
}

/** At the start of the app; another call changes nothing. A build without an address for reports loads and sends nothing. */
export function setupSentry() {
  if (reporter || !buildConfig.DNS_SENTRY_PROD) return;
  let hurry = () => {};
  const isWrong = new Promise<void>((done) => {
    hurry = done;
  });
  const stopListening = onUncaughtError(async (error) => {
    hurry();
    await reporter?.then(({ report }) => report(error)).catch(() => undefined);
  });
  reporter = load(isWrong, stopListening);
  // Offline, say: the app goes on without reports.
  reporter.catch(() => undefined);
}

/** Turns screen changes into traces. The navigation root registers its container here. */
export const routingInstrumentation = {
  registerNavigationContainer(container: WatchedContainer) {
    reporter?.then(({ followRoutes }) => followRoutes(container)).catch(() => undefined);
  },
};

/** Records an error. The text may quote anything: what is secret in it does not leave the device. */
export function saveLogOnSentry(message: string) {
  const error = new Error(message);
  reporter?.then(({ reportOwn }) => reportOwn(error)).catch(() => undefined);
}

/** What a user has to say about the app. False: it was not sent. */
export async function sendFeedback(message: string) {
  try {
    return Boolean(await (await reporter)?.sendFeedback(message));
  } catch {
    return false;
  }
}

// Agreed names that nothing in the app calls

/** Feedback goes out with the crash reports. */
export const setUpInstabug = setupSentry;
