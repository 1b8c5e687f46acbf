import { expo } from "../../../app.json";
import { buildConfig } from "../config";
import { testDevice } from "../testDevice";
import type { Device } from "./api";

// The screen is the window, not the monitor: the app may sit in a phone-sized frame. Where nothing is drawn (tests, a
// hidden frame) the design's own size holds.
const size = {
  width: globalThis.innerWidth || 375,
  height: globalThis.innerHeight || 812,
};

/** From this short side on a window is a tablet's. */
const TABLET = 600;

let id: string | undefined;

function ownId() {
  try {
    const known = localStorage.getItem("deviceId") ?? crypto.randomUUID();
    localStorage.setItem("deviceId", known);
    return known;
  } catch {
    // Storage is switched off in this browser.
    return crypto.randomUUID();
  }
}

export const device: Device = {
  platform: testDevice().platform ?? buildConfig.PLATFORM_ROAD,
  appVersion: expo.version,
  bundleId: expo.android.package,
  isTablet: Math.min(size.width, size.height) >= TABLET,
  hasNotch: false,
  statusBarHeight: 0,
  window: size,
  screen: size,
  documentsFolder: "file:///documents",
  uniqueId: () => {
    id ??= ownId();
    return id;
  },
  languages: () => (globalThis.navigator?.languages ?? []).map((tag) => tag.split("-")[0] ?? tag),
};
