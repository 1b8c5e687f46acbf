import { checkIsPolkadotAddress } from "~/core/addresses";
import { attempt } from "~/platform/attempt";
import { ChainWallet } from "~/wallet/chainWallet";
import type { AgreedPayment } from "~/wallet/paymentTypes";
import type { SubstrateAccount } from "./account";

/** What the wallet's services on Substrate chains have in common. Amounts and fees are in whole coins. */
export abstract class SubstrateWallet<Chain extends SubstrateAccount> extends ChainWallet<Chain> {
  /** Of any Substrate network: one account has an address on each of them. */
  static isValidAddressPolkadotAddress = checkIsPolkadotAddress;

  /** What an account must hold. Nothing while the chain has not told. */
  findLeastDeposit = (): Promise<string | undefined> => attempt(async () => (await this.open()).leastDeposit());

  /** The least that somebody can be paid: a new account needs its deposit. Nothing while the chain has not told. */
  findLeastFor = (receiver: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).leastFor(receiver));

  /** Nothing when nobody can tell. */
  estimateTransactionFee = (receiver: string, amount: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateFee(receiver, amount));

  /** The largest payment that leaves the account alive, and its fee. */
  findLargestPayment = (receiver: string) => attempt(async () => (await this.open()).findLargestPayment(receiver));

  /** Null: it was surely not sent. */
  sendTransaction = (receiver: string, amount: string, options: AgreedPayment) =>
    this.pay((account) => account.send(receiver, amount, options));

  /** "" without the wallet's key. */
  signMessage = (text: string): Promise<string> => attempt(async () => (await this.open()).signMessage(text), "");
}
