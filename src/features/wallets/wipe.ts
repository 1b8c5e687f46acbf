import { showVYNAlert } from "~/components/alert";
import { sleeper, timeoutPromise } from "~/core/async";
import { translate } from "~/i18n";
import { restart } from "~/platform/restart";
import { storage } from "~/platform/storage";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, saveState, staticDispatch } from "~/store/access";
import { resetWallet } from "~/store/auth/actions";
import { STATE_KEY } from "~/store/stateKey";
import { addressesSetAside, eraseAll } from "~/wallet/custody";
import { journal } from "~/wallet/journal";
import { prepareFarewell } from "~/wallet/login";
import { forgetKeys } from "~/wallet/setupController";
import { BIOMETRIC_KEY } from "../proof/biometricUnlock";

/** Small entries beside the state: names that were looked up, purchases, copies of damaged data. */
async function eraseEntriesAbout(addresses: string[], isAll: boolean) {
  const names = addresses.map((address) => address.toLowerCase());
  for (const key of (await storage.keys()) ?? []) {
    const isCopy = key.startsWith(`${STATE_KEY}-damaged-`);
    if ((isAll && isCopy) || names.some((name) => key.toLowerCase().includes(name))) await storage.remove(key);
  }
  await storage.remove(BIOMETRIC_KEY);
}

async function forgetWallets(isAll: boolean) {
  const { wallet, config } = readState();
  const listed = wallet.listWallet.map(({ address }) => address);
  const addresses = isAll ? [...listed, ...(await addressesSetAside())] : listed;
  // A secure store that hangs must not keep anybody from wiping.
  const farewells = wallet.listWallet.map(prepareFarewell);
  await timeoutPromise(Promise.all(farewells), 1000);

  const erasing = eraseAll(addresses, async () => {
    staticDispatch(resetWallet());
    forgetKeys();
    await journal.forgetPast();
    await eraseEntriesAbout(addresses, isAll);
    await saveState();
  });
  const forgotten = Promise.all(farewells.map(async (farewell) => (await farewell)()));
  erasing.then((isGone) => {
    if (!isGone)
      showVYNAlert(
        "warning",
        translate("notifee.modalNotErasedTitle"),
        translate("notifee.modalNotErasedDescription"),
        translate("notifee.modalNotErasedOkButton"),
      );
  });

  await sleeper(200);
  NavigationService.leaveLockAfterWipe(Screen_Name.Start);
  if (config.network === readState().config.network) return;
  // The chain services were made for the other network, whose gateway still hears of the deleted wallets.
  await Promise.all([sleeper(1000), erasing, timeoutPromise(forgotten, 3000)]);
  restart.app();
}

/** Forgets the wallets of the list and the PIN, with or without a network, and begins anew. */
export const startOver = () => forgetWallets(false);

/** Erases every wallet, those of damaged data included. Whoever deletes a single wallet has not agreed to that. */
export const wipe = () => forgetWallets(true);
