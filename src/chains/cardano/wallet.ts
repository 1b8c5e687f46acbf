import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainReading, ChainRecord, Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import { normalizeToAddress } from "~/core/cardanoAddress";
import { latest } from "~/core/latest";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { saveLogOnSentry } from "~/services/crashLog";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryQuery } from "~/store/transaction/paging";
import type { WalletInfo } from "~/store/wallet/state";
import { Account } from "~/wallet/account";
import { CardanoClient } from "./client";
import { CARDANO_CONSTANTS } from "./constants";
import type { AdaOptions, Sender } from "./sender";

const { CARDANO_CHAIN, CARDANO_CHAIN_TESTNET, BLOCKFROST_API_KEY_TESTNET } = buildConfig;
const { BLOCKFROST_API_KEY, BLOCKFROST_API_KEY_2, BLOCKFROST_API_KEY_3 } = buildConfig;

// Loaded when somebody looks at the history, or is about to pay.
const loadHistory = () => import("./history");
const loadSending = () => import("./sender");

/** The wallet on Cardano. One for the life of the app. */
export class IAppWalletCardano {
  /** Missing on the test network, whose list lacks the chain. */
  readonly chainConfig: ChainRecord | undefined;
  private readonly client: CardanoClient;
  private readonly connecting = latest();
  private account?: Account;
  private sender?: Sender;

  constructor(readonly network: Network) {
    const isMain = network === "mainet";
    const chains = isMain ? CHAINS_SUPPORT_MAINET : CHAINS_SUPPORT_TESTNET;
    this.chainConfig = chains.find(({ type }) => type === "cardano");
    this.client = isMain
      ? new CardanoClient(CARDANO_CHAIN, [BLOCKFROST_API_KEY, BLOCKFROST_API_KEY_2, BLOCKFROST_API_KEY_3])
      : new CardanoClient(CARDANO_CHAIN_TESTNET, [BLOCKFROST_API_KEY_TESTNET]);
  }

  static isAddress = (text: string) => normalizeToAddress(text) !== undefined;

  /** Nothing to connect to: every question is a request of its own. */
  initProviders() {}

  forgetKeys() {
    this.connecting();
    this.account = undefined;
    this.sender = undefined;
    this.client.forget();
  }

  connectProviderNetwork(wallet: WalletInfo): Promise<boolean> {
    this.forgetKeys();
    this.account = new Account(wallet, "addressCardano", this.network, this.connecting());
    return this.account.hasSecrets();
  }

  async readBalances(): Promise<ChainReading | "unreachable" | "not-connected"> {
    const { account, chainConfig } = this;
    const address = await account?.address();
    if (!account || !address || !chainConfig) return "not-connected";
    const lovelace = await attempt(() => this.client.balanceOf(address));
    if (lovelace === undefined) return "unreachable";
    const balance = formatBigNumber(lovelace, CARDANO_CONSTANTS.DECIMAL_PLACES_IN_ADA);
    return { wallet: account.wallet.address, coin: coinBalance(chainConfig, balance), tokens: {} };
  }

  async readHistory(query: HistoryQuery) {
    const { account, client } = this;
    if (account?.wallet.address !== query.address) throw new Error("This wallet is not the connected one");
    const { readHistory } = await loadHistory();
    return readHistory(client, await account.address(), query);
  }

  /** In ADA. Nothing when the wallet cannot make the payment, or when nobody can tell. */
  estimateFee = (receiver: string, amount: string): Promise<string | undefined> =>
    attempt(async () => (await this.loadSender()).estimate(receiver, amount));

  /** The largest payment that the wallet can make, and its fee. The ADA that its tokens need stays with them. */
  findLargestPayment = (receiver: string) => attempt(async () => (await this.loadSender()).findMost(receiver));

  /** Null: it was surely not sent. */
  async sendAda(receiver: string, amount: string, options: AdaOptions = {}) {
    try {
      const sender = await this.loadSender();
      return { transactionHash: await sender.send(receiver, amount, options) };
    } catch (error) {
      saveLogOnSentry(`IAppWalletCardano - sendAda - ${error}`);
      return null;
    }
  }

  private async loadSender(): Promise<Sender> {
    const { account } = this;
    if (!account) throw new Error("No wallet is connected");
    const { Sender } = await loadSending();
    if (account !== this.account) throw new Error("This wallet is no longer the connected one");
    this.sender ??= new Sender(this.client, account);
    return this.sender;
  }

  async settlePending(scope: TrackedTransactionScope, id: string) {
    // The test network has no Cardano. What waits on the main one is looked after when the app runs there again.
    if (!this.chainConfig) return;
    const { settlePending } = await loadSending();
    await settlePending(this.client, scope, id);
  }
}
