/*
 * Checks that the camera permission is asked for before the camera is launched. The mocked camera
 * throws until the request has set `isAllowed`, so the wrong order yields no photo.
 */
import { expect, test, vi } from "vitest";
import type { ImagePicker } from "./api";

const phone = "./index.ts";

// As on iOS: the camera opens only once the user has been asked.
let isAllowed = false;
vi.mock("expo-camera", () => ({}));
vi.mock("expo-image-picker", () => ({
  async requestCameraPermissionsAsync() {
    isAllowed = true;
    return { granted: true };
  },
  async launchCameraAsync() {
    if (!isAllowed) throw new Error("Missing camera permission");
    return { assets: [{ uri: "file:///photo.jpg", fileName: null }] };
  },
}));

test("whoever takes a photo is asked for the camera first", async () => {
  const { imagePicker }: { imagePicker: ImagePicker } = await import(phone);
  // The null file name becomes an undefined `name`, which `toEqual` treats as absent.
  expect(await imagePicker.pick("camera")).toEqual({ uri: "file:///photo.jpg" });
});
