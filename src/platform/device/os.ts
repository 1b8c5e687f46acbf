import { defaultWalletNames } from "~/core/nameRules";
import { buildConfig } from "../config";
import { device } from ".";

const isAndroid = device.platform === "android";
const { width, height } = device.screen;

/** The device and the app's fixed choices, for screens and services. */
export const OS = {
  IS_Android: isAndroid,
  AppVersion: device.appVersion,
  IS_TABLET: device.isTablet,
  IS_PAD: device.isTablet,
  Width: width,
  Height: height,
  StatusBar_Height: device.statusBarHeight,
  HAS_NOTCH: device.hasNotch,
  /** The first page of a new tab, and where typed words go. `EXPO_PUBLIC_SEARCH_ENGINE_URL` names the search engine. */
  DefaultURL: `${buildConfig.SEARCH_ENGINE_URL}/?t=h_&kak=-1`,
  prefixPendingMoonpay: "@moonpay_pending",
  AvatarFolder: `${device.documentsFolder}/AvatarPath`,
  get uniqueId() {
    return device.uniqueId();
  },
  UniversalLinkHost: buildConfig.UNIVERSAL_LINK_HOST,
  CloudName: isAndroid ? "Google Drive" : "ICloud",

  // Agreed names that nothing in the app reads

  Default_name_wallet_by_lang: defaultWalletNames,
  BASE_CURRENCY: "USD",
  DefaultVender: "moonpay",
  Decimals: 4,
  estimateFlashList: { width, height: (height * 2) / 3 },
  /** Dormant code does. */
  BATCH_QUERY: 5,
};
