import type { Network } from "~/chains/catalogue/types";
import { readState } from "~/store/access";
import type { WalletInfo } from "~/store/wallet/state";
import type { AddressField } from "./addresses";
import { keychainStorage } from "./keychain";
import type { SensitiveWalletRecord } from "./keys";

/**
 * The connected wallet, as the service of one chain family knows it. Its secrets stay in the secure store until something
 * is signed, so that a chain that nobody uses costs nothing.
 */
export class Account {
  private found = "";

  constructor(
    readonly wallet: WalletInfo,
    private readonly field: AddressField,
    private readonly network: Network,
    private readonly isConnected: () => boolean,
  ) {}

  /** Whether there is anything to sign with. */
  async hasSecrets() {
    const secrets = await this.secrets();
    return Boolean(secrets?.mnemonic || secrets?.seed);
  }

  private secrets = () => keychainStorage.getWalletKeychain(this.wallet.address);

  /** "" without a recovery phrase. */
  async address(): Promise<string> {
    // A part of its own: the curves behind it weigh more than the first screen needs.
    const { findAddress } = await import("./findAddress");
    this.found ||= await findAddress(this.wallet, this.field, this.network);
    return this.found;
  }

  /**
   * A key for signing, at once: by the next tick another wallet may be the connected one. Throws when that has happened
   * already.
   */
  async key<Key>(derive: (secrets: SensitiveWalletRecord) => Promise<Key>): Promise<Key> {
    const secrets = await this.secrets();
    const key = secrets && (await derive(secrets));
    const isMain = readState().wallet.info?.address === this.wallet.address;
    if (!key || !isMain || !this.isConnected()) throw new Error("This wallet is no longer the connected one");
    return key;
  }
}
