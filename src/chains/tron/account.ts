import { Account, type Connection } from "~/chains/account";
import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainRecord } from "~/chains/catalogue/types";
import { checkIsTronAddress } from "~/core/addresses";
import { toUnits } from "~/core/amounts";
import { askAhead } from "~/core/async";
import { NonEVMChainId } from "~/core/chainIds";
import { getAccount } from "~/keys/derivation/tron";
import { seedOf } from "~/keys/walletRecord";
import { payOnce } from "~/payments/lostPayments";
import { followAgain } from "~/payments/submitAndFollow";
import type { AgreedPayment, PaymentBroadcaster } from "~/payments/types";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import type { HistoryQuery } from "~/store/reactiveTransaction/paging";
import { broadcasterOf, type SignedTransfer } from "./broadcaster";
import { nodes, type TronClient } from "./client";
import { feeLimitOf, priceOf, priceOfTransfer } from "./fees";
import { readHistory } from "./history";
import { describeToken, readTokens } from "./tokens";
import { checkTransaction, signTransaction, type TransferOrder, type UnsignedTransaction } from "./transaction";
import { fromBigNumber, toBigNumber } from "./units";

const DAY = 24 * 60 * 60_000;
/** The zero address: stands for the receiver in estimates until one is entered. */
const SAMPLE_RECEIVER = "T9yD14Nj9j7xAB4dbGeiX9h8unkKHxuWwb";

/** A token from the app's lists. */
interface TronToken {
  address: string;
  symbol?: string;
  /** Undefined when the list lacks them: then the contract's are used. */
  decimals?: number;
}

/** Throws for what is no address, without asking a node. */
function mustBeAddresses(...texts: string[]) {
  if (!texts.every(checkIsTronAddress)) throw new Error("Not an address");
}

/** A wallet on Tron. */
export class TronAccount extends Account {
  readonly client: TronClient;
  private readonly broadcaster: PaymentBroadcaster;

  constructor(connection: Connection) {
    super(connection, "addressTron");
    this.client = nodes[connection.network];
    this.client.forget();
    this.broadcaster = broadcasterOf(this.client, connection.network);
  }

  async readBalances(chain: ChainRecord, tokenIds: string[]) {
    const own = await this.address();
    const held = await this.client.accountOf(own);
    const coin = coinBalance(chain, fromBigNumber(held?.balance));
    return { wallet: this.walletId, coin, tokens: await readTokens(this.client, own, held, tokenIds) };
  }

  readHistory = async (query: HistoryQuery) => readHistory(this.client, await this.address(), query);

  resumePayment = (scope: TrackedTransactionScope, id: string) => followAgain(this.broadcaster, scope, id);

  /** In TRX; undefined when the node does not know the transaction. */
  async findFee(hash: string) {
    const info = await this.client.getTransactionInfoByHash(hash);
    return info && fromBigNumber(info.fee);
  }

  /** Null when there is no token at the address, or when its decimals cannot be read. */
  async describeToken(address: string) {
    mustBeAddresses(address);
    return describeToken(this.client, address, this.connection.network === "mainet");
  }

  /** In TRX. Throws when the fee cannot be read: it must not count as 0. */
  async estimateTrx(receiver: string, amount: string): Promise<string> {
    mustBeAddresses(receiver);
    const owner = await this.address();
    const building = this.client.buildTransfer(owner, receiver, toBigNumber(amount));
    return priceOfTransfer(this.client, owner, receiver, building);
  }

  async estimateToken(receiver: string, amount: string, token: TronToken): Promise<string> {
    mustBeAddresses(receiver, token.address);
    const owner = await this.address();
    const units = await this.unitsOf(amount, token);
    return priceOf(this.client, owner, this.client.tryTokenTransfer(owner, token.address, receiver, units));
  }

  /** The largest payment in TRX, with its fee. */
  async findLargestPayment(receiver: string) {
    const own = await this.address();
    const sun = BigInt((await this.client.accountOf(own))?.balance ?? 0);
    if (!sun) return { amount: "0", fee: "0" };
    // Nodes refuse a payment to oneself.
    const to = checkIsTronAddress(receiver) && receiver !== own ? receiver : SAMPLE_RECEIVER;
    const fee = await this.estimateTrx(to, fromBigNumber(sun));
    const most = sun - toBigNumber(fee);
    return { amount: fromBigNumber(most > 0n ? most : 0n), fee };
  }

  /** Returns the id. Throws when the payment was surely not sent. */
  async sendTrx(to: string, amount: string, options: AgreedPayment): Promise<string> {
    mustBeAddresses(to);
    const owner = await this.payer(options);
    const units = toBigNumber(amount);
    const [now, building] = [this.askTime(), askAhead(this.client.buildTransfer(owner, to, units))];
    this.checkFee(await priceOfTransfer(this.client, owner, to, building), options.shownFee);
    return this.send(() => building, now, { owner, to, amount: units }, amount, options);
  }

  async sendToken(to: string, amount: string, token: TronToken, options: AgreedPayment): Promise<string> {
    mustBeAddresses(to, token.address);
    const owner = await this.payer(options);
    const { address, symbol } = token;
    const units = await this.unitsOf(amount, token);
    const [now, trying] = [this.askTime(), this.client.tryTokenTransfer(owner, address, to, units)];
    this.checkFee(await priceOf(this.client, owner, trying), options.shownFee);
    const feeLimit = await feeLimitOf(this.client, (await trying).energy);
    const build = () => this.client.buildTokenTransfer(owner, address, to, units, feeLimit);
    const order = { owner, to, amount: units, token: address, feeLimit };
    return this.send(build, now, order, amount, { tokenAddress: address, symbol, ...options });
  }

  /** When the list and the contract disagree about the decimals, the amount is uncertain. */
  private async unitsOf(amount: string, { address, decimals }: TronToken) {
    const own = await this.client.decimalsOf(address);
    if (decimals !== undefined && decimals !== own) throw new Error("A token's decimals are uncertain");
    return toUnits(amount, own);
  }

  /** The chain's clock: the phone's may be wrong by days. Asked before all else, since a payment can only be in a later block. */
  private askTime = () => askAhead(this.client.now());

  private send(
    build: () => Promise<UnsignedTransaction>,
    now: Promise<number>,
    order: TransferOrder,
    value: string,
    options: AgreedPayment,
  ) {
    const { owner: from, to } = order;
    const asked = { from, to, value, chainId: NonEVMChainId.TRON };
    return payOnce(this.broadcaster, this.walletId, asked, options, async () => {
      const kept = await this.sign(await build(), await now, order);
      return { ...asked, id: kept.transaction.txID, signedTransaction: JSON.stringify(kept) };
    });
  }

  private async sign(built: UnsignedTransaction, since: number, order: TransferOrder): Promise<SignedTransfer> {
    const until = checkTransaction(built, order);
    // A day is the most that the chain allows. Until it expires, the payment may arrive.
    if (until > since + DAY) throw new Error("The node has built a payment that waits for too long");
    const keypair = await this.key(async (secrets) => getAccount(await seedOf(secrets)));
    return { transaction: { ...built, signature: [signTransaction(built.txID, keypair.privateKey)] }, until, since };
  }
}
