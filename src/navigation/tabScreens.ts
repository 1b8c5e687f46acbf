import { lazyScreen } from "./lazyScreen";

export const tabScreens = {
  Wallet: lazyScreen(() => import("~/screens/dashboard")),
  Browser: lazyScreen(() => import("~/screens/browser/DappBrowserScreen")),
  Reward: lazyScreen(() => import("~/screens/referral/ReferralScreen")),
  Setting: lazyScreen(() => import("~/screens/settings/SettingScreen")),
};
