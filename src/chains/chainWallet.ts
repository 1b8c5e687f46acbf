import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import type { ChainBalanceMap, ChainReading, ChainRecord, ChainType, Network } from "~/chains/catalogue/types";
import { latest } from "~/core/latest";
import type { AddressField } from "~/keys/deriveAddresses";
import { keychainStorage } from "~/keys/storedSecrets";
import { FeeHasRisen } from "~/payments/feeLimit";
import { Refusal, type SendResult } from "~/payments/refusal";
import type { PaymentOptions } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import { saveLogOnSentry } from "~/services/crashLog";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryPage, HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { WalletInfo } from "~/store/wallet/state";
import type { Account, Connection } from "./account";

/**
 * The service of a family that has one chain. It exists from the start, but the code for the chain, its `Account`, is
 * loaded with the first question. So a chain that is switched off costs nothing.
 */
export abstract class ChainWallet<Chain extends Account> {
  /** Missing when the network has no such chain. */
  readonly chainConfig: ChainRecord | undefined;
  /** All chains of the network. */
  protected readonly chains: ChainRecord[];
  private readonly connecting = latest();
  private connection?: Connection;
  private account?: Chain;

  constructor(
    readonly network: Network,
    family: ChainType,
    private readonly load: () => Promise<new (connection: Connection) => Chain>,
  ) {
    this.chains = network === "mainet" ? CHAINS_SUPPORT_MAINET : CHAINS_SUPPORT_TESTNET;
    this.chainConfig = this.chains.find(({ type }) => type === family);
  }

  /** Nothing to do here: the connection is made with the first question. */
  initProviders() {}

  forgetKeys() {
    this.connecting();
    this.connection = undefined;
    this.account = undefined;
  }

  async connectProviderNetwork(wallet: WalletInfo): Promise<boolean> {
    this.forgetKeys();
    const { network, chainConfig: chain } = this;
    this.connection = { wallet, network, chain, isCurrent: this.connecting() };
    return (await keychainStorage.getWalletKeychain(wallet.address)) !== undefined;
  }

  /** The connected wallet on this chain. Throws without one. */
  protected async open(): Promise<Chain> {
    const { connection } = this;
    const Chain = await this.load();
    if (!connection?.isCurrent()) throw new Error("No wallet is connected");
    this.account ??= new Chain(connection);
    return this.account;
  }

  /** What the wallet's account answers. Undefined, or `otherwise`, when it fails or there is none. */
  protected ask<Answer, Other = undefined>(
    question: (account: Chain) => Answer | Promise<Answer>,
    otherwise?: Other,
  ): Promise<Answer | Other> {
    return attempt(async () => question(await this.open()), otherwise);
  }

  /** The address of a recovery phrase or a seed on this chain, whatever wallet is connected. Throws when it is neither. */
  protected async addressOf(field: AddressField, secret: string): Promise<string> {
    const { addressOf } = await import("~/keys/deriveAddresses");
    return addressOf(field, secret, this.network);
  }

  async readBalances(_chainId: number, tokenIds: string[]): Promise<ChainReading | "unreachable" | "not-connected"> {
    const { connection, chainConfig } = this;
    if (!connection || !chainConfig) return "not-connected";
    const reading = await this.ask((account) => account.readBalances(chainConfig, tokenIds));
    return reading ?? (connection.isCurrent() ? "unreachable" : "not-connected");
  }

  async readHistory(query: HistoryQuery): Promise<HistoryPage> {
    const account = await this.open();
    if (account.walletId !== query.address) throw new Error("This wallet is not the connected one");
    return account.readHistory(query);
  }

  /** A transfer on a chain that this network lacks stays pending until the app runs on the other network again. */
  async resumePayment(scope: TrackedTransactionScope, id: string) {
    if (this.chainConfig) await this.ask((account) => account.resumePayment(scope, id));
  }

  /**
   * Null, or an error with its reason, when it was surely not sent. Throws `FeeHasRisen` when the user has to be asked
   * again.
   */
  protected async pay(send: (account: Chain) => Promise<string>): Promise<SendResult> {
    try {
      return { transactionHash: await send(await this.open()) };
    } catch (error) {
      if (error instanceof FeeHasRisen) throw error;
      saveLogOnSentry(`${this.chainConfig?.name} - send - ${error}`);
      const reason = error instanceof Refusal ? error.reason : undefined;
      return reason ? { transactionHash: "", error: reason } : null;
    }
  }

  // Agreed names that nothing in the app calls

  /** The coin's balance; null when it cannot be read. */
  async getBalanceWallet(): Promise<ChainBalanceMap | null> {
    const { chainConfig } = this;
    if (!chainConfig) return null;
    const reading = await this.readBalances(chainConfig.chainId, []);
    return typeof reading === "object" ? { [chainConfig.rpcUrl]: reading.coin } : null;
  }

  /** "0" also when the balance cannot be read. So what is stored or shown comes from `readBalances`. */
  protected async readToken(id: string): Promise<{ balance: string }> {
    const reading = await this.readBalances(this.chainConfig?.chainId ?? 0, [id]);
    const token = typeof reading === "object" ? reading.tokens[id] : undefined;
    return { balance: token?.balance ?? "0" };
  }

  /** Records a transfer that was broadcast elsewhere, and follows it. */
  async addPendingTransaction(from: string, to: string, id: string, value: string, options: PaymentOptions = {}) {
    await this.ask((account) => account.writeDownSent({ id, from, to, value }, options));
    await this.addListenerTransaction(id, value, from, to, options);
  }

  /** Follows a recorded transfer to its end, then notifies the user. */
  async addListenerTransaction(
    id: string,
    _value: string,
    _from: string,
    _to: string,
    { tokenAddress }: PaymentOptions = {},
  ) {
    const { connection, chainConfig } = this;
    if (!connection || !chainConfig) return;
    await this.resumePayment({ wallet: connection.wallet.address, chainId: chainConfig.chainId, tokenAddress }, id);
  }
}
