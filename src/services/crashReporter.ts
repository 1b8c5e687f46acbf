import * as Sentry from "@sentry/react-native";
import { cleanFeedback, markReport, reportSettings } from "./cleanReports";

/** What the traces need of the navigation root. */
export type WatchedContainer = Parameters<typeof navigation.registerNavigationContainer>[0];

const navigation = Sentry.reactNavigationIntegration();

export function start() {
  Sentry.init({
    ...reportSettings,
    integrations: [
      Sentry.dedupeIntegration(),
      Sentry.extraErrorDataIntegration(),
      navigation,
      // Requests stay out of the traces: their paths hold keys.
      Sentry.reactNativeTracingIntegration({ traceFetch: false, traceXHR: false }),
    ],
    enableWatchdogTerminationTracking: false,
    enableNdkScopeSync: true,
  });
}

/** Reports an uncaught error. Resolves once it is sent. */
export function report(error: unknown) {
  Sentry.captureException(error);
  return Sentry.flush();
}

/** Reports an error that the app has caught. */
export const reportOwn = (error: Error) => Sentry.captureException(error, markReport);

export function sendFeedback(message: string) {
  Sentry.captureFeedback(cleanFeedback(message));
  return Sentry.flush();
}

export const followRoutes = (container: WatchedContainer) => navigation.registerNavigationContainer(container);
