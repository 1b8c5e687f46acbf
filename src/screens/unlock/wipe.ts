import { sleeper } from "~/core/async";
import { restart } from "~/platform/restart";
import { storage } from "~/platform/storage";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState, staticDispatch } from "~/store/access";
import { resetWallet } from "~/store/auth/actions";
import { keychainStorage } from "~/wallet/keychain";
import { forgetWallet } from "~/wallet/login";
import { forgetKeys } from "~/wallet/setupController";
import { BIOMETRIC_KEY } from "../pin/biometricUnlock";

/** Erases every wallet and the PIN, with or without a network, and starts over. */
export async function wipe() {
  const { wallet, config } = readState();
  wallet.listWallet.forEach(forgetWallet);
  staticDispatch(resetWallet());
  forgetKeys();
  keychainStorage.removePinCode();
  storage.remove(BIOMETRIC_KEY);

  await sleeper(200);
  NavigationService.leaveLockAfterWipe(Screen_Name.Start);
  // The chain services were made for the other network.
  if (config.network !== readState().config.network) setTimeout(restart.app, 1000);
}
