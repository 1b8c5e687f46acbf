/*
 * Checks what happens to addresses that leave the app and to the link that opened it. The mocked
 * `Linking` and the stubbed `window` share one spy, so the same test can see what either side
 * hands over. The last test uses the phone's links and restart together, with the date moved by
 * hand.
 */
import { expect, test, vi } from "vitest";
import type { Restart } from "../restart/api";
import type { Links } from "./api";

const open = vi.hoisted(() => vi.fn());
vi.mock("react-native", () => ({
  Linking: {
    openURL: async (url: string) => {
      if (!URL.canParse(url)) throw new Error("Nothing takes this address");
      open(url);
    },
    getInitialURL: async () => "wc:1",
  },
}));
// The reload does nothing, so the test goes on in the same run after a restart.
vi.mock("expo", () => ({ reloadAppAsync: async () => {} }));
vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
vi.stubGlobal("window", { open });

const sides = { phone: "./index.ts", browser: "./index.web.ts" };

test.each(Object.entries(sides))("%s: an address is opened, or it is said that none was", async (_, side) => {
  const { links }: { links: Links } = await import(side);
  // The spy is shared by all tests here, so earlier calls must go before "not called" can mean
  // anything.
  open.mockClear();
  expect(await links.open("nonsense")).toBe(false);
  expect(open).not.toHaveBeenCalled();
  expect(await links.open("https://example.com/tx/1")).toBe(true);
  // The browser also passes a target and "noopener", so only the first argument is compared.
  expect(open.mock.lastCall?.[0]).toBe("https://example.com/tx/1");
});

// The URL parser drops leading spaces and inner line breaks and lowers the case of the scheme, so
// the first three all read as "javascript:".
test.each(["javascript:steal()", " JavaScript:steal()", "java\nscript:steal()", "data:text/html,x"])(
  "a browser does not open %j, which would run beside the keys",
  async (url) => {
    const { links }: { links: Links } = await import(sides.browser);
    open.mockClear();
    expect(await links.open(url)).toBe(false);
    expect(open).not.toHaveBeenCalled();
  },
);

test("phone: after a restart of its own the app follows the link that opened it only if it has not yet", async () => {
  const { links }: { links: Links } = await import(sides.phone);
  const phone = "../restart/index.ts";
  const { restart }: { restart: Restart } = await import(phone);
  const restartsAfter = async (ms: number) => {
    vi.setSystemTime(Date.now() + ms);
    await restart.app();
    return links.first();
  };
  // The steps build on each other: the date stands about 20, 70 and 130 seconds past the start,
  // and only the first two steps restart the app.
  expect(await restartsAfter(20_000)).toBe("wc:1");
  expect(await restartsAfter(50_000)).toBeUndefined();
  vi.setSystemTime(Date.now() + 60_000);
  expect(await links.first()).toBe("wc:1");
});
