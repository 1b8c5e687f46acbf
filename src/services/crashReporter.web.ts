import * as Sentry from "@sentry/browser";
import { withTimeout } from "~/core/async";
import { cleanFeedback, markReport, reportSettings } from "./cleanReports";

export interface WatchedContainer {
  getCurrentRoute(): { name: string } | undefined;
  addListener(event: "state", listener: () => void): unknown;
}

export function start() {
  Sentry.init({
    ...reportSettings,
    integrations: [
      Sentry.dedupeIntegration(),
      Sentry.extraErrorDataIntegration(),
      // Requests stay out of the traces: their paths hold keys. Screens change without a new address in the browser.
      Sentry.browserTracingIntegration({
        traceFetch: false,
        traceXHR: false,
        instrumentNavigation: false,
        instrumentPageLoad: false,
      }),
    ],
  });
}

/** Reports an uncaught error. Resolves once it is sent. */
export function report(error: unknown) {
  Sentry.captureException(error);
  return Sentry.flush(5000);
}

/** Reports an error that the app has caught. */
export const reportOwn = (error: Error) => Sentry.captureException(error, markReport);

/** True once the service has taken it. The reporter tells its events' answers to nobody else, and never tries again. */
export async function sendFeedback(message: string) {
  const id = Sentry.captureFeedback(cleanFeedback(message));
  let stopListening: (() => void) | undefined;
  const answer = new Promise<number>((done) => {
    stopListening = Sentry.getClient()?.on("afterSendEvent", ({ event_id }, { statusCode = 0 }) => {
      if (event_id === id) done(statusCode);
    });
  });
  const status = await withTimeout(5000, answer, 0);
  stopListening?.();
  return status >= 200 && status < 300;
}

export function followRoutes(container: WatchedContainer) {
  let shown = container.getCurrentRoute()?.name;
  container.addListener("state", () => {
    const name = container.getCurrentRoute()?.name;
    const client = Sentry.getClient();
    if (!client || !name || name === shown) return;
    shown = name;
    Sentry.startBrowserTracingNavigationSpan(client, { name, attributes: { "sentry.source": "route" } });
  });
}
