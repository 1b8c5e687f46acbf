/*
 * Joins the state types of the separate slices into one type, which selectors and sagas take as
 * their view of the whole store. The imports are type-only, so they load no slice code at run
 * time. Code reaches a slice through its key here, as in `state.vender.info` or
 * `state.wallet.listWallet`, so renaming a key touches those readers as well as saved data.
 */
import type { AuthState } from "./auth/state";
import type { AutoBetModel } from "./autobet/state";
import type { BrowserState } from "./browser/state";
import type { ChainState } from "./chain/state";
import type { ConfigState } from "./config/state";
import type { ContractState } from "./contract/state";
import type { BalanceV2State } from "./dormant/balanceV2/state";
import type { ChainsV2State } from "./dormant/chainsV2/state";
import type { ContractsV3State } from "./dormant/contractsV3/state";
import type { EvmCrosschainState } from "./dormant/evmCrosschain/state";
import type { TransactionState } from "./dormant/transaction/state";
import type { EvmSwapState } from "./evmSwap/state";
import type { NftState } from "./nft/state";
import type { ReactiveTransactionState } from "./reactiveTransaction/state";
import type { ReferralState } from "./referral/state";
import type { RevokeState } from "./revoke/state";
import type { SecurityState } from "./security/state";
import type { SettingAccountState } from "./settingAccount/state";
import type { VenderState } from "./vender/state";
import type { WalletState } from "./wallet/state";

/** The one state of the app. The spelling of the keys is part of the stored form. */
export interface RootState {
  auth: AuthState;
  /**
   * Its `network` decides for which network the wallet workflow derives addresses.
   */
  config: ConfigState;
  wallet: WalletState;
  browser: BrowserState;
  contract: ContractState;
  chain: ChainState;
  autobet: AutoBetModel;
  transaction: TransactionState;
  reactiveTransaction: ReactiveTransactionState;
  /**
   * Its `info` starts empty, so readers must cope with a vendor that has no entry yet.
   */
  vender: VenderState;
  evmCrosschain: EvmCrosschainState;
  evmSwap: EvmSwapState;
  security: SecurityState;
  settingAccount: SettingAccountState;
  revoke: RevokeState;
  referral: ReferralState;
  nft: NftState;
  contracts_v3: ContractsV3State;
  chains_v2: ChainsV2State;
  balance_v2: BalanceV2State;
}
