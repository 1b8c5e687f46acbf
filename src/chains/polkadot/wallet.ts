import type { Network } from "~/chains/catalogue/types";
import { attempt } from "~/platform/attempt";
import { SubstrateWallet } from "../substrate/wallet";
import type { PolkadotAccount } from "./account";

/** In whole coins: what an account must hold, until the chain has answered. */
export const DEFAULT_POLKADOT_EXISTENTIAL_DEPOSIT = "1";

/** The wallet on Polkadot. One for the life of the app. */
export class IAppWalletPolkadot extends SubstrateWallet<PolkadotAccount> {
  constructor(network: Network) {
    super(network, "polkadot", async () => (await import("./account")).PolkadotAccount);
  }

  getExistentialDeposit = async () => (await this.findMinimumBalance()) ?? DEFAULT_POLKADOT_EXISTENTIAL_DEPOSIT;

  /** For dapps: signs a payload in hex. The signature starts with its type. "" without the wallet's key. */
  signTransaction = (payload: string): Promise<string> =>
    attempt(async () => (await this.open()).signPayload(payload), "");

  // Agreed names that nothing in the app calls

  /** "" for what is neither. */
  getAddressFromSeedOrMnemonic = (secret: string) => attempt(() => this.addressOf("addressPolkadot", secret), "");
}
