import type { Network } from "~/chains/catalogue/types";
import type { WalletInfo } from "~/store/wallet/state";
import { type AddressField, deriveAddress, missingAddresses } from "./addresses";
import { keychainStorage } from "./keychain";

/**
 * A wallet's address on a chain family; "" without a recovery phrase. Another release or network may have written the
 * record, and then the address is derived anew.
 */
export async function findAddress(wallet: WalletInfo, field: AddressField, network: Network): Promise<string> {
  if (!missingAddresses(wallet, network).includes(field)) return wallet[field];
  const secrets = await keychainStorage.getWalletKeychain(wallet.address);
  return secrets ? deriveAddress(field, secrets, network) : "";
}
