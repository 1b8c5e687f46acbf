/*
 * Estimates, plans, signs and sends ADA payments for the connected wallet, and reads its balance
 * and history. An estimate builds a whole transfer in `prepareTransaction` and keeps it in
 * `shown`; `send` takes it up again while its inputs are free, and plans anew otherwise. Either
 * way the fee is checked against the shown one before anything is signed. Plans draw on
 * `holdings`, which also names the inputs of lost payments, one of which the next payment has to
 * spend.
 */
import { hex } from "@scure/base";
import { Account, type Connection } from "~/chains/account";
import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainRecord } from "~/chains/catalogue/types";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { normalizeToAddress } from "~/core/cardanoAddress";
import { NonEVMChainId } from "~/core/chainIds";
import { enqueue } from "~/core/enqueue";
import { generateMasterKeyFromMnemonic, generatePaymentKey } from "~/keys/derivation/cardano";
import { isFeeAgreed } from "~/payments/feeLimit";
import { lostPayments, payOnce } from "~/payments/lostPayments";
import { followAgain } from "~/payments/submitAndFollow";
import type { AgreedPayment } from "~/payments/types";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { broadcasterOf } from "./broadcaster";
import { type CardanoClient, ledgers } from "./client";
import { CARDANO_CONSTANTS } from "./constants";
import { readHistory, readTransfers, type TransferQuery } from "./history";
import { planLargest } from "./largestPayment";
import type { UtxoEntry } from "./outputs";
import { isPayable } from "./payable";
import { entryAt, findSpendable, inputNames, nameOf, type SignedTransfer, toSignedTransfer } from "./pendingTransfers";
import { planTransfer } from "./plan";
import { signTx, type Transfer } from "./transaction";
import { ada } from "./values";

const DECIMALS = CARDANO_CONSTANTS.DECIMAL_PLACES_IN_ADA;
const toLovelace = (amount: string) => toUnits(amount, DECIMALS);
const toAda = (lovelace: bigint | string) => formatBigNumber(lovelace, DECIMALS);

/** A placeholder for `lastSlot` until the transfer is signed, with the same length. */
const SOME_SLOT = 2 ** 31;

/**
 * For the wallet's own address, where failing to read it is an error. A receiver goes through
 * `normalizeToAddress` directly, so that a mistyped one gives no plan instead of an exception.
 */
function bytesOf(address: string): Uint8Array {
  const read = normalizeToAddress(address);
  if (!read) throw new Error("Not an address");
  return read.address;
}

type Order = Pick<TrackedTransaction, "from" | "to" | "value" | "chainId">;

/** A wallet on Cardano. */
export class CardanoAccount extends Account {
  readonly client: CardanoClient;
  /** The transfers whose fees were shown, newest first. */
  private shown: { receiver: string; amount: string; transfer: Transfer }[] = [];

  constructor(connection: Connection) {
    super(connection, "addressCardano");
    this.client = ledgers[connection.network];
    // The accounts of a network share one client, so its caches can outlive an account. A new
    // connection starts from fresh figures.
    this.client.forget();
  }

  /**
   * Takes the wallet as an argument because `resumePayment` follows the payments of its scope's
   * wallet, not necessarily those of the connected one.
   */
  private broadcasterFor = (wallet: string) => broadcasterOf(this.client, this.connection.network, wallet);

  /**
   * Reports ADA alone: the token ids of the base method are not taken, and `tokens` stays empty.
   */
  async readBalances(chain: ChainRecord) {
    const lovelace = await this.client.balanceOf(await this.address());
    return { wallet: this.walletId, coin: coinBalance(chain, toAda(lovelace)), tokens: {} };
  }

  readHistory = async (query: HistoryQuery) => readHistory(this.client, await this.address(), query);

  readTransfers = async (query: TransferQuery) => readTransfers(this.client, query);

  /**
   * Only what the ledger lists, up to a minute old, without the `expected` outputs that `holdings`
   * adds.
   */
  async fetchUtxos(): Promise<UtxoEntry[]> {
    const own = await this.address();
    return (await this.client.utxosOf(own)).map(entryAt(bytesOf(own)));
  }

  resumePayment = (scope: TrackedTransactionScope, id: string) =>
    followAgain(this.broadcasterFor(scope.wallet), scope, id);

  /** The fee of a payment, in ADA; undefined when the wallet cannot make it. */
  async estimateFee(receiver: string, amount: string): Promise<string | undefined> {
    const transfer = await this.prepareTransaction(receiver, toLovelace(amount));
    // The sixth estimate pushes out the oldest. Equal orders may stand here twice; `planAsShown`
    // finds the newest first.
    if (transfer) this.shown = [{ receiver, amount, transfer }, ...this.shown].slice(0, 5);
    return transfer && toAda(transfer.fee);
  }

  /** The largest payment, with its fee. The ADA that the wallet's tokens need stays. */
  async findLargestPayment(receiver: string) {
    // Without a receiver the wallet's own address stands in, so that an amount can be shown before
    // one is entered. This plan is not kept in `shown`.
    const transfer = await this.prepareTransaction(receiver || (await this.address()), "most");
    const amount = transfer?.outputs[0]?.amount.coin;
    return transfer && amount ? { amount: toAda(amount), fee: toAda(transfer.fee) } : undefined;
  }

  /** Returns the id. Throws when the payment was surely not sent. */
  send = (receiver: string, amount: string, options: AgreedPayment): Promise<string> =>
    // One after the other, or two payments would spend the same outputs and only one could arrive.
    enqueue(`cardano ${this.walletId}`, () => this.sendNow(receiver, amount, options));

  private async sendNow(receiver: string, amount: string, options: AgreedPayment): Promise<string> {
    // Cached outputs may be a minute old and spent by now, so this comes before `planAsShown`
    // reads them.
    this.client.forget();
    const from = await this.payer(options);
    const [planned, block] = await Promise.all([
      this.planAsShown(receiver, amount, options.shownFee),
      this.client.latestBlock(),
    ]);
    // A new plan may cost more than the estimate did. Throwing here leaves nothing signed or sent.
    this.checkFee(toAda(planned.fee), options.shownFee);
    const order = { from, to: receiver, value: amount, chainId: NonEVMChainId.ADA };
    return this.signAndSubmit(planned, block, order, options);
  }

  private signAndSubmit(
    planned: Transfer,
    { slot, height }: { slot: number; height: number },
    order: Order,
    options: AgreedPayment,
  ): Promise<string> {
    const wallet = this.walletId;
    const sign = async () => {
      // Replaces the placeholder slot of the plan. The fee was worked out with a slot of the same
      // length, so it still fits the size.
      const transfer = { ...planned, lastSlot: slot + CARDANO_CONSTANTS.INVALID_HEREAFTER };
      const key = await this.key(async ({ mnemonic }) =>
        generatePaymentKey(await generateMasterKeyFromMnemonic(mnemonic)),
      );
      // No `await` may come between `key` and this line, or another wallet could be connected by
      // the time of signing. The JSON below keeps what the broadcaster needs later: the bytes to
      // send again, the last slot, the spent inputs and the height.
      const { id, signed } = signTx(transfer, key);
      return {
        ...order,
        id,
        signedTransaction: JSON.stringify(toSignedTransfer(transfer, id, hex.encode(signed), height)),
      };
    };
    // Its fee may contain change that was too small for an output.
    const isAgreed = ({ signedTransaction = "{}" }: TrackedTransaction) => {
      const { fee = "0" }: SignedTransfer = JSON.parse(signedTransaction);
      // Both sides are in lovelace. The JSON holds the fee as text, hence `BigInt`.
      return isFeeAgreed(BigInt(fee), planned.fee);
    };
    return payOnce(this.broadcasterFor(wallet), wallet, order, options, sign, isAgreed);
  }

  /** The transfer whose fee was shown, if its inputs are still unspent; otherwise a new one. */
  private async planAsShown(receiver: string, amount: string, shownFee?: string): Promise<Transfer> {
    // Receiver and amount must match as texts: an estimate for "1.0" does not serve a payment of
    // "1". Without a shown fee, any fee matches.
    const shown = this.shown.find(
      (one) =>
        one.receiver === receiver && one.amount === amount && (!shownFee || shownFee === toAda(one.transfer.fee)),
    );
    const { settled, expected, rivals } = await this.holdings();
    const free = new Set([...settled, ...expected].map(nameOf));
    const spent = shown ? inputNames(shown.transfer) : [];
    // The shown transfer has to share an input with every lost payment. If one lost payment still
    // has A and B unspent, a transfer that spends B and C will do, but one that spends only C is
    // planned anew. Without rivals this is true.
    const isExclusive = rivals.every((inputs) => inputs.some((name) => spent.includes(name)));
    if (shown && isExclusive && spent.every((name) => free.has(name))) return shown.transfer;

    const transfer = await this.prepareTransaction(receiver, toLovelace(amount));
    if (!transfer) throw new Error("The wallet cannot make this payment");
    return transfer;
  }

  /**
   * The outputs that the wallet can spend. `rivals`: for each lost payment, those of its inputs that are unspent.
   * The next payment spends one of them, so that the lost one can never arrive as well.
   */
  private async holdings() {
    const found = await findSpendable(this.client, this.walletId, await this.address());
    const free = new Set([...found.settled, ...found.expected].map(nameOf));
    const lost = await lostPayments(this.walletId, NonEVMChainId.ADA);
    // A lost payment that spent A and B, with only B and C free, gives [B]. Those with nothing
    // left are dropped: an empty list could share no input, and `planAsShown` would then reject
    // every shown transfer.
    const rivals = lost
      .map(({ transaction }): SignedTransfer => JSON.parse(transaction.signedTransaction ?? "{}"))
      .map(({ spent }) => spent.filter((name) => free.has(name)))
      .filter((inputs) => inputs.length);
    return { ...found, rivals };
  }

  /**
   * Undefined when the receiver is unreadable or not payable, or when no plan is found. Nothing is
   * signed or stored here, so estimates may call it freely.
   */
  private async prepareTransaction(receiver: string, coin: bigint | "most"): Promise<Transfer | undefined> {
    const own = bytesOf(await this.address());
    const address = normalizeToAddress(receiver)?.address;
    if (!address || !isPayable(address, own)) return undefined;

    const [rules, { settled, expected, rivals }] = await Promise.all([
      this.client.fetchProtocolParameters(),
      this.holdings(),
    ]);
    const toEntry = entryAt(own);
    const [utxos, reserve] = [settled.map(toEntry), expected.map(toEntry)];
    // One shared input is enough to keep a lost payment out, so the first of each rival is taken:
    // [[B], [C, D]] requires B and C.
    const isWanted = ({ input }: UtxoEntry) =>
      rivals.some(([first]) => first === nameOf({ tx_hash: input.transactionId, output_index: input.index }));
    // A required output may be among the expected ones, so both lists are searched.
    const required = [...utxos, ...reserve].filter(isWanted);
    const common = { own, lastSlot: SOME_SLOT, rules, required };
    // The largest payment counts settled and expected outputs alike; a payment of a given amount
    // gets the expected ones apart, as a reserve.
    return coin === "most"
      ? planLargest([...utxos, ...reserve], { ...common, receiver: address })
      : planTransfer(utxos, { ...common, payment: { address, amount: ada(coin) } }, reserve);
  }
}
