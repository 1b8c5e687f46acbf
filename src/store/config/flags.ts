/** What the backend switches per version of the app. */
export interface FeatureFlags {
  /** Buying coins, and collectibles. */
  m: boolean;
  /** Swapping. */
  s: boolean;
  /** The browser, WalletConnect, promo codes, scanning from the wallet's header. */
  d: boolean;
  /** Token approvals. */
  p: boolean;
}

/** The flags of one version; `key` is that version's text. */
export type FeatureFlagRecord = FeatureFlags & { key: string };

export const DEFAULT_AC: FeatureFlags = { m: true, s: true, d: true, p: true };
export const DEFAULT_AC_HIDE: FeatureFlags = { m: false, s: false, d: false, p: false };
