import {
  addScreenshotListener,
  allowScreenCaptureAsync,
  disableAppSwitcherProtectionAsync,
  enableAppSwitcherProtectionAsync,
  preventScreenCaptureAsync,
} from "expo-screen-capture";
import { Platform } from "react-native";
import { attempt } from "../attempt";
import type { ScreenCapture } from "./api";

const isIOS = Platform.OS === "ios";
let screens = 0;
let protecting = 0;

export const screenCapture: ScreenCapture = {
  protect(tried) {
    // Two protected screens overlap for a moment while one gives way to the other: each needs its own name.
    const name = `screen${++screens}`;
    void attempt(() => preventScreenCaptureAsync(name));
    protecting++;
    if (isIOS) void attempt(enableAppSwitcherProtectionAsync);
    // Android takes no picture at all, and would want a permission just to tell of the attempt.
    const listener = isIOS && tried ? addScreenshotListener(tried) : undefined;
    return () => {
      listener?.remove();
      void attempt(() => allowScreenCaptureAsync(name));
      if (!--protecting && isIOS) void attempt(disableAppSwitcherProtectionAsync);
    };
  },
};
