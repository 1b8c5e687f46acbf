/*
 * Checks how style lengths are fitted to a screen and how layout props override a container's
 * rules, with a made-up device in place of the real one.
 */
import { beforeEach, expect, test, vi } from "vitest";

/**
 * Mock factories are lifted above the imports, so what they read must be hoisted too.
 */
const device = vi.hoisted(() => ({ window: { width: 844, height: 390 }, isTablet: false }));
vi.mock("~/platform/device", () => ({ device: { ...device, screen: device.window } }));
vi.mock("~/platform/device/os", () => ({
  OS: {
    get IS_TABLET() {
      return device.isTablet;
    },
    get IS_PAD() {
      return device.isTablet;
    },
  },
}));

beforeEach(() => {
  // `styles.ts` works out its factors while it loads. Without a fresh module the tablet test would
  // get the phone's factors.
  vi.resetModules();
  device.isTablet = false;
});

const style = { fontSize: 15, marginTop: 16, paddingLeft: 10, width: 100, padding: 8, borderRadius: 16 };

test("type and one-sided spaces follow the screen, held either way; boxes keep their size", async () => {
  const { scaled } = await import("./styles");
  // The width factor here is 1.04: 15 becomes 15.6 and 10 becomes 10.4.
  expect(scaled(style)).toEqual({
    ...style,
    fontSize: expect.closeTo(15.6),
    paddingLeft: expect.closeTo(10.4),
    marginTop: expect.closeTo(16.63, 2),
  });
  expect(scaled({ marginLeft: "10%" })).toEqual({ marginLeft: "10%" });
});

test("a tablet shows the design as it is", async () => {
  device.isTablet = true;
  const { scaled } = await import("./styles");
  expect(scaled(style)).toEqual(style);
});

test("a container's own rules give way to layout props, and to nothing where these say null", async () => {
  const { splitLayout } = await import("./layoutProps");
  const rules = { alignItems: "flex-start", flexDirection: "column" };
  const { rest, layout } = splitLayout(
    { alignItems: "null", paddingTop: undefined, width: 40, testID: "box" },
    { ...rules, paddingTop: 0 },
  );
  // The string "null" removes `alignItems` altogether, while an undefined `paddingTop` leaves the
  // rule's 0 standing.
  expect(layout).toEqual({ flexDirection: "column", paddingTop: 0, width: 40 });
  expect(rest).toEqual({ testID: "box" });
});
