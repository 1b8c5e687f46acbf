import * as Sentry from "@sentry/react-native";
import { cleanFeedback, markReport, reportSettings } from "./crashReport";

/** Turns screen changes into traces. The navigation root registers its container here. */
export const routingInstrumentation = Sentry.reactNavigationIntegration();

/** Once, at start. A build without an address for reports sends none. */
export function setupSentry() {
  if (!reportSettings.dsn) return;
  Sentry.init({
    ...reportSettings,
    integrations: [
      Sentry.dedupeIntegration(),
      Sentry.extraErrorDataIntegration(),
      routingInstrumentation,
      // Requests stay out of the traces: their paths hold keys.
      Sentry.reactNativeTracingIntegration({ traceFetch: false, traceXHR: false }),
    ],
    enableWatchdogTerminationTracking: false,
    enableNdkScopeSync: true,
  });
}

/** Records an error. The text may quote anything: what is secret in it does not leave the device. */
export function saveLogOnSentry(message: string) {
  Sentry.captureException(new Error(message), markReport);
}

/** What a person has to say about the app. False: it was not sent. */
export async function sendFeedback(message: string) {
  if (!reportSettings.dsn) return false;
  Sentry.captureFeedback(cleanFeedback(message));
  return Sentry.flush();
}
