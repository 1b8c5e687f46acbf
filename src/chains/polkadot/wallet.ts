import type { Network } from "~/chains/catalogue/types";
import { attempt } from "~/platform/attempt";
import { readState } from "~/store/access";
import { SubstrateWallet } from "../substrate/wallet";
import type { PolkadotAccount } from "./account";
import { fromBigAmount, toBigAmount } from "./units";

// Not loaded before the first screen, as the service itself is.
const loadHistory = () => import("./history");

/** The wallet on Polkadot. One for the life of the app. */
export class IAppWalletPolkadot extends SubstrateWallet<PolkadotAccount> {
  constructor(network: Network) {
    super(network, "polkadot", async () => (await import("./account")).PolkadotAccount);
  }

  /** For dapps: signs a payload in hex. The signature starts with its type. "" without the wallet's key. */
  signTransaction = (payload: string) => this.ask((account) => account.signPayload(payload), "");

  // Agreed names that nothing in the app calls

  /** "" for what is neither. */
  getAddressFromSeedOrMnemonic = (secret: string) => attempt(() => this.addressOf("addressPolkadot", secret), "");

  /** What `getExistentialDeposit` has last read. */
  existentialDeposit = DEFAULT_POLKADOT_EXISTENTIAL_DEPOSIT;

  async getExistentialDeposit(): Promise<string> {
    this.existentialDeposit = (await this.findMinimumBalance()) ?? this.existentialDeposit;
    return this.existentialDeposit;
  }

  // Whole coins to base units, and back
  toBigAmount = (amount: string) => toBigAmount(this.network, amount);
  fromBigAmount = (units: string) => fromBigAmount(this.network, units);

  // Requests to the explorer

  getApiKey = async () => (await loadHistory()).getApiKey(this.network);
  getTransferHistory = async (query: { page: number; row: number; address: string }) =>
    (await loadHistory()).getTransferHistory(this.network, query);
  getExtrinsicByHash = async (hash: string) => (await loadHistory()).getExtrinsicByHash(this.network, hash);
}

// Agreed names that nothing in the app calls

/** Connects before the first question does. */
export const setupApiPolkadotPromise = (): Promise<void> =>
  attempt(async () => {
    await (await import("./account")).nodes[readState().config.network].genesisHash();
  });

/** In whole coins: what an account must hold. The form does not use it: it asks the chain by `readLimits`. */
export const DEFAULT_POLKADOT_EXISTENTIAL_DEPOSIT = "1";
