import { OS } from "~/platform/device/os";
import { createAppSelector, createFieldSelector } from "../createAppSelector";
import type { RootState } from "../types";
import { currencySymbol } from "./currencies";
import { DEFAULT_AC, DEFAULT_AC_HIDE, type FeatureFlagRecord } from "./flags";

export const fcmTokenSelector = createFieldSelector((state) => state.config.fcmToken);
export const networkInAppSelector = createFieldSelector((state) => state.config.network);
export const unreadCountNotificationSelector = createFieldSelector((state) => state.config.unreadCountNotification);
export const currencySelector = createFieldSelector((state) => state.config.currency);
export const themeSelector = createFieldSelector((state) => state.config.theme);
export const languageSelector = createFieldSelector((state) => state.config.language);
export const logoCryptoSelector = createFieldSelector((state) => state.config.logCrypto);
export const useThirdViewSelector = createFieldSelector((state) => state.config.useThirdView);

/** Stands behind every figure: after a change of currency it is the old one until prices in the new one have arrived. */
export const symbolSelector = createAppSelector(
  [
    ({ contract, config }: RootState) =>
      Object.keys(contract.price).length ? contract.priceCurrency : config.currency,
  ],
  currencySymbol,
);

/** The feature flags of the running version. */
export const acSelector = createAppSelector([(state: RootState) => state.config.ac], (ac): FeatureFlagRecord => {
  const key = OS.AppVersion;
  return ac[key] ?? { ...(OS.IS_Android ? DEFAULT_AC : DEFAULT_AC_HIDE), key };
});

// Agreed names that nothing in the app calls

export const avatarSelector = createFieldSelector((state) => state.config.avatar || "");
