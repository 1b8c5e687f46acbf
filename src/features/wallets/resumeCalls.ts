import { resumeDiscovery } from "~/store/discovery/openDiscoveries";
import { claims } from "../referral/useClaimReferral";
import { revocations } from "../revoke/revokeApproval";
import { resumeSwaps } from "../swap/pendingSwaps";

/** For a wallet that is connected: goes on with what the app was doing for it when it ended. */
export function resumeCalls() {
  resumeDiscovery();
  revocations.resume();
  claims.resume();
  resumeSwaps();
}
