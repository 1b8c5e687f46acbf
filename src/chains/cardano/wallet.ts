import type { Network } from "~/chains/catalogue/types";
import { ChainWallet } from "~/chains/chainWallet";
import { normalizeToAddress } from "~/core/cardanoAddress";
import type { AgreedPayment } from "~/payments/types";
import type { CardanoAccount } from "./account";
import type { TransferQuery } from "./history";

const loadDerivation = () => import("~/keys/derivation/cardano");

/** The wallet on Cardano. One for the life of the app. */
export class IAppWalletCardano extends ChainWallet<CardanoAccount> {
  constructor(network: Network) {
    super(network, "cardano", async () => (await import("./account")).CardanoAccount);
  }

  /** In ADA; undefined when the wallet cannot make the payment, or when the ledger does not answer. */
  estimateFee = (receiver: string, amount: string) => this.ask((account) => account.estimateFee(receiver, amount));

  /** The largest payment that the wallet can make, and its fee. The ADA that its tokens need stays. */
  findLargestPayment = (receiver: string) => this.ask((account) => account.findLargestPayment(receiver));

  /** Null when it was surely not sent. */
  sendAda = (receiver: string, amount: string, options: AgreedPayment) =>
    this.pay((account) => account.send(receiver, amount, options));

  // Agreed names that nothing in the app calls

  static isAddress = (text: string) => normalizeToAddress(text) !== undefined;

  /** Null when the ledger does not know the transaction, or does not answer. */
  getAdaTransaction = async (hash: string) =>
    (await this.ask((account) => account.client.getAdaTransaction(hash))) ?? null;

  /** A page of any address's history; empty when the ledger does not answer. */
  getAdaTransactions = (query: TransferQuery) => this.ask((account) => account.readTransfers(query), []);

  /** The wallet's unspent outputs; empty when the ledger does not answer. */
  fetchUtxos = () => this.ask((account) => account.fetchUtxos(), []);

  /** The ledger's fees and limits; undefined when it does not answer. */
  fetchProtocolParameters = () => this.ask((account) => account.client.fetchProtocolParameters());

  // Keys and addresses of any phrase. All of these throw for what is none.

  getAddressFromMnemonic = (phrase: string) => this.addressOf("addressCardano", phrase);
  getAddressesFromMnemonic = async (phrase: string) =>
    (await loadDerivation()).getAddressesFromMnemonic(phrase, this.network);
  generateMasterKeyFromMnemonic = async (phrase: string) =>
    (await loadDerivation()).generateMasterKeyFromMnemonic(phrase);
  generateMasterKeyFromBench32 = async (text: string) => (await loadDerivation()).generateMasterKeyFromBench32(text);
  generatePaymentKey = async (masterKey: Uint8Array) => (await loadDerivation()).generatePaymentKey(masterKey);
}
