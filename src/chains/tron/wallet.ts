import type { Network } from "~/chains/catalogue/types";
import { ChainWallet } from "~/chains/chainWallet";
import { checkIsTronAddress } from "~/core/addresses";
import type { AgreedPayment } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { TronAccount } from "./account";
import type { TronClient } from "./client";
import { addressHexToStr, getTRC20AddressFromId } from "./hexAddress";
import { fromBigNumber, toBigNumber } from "./units";

const responseOf = <Data>(data: Data | undefined) => ({ ok: data !== undefined, data });

/** The wallet on Tron. One for the life of the app. */
export class IAppWalletTron extends ChainWallet<TronAccount> {
  constructor(network: Network) {
    super(network, "tron", async () => (await import("./account")).TronAccount);
  }

  /** The record of a token by its address; null when there is none. */
  getAssetMeta = (address: string) => this.ask((account) => account.describeToken(address), null);

  /** The fee of a transaction, in TRX. */
  findFee = (hash: string) => this.ask((account) => account.findFee(hash));

  /** In TRX; undefined when the chain does not answer. */
  estimateTrxTransfer = (receiver: string, amount: string) =>
    this.ask((account) => account.estimateTrx(receiver, amount));

  /** In TRX. `decimals`: those of the token's record, if it has any. */
  estimateTRC20Transfer = (receiver: string, amount: string, address: string, decimals?: number) =>
    this.ask((account) => account.estimateToken(receiver, amount, { address, decimals }));

  /** The largest payment in TRX that the wallet can make, and its fee. */
  findLargestPayment = (receiver: string) => this.ask((account) => account.findLargestPayment(receiver));

  /** Null when it was surely not sent. */
  sendTrx = (receiver: string, amount: string, options: AgreedPayment) =>
    this.pay((account) => account.sendTrx(receiver, amount, options));

  /** Null when it was surely not sent. */
  sendTRC20 = (
    symbol: string,
    address: string,
    receiver: string,
    amount: string,
    decimals: number | undefined,
    options: AgreedPayment,
  ) => this.pay((account) => account.sendToken(receiver, amount, { symbol, address, decimals }, options));

  // Agreed names that nothing in the app calls

  static isAddress = checkIsTronAddress;

  static fromBigNumber = fromBigNumber;
  static toBigNumber = toBigNumber;
  static addressHexToStr = addressHexToStr;
  static getTRC20AddressFromId = getTRC20AddressFromId;

  getBalanceTRC20 = (id: string) => this.readToken(id);

  /** Undefined when the chain does not answer. */
  private askClient = <Answer>(read: (client: TronClient, own: string) => Promise<Answer>) =>
    attempt(async () => {
      const account = await this.open();
      return read(account.client, await account.address());
    });

  /** What the wallet can use without paying. */
  getAccountResource = () => this.askClient((client, own) => client.getAccountResource(own));

  /** Null when the chain does not know the transaction. */
  getTransactionByHash = async (hash: string) =>
    (await this.askClient((client) => client.getTransactionByHash(hash))) ?? null;
  getTransactionInfoByHash = async (hash: string) =>
    (await this.askClient((client) => client.getTransactionInfoByHash(hash))) ?? null;

  /** A page as the indexer returns it. `query`: its own parameters. */
  getTrxTransactionHistory = async (address: string, query: object) =>
    responseOf(await this.askClient((client) => client.getTrxTransactionHistory(address, query)));
  getTRC20TransactionHistory = async (address: string, query: object) =>
    responseOf(await this.askClient((client) => client.getTRC20TransactionHistory(address, query)));

  /** "" for what is no seed. */
  getAddressFromSeed = (seed: string) => attempt(() => this.addressOf("addressTron", seed), "");
  getAddressFromMnemonic = (phrase: string) => attempt(() => this.addressOf("addressTron", phrase), "");
}
