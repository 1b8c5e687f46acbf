/*
 * Checks that both sides of Permissions report the same four outcomes for the camera: granted,
 * refused, blocked and no answer. The outcome is set in device.answer, and each side gets it in
 * its own terms, two flags on the phone and a state word in the browser.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { PermissionState, Permissions } from "./api";

const device = vi.hoisted(() => ({ answer: undefined as PermissionState | undefined }));

vi.mock("react-native", () => ({ Linking: {} }));
// The names must exist, though undefined, because the table of questions reads them while the
// module loads.
vi.mock("expo-image-picker", () => ({
  getMediaLibraryPermissionsAsync: undefined,
  requestMediaLibraryPermissionsAsync: undefined,
}));
vi.mock("expo-notifications", () => ({ getPermissionsAsync: undefined, requestPermissionsAsync: undefined }));
vi.mock("expo-camera", () => ({
  Camera: {
    getCameraPermissionsAsync: async () => {
      if (!device.answer) throw new Error("No camera service");
      // "refused" becomes granted false with canAskAgain true; for "blocked" both are false.
      return { granted: device.answer === "granted", canAskAgain: device.answer !== "blocked" };
    },
  },
}));

afterEach(() => vi.unstubAllGlobals());

const browserWords = { granted: "granted", refused: "prompt", blocked: "denied" };
const sides = { phone: "./index.ts", browser: "./index.web.ts" };

test.each(Object.entries(sides))("%s: tells a no for now from a no for good and from no answer", async (_, side) => {
  const query = async () => {
    if (!device.answer) throw new TypeError("Unknown permission");
    return { state: browserWords[device.answer] };
  };
  vi.stubGlobal("navigator", { permissions: { query } });
  const { permissions }: { permissions: Permissions } = await import(side);
  for (const answer of ["granted", "refused", "blocked", undefined] as const) {
    device.answer = answer;
    expect(await permissions.check("camera")).toBe(answer);
  }
});
