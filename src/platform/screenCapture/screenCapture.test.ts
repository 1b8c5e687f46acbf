/*
 * Keeps the active guards as names in a set, which the mocked calls add and delete, to see that
 * two overlapping protections do not undo each other.
 */
import { expect, test, vi } from "vitest";
import type { ScreenCapture } from "./api";

const guards = vi.hoisted(() => new Set<string>());

vi.mock("react-native", () => ({ Platform: { OS: "ios" } }));
vi.mock("expo-screen-capture", () => ({
  preventScreenCaptureAsync: async (name: string) => guards.add(name),
  allowScreenCaptureAsync: async (name: string) => guards.delete(name),
  enableAppSwitcherProtectionAsync: async () => guards.add("app switcher"),
  disableAppSwitcherProtectionAsync: async () => guards.delete("app switcher"),
}));

test("a phrase stays out of pictures while one protected screen gives way to the next", async () => {
  const { screenCapture }: { screenCapture: ScreenCapture } = await import("./index.ts" as string);
  const leaveFirst = screenCapture.protect();
  const leaveSecond = screenCapture.protect();
  leaveFirst();
  // The first screen's name is gone, but the count of protections fell only from 2 to 1, so the
  // app switcher stays covered.
  expect([...guards]).toEqual(["app switcher", expect.stringMatching("screen")]);
  leaveSecond();
  expect([...guards]).toEqual([]);
});
