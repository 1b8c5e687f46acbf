import { hex } from "@scure/base";
import { getPublicKey, sign } from "@scure/sr25519";
import { Account, type Connection } from "~/chains/account";
import { coinBalance } from "~/chains/catalogue/priceIds";
import type { ChainRecord } from "~/chains/catalogue/types";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { enqueue } from "~/core/enqueue";
import { substrateAccount } from "~/core/substrateAddress";
import type { AddressField } from "~/keys/deriveAddresses";
import { payOnce } from "~/payments/lostPayments";
import { followAgain } from "~/payments/submitAndFollow";
import type { AgreedPayment } from "~/payments/types";
import { readState } from "~/store/access";
import type { TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import { reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import { broadcasterOf, type SubstrateChain } from "./broadcaster";
import type { BlockName } from "./client";
import { hashOf, LIFETIME, prepareExtrinsic, signable } from "./extrinsic";
import { feeOfCall, type Ground, readGround } from "./fees";
import { spendable } from "./holdings";
import { secretKeyOf, signText } from "./keys";
import type { SignedTransfer } from "./transferOutcome";

const toHex = (bytes: Uint8Array) => `0x${hex.encode(bytes)}`;

/** A wallet on a Substrate chain. */
export abstract class SubstrateAccount extends Account {
  constructor(
    connection: Connection,
    field: AddressField,
    private readonly chainId: number,
    protected readonly chain: SubstrateChain,
  ) {
    super(connection, field);
    chain.client.forget();
  }

  private toUnits = async (amount: string) => toUnits(amount, await this.chain.decimals());
  private toCoins = async (units: bigint) => formatBigNumber(units, await this.chain.decimals());

  async readBalances(chain: ChainRecord) {
    const { free } = await this.chain.client.holdingsOf(await this.address());
    return { wallet: this.walletId, coin: coinBalance(chain, await this.toCoins(free)), tokens: {} };
  }

  resumePayment = (scope: TrackedTransactionScope, id: string) => followAgain(broadcasterOf(this.chain), scope, id);

  // Paying

  /** The minimum balance of an account, in whole coins. */
  minimumBalance = async () => this.toCoins(await this.chain.client.minimumBalance());

  /** The smallest payment that this receiver can get, in whole coins. */
  async smallestPayment(receiver: string): Promise<string> {
    const { client } = this.chain;
    const [theirs, least] = await Promise.all([this.finalHoldingsOf(receiver), client.minimumBalance()]);
    return this.toCoins(theirs.free < least ? least - theirs.free : 0n);
  }

  private async finalHoldingsOf(receiver: string) {
    const { client } = this.chain;
    return client.holdingsOf(receiver, await client.finalizedHash());
  }

  /** In whole coins. Throws when the chain does not answer. */
  estimateFee = async (receiver: string, amount: string): Promise<string> =>
    this.estimateFeeOfUnits(receiver, await this.toUnits(amount));

  async estimateFeeOfUnits(receiver: string, units: bigint): Promise<string> {
    const ground = await this.readGround();
    return this.toCoins(await this.feeOf(ground, ground.runtime.transfer(receiver, units)));
  }

  /** The largest payment that does not close the account, with its fee. */
  async findLargestPayment(receiver: string) {
    const { client } = this.chain;
    const own = await this.address();
    const [held, ground, least] = await Promise.all([
      client.holdingsOf(own),
      this.readGround(),
      client.minimumBalance(),
    ]);
    // The receiver makes no difference to the fee.
    const call = ground.runtime.transfer(substrateAccount(receiver) ? receiver : own, held.free);
    const fee = await this.feeOf(ground, call);
    const most = spendable(held, least) - fee;
    return { amount: await this.toCoins(most > 0n ? most : 0n), fee: await this.toCoins(fee) };
  }

  /** Returns the hash. Throws when the payment was surely not sent. */
  send = (to: string, amount: string, options: AgreedPayment): Promise<string> =>
    this.oneByOne(async () => {
      const { client } = this.chain;
      client.forget();
      const from = await this.payer(options);
      // Two rounds of questions, since a slow node takes seconds for each answer.
      const [ground, hash, units, own, least] = await Promise.all([
        this.readGround(),
        client.finalizedHash(),
        this.toUnits(amount),
        client.holdingsOf(from),
        client.minimumBalance(),
      ]);
      const call = ground.runtime.transfer(to, units);
      const [fee, birth, theirs] = await Promise.all([
        this.feeOf(ground, call),
        client.named(hash),
        client.holdingsOf(to, hash),
      ]);
      this.checkFee(await this.toCoins(fee), options.shownFee);
      // Such a payment would fail in its block, which costs a fee, too.
      if (units + fee > spendable(own, least)) throw new Error("The account would fall below the least deposit");
      if (theirs.free + units < least) throw new Error("The receiver would stay below the least deposit");

      const order = { from, to, value: amount, chainId: this.chainId };
      return payOnce(broadcasterOf(this.chain), this.walletId, order, options, async () => {
        const signed = await this.sign(ground, call, birth);
        const id = hashOf(hex.decode(signed.bytes.slice(2)));
        return { ...order, id, signedTransaction: JSON.stringify(signed) };
      });
    });

  /** One after the other, or two transactions would get the same nonce. */
  protected oneByOne = <Answer>(action: () => Promise<Answer>) => enqueue(`${this.chainId} ${this.walletId}`, action);

  protected readGround = async () => readGround(this.chain.client, await this.address());

  /** In base units. */
  private feeOf = async (ground: Ground, call: Uint8Array) =>
    feeOfCall(this.chain.client, await this.address(), ground, call);

  /** Also counts payments that may still arrive, since this node may not know them. */
  private nextNonce({ nonce: known }: Ground, { height }: BlockName) {
    const pending = reactiveTransactionSelector(readState(), this.walletId, this.chainId).flatMap((transfer) => {
      if (transfer.status !== "pending" || !transfer.signedTransaction) return [];
      const { nonce, birth }: SignedTransfer = JSON.parse(transfer.signedTransaction);
      return height < birth + LIFETIME ? nonce + 1 : [];
    });
    return Math.max(known, ...pending);
  }

  protected async sign(ground: Ground, call: Uint8Array, birth: BlockName): Promise<SignedTransfer> {
    const nonce = this.nextNonce(ground, birth);
    const { toSign, seal } = prepareExtrinsic(ground.runtime, call, { ...ground, nonce, birth });
    const key = await this.secretKey();
    return { bytes: toHex(seal(getPublicKey(key), sign(key, toSign))), nonce, birth: birth.height };
  }

  private secretKey = () => this.key(secretKeyOf);

  // Signing for others

  signMessage = async (text: string) => signText(text, await this.secretKey());

  /** Signs the payload of a dapp's transaction. The signature starts with its type. */
  async signPayload(payload: string) {
    const signature = sign(await this.secretKey(), signable(hex.decode(payload.replace(/^0x/, ""))));
    return `0x01${hex.encode(signature)}`;
  }
}
