import { applicationId, getAndroidId, nativeApplicationVersion } from "expo-application";
import { randomUUID } from "expo-crypto";
import { DeviceType, deviceType } from "expo-device";
import { Paths } from "expo-file-system";
import { getLocales } from "expo-localization";
import { AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY, getItem, setItem } from "expo-secure-store";
import { Dimensions, Platform, StatusBar } from "react-native";
import { initialWindowMetrics } from "react-native-safe-area-context";
import type { Device } from "./api";

const isAndroid = Platform.OS === "android";
const topInset = initialWindowMetrics?.insets.top ?? StatusBar.currentHeight ?? 20;

/** iOS gives no lasting id at once, so the app makes its own and keeps it where reinstalling does not reach. */
function ownId() {
  const options = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };
  try {
    const known = getItem("deviceId", options);
    if (known) return known;
    const id = randomUUID();
    setItem("deviceId", id, options);
    return id;
  } catch {
    // The device has not been unlocked since it was switched on: this run goes without a lasting id.
    return randomUUID();
  }
}

let id: string | undefined;

export const device: Device = {
  platform: isAndroid ? "android" : "ios",
  appVersion: nativeApplicationVersion ?? "",
  bundleId: applicationId ?? "",
  isTablet: deviceType === DeviceType.TABLET,
  // A plain status bar is 20 to 24 high. Only a notch or a camera hole makes it higher.
  hasNotch: topInset > 28,
  statusBarHeight: topInset,
  window: Dimensions.get("window"),
  screen: Dimensions.get("screen"),
  documentsFolder: Paths.document.uri.replace(/\/$/, ""),
  uniqueId: () => {
    id ??= isAndroid ? getAndroidId() : ownId();
    return id;
  },
  languages: () => getLocales().flatMap(({ languageCode }) => languageCode ?? []),
};
