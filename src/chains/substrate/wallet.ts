import { ChainWallet } from "~/chains/chainWallet";
import { checkIsPolkadotAddress } from "~/core/addresses";
import type { AgreedPayment, PaymentOptions } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { SubstrateAccount } from "./account";
import { hasError } from "./hasError";

/** How far a transaction has come. */
interface ExtrinsicStatus {
  isBroadcast?: boolean;
  isInBlock?: boolean;
  isFinalized?: boolean;
}

/** The common part of the services for Substrate chains. Amounts and fees are in whole coins. */
export abstract class SubstrateWallet<Chain extends SubstrateAccount> extends ChainWallet<Chain> {
  /** The minimum balance of an account; undefined when the chain does not answer. */
  findMinimumBalance = () => this.ask((account) => account.minimumBalance());

  /**
   * The smallest payment that this receiver can get: a new account needs a deposit. Undefined when the chain does not answer.
   */
  findSmallestPayment = (receiver: string) => this.ask((account) => account.smallestPayment(receiver));

  /** Undefined when the chain does not answer. */
  estimateTransactionFee = (receiver: string, amount: string) =>
    this.ask((account) => account.estimateFee(receiver, amount));

  /** The largest payment that does not close the account, and its fee. */
  findLargestPayment = (receiver: string) => this.ask((account) => account.findLargestPayment(receiver));

  /** Null when it was surely not sent. */
  sendTransaction = (receiver: string, amount: string, options: AgreedPayment) =>
    this.pay((account) => account.send(receiver, amount, options));

  /** "" without the wallet's key. */
  signMessage = (text: string) => this.ask((account) => account.signMessage(text), "");

  // Agreed names that nothing in the app calls

  /** Accepts addresses of any Substrate network: an account has one on each of them. */
  static isValidAddressPolkadotAddress = checkIsPolkadotAddress;

  hasError = hasError;

  /**
   * Takes in what a node reports of a transfer that was broadcast elsewhere. Whether it has arrived is then read from the
   * chain.
   */
  processTransaction = (
    isFailed: boolean,
    { isBroadcast, isInBlock, isFinalized }: ExtrinsicStatus,
    from: string,
    to: string,
    id: string,
    value: string,
    options?: PaymentOptions,
  ): Promise<void> =>
    attempt(async () => {
      if (isBroadcast && !isFailed) await this.addPendingTransaction(from, to, id, value, options);
      if (isFinalized || (isInBlock && isFailed)) await this.addListenerTransaction(id, value, from, to, options);
    });
}
