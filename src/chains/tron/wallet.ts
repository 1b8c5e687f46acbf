import type { Network } from "~/chains/catalogue/types";
import { checkIsTronAddress } from "~/core/addresses";
import { attempt } from "~/platform/attempt";
import { ChainWallet } from "~/wallet/chainWallet";
import type { AgreedPayment } from "~/wallet/paymentTypes";
import type { TronAccount } from "./account";

/** The wallet on Tron. One for the life of the app. */
export class IAppWalletTron extends ChainWallet<TronAccount> {
  constructor(network: Network) {
    super(network, "tron", async () => (await import("./account")).TronAccount);
  }

  static isAddress = checkIsTronAddress;

  /** The record of a token by its address; null when there is none. */
  getAssetMeta = (address: string) => attempt(async () => (await this.open()).describeToken(address), null);

  /** The fee of a transaction, in TRX. */
  findFee = (hash: string) => attempt(async () => (await this.open()).findFee(hash));

  /** In TRX; undefined when the chain does not answer. */
  estimateTrxTransfer = (receiver: string, amount: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateTrx(receiver, amount));

  /** In TRX. `decimals`: those of the token's record, if it has any. */
  estimateTRC20Transfer = (
    receiver: string,
    amount: string,
    address: string,
    decimals?: number,
  ): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateToken(receiver, amount, { address, decimals }));

  /** The largest payment in TRX that the wallet can make, and its fee. */
  findLargestPayment = (receiver: string) => attempt(async () => (await this.open()).findLargestPayment(receiver));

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

  getBalanceTRC20 = (id: string) => this.readToken(id);

  /** "" for what is no seed. */
  getAddressFromSeed = (seed: string) => attempt(() => this.addressOf("addressTron", seed), "");
  getAddressFromMnemonic = (phrase: string) => attempt(() => this.addressOf("addressTron", phrase), "");
}
