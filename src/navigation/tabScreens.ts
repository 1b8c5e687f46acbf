import type { ComponentType } from "react";
import { NotHereYet } from "~/screens/NotHereYet";
import { lazyScreen } from "./lazyScreen";

const screens: Record<string, ComponentType> = {
  Wallet: lazyScreen(() => import("~/screens/dashboard")),
  Browser: lazyScreen(() => import("~/screens/browser/DappBrowserScreen")),
  Reward: lazyScreen(() => import("~/screens/referral/ReferralScreen")),
  Setting: lazyScreen(() => import("~/screens/settings/SettingScreen")),
};

/** The screen of each tab: "Wallet", "Browser", "Reward" and "Setting". */
export const tabScreenOf = (tab: string) => screens[tab] ?? NotHereYet;
