import { sleeper, timeoutPromise } from "~/core/async";
import { BIOMETRIC_KEY } from "~/features/proof/biometricUnlock";
import { restart } from "~/platform/restart";
import { storage } from "~/platform/storage";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, staticDispatch } from "~/store/access";
import { resetWallet } from "~/store/auth/actions";
import { STATE_KEY } from "~/store/configureStore";
import { keychainStorage } from "~/wallet/keychain";
import { forgetWallet } from "~/wallet/login";
import { forgetKeys } from "~/wallet/setupController";

/** Damaged data that was set aside still names its wallets. It goes, and so do the keys that it alone knows of. */
async function eraseSetAside() {
  const copies = ((await storage.keys()) ?? []).filter((key) => key.startsWith(`${STATE_KEY}-damaged-`));
  for (const key of copies) {
    const addresses = (await storage.get(key))?.match(/\b0x[\da-f]{40}\b/gi);
    await Promise.all([...new Set(addresses)].map(keychainStorage.removeWalletKeychain));
    await storage.remove(key);
  }
}

/** Forgets the wallets of the list and the PIN, with or without a network, and begins anew. */
export async function startOver() {
  const { wallet, config } = readState();
  const forgotten = Promise.all(wallet.listWallet.map(forgetWallet));
  staticDispatch(resetWallet());
  forgetKeys();
  keychainStorage.removePinCode();
  storage.remove(BIOMETRIC_KEY);

  await sleeper(200);
  NavigationService.leaveLockAfterWipe(Screen_Name.Start);
  if (config.network === readState().config.network) return;
  // The chain services were made for the other network, whose gateway still hears of the deleted wallets.
  await Promise.all([sleeper(1000), timeoutPromise(forgotten, 3000)]);
  restart.app();
}

/** Erases every wallet, those of damaged data included. Whoever deletes a single wallet has not agreed to that. */
export function wipe() {
  eraseSetAside();
  return startOver();
}
