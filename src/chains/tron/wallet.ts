import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainReading, ChainRecord, Network } from "~/chains/catalogue/types";
import { checkIsTronAddress } from "~/core/addresses";
import { formatBigNumber } from "~/core/amounts";
import { latest } from "~/core/latest";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { saveLogOnSentry } from "~/services/crashLog";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryQuery } from "~/store/transaction/paging";
import type { WalletInfo } from "~/store/wallet/state";
import { Account } from "~/wallet/account";
import type { PaymentOptions } from "~/wallet/payments";
import { TronClient } from "./client";
import type { Sender } from "./sender";
import { describeToken, readTokens } from "./tokens";

const { TRON_CHAIN, TRON_API_KEY, TRON_API_KEY_2, TRON_API_KEY_3, TRON_CHAIN_TESTNET, TRON_API_KEY_TESTNET } =
  buildConfig;

// Loaded when somebody looks at the history, or is about to pay.
const loadHistory = () => import("./history");
const loadSending = () => import("./sender");

/** The wallet on Tron. One for the life of the app. */
export class IAppWalletTron {
  readonly chainConfig: ChainRecord | undefined;
  private readonly client: TronClient;
  private readonly connecting = latest();
  private account?: Account;
  private sender?: Sender;

  constructor(readonly network: Network) {
    const isMain = network === "mainet";
    const chains = isMain ? CHAINS_SUPPORT_MAINET : CHAINS_SUPPORT_TESTNET;
    this.chainConfig = chains.find(({ type }) => type === "tron");
    this.client = isMain
      ? new TronClient(TRON_CHAIN, [TRON_API_KEY, TRON_API_KEY_2, TRON_API_KEY_3])
      : new TronClient(TRON_CHAIN_TESTNET, [TRON_API_KEY_TESTNET]);
  }

  static isAddress = checkIsTronAddress;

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
    this.account = new Account(wallet, "addressTron", this.network, this.connecting());
    return this.account.hasSecrets();
  }

  async readBalances(_chainId: number, tokenIds: string[]): Promise<ChainReading | "unreachable" | "not-connected"> {
    const { account, chainConfig, client } = this;
    const address = await account?.address();
    if (!account || !address || !chainConfig) return "not-connected";
    try {
      const found = await client.accountOf(address);
      const coin = coinBalance(chainConfig, formatBigNumber(found?.balance ?? 0, 6));
      const tokens = tokenIds.length ? await readTokens(client, address, found, tokenIds) : {};
      return { wallet: account.wallet.address, coin, tokens };
    } catch {
      return "unreachable";
    }
  }

  async readHistory(query: HistoryQuery) {
    const { account, client } = this;
    if (account?.wallet.address !== query.address) throw new Error("This wallet is not the connected one");
    const { readHistory } = await loadHistory();
    return readHistory(client, await account.address(), query);
  }

  /** What is known of a token by its address; null when it is none. */
  getAssetMeta = async (address: string) =>
    checkIsTronAddress(address) ? describeToken(this.client, address, this.network === "mainet") : null;

  /** In TRX. Nothing when nobody can tell. */
  estimateTrxTransfer = (receiver: string, amount: string): Promise<string | undefined> =>
    attempt(async () => (await this.loadSender()).estimateTrx(receiver, amount));

  /** In TRX. `decimals` are those of the token's record, or nothing when it has none. */
  estimateTRC20Transfer = (receiver: string, amount: string, address: string, decimals?: number) =>
    attempt(async () => (await this.loadSender()).estimateToken(receiver, amount, { address, decimals }));

  /** The largest payment in TRX that the wallet can make, and its fee. */
  findLargestPayment = (receiver: string) => attempt(async () => (await this.loadSender()).findMost(receiver));

  /** Null: it was surely not sent. */
  sendTrx(receiver: string, amount: string, options: PaymentOptions = {}) {
    return this.send("sendTrx", [receiver], (sender) => sender.sendTrx(receiver, amount, options));
  }

  /** Null: it was surely not sent. */
  sendTRC20(
    symbol: string,
    address: string,
    receiver: string,
    amount: string,
    decimals: number | undefined,
    options: PaymentOptions = {},
  ) {
    const token = { symbol, address, decimals };
    return this.send("sendTRC20", [receiver, address], (sender) => sender.sendToken(receiver, amount, token, options));
  }

  private async send(what: string, addresses: string[], pay: (sender: Sender) => Promise<string>) {
    if (!addresses.every(checkIsTronAddress)) return null;
    try {
      return { transactionHash: await pay(await this.loadSender()) };
    } catch (error) {
      saveLogOnSentry(`IAppWalletTron - ${what} - ${error}`);
      return null;
    }
  }

  private async loadSender(): Promise<Sender> {
    const { account } = this;
    if (!account) throw new Error("No wallet is connected");
    const { Sender } = await loadSending();
    if (account !== this.account) throw new Error("This wallet is no longer the connected one");
    this.sender ??= new Sender(this.client, account, this.network);
    return this.sender;
  }

  async settlePending(scope: TrackedTransactionScope, id: string) {
    const { settlePending } = await loadSending();
    await settlePending(this.client, this.network, scope, id);
  }
}
