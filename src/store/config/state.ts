import type { Network } from "~/chains/catalogue/types";
import type { Language } from "~/core/languages";
import type { FeatureFlagRecord } from "./flags";

/** In the order in which pickers list them and the header's theme button steps through them. */
export const themes = ["light", "dark", "darkVaduz"] as const;
export type Theme = (typeof themes)[number];

export interface ConfigState {
  firstUseApp: boolean;
  language: Language;
  theme: Theme;
  network: Network;
  fcmToken?: string;
  unreadCountNotification: number;
  /** A code of the currency table, in any letter case. */
  currency: string;
  /** Token logos learned at run time, by lower-case price id. */
  logCrypto: Record<string, string>;
  /** Feature flags by version of the app. */
  ac: Record<string, FeatureFlagRecord>;
  /** Another app's screen or a system dialog is in front: leaving the app then does not lock it. */
  useThirdView: boolean;
  /** Nothing shows it: each wallet has an avatar of its own, in `settingAccount`. */
  avatar?: string;
}

export const initialState: ConfigState = {
  firstUseApp: true,
  // The first start replaces it by the device's, see `i18n/firstLanguage.ts`.
  language: "en",
  theme: "light",
  network: "mainet",
  fcmToken: undefined,
  unreadCountNotification: 0,
  currency: "USD",
  logCrypto: {},
  ac: {},
  useThirdView: false,
  avatar: undefined,
};
