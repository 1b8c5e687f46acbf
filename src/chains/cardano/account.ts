import { hex } from "@scure/base";
import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainRecord } from "~/chains/catalogue/types";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { normalizeToAddress } from "~/core/cardanoAddress";
import { NonEVMChainId } from "~/core/chainIds";
import { inTurn } from "~/core/inTurn";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryQuery } from "~/store/transaction/paging";
import { Account, type Connection } from "~/wallet/account";
import { generateMasterKeyFromMnemonic, generatePaymentKey } from "~/wallet/derivation/cardano";
import { carry, type PaymentOptions, paymentOf, resume } from "~/wallet/payments";
import { carrierOf } from "./carrier";
import { type CardanoClient, ledgers, type Utxo } from "./client";
import { CARDANO_CONSTANTS, DEFAULT_FEE } from "./constants";
import { readHistory } from "./history";
import { inputNames, keep, nameOf, spendable } from "./openTransfers";
import type { UtxoEntry } from "./outputs";
import { isPayable } from "./payable";
import { planLargest, planTransfer } from "./plan";
import { signTx, type Transfer } from "./transaction";
import { ada, assetsToValue } from "./values";

export interface AdaOptions extends PaymentOptions {
  /** The fee that the person was shown, in ADA. When it has become more than twice as much, nothing is sent. */
  shownFee?: string;
}

const DECIMALS = CARDANO_CONSTANTS.DECIMAL_PLACES_IN_ADA;
const toLovelace = (amount: string) => toUnits(amount, DECIMALS);
const toAda = (lovelace: bigint | string) => formatBigNumber(lovelace, DECIMALS);

/** Stands for the last slot until something is signed: it takes as many bytes. */
const SOME_SLOT = 2 ** 31;

/** A wallet on Cardano. */
export class CardanoAccount extends Account {
  private readonly client: CardanoClient;
  /** What is behind the fees that were shown, the newest first. */
  private shown: { receiver: string; amount: string; transfer: Transfer }[] = [];

  constructor(connection: Connection) {
    super(connection, "addressCardano");
    this.client = ledgers[connection.network];
    this.client.forget();
  }

  private carrierFor = (wallet: string) => carrierOf(this.client, this.connection.network, wallet);

  async readBalances(chain: ChainRecord) {
    const lovelace = await this.client.balanceOf(await this.address());
    return { wallet: this.name, coin: coinBalance(chain, toAda(lovelace)), tokens: {} };
  }

  readHistory = async (query: HistoryQuery) => readHistory(this.client, await this.address(), query);

  settlePending = (scope: TrackedTransactionScope, id: string) => resume(this.carrierFor(scope.wallet), scope, id);

  /** What a payment will cost; nothing when the wallet cannot make it. */
  async estimateFee(receiver: string, amount: string): Promise<string | undefined> {
    const transfer = await this.plan(receiver, toLovelace(amount));
    if (transfer) this.shown = [{ receiver, amount, transfer }, ...this.shown].slice(0, 5);
    return transfer && toAda(transfer.fee);
  }

  /** The largest payment, with its fee. The ADA that the wallet's tokens need stays. */
  async findLargestPayment(receiver: string) {
    const transfer = await this.plan(receiver || (await this.address()), "most");
    const amount = transfer?.outputs[0]?.amount.coin;
    return transfer && amount ? { amount: toAda(amount), fee: toAda(transfer.fee) } : undefined;
  }

  /** Gives the id. Throws when the payment was surely not sent. */
  send = (receiver: string, amount: string, options: AdaOptions): Promise<string> =>
    // Two payments of one moment would spend the same outputs, and only one of them could arrive.
    inTurn(`cardano ${this.name}`, () => this.sendNow(receiver, amount, options));

  private async sendNow(receiver: string, amount: string, options: AdaOptions): Promise<string> {
    const { client } = this;
    client.forget();
    const from = await this.payer(options);
    const planned = await this.planAsShown(receiver, amount, options.shownFee);
    const slot = await client.latestSlot();
    const transfer = { ...planned, lastSlot: slot + CARDANO_CONSTANTS.INVALID_HEREAFTER };
    const key = await this.key(async ({ mnemonic }) =>
      generatePaymentKey(await generateMasterKeyFromMnemonic(mnemonic)),
    );
    const { id, signed } = signTx(transfer, key);
    const wallet = this.name;
    const signedTransaction = JSON.stringify(keep(transfer, id, hex.encode(signed)));
    const sent = { id, from, to: receiver, value: amount, chainId: NonEVMChainId.ADA, signedTransaction };
    return carry(this.carrierFor(wallet), paymentOf(wallet, sent, options));
  }

  /** The very transfer whose fee was shown, as long as the wallet still holds what it spends. */
  private async planAsShown(receiver: string, amount: string, shownFee?: string): Promise<Transfer> {
    const shown = this.shown.find(
      (one) =>
        one.receiver === receiver && one.amount === amount && (!shownFee || shownFee === toAda(one.transfer.fee)),
    );
    const { settled, expected } = await this.holdings();
    const free = new Set([...settled, ...expected].map(nameOf));
    if (shown && inputNames(shown.transfer).every((name) => free.has(name))) return shown.transfer;

    const transfer = await this.plan(receiver, toLovelace(amount));
    if (!transfer) throw new Error("The wallet cannot make this payment");
    if (transfer.fee > 2n * toLovelace(shownFee ?? DEFAULT_FEE)) throw new Error("The fee is not what was shown");
    return transfer;
  }

  private async holdings() {
    return spendable(this.name, await this.client.utxosOf(await this.address()));
  }

  private async plan(receiver: string, coin: bigint | "most"): Promise<Transfer | undefined> {
    const own = normalizeToAddress(await this.address())?.address;
    const address = normalizeToAddress(receiver)?.address;
    if (!own || !address || !isPayable(address, own)) return undefined;

    const [rules, { settled, expected }] = await Promise.all([this.client.parameters(), this.holdings()]);
    const entryOf = ({ tx_hash, output_index, amount }: Utxo): UtxoEntry => ({
      input: { transactionId: tx_hash, index: output_index },
      output: { address: own, amount: assetsToValue(amount) },
    });
    const [utxos, reserve] = [settled.map(entryOf), expected.map(entryOf)];
    const common = { own, lastSlot: SOME_SLOT, rules };
    return coin === "most"
      ? planLargest([...utxos, ...reserve], { ...common, receiver: address })
      : planTransfer(utxos, { ...common, payment: { address, amount: ada(coin) } }, reserve);
  }
}
