import { readState, staticDispatch } from "~/store/access";
import { deleteInfoWallet } from "~/store/wallet/actions";
import { keychainStorage } from "~/wallet/keychain";

/** A first wallet that never got its PIN is no wallet yet: it goes, keys and all. */
export function dropUnfinishedWallet() {
  for (const { address } of readState().wallet.listWallet) keychainStorage.removeWalletKeychain(address);
  staticDispatch(deleteInfoWallet());
}
