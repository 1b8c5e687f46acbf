import { approval, readBeforeRevoking } from "~/chains/evm/allowance";
import type { NoteOf } from "~/chains/evm/types";
import { callContract } from "~/features/contractCalls/callContract";
import { followedCalls } from "~/features/contractCalls/followedCalls";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { readState, staticDispatch } from "~/store/access";
import { clearAllowance } from "~/store/revoke/actions";
import type { AllowanceRecord } from "~/store/revoke/state";
import { VYNController } from "~/wallet/controller";

/** An approval as the user has seen it, with the account that gave it. */
export interface ShownAllowance extends AllowanceRecord {
  owner: string;
  /** The fee that was shown, in the chain's coin; missing when it was not known. */
  fee?: string;
}

const pairOf = ({ chainId, contract, spender }: AllowanceRecord) => `${chainId} ${contract} ${spender}`;

/** Kept when the screen or the app is closed, so that the user does not pay a second time. */
export const revocations = followedCalls<ShownAllowance>(
  "revocation",
  (shown) => `${shown.owner} ${pairOf(shown)}`,
  (shown, isDone) => {
    const { owner, contract, spender, symbol } = shown;
    const same = (readState().revoke.allowances[owner] ?? []).filter((record) => pairOf(record) === pairOf(shown));
    if (isDone) for (const { id } of same) staticDispatch(clearAllowance(owner, id));
    LocalNotifications.revokeNotification(isDone, symbol || contract, spender);
  },
);

/**
 * Nothing is sent unless the contract says that something is left: some know no allowances, and would take the same call for
 * the gift of an NFT.
 */
async function revoke(shown: ShownAllowance, noteOf: NoteOf, onHash: (hash: string) => void) {
  const { owner, chainId, contract: token, spender, fee } = shown;
  const service = VYNController.getWalletController();
  if (!service) return false;
  const left = await readBeforeRevoking(service, { chainId, owner, token, spender });
  if (!left) return left === 0n;
  const taking = approval({ token, spender }, 0n);
  onHash(await callContract(service, chainId, taking, { from: owner, shownFee: fee }, [], noteOf));
  return true;
}

/** Revokes an approval on its chain and reports the result to the user. Never throws. */
export const revokeApproval = (shown: ShownAllowance, onHash: (hash: string) => void = () => {}) =>
  revocations.start(shown, (noteOf) => revoke(shown, noteOf, onHash));
