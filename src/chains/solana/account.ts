/*
 * Reads a Solana wallet's holdings, history and names, pays from it, and signs messages,
 * transactions and swaps with its key. A payment starts as a plan, which `draft` turns into
 * instructions with a price and a block. The price is checked against the fee that the user saw,
 * and only then is the transaction signed and handed on with the broadcaster. What is signed
 * carries all that the broadcaster needs later to send it again or to declare it expired. The
 * client and the broadcaster are chosen once, by the connection's network, and serve all these
 * paths.
 */
import { base58, base64 } from "@scure/base";
import { Account, type Connection } from "~/chains/account";
import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainRecord } from "~/chains/catalogue/types";
import { findUndisputed } from "~/chains/knownNames";
import { checkIsSolanaAddress } from "~/core/addresses";
import { formatBigNumber } from "~/core/amounts";
import { decodeBase58 } from "~/core/base58";
import { NonEVMChainId } from "~/core/chainIds";
import { ed25519 } from "~/keys/curves";
import { solanaSecret } from "~/keys/derivation/solana";
import { seedOf } from "~/keys/walletRecord";
import { payOnce } from "~/payments/lostPayments";
import { notifyAtEnd, submitNFT } from "~/payments/nftTransfers";
import { Refusal } from "~/payments/refusal";
import { followAgain, paymentOf } from "~/payments/submitAndFollow";
import type { AgreedPayment } from "~/payments/types";
import type { NFTRecord } from "~/store/nft/state";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryQuery } from "~/store/reactiveTransaction/paging";
import { broadcasterOf, type SignedTransfer } from "./broadcaster";
import { nodes, otherNodes, type SolanaClient } from "./client";
import { findCollectible, findCollectibles, isHeldBy } from "./collectibles";
import { readHistory, readTransfers, type TransferQuery } from "./history";
import { idOfMint, mintOfId } from "./ids";
import type { Instruction } from "./instructions";
import { SOL_MINIMUM_ACCOUNT_BALANCE } from "./minimumBalance";
import { findNames, findPayee, UnclearPayee } from "./names";
import { type Draft, draft, type Plan, planSol, planToken, type SolanaToken } from "./plan";
import { deserialiseTransaction, type MessageRequest, type TransactionRequest } from "./requests";
import { type SwapTransactions, sendInOrder } from "./swapping";
import { describeToken } from "./tokens";
import { isTransactionMessage, prepare, serialize, sign, type Transaction } from "./transaction";
import { formatBigNativeValue, toLamports } from "./units";
import { checkAndCreateUnwrapSOLInstruction, createWrapSOLInstructions } from "./wrapping";

/** The payer's signature, which is the transaction's id. */
const signatureOf = ({ signatures }: Transaction) => base58.encode(signatures[0] ?? new Uint8Array());

/** In SOL. */
const feeOf = ({ price }: Draft) => formatBigNativeValue(price);

/** A wallet on Solana. */
export class SolanaAccount extends Account {
  readonly client: SolanaClient;
  readonly broadcaster: ReturnType<typeof broadcasterOf>;

  /**
   * The client comes from a table that outlives this account, so it is told to forget before the
   * first question. The broadcaster runs the same `forget` when a payment has settled.
   */
  constructor(connection: Connection) {
    super(connection, "addressSolana");
    this.client = nodes[connection.network];
    this.client.forget();
    this.broadcaster = broadcasterOf(this.client, connection.network);
  }

  async readBalances(chain: ChainRecord, tokenIds: string[]) {
    // The node is asked by mint, and `idOfMint` turns its answers back, so the result is keyed by
    // token id. Decimals of 0 are valid and pass. 1500000 units with 6 decimals become 1.5.
    const { lamports, tokens } = await this.client.holdingsOf(await this.address(), tokenIds.map(mintOfId));
    // A token whose decimals the node does not return is left out: its amount is uncertain.
    const read = tokens.flatMap(({ mint, units, decimals }) =>
      decimals === undefined ? [] : [[idOfMint(mint), { balance: formatBigNumber(units, decimals) }]],
    );
    // A token that was left out has no key here, which differs from a balance of 0.
    return {
      wallet: this.walletId,
      coin: coinBalance(chain, formatBigNativeValue(lamports)),
      tokens: Object.fromEntries(read),
    };
  }

  /**
   * The bare name inside is the imported function, not this member, so nothing calls itself.
   * Several members below share a name with an import in the same way.
   */
  readHistory = async (query: HistoryQuery) => readHistory(this.client, await this.address(), query);

  readTransfers = async (mint: string, query: TransferQuery) =>
    readTransfers(this.client, await this.address(), mint, query);

  resumePayment = (scope: TrackedTransactionScope, id: string) => followAgain(this.broadcaster, scope, id);

  describeToken = (address: string) => describeToken(address, this.client);

  /** Undefined when the name pays nobody for certain. Throws `DisputedName` when another node disagrees. */
  findPayee = (name: string) =>
    this.askAll(async (client) => {
      try {
        // The `await` is needed: without it a rejection would leave the `try` before the `catch`
        // could see it.
        return await findPayee(client, name);
      } catch (error) {
        // Only an unclear name counts as an answer. A node that fails is passed on as an error, or
        // an outage would look like a name that pays nobody.
        if (error instanceof UnclearPayee) return undefined;
        throw error;
      }
    });

  /** An address's names, separated by blanks. */
  findNames = (address: string) => this.askAll(async (client) => (await findNames(client, address)).sort().join(" "));

  /**
   * Puts one question to this account's client and offers the network's other nodes as functions,
   * so building the list sends no request. Answers are plain strings, which can be compared. That
   * is why `findNames` sorts first: the same names in another order would otherwise look like a
   * disagreement.
   */
  private askAll(ask: (client: SolanaClient) => Promise<string | undefined>) {
    const others = otherNodes[this.connection.network].map((other) => () => ask(other));
    return findUndisputed(() => ask(this.client), others);
  }

  /** In SOL. Throws when the fee cannot be read: it must not count as 0. */
  estimateFee = async (to: string, amount: string, { address, decimals }: Partial<SolanaToken> = {}) =>
    feeOf(await this.draft(address ? this.planToken(to, amount, { address, decimals }) : this.planSol(to, amount)));

  /**
   * Takes the plan as a promise that is already running, so every caller must have finished its
   * own checks before it creates one.
   */
  private draft = async (planning: Promise<Plan>) => draft(this.client, await this.address(), planning);

  /**
   * SOL is converted to lamports here, 1.5 becoming 1500000000. `planToken` gets the amount
   * unconverted, along with the token and its decimals.
   */
  private planSol = async (to: string, amount: string) =>
    planSol(this.client, await this.address(), to, toLamports(amount));

  private planToken = async (to: string, amount: string, token: SolanaToken) =>
    planToken(this.client, await this.address(), to, amount, token);

  /** The smallest payment in SOL that this receiver can get: a new account needs a deposit. */
  smallestPayment = async (to: string): Promise<string> =>
    formatBigNativeValue((await this.client.accountAt(to)) ? 0 : await this.client.depositFor(0));

  /** The largest payment in SOL, with its fee. The minimum balance stays, or the chain would close the account. */
  async findLargestPayment(to: string) {
    const own = await this.address();
    // Without a valid receiver the wallet's own address takes the place, so the fee can be read
    // while the form is still incomplete.
    const [{ lamports }, fee] = await Promise.all([
      this.client.holdingsOf(own, []),
      // The amount makes no difference to the fee.
      this.estimateFee(checkIsSolanaAddress(to) ? to : own, "0"),
    ]);
    // Counted in whole lamports, so no rounding creeps in. With 2000 lamports and a fee of 5000
    // the result is below zero, and the amount becomes 0.
    const most = BigInt(lamports) - toLamports(fee) - toLamports(SOL_MINIMUM_ACCOUNT_BALANCE);
    return { amount: formatBigNativeValue(most > 0n ? most : 0n), fee };
  }

  /** Returns the signature, which is the transaction's id. Throws when the payment was surely not sent. */
  async sendSol(to: string, amount: string, options: AgreedPayment): Promise<string> {
    // Comes first because calling `planSol` already starts the planning. If this throws, nothing
    // has been asked or signed for the payment.
    await this.payer(options);
    return this.send(this.planSol(to, amount), to, amount, options);
  }

  /** Opens the receiver's token account where there is none, at the sender's cost: see `planToken`. */
  async sendToken(to: string, amount: string, token: SolanaToken, options: AgreedPayment): Promise<string> {
    await this.payer(options);
    const { address: tokenAddress, symbol } = token;
    // The token's address and symbol travel with the options into the payment's record. The
    // options are spread last, so their own values win.
    return this.send(this.planToken(to, amount, token), to, amount, { tokenAddress, symbol, ...options });
  }

  private async send(planning: Promise<Plan>, to: string, value: string, options: AgreedPayment) {
    const paying = await this.draft(planning);
    // Compares the fee of this very draft, not of an earlier estimate, with the one shown. It
    // stands before `payOnce`, so a throw here means that nothing was signed or sent.
    this.checkFee(feeOf(paying), options.shownFee);
    const order = { chainId: NonEVMChainId.SOL, to, value };
    // Signing is passed as a function, so no signed transaction exists until `payOnce` asks for
    // one.
    return payOnce(this.broadcaster, this.walletId, order, options, () => this.sign(paying, to, value));
  }

  /**
   * Makes the record that is kept of a payment. Its id is known before anything is sent, because
   * it is the signature itself.
   */
  private async sign({ instructions, block }: Draft, to: string, value: string) {
    const from = await this.address();
    // The broadcaster reads both later: it gives up a transfer only well above the height `until`,
    // and uses `slot` to tell how far back a history must reach.
    const { blockhash, lastValidBlockHeight: until, slot } = block;
    const transaction = sign(prepare(from, blockhash, instructions), from, await this.secretKey());
    // The exact bytes are kept so that sending again repeats the same transaction. Signing anew
    // with another block hash would make a second one, which could pay twice.
    const kept: SignedTransfer = { bytes: base64.encode(serialize(transaction)), until, slot };
    const [id, chainId] = [signatureOf(transaction), NonEVMChainId.SOL];
    return { id, from, to, value, chainId, signedTransaction: JSON.stringify(kept) };
  }

  // Collectibles

  isHeldBy = (owner: string, mint: string) => isHeldBy(this.client, owner, mint);

  findCollectibles = (owner: string) => findCollectibles(this.client, owner);

  findCollectible = async (mint: string) => findCollectible(this.client, await this.address(), mint);

  /** Throws a `Refusal` when the wallet does not have it any more. */
  async sendCollectible(nft: NFTRecord, to: string, options: AgreedPayment): Promise<string> {
    const own = await this.payer(options);
    const mint = nft.contractAddress;
    // The stored record may be outdated, so the chain is asked about the holder before anything is
    // planned.
    if (!(await isHeldBy(this.client, own, mint)))
      throw new Refusal("The wallet no longer has it", { message: "notNFTOwner", context: {} });
    // A collectible is paid like a token without decimals, of which one unit is sent.
    const paying = await this.draft(this.planToken(to, "1", { address: mint, decimals: 0 }));
    this.checkFee(feeOf(paying), options.shownFee);
    const { transaction } = paymentOf(this.walletId, await this.sign(paying, to, "1"), {});
    return submitNFT(this.broadcaster, { wallet: this.walletId, nft, transaction });
  }

  async notifyAtEnd(signature: string, name: string) {
    await notifyAtEnd(this.broadcaster, NonEVMChainId.SOL, signature, name);
  }

  // Signing for others

  /** In base 58. "" for another account's request, and for bytes that are a transaction instead of a text. */
  async signMessage({ pubkey, message }: MessageRequest): Promise<string> {
    const bytes = decodeBase58(message);
    // Solana signatures cover a transaction's message bytes directly. Signing such bytes as a text
    // would therefore yield a valid signature for a payment. Both checks come before the key is
    // read.
    if (pubkey !== (await this.address()) || isTransactionMessage(bytes)) return "";
    return base58.encode(ed25519.sign(bytes, await this.secretKey()));
  }

  /** The payer's signature, in base 58. "" when the payer is another account. */
  async signTransaction(request: TransactionRequest): Promise<string> {
    const own = await this.address();
    // The payer's signature is the first in the list, which is the one `signatureOf` returns. With
    // another payer that place would not be this account's.
    if (request.feePayer !== own) return "";
    return signatureOf(sign(deserialiseTransaction(request), own, await this.secretKey()));
  }

  // Swaps

  /** Not signed yet. */
  wrapSol = async (amount: string) =>
    this.prepare(await createWrapSOLInstructions(await this.address(), toLamports(amount), this.client));

  /** Undefined when no SOL is wrapped. */
  async unwrapSol() {
    const unwrapping = await checkAndCreateUnwrapSOLInstruction(await this.address(), this.client);
    return unwrapping ? this.prepare([unwrapping]) : undefined;
  }

  /**
   * Names the latest block, and the chain accepts the transaction only for a limited number of
   * blocks after it. It should be signed and sent soon.
   */
  private prepare = async (instructions: Instruction[]) =>
    prepare(await this.address(), (await this.client.latestBlock()).blockhash, instructions);

  /**
   * Both transactions are signed before the first is sent, so a missing key cannot stop the swap
   * halfway.
   */
  async sendSwap({ setupTx, swapTx }: SwapTransactions): Promise<string[]> {
    const [own, key] = [await this.address(), await this.secretKey()];
    // Passes undefined through, for a swap that needs no setup.
    const signed = (transaction?: Transaction) => transaction && sign(transaction, own, key);
    return sendInOrder(this.client, { setupTx: signed(setupTx), swapTx: signed(swapTx) });
  }

  /**
   * Derives the key from the seed at the moment of signing, and this class keeps it in no field.
   * The inner function gives undefined when the wallet's secrets hold no seed.
   */
  private secretKey = () =>
    this.key(async (secrets) => {
      const seed = await seedOf(secrets);
      return seed ? solanaSecret(seed) : undefined;
    });
}
