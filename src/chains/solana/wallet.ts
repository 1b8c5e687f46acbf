import type { Network } from "~/chains/catalogue/types";
import { checkIsAddressMultichain2, checkIsSolanaAddress, checkIsSolanaTokenAddress } from "~/core/addresses";
import { attempt } from "~/platform/attempt";
import type { NFTRecord } from "~/store/nft/state";
import { ChainWallet } from "~/wallet/chainWallet";
import { lookUp } from "~/wallet/knownNames";
import type { NFTBroadcaster, NFTFetchResult } from "~/wallet/nftTransfers";
import type { AgreedPayment } from "~/wallet/paymentTypes";
import type { SolanaAccount } from "./account";
import { idOfMint, mintOfId } from "./ids";
import type { MessageRequest, TransactionRequest } from "./requests";
import type { SwapTransactions } from "./swapping";

/** The wallet on Solana. One for the life of the app. */
export class IAppWalletSolana extends ChainWallet<SolanaAccount> {
  constructor(network: Network) {
    super(network, "solana", async () => (await import("./account")).SolanaAccount);
  }

  /** Somebody's account. What a program owns is none: nobody holds its key. */
  static isAddress = checkIsSolanaAddress;

  /** What is known of a token by its address; null when it is none. */
  getAssetMeta = (address: string) => attempt(async () => (await this.open()).describeToken(address), null);

  /** In SOL. Nothing when nobody can tell. */
  estimateSolTransfer = (receiver: string, amount: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateSol(receiver, amount));

  /**
   * In SOL, with the deposit for a receiver who never held the token. `decimals` are those of the token's record, or
   * nothing when it has none.
   */
  estimateSplTransfer = (
    address: string,
    receiver: string,
    amount: string,
    decimals?: number,
  ): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateToken(receiver, amount, { address, decimals }));

  /** The least that somebody can be paid in SOL: a new account needs its deposit. Nothing while the chain has not told. */
  findLeastFor = (receiver: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).leastFor(receiver));

  /** The largest payment in SOL that the wallet can make, and its fee. */
  findLargestPayment = (receiver: string) => attempt(async () => (await this.open()).findLargestPayment(receiver));

  /** Null, or an error with what to tell the person: it was surely not sent. */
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

  // Collectibles. Each is a token of which there is one.

  static constructNFTId = idOfMint;
  static getNFTMintAddressFromId = mintOfId;

  /** Nothing while nobody can tell. */
  isNFTOwnerByWallet = (owner: string, mint: string): Promise<boolean | undefined> =>
    attempt(async () => (await this.open()).isHeldBy(owner, mint));

  /** What an account holds; nothing when nobody can tell. */
  fetchNFTs = (owner: string): Promise<NFTRecord[] | undefined> =>
    attempt(async () => (await this.open()).findCollectibles(owner));

  fetchNFTByMint = (mint: string): Promise<NFTFetchResult> =>
    attempt(async () => (await this.open()).findCollectible(mint), { nft: null, error: "not_found" });

  /** In SOL. Nothing when nobody can tell. */
  estimateNFTTransfer = (mint: string, receiver: string) => this.estimateSplTransfer(mint, receiver, "1", 0);

  /** Null, or an error with what to tell the person: it was surely not sent. */
  sendNFT = (nft: NFTRecord, receiver: string, options: AgreedPayment) =>
    this.pay((account) => account.sendCollectible(nft, receiver, options));

  /** What follows a collectible on its way to the end, also after a restart. */
  readonly nftBroadcaster: NFTBroadcaster = {
    network: this.network,
    broadcast: async (transfer) => (await this.open()).broadcaster.broadcast(transfer),
    outcomeOf: async (transfer) => (await this.open()).broadcaster.outcomeOf(transfer),
    readHistory: async (transfer, page) => (await this.open()).broadcaster.readHistory(transfer, page),
  };

  // Swaps

  /** Turns SOL into the token that markets trade. Not signed yet; nothing when it cannot be made. */
  createWrapTransaction = (amount: string) => attempt(async () => (await this.open()).wrapSol(amount));

  /** Turns all of it back. Nothing when there is none. */
  createUnwrapTransaction = () => attempt(async () => (await this.open()).unwrapSol());

  /** Signs what a market has prepared and sees it through. Gives the signatures; throws with words for the person. */
  async sendSolanaTransactions(transactions?: SwapTransactions): Promise<string[] | undefined> {
    if (!transactions?.swapTx) return undefined;
    const account = await attempt(() => this.open());
    return account?.sendSwap(transactions);
  }

  // Names

  /** Whom a name pays, with or without its ".sol". Nothing when there is no such name, or when nobody can tell. */
  async resolveENS(text: string, anew = false): Promise<string | undefined> {
    const typed = text.trim();
    const name = typed.replace(/\.sol$/i, "").toLowerCase();
    // An address of whatever chain is meant as one. Somebody may have registered it as a name.
    if (!name || checkIsAddressMultichain2(typed) || checkIsSolanaTokenAddress(typed)) return undefined;
    return lookUp(`sol_${typed}`, "address", async () => (await this.open()).findPayee(name), anew);
  }

  /** An address's names, with a blank between them. Nothing when it has none, or when nobody can tell. */
  async resolveAddressToDomain(text: string): Promise<string | undefined> {
    const address = text.trim();
    if (!checkIsSolanaAddress(address)) return undefined;
    const find = async () => (await this.open()).findNames(address);
    return (await lookUp(`sol_${address}`, "domain", find)) || undefined;
  }

  /** In base 58; "" without the account that is asked for. Throws for a request that nobody can read. */
  signMessage = (request: MessageRequest) => this.forOthers((account) => account.signMessage(request));

  /** The same for a transaction: its payer's signature. */
  signTransaction = (request: TransactionRequest) => this.forOthers((account) => account.signTransaction(request));

  private async forOthers(sign: (account: SolanaAccount) => Promise<string>): Promise<string> {
    const account = await attempt(() => this.open());
    return account ? sign(account) : "";
  }
}
