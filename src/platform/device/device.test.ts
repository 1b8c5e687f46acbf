/*
 * Tests how lengths scale with the screen and which platform a browser takes. Modules are reset so
 * that an import sees what was stubbed before it.
 */
import { afterEach, expect, test, vi } from "vitest";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  vi.resetModules();
});

const openedAt = (innerWidth: number, innerHeight: number) => {
  vi.stubGlobal("innerWidth", innerWidth);
  vi.stubGlobal("innerHeight", innerHeight);
  return import("./scale");
};

test.each([
  ["upright", 390, 844],
  ["on its side", 844, 390],
])("lengths fit the short and the long side of a device that starts %s", async (_, width, height) => {
  const { widthScale, heightScale, moderateWidthScale } = await openedAt(width, height);
  // The width 390 gives a factor of 15.6 / 15 = 1.04; the moderate scale adds half of that, 102
  // instead of 104.
  expect(widthScale(15)).toBeCloseTo(15.6);
  expect(heightScale(16)).toBeCloseTo(16.63, 2);
  expect(moderateWidthScale(100)).toBeCloseTo(102);
});

test("a browser takes the Android road unless the build says otherwise", async () => {
  expect((await import("./os")).OS).toMatchObject({ IS_Android: true, CloudName: "Google Drive" });
  // Otherwise the second import would return the module already evaluated for Android.
  vi.resetModules();
  vi.stubEnv("EXPO_PUBLIC_PLATFORM_ROAD", "ios");
  const { OS } = await import("./os");
  expect(OS).toMatchObject({ IS_Android: false, CloudName: "ICloud" });
});
