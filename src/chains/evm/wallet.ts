import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { LIST_RPC_ROUND_ROBIN } from "~/chains/catalogue/nodes";
import type { ChainBalance, ChainRecord, Network } from "~/chains/catalogue/types";
import { findUndisputed, lookUp } from "~/chains/knownNames";
import { toUnits } from "~/core/amounts";
import { compareChecksumAddress } from "~/core/evmAddress";
import { ShortCache } from "~/core/shortCache";
import { keychainStorage } from "~/keys/storedSecrets";
import { mustReachUser } from "~/payments/feeLimit";
import { Refusal } from "~/payments/refusal";
import { follow, followAgain, stopFollowing } from "~/payments/submitAndFollow";
import type { PaymentOptions } from "~/payments/types";
import { saveLogOnSentry } from "~/services/crashLog";
import { readState } from "~/store/access";
import { addPendingTransaction, type TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import type { WalletInfo } from "~/store/wallet/state";
import { type EvmReading, readChain } from "./balances";
import { readHistory } from "./history";
import { loadTools } from "./loadTools";
import { findFastest, isAnswering, otherSets, rateNode } from "./nodes/chooseNode";
import { Failover } from "./nodes/failover";
import { EvmProvider } from "./nodes/provider";
import { REACHABLE_TIMEOUT } from "./nodes/timeouts";
import type { Agreement } from "./sending/agreement";
import { broadcasterOf } from "./sending/broadcaster";
import { fillGap } from "./sending/fillGap";
import { evmPaymentOf, sendPayment } from "./sending/sendPayment";
import type { EvmSigner } from "./sending/signer";
import { resumePending, type Sent, waitForCall } from "./sending/waitForCall";
import type { EvmRequest, NoteOf, Quote, SignedTransaction, TransferOptions } from "./types";

/** Signing needs large libraries: they are loaded with the first wallet, not with the first screen. */
const loadSigning = () => import("./sending/signer");

/** The wallet on all EVM chains. One for the life of the app. */
export class IAppWallet {
  /** By chain id. */
  providers: Record<number, EvmProvider> = {};
  /** The connected wallet's signers by chain id; none without its key. */
  walletWithProvider: Record<number, EvmSigner> = {};
  wallet?: WalletInfo;

  /** All signers share this object: emptying it stops every one of them, also those that other code still holds. */
  private secret = { key: "" };
  private Signer?: typeof EvmSigner;
  private readings = new ShortCache<EvmReading | "unreachable">();
  private listeners = new Set<() => void>();
  private chains: ChainRecord[];
  private failover = new Failover(this, (chainId) => {
    this.reconnectWalletToNewProvider(chainId);
    this.tellListeners();
  });

  constructor(readonly network: Network) {
    const chains = network === "mainet" ? CHAINS_SUPPORT_MAINET : CHAINS_SUPPORT_TESTNET;
    this.chains = chains.filter(({ chainId }) => chainId > 0);
  }

  initProviders() {
    for (const { chainId, rpcUrl } of this.chains) this.providers[chainId] = new EvmProvider(chainId, rpcUrl);
  }

  getChain(chainId: number): ChainRecord | undefined {
    return this.chains.find((chain) => chain.chainId === chainId);
  }

  /** Calls the listener when a provider or signer is replaced. Returns the function that unsubscribes. */
  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  // The wallet and its key

  forgetKeys() {
    this.secret.key = "";
    this.secret = { key: "" };
    this.wallet = undefined;
    this.walletWithProvider = {};
    this.tellListeners();
  }

  async connectProviderNetwork(wallet: WalletInfo): Promise<boolean> {
    this.forgetKeys();
    this.wallet = wallet;
    const { secret } = this;
    try {
      const [record, { EvmSigner, isKeyOf }] = await Promise.all([
        keychainStorage.getWalletKeychain(wallet.address),
        loadSigning(),
      ]);
      // A later call has connected another wallet meanwhile.
      if (secret !== this.secret || !record?.privatekey) return false;
      if (!isKeyOf(record.privatekey, wallet.address)) throw new Error("The stored key is another wallet's");
      this.Signer = EvmSigner;
      secret.key = record.privatekey;
      for (const chainId of Object.keys(this.providers)) this.reconnectWalletToNewProvider(Number(chainId));
      resumePending(this, wallet.address);
      return true;
    } catch (error) {
      saveLogOnSentry(`IAppWallet - connectProviderNetwork - ${error}`);
      return false;
    }
  }

  /** Creates a chain's signer anew for its current provider. False without a key. */
  reconnectWalletToNewProvider(chainId: number): boolean {
    const { secret, wallet, Signer } = this;
    const provider = this.providers[chainId];
    if (!wallet || !provider || !secret.key || !Signer) return false;
    const unlock = () => {
      const isMain = readState().wallet.info?.address === wallet.address;
      if (!secret.key || !isMain) throw new Refusal("This wallet is no longer the connected one");
      return secret.key;
    };
    this.walletWithProvider[chainId] = new Signer(provider, wallet.address, unlock, this.waitFor, this);
    this.tellListeners();
    return true;
  }

  // Nodes

  /** Whether the chain's node answers soon. */
  async checkSignerWorking(chainId: number): Promise<boolean> {
    const provider = this.providers[chainId];
    return provider ? isAnswering(provider, REACHABLE_TIMEOUT) : false;
  }

  /** Moves a chain, and the wallet's signer on it, to the fastest other node. */
  async connectToNewRpc(chainId: number): Promise<boolean> {
    return (await this.failover.switchNode(chainId)) && Boolean(this.walletWithProvider[chainId]);
  }

  /** Asks a chain something; when its node fails, once more over another one. */
  withFailover = this.failover.withFailover;

  private tellListeners() {
    for (const listener of this.listeners) listener();
  }

  /** The fastest public node of a chain; null when none answers, false when none is known. */
  static async getNewRpc(chainId: number) {
    const urls = LIST_RPC_ROUND_ROBIN[chainId]?.publicRPC;
    return urls ? ((await findFastest(chainId, urls)) ?? null) : false;
  }

  // Reading

  /** The gas price to offer, in wei; undefined where this network lacks the chain. */
  async getFeeChain(chainId: number): Promise<bigint | undefined> {
    if (!this.providers[chainId]) return undefined;
    const { readGasPrice } = await import("./sending/gasPrice");
    return this.withFailover(chainId, (provider) => readGasPrice(provider));
  }

  /** What a transaction of the connected wallet will cost. Throws when the chain would refuse it. */
  quote(chainId: number, request: EvmRequest, from?: string): Promise<Quote> {
    return this.withFailover(chainId, () => this.requireSigner(chainId, from).quote(request));
  }

  /**
   * The connected wallet's coin and tokens on a chain, with one request, cached for two seconds. "unreachable": no
   * node of the chain answers.
   */
  readBalances(chainId: number, tokenIds: string[]): Promise<EvmReading | "unreachable" | "not-connected"> {
    const { wallet } = this;
    const chain = this.getChain(chainId);
    if (!wallet || !chain) return Promise.resolve("not-connected");

    const question = [chainId, wallet.address, ...tokenIds].join(" ");
    return this.readings.get(question, () => this.readAnywhere(chain, wallet.address, tokenIds));
  }

  private async readAnywhere(chain: ChainRecord, address: string, tokenIds: string[]) {
    const read = (provider: EvmProvider) =>
      readChain(provider, chain, address, tokenIds).catch((error) => {
        // Without the node's words: those of a busy one can sound like a revert, and no other one would be asked.
        throw new Error(`No balances: ${error}`);
      });
    try {
      return await this.withFailover(chain.chainId, read);
    } catch (error) {
      saveLogOnSentry(`IAppWallet - getBalanceWalletByChain -${chain.chainId} - ${error}`);
      return "unreachable";
    }
  }

  /** Empties the cache of a chain's balances. */
  clearBalanceCache(chainId: number) {
    this.readings.forget(`${chainId} `);
  }

  readHistory = readHistory;

  // Names

  /** The address of a name; undefined when it has none. With `anew` it throws when no node answers. */
  resolveENS(name: string, chainId: number, anew = false): Promise<string | undefined> {
    return this.resolve(name, chainId, "address", anew);
  }

  resolveAddressToDomain(address: string, chainId: number): Promise<string | undefined> {
    return this.resolve(address, chainId, "domain");
  }

  private resolve(asked: string, chainId: number, field: "address" | "domain", anew = false) {
    const find = async () => {
      if (!this.providers[chainId]) throw new Error("No node for this chain");
      const { findAddress, findName } = await loadTools();
      const look = field === "address" ? findAddress : findName;
      const others = otherSets(this.providers).map((providers) => () => look(providers, asked, chainId));
      return findUndisputed(() => look(this.providers, asked, chainId), others);
    };
    return lookUp(`${chainId}_${asked}`, field, find, anew);
  }

  // Sending

  /**
   * Pays in the chain's coin. Not by `EvmSigner.sendTransaction`, which sends everything but payments. Returns the hash, or ""
   * when it was surely not sent: `hashOf` turns this agreed answer into a `Refusal`. Throws `FeeHasRisen` when the user has to
   * be asked again, and a `Refusal` when there is a reason to show.
   */
  async sendTransaction(chainId: number, to: string, amount: string, options: TransferOptions): Promise<string> {
    try {
      const request = { to, value: toUnits(amount) };
      const signer = this.requireSigner(chainId, options.from);
      return await sendPayment(this, signer, request, { ...options, receiver: to, amount });
    } catch (error) {
      if (mustReachUser(error)) throw error;
      saveLogOnSentry(`IAppWallet - sendTransaction -${chainId} - ${error}`);
      return "";
    }
  }

  /** For everything but payments: `EvmSigner.sendTransaction` of the connected wallet. */
  execute = async (chainId: number, request: EvmRequest, agreement: Agreement, noteOf?: NoteOf) =>
    this.requireSigner(chainId, agreement.from).sendTransaction(request, agreement, noteOf);

  /** Like `signerFor`, but throws where that returns undefined. */
  requireSigner(chainId: number, from?: string): EvmSigner {
    const signer = this.signerFor(chainId, from);
    if (!signer) throw new Refusal("This wallet is not the connected one");
    return signer;
  }

  /** The connected wallet's signer; undefined when `from`, the account that the user was shown, is another one. */
  signerFor(chainId: number, from?: string): EvmSigner | undefined {
    const signer = this.walletWithProvider[chainId];
    const isMain = readState().wallet.info?.address === signer?.address;
    return isMain && (!from || compareChecksumAddress(from, signer?.address ?? "")) ? signer : undefined;
  }

  /**
   * Resolves when the chain has decided about a transaction, however long that takes. After a restart the caller asks
   * again, with the hash, chain and sender.
   */
  waitFor = (sent: Sent) => waitForCall(this, sent);

  fillGap(chainId: number, from: string) {
    const signer = this.signerFor(chainId, from);
    if (signer) fillGap(signer);
  }

  /** A transfer on a chain that this network lacks stays pending until the app runs on the other network again. */
  async resumePayment(scope: TrackedTransactionScope, id: string) {
    if (this.providers[scope.chainId]) await followAgain(broadcasterOf(this), scope, id);
  }

  // Agreed names that nothing in the app calls

  /** A personal message, signed by the connected wallet. */
  async signMessage(text: string): Promise<string> {
    return Object.values(this.walletWithProvider)[0]?.signMessage(text) ?? "";
  }

  /** A personal message, signed by any wallet of this device. */
  static async signMessageByWallet(text: string, wallet: Pick<WalletInfo, "address">): Promise<string> {
    const record = await keychainStorage.getWalletKeychain(wallet.address);
    const { signMessageWith } = await loadSigning();
    return record?.privatekey ? signMessageWith(text, record.privatekey) : "";
  }

  /** The coin's balance only. `onErrorNetwork` is called once when no node answers. */
  async getBalanceWalletByChain(chainId: number, onErrorNetwork?: () => void): Promise<ChainBalance | undefined> {
    const reading = await this.readBalances(chainId, []);
    if (typeof reading === "object") return reading.coin;
    if (reading === "unreachable") onErrorNetwork?.();
  }

  static getTimeConnectedRpc = (url: string, chainId: number) => rateNode(chainId, url);

  /** The gas limit of a payment in the chain's coin. Throws when the chain would refuse it. */
  async estimateGasTrasaction(chainId: number, to: string, amount: string): Promise<bigint> {
    return (await this.quote(chainId, { to, value: toUnits(amount) })).gasLimit;
  }

  /** Records a signed transfer that is about to be sent. `tokenAddress` among the options makes it one of that token. */
  addPendingTransaction(amount: string, to: string, signed: SignedTransaction, options: PaymentOptions = {}) {
    const { scope, transaction } = evmPaymentOf(amount, to, signed, options);
    addPendingTransaction(scope, { transaction });
  }

  /** Follows a recorded transfer to its end, then notifies the user. */
  addListenerTransaction(
    hash: string,
    _amount: string,
    chainId: number,
    from: string,
    _to: string,
    { memo, tokenAddress, symbol }: PaymentOptions = {},
  ) {
    const scope = { wallet: from, chainId, tokenAddress };
    const transaction =
      readState().reactiveTransaction.transactions[from]?.[constructKey(chainId, tokenAddress)]?.[hash];
    if (transaction) follow(broadcasterOf(this), { scope, transaction, memo, symbol });
  }

  /** Stops following a chain's transfers. Their records stay pending until the next start. */
  removeAllListener = stopFollowing;
}
