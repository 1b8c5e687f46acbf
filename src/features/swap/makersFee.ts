import { buildConfig } from "~/platform/config";
import { MAINNET_SUPPORTED_CHAIN_IDS } from "./swapChains";

/** The maker's address for fees and referrals, under the names that the markets have for it. */
export const FeeReceiver = buildConfig.SWAP_FEE_RECEIVER;
export const ridedurizReferrerAddress = FeeReceiver;
export const altReferralAddress = FeeReceiver;

export const DEFAULT_CHARGE_FEE_BY = "currency_in";
/** In hundredths of a percent of what is paid. Only Kyber's market is asked to take it. */
export const DEFAULT_FEE_AMOUNT = 0;

/** The name under which the markets know this wallet. */
export const SOURCE = "zezorizever";

// Agreed names that nothing in the app calls

/** Who receives the wallet's own fee on a chain. */
export const feeReceiver: Readonly<Partial<Record<number, string>>> = Object.fromEntries(
  MAINNET_SUPPORTED_CHAIN_IDS.map((id) => [id, FeeReceiver]),
);
