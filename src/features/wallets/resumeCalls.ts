import { claims } from "../referral/useClaimReferral";
import { revocations } from "../revoke/revokeApproval";
import { resumeSwaps } from "../swap/pendingSwaps";

/** Goes on with what its owner has confirmed before the app ended, and a contract may still do. */
export function resumeCalls() {
  revocations.resume();
  claims.resume();
  resumeSwaps();
}
