import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { secureStore } from "~/platform/secureStore";
import type { SensitiveWalletRecord } from "./walletRecord";

const { DAZAZI_APP, KEY_PINCODE } = buildConfig;

/** The secrets of this device: a record for each wallet under its EVM address, and the PIN. */
export const keychainStorage = {
  /** Replaces the wallet's whole record. False: nothing was changed. */
  storageSensitiveWallet: (address: string, recordText: string): Promise<boolean> =>
    secureStore.setInternetCredentials(address, address, recordText),

  async getWalletKeychain(address: string): Promise<SensitiveWalletRecord | undefined> {
    const entry = await secureStore.getInternetCredentials(address);
    try {
      return entry?.password ? JSON.parse(entry.password) : undefined;
    } catch {
      // The parser's error would quote the beginning of the record.
      return undefined;
    }
  },

  removeWalletKeychain: (address: string): Promise<boolean> => secureStore.resetInternetCredentials(address),

  /** Replaces the PIN. When the store refuses, the old one stays valid. */
  storagePinCode: (pin: string): Promise<boolean> =>
    OS.IS_Android
      ? secureStore.setGenericPassword(KEY_PINCODE, pin, { service: DAZAZI_APP })
      : secureStore.setInternetCredentials(DAZAZI_APP, DAZAZI_APP, pin),

  /** Null: no PIN is set, and the app lets the user set one. Undefined: the store did not answer, so nothing may be set. */
  async getPinCode(): Promise<string | null | undefined> {
    const entry = await (OS.IS_Android
      ? secureStore.getGenericPassword({ service: DAZAZI_APP })
      : secureStore.getInternetCredentials(DAZAZI_APP));
    return entry && (entry.password || undefined);
  },

  async removePinCode(): Promise<boolean> {
    const removed = await Promise.all([
      secureStore.resetInternetCredentials(DAZAZI_APP),
      secureStore.resetGenericPassword({ service: DAZAZI_APP }),
    ]);
    return removed.every(Boolean);
  },
};
