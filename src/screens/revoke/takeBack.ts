import { useSyncExternalStore } from "react";
import { approval, readStanding } from "~/chains/evm/allowance";
import { callContract } from "~/features/evm/callContract";
import { saveLogOnSentry } from "~/services/crashLog";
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
const keyOf = (shown: ShownAllowance) => `${shown.owner} ${pairOf(shown)}`;

/** They outlive the screen: whoever comes back to it does not pay a second time. */
let running: readonly string[] = [];
const listeners = new Set<() => void>();

function change(next: readonly string[]) {
  running = next;
  for (const redraw of listeners) redraw();
}

function listen(redraw: () => void) {
  listeners.add(redraw);
  return () => {
    listeners.delete(redraw);
  };
}

/** Tells of each approval whether it is being taken back. */
export function useRunning() {
  const keys = useSyncExternalStore(listen, () => running);
  return (shown: ShownAllowance) => keys.includes(keyOf(shown));
}

/**
 * Nothing is sent unless the contract says that something is left: some know no allowances, and would take the same call for
 * the gift of an NFT.
 */
async function revoke({ owner, chainId, contract: token, spender, fee }: ShownAllowance): Promise<boolean> {
  const service = VYNController.getWalletController();
  if (!service) return false;
  const left = await readStanding(service, { chainId, owner, token, spender });
  if (!left) return left === 0n;
  await callContract(service, chainId, approval({ token, spender }, 0n), { from: owner, shownFee: fee });
  return true;
}

/** Withdraws an approval on its chain, and says how that has ended. Never throws. */
export async function takeBack(shown: ShownAllowance) {
  const key = keyOf(shown);
  if (running.includes(key)) return;
  change([...running, key]);
  const isDone = await revoke(shown).catch((error) => {
    saveLogOnSentry(`revoke - ${shown.chainId} - ${error}`);
    return false;
  });
  change(running.filter((other) => other !== key));

  const { owner, contract, spender, symbol } = shown;
  const same = (readState().revoke.allowances[owner] ?? []).filter((record) => pairOf(record) === pairOf(shown));
  if (isDone) for (const { id } of same) staticDispatch(clearAllowance(owner, id));
  LocalNotifications.revokeNotification(isDone, symbol || contract, spender);
}
