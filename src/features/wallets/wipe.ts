import { sleeper, timeoutPromise, withTimeout } from "~/core/async";
import { erase, findLeftovers, noteWipe, PIN } from "~/keys/keyJournal";
import { findDamagedCopies, findMentions } from "~/keys/storedTraces";
import { attempt } from "~/platform/attempt";
import { restart } from "~/platform/restart";
import { storage } from "~/platform/storage";
import { NavigationService } from "~/services/navigation";
import { pendingReferral } from "~/services/pendingReferral";
import { Screen_Name } from "~/services/screenNames";
import { readState, saveState, staticDispatch } from "~/store/access";
import { resetWallet, setIsAppUnlocked } from "~/store/auth/actions";
import { BIOMETRIC_KEY } from "~/store/security/state";
import { STATE_KEY } from "~/store/stateKey";
import type { WalletInfo } from "~/store/wallet/state";
import { forgetKeys, unlockKeys } from "~/wallet/setupController";
import { forgetDapps } from "./leaveDapps";
import { warnNotErased } from "./storageWarnings";

/** A store that hangs must not block the wipe. */
const TIMEOUT_MS = 2000;

/** What is noted leaves once the state without wallets is in storage. A full device may refuse that: then there is none. */
async function eraseNoted(ids: string[]) {
  if (!(await withTimeout(TIMEOUT_MS, saveState(), false))) await storage.remove(STATE_KEY);
  return erase(ids);
}

/** It signs, which takes much code: the lock screen, where a wipe can begin, must not wait for that. */
const prepareToEndPushes = (wallets: WalletInfo[]) =>
  attempt(async () => {
    const login = await import("~/keys/login");
    return Promise.all(wallets.map(login.prepareToEndPushes));
  }, []);

let isUnderWay = false;

async function forgetWallets(findOthers: () => Promise<string[]>) {
  if (isUnderWay) return;
  isUnderWay = true;
  const { wallet, config } = readState();
  const wallets = wallet.listWallet;
  const listed = wallets.map(({ address }) => address);
  const [others, mentions, endPushes] = await Promise.all([
    withTimeout(TIMEOUT_MS, findOthers(), []),
    withTimeout(TIMEOUT_MS, findMentions(wallets), []),
    withTimeout(TIMEOUT_MS, prepareToEndPushes(wallets), []),
    timeoutPromise(forgetDapps(), TIMEOUT_MS),
  ]);
  const doomed = [...new Set([...listed, ...others, ...mentions, PIN, BIOMETRIC_KEY, ...pendingReferral.entries])];
  await timeoutPromise(noteWipe(doomed), TIMEOUT_MS);
  staticDispatch(resetWallet());
  // As at the first start: a link must not lead past the PIN that the next wallet still needs.
  staticDispatch(setIsAppUnlocked(false));
  forgetKeys();
  // There is nothing to lock any more.
  unlockKeys();
  isUnderWay = false;
  const erasing = eraseNoted(doomed);
  const forgotten = Promise.all(endPushes.map((end) => end()));

  await sleeper(200);
  NavigationService.leaveLockAfterWipe(Screen_Name.Start);
  if (!(await erasing)) warnNotErased();
  if (config.network === readState().config.network) return;
  // The chain services were created for the other network, whose gateway is still told of the deleted wallets.
  await timeoutPromise(forgotten, 3000);
  restart.app();
}

/** Forgets the wallets of the list and the PIN, with or without a network, and begins anew. */
export const startOver = () => forgetWallets(async () => []);

/** Erases every wallet, including those in damaged data. For the deletion of a single wallet use `deleteWallet`. */
export const wipe = () => forgetWallets(async () => [...(await findLeftovers()), ...(await findDamagedCopies())]);
