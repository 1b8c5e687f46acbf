/*
 * Checks when each side may say that there is no connection. The browser's tests stub the globals
 * that its code reads, and these are put back after each test. The phone's test changes the one
 * object that the mocked `fetch` hands out.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Network } from "./api";

const phone = vi.hoisted(() => ({ isConnected: true as boolean | null }));
vi.mock("@react-native-community/netinfo", () => ({ fetch: async () => phone }));

afterEach(() => vi.unstubAllGlobals());

test.each([
  [true, "answers", true],
  [false, "answers", true], // a machine without internet that serves the app itself
  [false, "is silent", false],
])("a browser that says online: %s, whose page's server %s, is connected: %s", async (onLine, server, connected) => {
  vi.stubGlobal("navigator", { onLine });
  vi.stubGlobal("location", { href: "http://127.0.0.1/" });
  // Resolving is enough, even with nothing: the code asks only whether an answer came, not what it
  // says.
  vi.stubGlobal("fetch", async () => {
    if (server === "is silent") throw new TypeError("Failed to fetch");
  });
  const { network }: { network: Network } = await import("./index.web");
  expect(await network.isConnected()).toBe(connected);
});

test("a line that comes back is not called dead by an answer from before", async () => {
  const page = new EventTarget();
  const browser = { onLine: false };
  // Will hold the rejection of the latest request, so that the test decides when the old question
  // gets its answer.
  let fail = () => {};
  vi.stubGlobal("addEventListener", page.addEventListener.bind(page));
  vi.stubGlobal("navigator", browser);
  vi.stubGlobal("location", { href: "http://127.0.0.1/" });
  vi.stubGlobal("fetch", () => new Promise((_, reject) => (fail = () => reject(new TypeError("Failed to fetch")))));
  const { network }: { network: Network } = await import("./index.web");
  const heard: unknown[] = [];
  // Listening asks at once. The browser says offline, so this first question hangs on the stubbed
  // `fetch`.
  network.listen((connected) => heard.push(connected));

  browser.onLine = true;
  // Now the browser says online, which needs no request, so this second question overtakes the
  // first.
  page.dispatchEvent(new Event("online"));
  await vi.waitFor(() => expect(heard).toEqual([true]));
  fail();
  // Gives the late rejection time to run through its promises. Without the wait the check would
  // pass before a wrong "no" could be heard.
  await new Promise((later) => setTimeout(later));
  expect(heard).toEqual([true]);
});

test("a phone that does not know is not taken for offline", async () => {
  const { network }: { network: Network } = await import("./index.ts" as string);
  phone.isConnected = null;
  expect(await network.isConnected()).toBeUndefined();
  // A plain false has to come through as it is; only null may turn into `undefined`.
  phone.isConnected = false;
  expect(await network.isConnected()).toBe(false);
});
