import type { Network } from "~/chains/catalogue/types";
import { attempt } from "~/platform/attempt";
import type { WalletInfo } from "~/store/wallet/state";
import { keychainStorage } from "~/wallet/keychain";
import type { MemoService } from "~/wallet/memos";
import { SubstrateWallet } from "../substrate/wallet";
import type { VYNAccount } from "./account";

/** The wallet on the VYN chain, and the keeper of all its memos. One for the life of the app. */
export class IAppWalletVYN extends SubstrateWallet<VYNAccount> implements MemoService {
  constructor(network: Network) {
    super(network, "vyn-chain", async () => (await import("./account")).VYNAccount);
  }

  /** The fee of an amount in base units. Nothing when nobody can tell. */
  getFeeTransaction = (units: string | number, receiver: string): Promise<string | undefined> =>
    attempt(async () => (await this.open()).estimateFeeOfUnits(receiver, BigInt(units)));

  /** What an account must hold, in whole coins. Empty while the chain has not told. */
  async getServiceFeeOnChain(): Promise<{ minBalance?: string }> {
    const minBalance = await this.findLeastDeposit();
    return minBalance ? { minBalance } : {};
  }

  /** Nothing leaves the wallet for a memo that could not be written, and nobody waits for one. */
  createMemo = (chainId: number, hash: string, memo: string, from: string, to: string): Promise<void> =>
    attempt(async () => (await this.open()).writeMemo(chainId, hash, memo, from, to));

  getMemo = async (chainId: number, hash: string) => (await this.open()).readMemo(chainId, hash);

  /** The text, signed by any wallet of this device. "" for one without a key. */
  static async signMessageByWallet(text: string, { address }: Pick<WalletInfo, "address">): Promise<string> {
    const secrets = await keychainStorage.getWalletKeychain(address);
    // A part of its own: what several parts share would bring the curves along at the start.
    const { signWith } = await import("./signing");
    return secrets ? signWith(secrets, text) : "";
  }
}
