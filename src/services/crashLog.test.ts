/*
 * Checks that crash reports and feedback leave without phrases or web addresses, and that a
 * phone's app does not end before an uncaught error is reported. The browser side runs the real
 * Sentry package against a stubbed `fetch`; the phone side has a mocked package that keeps the
 * settings from `init` and applies their `beforeSend`. Both write to `sent`, and `beforeAll` sets
 * up the browser side once.
 */
import * as Sentry from "@sentry/browser";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { saveLogOnSentry, sendFeedback, setupSentry } from "./crashLog";

const phrase = "legal winner thank year wave sausage worth useful legal winner thank yellow";
const sent: string[] = [];
let answer: () => Response = () => new Response();

// The phone's package hands an event to the same hook before it goes to native code.
vi.mock("@sentry/react-native", () => {
  let settings: Sentry.BrowserOptions = {};
  return {
    init: (options: Sentry.BrowserOptions) => {
      settings = options;
    },
    captureException: ({ message }: Error) =>
      sent.push(
        JSON.stringify(settings.beforeSend?.({ type: undefined, exception: { values: [{ value: message }] } }, {})),
      ),
    flush: async () => true,
    reactNavigationIntegration: () => ({}),
    reactNativeTracingIntegration: () => ({}),
    dedupeIntegration: () => ({}),
    extraErrorDataIntegration: () => ({}),
  };
});

beforeAll(async () => {
  vi.stubGlobal("fetch", async (_: string, { body }: { body: string }) => {
    sent.push(String(body));
    return answer();
  });
  vi.stubGlobal("addEventListener", () => {});
  // Has to precede `setupSentry`, which sleeps five seconds before it loads the reporter: the
  // sleep is then skipped, not waited for. The real timers return afterwards because the import
  // takes real time and `waitUntil` polls for the client.
  vi.useFakeTimers();
  setupSentry();
  await vi.advanceTimersByTimeAsync(5000);
  vi.useRealTimers();
  await vi.waitUntil(() => Sentry.getClient());
});
afterAll(() => void vi.unstubAllGlobals());

test("reports leave without secrets, whoever caused them", async () => {
  saveLogOnSentry(`IAppWallet - connect -1 - Error: cannot read ${phrase}`);
  Sentry.captureException(
    Object.assign(new Error("uncaught"), { cause: new Error(phrase), from: "https://a.example/v3/a1b2c3" }),
  );
  // The message's second line has the form of a stack frame, so its address can be read as a file
  // name. Stack traces are exempt from cleaning; `withoutFalsePlaces` drops such a frame because
  // the message contains its file name.
  Sentry.captureException(new Error("HTTP request failed\n    at https://eth.example/v3/a1b2c3:443:1"));
  const isSent = (text: string) => sent.join().includes(text);
  await vi.waitUntil(() => ["uncaught", "IAppWallet", "HTTP request failed"].every(isSent));
  const all = sent.join("\n");
  expect(all).toContain("IAppWallet - connect -1 - Error: cannot read [words]");
  expect(all).toContain('"transaction":"ZezorIzever-Exception"');
  expect(all).toContain('"from":"[url]"');
  expect(all).not.toMatch(/winner|a1b2c3/);
});

test.each<[string, typeof answer, boolean]>([
  ["takes it", () => new Response(), true],
  ["refuses it", () => new Response("", { status: 400 }), false],
  [
    "cannot be reached",
    () => {
      throw new TypeError("Failed to fetch");
    },
    false,
  ],
])("feedback is sent when the service %s", async (_, reply, isSent) => {
  answer = reply;
  expect(await sendFeedback(`Lovely. ${phrase}`)).toBe(isSent);
  // Holds for all three replies, since the stub records the body before it answers or throws.
  expect(sent.at(-1)).toContain("Lovely. [words]");
});

test("so they do on phones", async () => {
  const phoneSide = "./crashReporter.ts";
  const phone: typeof import("./crashReporter") = await import(phoneSide);
  // Has to come first: the mock gets its `beforeSend` from `init`.
  phone.start();
  phone.reportOwn(new Error(`cannot read ${phrase}`));
  expect(sent.at(-1)).toBe('{"exception":{"values":[{"value":"cannot read [words]"}]}}');
});

test("an error that nobody catches is reported before it ends a phone's app", async () => {
  const ended: unknown[] = [];
  let handler = (error: unknown, _isFatal?: boolean): unknown => ended.push(error);
  vi.stubGlobal("ErrorUtils", {
    getGlobalHandler: () => handler,
    setGlobalHandler: (next: typeof handler) => {
      handler = next;
    },
  });
  const phoneSide = "../platform/uncaughtErrors/index.ts";
  const { onUncaughtError }: typeof import("~/platform/uncaughtErrors") = await import(phoneSide);
  let tellEnd = () => {};
  const told = new Promise<void>((done) => {
    tellEnd = done;
  });
  const stop = onUncaughtError(() => told);
  handler("broken", true);
  // Gives a handler that does not wait the chance to run. `ended` must still be empty, as the
  // earlier handler may only follow once `told` resolves.
  await Promise.resolve();
  expect(ended).toEqual([]);
  tellEnd();
  await vi.waitFor(() => expect(ended).toEqual(["broken"]));
  stop();
  handler("later", true);
  expect(ended).toEqual(["broken", "later"]);
});
