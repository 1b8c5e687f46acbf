import { checkIsPolkadotAddress } from "~/core/addresses";
import { attempt } from "~/platform/attempt";
import { ChainWallet } from "~/wallet/chainWallet";
import type { AgreedPayment } from "~/wallet/paymentTypes";
import type { SubstrateAccount } from "./account";

/** The common part of the services for Substrate chains. Amounts and fees are in whole coins. */
export abstract class SubstrateWallet<Chain extends SubstrateAccount> extends ChainWallet<Chain> {
  /** Accepts addresses of any Substrate network: an account has one on each of them. */
  static isValidAddressPolkadotAddress = checkIsPolkadotAddress;

  /** The minimum balance of an account; undefined when the chain does not answer. */
  findMinimumBalance = (): Promise<string | undefined> => attempt(async () => (await this.open()).minimumBalance());

  /**
   * The smallest payment that this receiver can get: a new account needs a deposit. Undefined when the chain does not answer.
   */
  findSmallestPayment = (receiver: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).smallestPayment(receiver));

  /** Undefined when the chain does not answer. */
  estimateTransactionFee = (receiver: string, amount: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateFee(receiver, amount));

  /** The largest payment that does not close the account, and its fee. */
  findLargestPayment = (receiver: string) => attempt(async () => (await this.open()).findLargestPayment(receiver));

  /** Null when it was surely not sent. */
  sendTransaction = (receiver: string, amount: string, options: AgreedPayment) =>
    this.pay((account) => account.send(receiver, amount, options));

  /** "" without the wallet's key. */
  signMessage = (text: string): Promise<string> => attempt(async () => (await this.open()).signMessage(text), "");
}
