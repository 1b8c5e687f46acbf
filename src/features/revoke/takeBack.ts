import { approval, readStanding } from "~/chains/evm/allowance";
import { callContract } from "~/features/evm/callContract";
import { followedCalls, type NoteOf } from "~/features/evm/followedCalls";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { readState, staticDispatch } from "~/store/access";
import { clearAllowance } from "~/store/revoke/actions";
import type { AllowanceRecord } from "~/store/revoke/state";
import { VYNController } from "~/wallet/controller";

/** An approval as the person has seen it, with the account that gave it. */
export interface ShownAllowance extends AllowanceRecord {
  owner: string;
  /** What taking it back was said to cost, in the chain's coin; missing while nobody could tell. */
  fee?: string;
}

const pairOf = ({ chainId, contract, spender }: AllowanceRecord) => `${chainId} ${contract} ${spender}`;

/** They outlive the screen, and the app: whoever comes back does not pay a second time. */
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
async function revoke({ owner, chainId, contract: token, spender, fee }: ShownAllowance, noteOf: NoteOf) {
  const service = VYNController.getWalletController();
  if (!service) return false;
  const left = await readStanding(service, { chainId, owner, token, spender });
  if (!left) return left === 0n;
  await callContract(service, chainId, approval({ token, spender }, 0n), { from: owner, shownFee: fee }, [], noteOf);
  return true;
}

/** Withdraws an approval on its chain, and says how that has ended. Never throws. */
export const takeBack = (shown: ShownAllowance) => revocations.start(shown, (noteOf) => revoke(shown, noteOf));
