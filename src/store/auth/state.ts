export interface AuthState {
  /** Access tokens by wallet address. Both maps live in memory only and are never written to storage. */
  tokenVYNScan: Record<string, string>;
  r7qToken: Record<string, string>;
  isAirdroped: boolean;
  /** False while the app waits for its owner: links and notification taps wait with it. */
  isAppUnlocked: boolean;
}

export const initialState: AuthState = { tokenVYNScan: {}, r7qToken: {}, isAirdroped: false, isAppUnlocked: true };
