import type { Network } from "~/chains/catalogue/types";
import { keychainStorage } from "~/keys/storedSecrets";
import type { MemoService } from "~/payments/memos";
import { attempt } from "~/platform/attempt";
import type { WalletInfo } from "~/store/wallet/state";
import { SubstrateWallet } from "../substrate/wallet";
import type { VYNAccount } from "./account";
import { formatBalanceNumber } from "./coin";

/** The wallet on the VYN chain, which also stores all memos. One for the life of the app. */
export class IAppWalletVYN extends SubstrateWallet<VYNAccount> implements MemoService {
  constructor(network: Network) {
    super(network, "vyn-chain", async () => (await import("./account")).VYNAccount);
  }

  /** Errors are ignored: a payment does not depend on its memo. */
  createMemo = (chainId: number, hash: string, memo: string, from: string, to: string) =>
    this.ask((account) => account.writeMemo(chainId, hash, memo, from, to));

  getMemo = async (chainId: number, hash: string) => (await this.open()).readMemo(chainId, hash);

  // Agreed names that nothing in the app calls

  /** The fee for an amount in base units; undefined when the chain does not answer. */
  getFeeTransaction = (units: string | number, receiver: string) =>
    this.ask((account) => account.estimateFeeOfUnits(receiver, BigInt(units)));

  /** The minimum balance of an account, in whole coins. Empty when the chain does not answer. */
  async getServiceFeeOnChain(): Promise<{ minBalance?: string }> {
    const minBalance = await this.findMinimumBalance();
    return minBalance ? { minBalance } : {};
  }

  /** The text, signed by any wallet of this device. "" for one without a key. */
  static async signMessageByWallet(text: string, { address }: Pick<WalletInfo, "address">): Promise<string> {
    const secrets = await keychainStorage.getWalletKeychain(address);
    // A module of its own, so that the signing library is not bundled with the first screen.
    const { signWith } = await import("./signing");
    return secrets ? signWith(secrets, text) : "";
  }

  /** Throws for what is neither. */
  getAddressFromSeedOrMnemonic = (secret: string) => this.addressOf("addressVYN", secret);

  getChain = (rpcUrl: string) => this.chains.find((chain) => chain.rpcUrl === rpcUrl);

  formatBalanceNumber = formatBalanceNumber;

  /** Leaves letters, digits and blanks. */
  formatValueChainProperties = (text: string) => text.replace(/[^a-z\d ]/gi, "");
}

// Agreed names that nothing in the app calls

/** Connects before the first question does, and learns how the coin is divided. */
export const setupApiVYNPromise = (): Promise<void> =>
  attempt(async () => {
    await (await import("./account")).readDecimals();
  });
