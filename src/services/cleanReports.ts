import { withoutSecrets } from "~/core/secrets";
import { buildConfig } from "~/platform/config";

// Written by the reporter itself; a stack's file names are URLs that it needs.
const own = new Set(["stacktrace", "debug_meta", "sdk", "sdkProcessingMetadata"]);

function clean<T>(value: T): T;
function clean(value: unknown): unknown {
  if (typeof value === "string") return withoutSecrets(value);
  if (Array.isArray(value)) return value.map(clean);
  if (!value || typeof value !== "object") return value;
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, own.has(name) ? part : clean(part)]));
}

interface Reported {
  exception?: { values?: { value?: string; stacktrace?: { frames?: { filename?: string }[] } }[] };
}

/** The reporter takes an address in an error's own words for a place in the code, and a node's address has its key. */
function withoutFalsePlaces<Report extends Reported>(report: Report): Report {
  for (const { value = "", stacktrace } of report.exception?.values ?? [])
    if (stacktrace?.frames)
      stacktrace.frames = stacktrace.frames.filter(({ filename }) => !filename || !value.includes(filename));
  return report;
}

/** The settings for phones and browsers. Every report passes `beforeSend`, uncaught errors included. */
export const reportSettings = {
  dsn: buildConfig.DNS_SENTRY_PROD,
  debug: false,
  environment: "production",
  tracesSampleRate: 0.2,
  beforeSend: <Report extends Reported>(report: Report) => clean(withoutFalsePlaces(report)),
  beforeSendTransaction: clean,
  // They repeat the console and every request with its keys.
  beforeBreadcrumb: () => null,
};

/** People do paste their recovery phrase where they ask for help. Feedback does not pass `beforeSend`. */
export const cleanFeedback = (message: string) => ({ message: withoutSecrets(message) });

/** Marks an event as one that the app itself reported. */
export function markReport<S extends { setLevel(level: "error"): unknown; setTransactionName(name: string): unknown }>(
  scope: S,
) {
  scope.setLevel("error");
  scope.setTransactionName("ZezorIzever-Exception");
  return scope;
}
