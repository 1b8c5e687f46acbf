import type { Network } from "~/chains/catalogue/types";
import { ChainWallet } from "~/chains/chainWallet";
import { lookUp } from "~/chains/knownNames";
import { checkIsAddressMultichain2, checkIsSolanaAddress, checkIsSolanaTokenAddress } from "~/core/addresses";
import { formatBigNumber } from "~/core/amounts";
import type { NFTBroadcaster, NFTFetchResult } from "~/payments/nftTransfers";
import type { AgreedPayment } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { NFTRecord } from "~/store/nft/state";
import type { SolanaAccount } from "./account";
import type { TransferQuery } from "./history";
import { idOfMint, mintOfId } from "./ids";
import type { SolanaToken } from "./plan";
import type { MessageRequest, TransactionRequest } from "./requests";
import type { SwapTransactions } from "./swapping";
import { formatBigNativeValue, toLamports } from "./units";

/** What can be asked without a wallet is asked on the main network. */
const loadTokens = () => import("./tokens");

/** The wallet on Solana. One for the life of the app. */
export class IAppWalletSolana extends ChainWallet<SolanaAccount> {
  constructor(network: Network) {
    super(network, "solana", async () => (await import("./account")).SolanaAccount);
  }

  /** The record of a token by its address; null when there is none. */
  getAssetMeta = (address: string) => this.ask((account) => account.describeToken(address), null);

  /**
   * In SOL, with the deposit for a receiver who never held the token. Undefined when the chain does not answer. A token
   * without an address is the coin.
   */
  estimateFee = (receiver: string, amount: string, token?: Partial<SolanaToken>) =>
    this.ask((account) => account.estimateFee(receiver, amount, token));

  /**
   * The smallest payment in SOL that this receiver can get: a new account needs a deposit. Undefined when the chain
   * does not answer.
   */
  findSmallestPayment = (receiver: string) => this.ask((account) => account.smallestPayment(receiver));

  /** The largest payment in SOL that the wallet can make, and its fee. */
  findLargestPayment = (receiver: string) => this.ask((account) => account.findLargestPayment(receiver));

  /** Null, or an error with its reason, when it was surely not sent. */
  sendSol = (receiver: string, amount: string, options: AgreedPayment) =>
    this.pay((account) => account.sendSol(receiver, amount, options));

  /** The same for a token. */
  sendSpl = (
    symbol: string,
    address: string,
    receiver: string,
    amount: string,
    decimals: number | undefined,
    options: AgreedPayment,
  ) => this.pay((account) => account.sendToken(receiver, amount, { symbol, address, decimals }, options));

  // Collectibles: tokens with a supply of one.

  /** Undefined when the chain does not answer. */
  isNFTOwnerByWallet = (owner: string, mint: string) => this.ask((account) => account.isHeldBy(owner, mint));

  /** An account's collectibles; undefined when the chain does not answer. */
  fetchNFTs = (owner: string) => this.ask((account) => account.findCollectibles(owner));

  fetchNFTByMint = (mint: string): Promise<NFTFetchResult> =>
    this.ask((account) => account.findCollectible(mint), { nft: null, error: "not_found" });

  /** Null, or an error with its reason, when it was surely not sent. */
  sendNFT = (nft: NFTRecord, receiver: string, options: AgreedPayment) =>
    this.pay((account) => account.sendCollectible(nft, receiver, options));

  /** For `payments/nftTransfers.ts`, which follows a transfer to its end, also after a restart. */
  readonly nftBroadcaster: NFTBroadcaster = {
    network: this.network,
    broadcast: async (transaction) => (await this.open()).broadcaster.broadcast(transaction),
    findingOf: async (transaction) => (await this.open()).broadcaster.findingOf(transaction),
    readHistory: async (transaction, page) => (await this.open()).broadcaster.readHistory(transaction, page),
  };

  // Names

  /**
   * The address of a name, with or without its ".sol"; undefined when there is none, or when the chain does not answer. With
   * `anew` it throws then.
   */
  async resolveENS(text: string, anew = false): Promise<string | undefined> {
    const typed = text.trim();
    const name = typed.replace(/\.sol$/i, "").toLowerCase();
    // An address of any chain is no name, though it could be registered as one.
    if (!name || checkIsAddressMultichain2(typed) || checkIsSolanaTokenAddress(typed)) return undefined;
    return lookUp(`sol_${typed}`, "address", async () => (await this.open()).findPayee(name), anew);
  }

  /** An address's names, separated by blanks; undefined when it has none, or when the chain does not answer. */
  async resolveAddressToDomain(text: string): Promise<string | undefined> {
    const address = text.trim();
    if (!checkIsSolanaAddress(address)) return undefined;
    const find = async () => (await this.open()).findNames(address);
    return (await lookUp(`sol_${address}`, "domain", find)) || undefined;
  }

  /** In base 58; "" without the requested account. Throws when the request is malformed. */
  signMessage = (request: MessageRequest) => this.forOthers((account) => account.signMessage(request));

  /** The same for a transaction: its payer's signature. */
  signTransaction = (request: TransactionRequest) => this.forOthers((account) => account.signTransaction(request));

  private async forOthers(sign: (account: SolanaAccount) => Promise<string>): Promise<string> {
    const account = await attempt(() => this.open());
    return account ? sign(account) : "";
  }

  // Agreed names that nothing in the app calls

  /** Whether this is a user's address. A program's is not: it has no private key. */
  static isAddress = checkIsSolanaAddress;

  static constructNFTId = idOfMint;
  static getNFTMintAddressFromId = mintOfId;

  static getSplAddressFromId = mintOfId;
  static formatBigNativeValue = formatBigNativeValue;
  static formatBigSPLValue = formatBigNumber;

  /** Every user's address counts as one, too: many mints look like that. */
  static isTokenAddress = async (text: string): Promise<boolean> =>
    checkIsSolanaAddress(text) || attempt(async () => (await loadTokens()).isToken(text), false);

  static getAssetMeta = (address: string) => attempt(async () => (await loadTokens()).describeToken(address), null);

  getBalanceSPL = (id: string) => this.readToken(id);

  /** "" for what is no seed. */
  getAddressFromSeed = (seed: string) => attempt(() => this.addressOf("addressSolana", seed), "");
  getAddressFromMnemonic = (phrase: string) => attempt(() => this.addressOf("addressSolana", phrase), "");

  async estimateTransactionFee(
    receiver: string,
    amount: string,
    tokenAddress?: string,
    decimals?: number,
  ): Promise<FeeEstimate> {
    const feeDisplay = (await this.estimateFee(receiver, amount, { address: tokenAddress, decimals })) ?? "0";
    return { fee: String(toLamports(feeDisplay)), feeDisplay };
  }

  estimateSolTransfer = (receiver: string, amount: string) => this.estimateTransactionFee(receiver, amount);

  estimateSplTransfer = (mint: string, receiver: string, amount: string, decimals?: number) =>
    this.estimateTransactionFee(receiver, amount, mint, decimals);

  estimateNFTTransfer = (mint: string, receiver: string) => this.estimateSplTransfer(mint, receiver, "1", 0);

  /** Null until it is final, and when the chain does not answer. */
  getTransaction = (signature: string) => this.ask((account) => account.client.transactionOf(signature), null);

  /** In SOL; "0" when it cannot be read. */
  getTransactionFee = async (signature: string) =>
    formatBigNativeValue((await this.getTransaction(signature))?.meta?.fee ?? 0);

  /** The connected wallet's transfers of a token, newest first. */
  getSplTransferHistory = (mint: string, query: TransferQuery = {}) =>
    this.ask((account) => account.readTransfers(mint, query), { transactions: [], hasGap: false });

  /** Whether the connected wallet holds it. False also when the chain does not answer. */
  isNFTOwner = (mint: string): Promise<boolean> =>
    attempt(async () => {
      const account = await this.open();
      return account.isHeldBy(await account.address(), mint);
    }, false);

  /** Notifies the user when the transfer of a collectible that was broadcast elsewhere has ended. */
  addListenerTransactionNFT = (signature: string, name: string) =>
    this.ask((account) => account.notifyAtEnd(signature, name));

  // Swaps

  /** An unsigned transaction that wraps SOL for markets; undefined when it cannot be built. */
  createWrapTransaction = (amount: string) => this.ask((account) => account.wrapSol(amount));

  /** An unsigned transaction that unwraps all of it; undefined when there is none. */
  createUnwrapTransaction = () => this.ask((account) => account.unwrapSol());

  /** Signs and sends a market's transactions. Returns the signatures; throws an error whose message is for the user. */
  async sendSolanaTransactions(transactions?: SwapTransactions): Promise<string[] | undefined> {
    if (!transactions?.swapTx) return undefined;
    const account = await attempt(() => this.open());
    return account?.sendSwap(transactions);
  }
}

// Agreed names that nothing in the app calls

/** The network's fee, with the deposit for a new token account. "0" when it cannot be read. */
export interface FeeEstimate {
  /** In lamports. */
  fee: string;
  /** In SOL. */
  feeDisplay: string;
}
