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
  Default_name_wallet_by_lang: defaultWalletNames,
  BASE_CURRENCY: "USD",
  /** The first page of a new tab, and where typed words go. `EXPO_PUBLIC_SEARCH_ENGINE_URL` names the search engine. */
  DefaultURL: `${buildConfig.SEARCH_ENGINE_URL}/?t=h_&kak=-1`,
  DefaultVender: "moonpay",
  prefixPendingMoonpay: "@moonpay_pending",
  AvatarFolder: `${device.documentsFolder}/AvatarPath`,
  Decimals: 4,
  get uniqueId() {
    return device.uniqueId();
  },
  UniversalLinkHost: buildConfig.UNIVERSAL_LINK_HOST,
  estimateFlashList: { width, height: (height * 2) / 3 },
  BATCH_QUERY: 5,
  CloudName: isAndroid ? "Google Drive" : "ICloud",
};
