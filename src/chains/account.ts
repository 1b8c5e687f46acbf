import type { ChainReading, ChainRecord, Network } from "~/chains/catalogue/types";
import { toUnits } from "~/core/amounts";
import { type AddressField, deriveAddress, missingAddresses } from "~/keys/deriveAddresses";
import { keychainStorage } from "~/keys/storedSecrets";
import type { SensitiveWalletRecord } from "~/keys/walletRecord";
import { FeeHasRisen, isFeeAgreed } from "~/payments/feeLimit";
import { paymentOf, writeDownSent } from "~/payments/submitAndFollow";
import type { PaymentOptions, ShownTerms } from "~/payments/types";
import { readState } from "~/store/access";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryPage, HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { WalletInfo } from "~/store/wallet/state";

/** The wallet that a chain service is connected to. */
export interface Connection {
  wallet: WalletInfo;
  network: Network;
  /** Missing when the network has no such chain. */
  chain: ChainRecord | undefined;
  /** False once another wallet is connected. */
  isCurrent(): boolean;
}

/** A wallet on one chain. Its secrets stay in the secure store until something is signed. */
export abstract class Account {
  private found = "";

  constructor(
    protected readonly connection: Connection,
    private readonly field: AddressField,
  ) {}

  abstract readBalances(chain: ChainRecord, tokenIds: string[]): Promise<ChainReading>;
  abstract readHistory(query: HistoryQuery): Promise<HistoryPage>;
  abstract resumePayment(scope: TrackedTransactionScope, id: string): Promise<void>;

  /** The wallet's EVM address, by which the whole app knows it. */
  get walletId() {
    return this.connection.wallet.address;
  }

  /** Throws without a recovery phrase. */
  async address(): Promise<string> {
    this.found ||= await this.findAddress();
    if (!this.found) throw new Error("The wallet has no address on this chain");
    return this.found;
  }

  /** The paying address. Throws when it is not the one that the user was shown: another wallet is connected by now. */
  protected async payer({ from }: Pick<ShownTerms, "from">): Promise<string> {
    const own = await this.address();
    if (from !== own) throw new Error("Another wallet was shown");
    return own;
  }

  /**
   * Throws `FeeHasRisen` when the whole fee is more than the user has agreed to. Both are decimal texts in the chain's
   * coin.
   */
  protected checkFee(fee: string, shownFee: string | undefined) {
    const units = (amount: string) => toUnits(amount, 18);
    if (!isFeeAgreed(units(fee), shownFee === undefined ? undefined : units(shownFee))) throw new FeeHasRisen(fee);
  }

  /** Lists a transfer that was broadcast elsewhere. */
  async writeDownSent(transfer: Pick<TrackedTransaction, "id" | "from" | "to" | "value">, options: PaymentOptions) {
    const { chain, network } = this.connection;
    if (!chain) return;
    const payment = paymentOf(this.walletId, { ...transfer, chainId: chain.chainId }, options);
    await writeDownSent({ ...payment, transaction: { ...payment.transaction, network } });
  }

  private async findAddress() {
    const { wallet, network } = this.connection;
    if (!missingAddresses(wallet, network).includes(this.field)) return wallet[this.field];
    // The record was written by another release or for the other network, and lacks the address.
    const secrets = await keychainStorage.getWalletKeychain(wallet.address);
    return secrets ? deriveAddress(this.field, secrets, network) : "";
  }

  /**
   * A key to sign with at once: after an `await` another wallet may be the connected one. Throws when that is so
   * already.
   */
  protected async key<Key>(derive: (secrets: SensitiveWalletRecord) => Promise<Key | undefined>): Promise<Key> {
    const secrets = await keychainStorage.getWalletKeychain(this.walletId);
    const key = secrets && (await derive(secrets));
    const isMain = readState().wallet.info?.address === this.walletId;
    if (!key || !isMain || !this.connection.isCurrent()) throw new Error("This wallet is no longer the connected one");
    return key;
  }
}
