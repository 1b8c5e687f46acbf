import type { Network } from "~/chains/catalogue/types";
import { normalizeToAddress } from "~/core/cardanoAddress";
import { attempt } from "~/platform/attempt";
import { ChainWallet } from "~/wallet/chainWallet";
import type { AgreedPayment } from "~/wallet/paymentTypes";
import type { CardanoAccount } from "./account";
import type { TransferQuery } from "./history";

/** The wallet on Cardano. One for the life of the app. */
export class IAppWalletCardano extends ChainWallet<CardanoAccount> {
  constructor(network: Network) {
    super(network, "cardano", async () => (await import("./account")).CardanoAccount);
  }

  static isAddress = (text: string) => normalizeToAddress(text) !== undefined;

  /** In ADA; undefined when the wallet cannot make the payment, or when the ledger does not answer. */
  estimateFee = (receiver: string, amount: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateFee(receiver, amount));

  /** The largest payment that the wallet can make, and its fee. The ADA that its tokens need stays. */
  findLargestPayment = (receiver: string) => attempt(async () => (await this.open()).findLargestPayment(receiver));

  /** Null when it was surely not sent. */
  sendAda = (receiver: string, amount: string, options: AgreedPayment) =>
    this.pay((account) => account.send(receiver, amount, options));

  // Agreed names that nothing in the app calls

  /** Null when the ledger does not know the transaction, or does not answer. */
  getAdaTransaction = async (hash: string) =>
    (await attempt(async () => (await this.open()).client.getAdaTransaction(hash))) ?? null;

  /** A page of any address's history; empty when the ledger does not answer. */
  getAdaTransactions = (query: TransferQuery) => attempt(async () => (await this.open()).readTransfers(query), []);

  /** Throws for what is no recovery phrase. */
  getAddressFromMnemonic = (phrase: string) => this.addressOf("addressCardano", phrase);
}
