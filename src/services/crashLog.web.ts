import { sleeper } from "~/core/async";
import { buildConfig } from "~/platform/config";
import type { WatchedContainer } from "./browserCrashLog";

let reporter: Promise<typeof import("./browserCrashLog")> | undefined;

async function load() {
  // The package is large: the first screens have the network and the processor to themselves.
  await sleeper(5000);
  const loaded = await import("./browserCrashLog");
  loaded.start();
  return loaded;
}

/** Once, at start. A build without an address for reports loads and sends nothing. */
export function setupSentry() {
  if (!buildConfig.DNS_SENTRY_PROD) return;
  reporter = load();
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
  reporter?.then(({ report }) => report(error)).catch(() => undefined);
}

/** What a person has to say about the app. False: it was not sent. */
export async function sendFeedback(message: string) {
  try {
    return Boolean(await (await reporter)?.sendFeedback(message));
  } catch {
    return false;
  }
}
