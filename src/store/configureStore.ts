/*
 * Builds the app's one Redux store and ties it to storage and to the workflows. An action passes
 * the workflow engine's middleware, then the restore wrappers, then the combined slice reducers.
 * The store goes to the access module before the restore begins, and the persistor's flush follows
 * as soon as there is one. The restore isn't awaited, so callers receive a store that may still
 * hold its initial state.
 */
import { applyMiddleware, combineReducers, legacy_createStore as createStore, type Reducer } from "redux";
import { storage as deviceStorage } from "~/platform/storage";
import type { Storage } from "~/platform/storage/api";
import { connectSaving, connectStore } from "./access";
import { authReducer } from "./auth/reducer";
import { autobetReducer } from "./autobet/reducer";
import { browserReducer } from "./browser/reducer";
import { chainReducer } from "./chain/reducer";
import { configReducer } from "./config/reducer";
import { contractReducer } from "./contract/reducer";
import { balanceV2Reducer } from "./dormant/balanceV2/reducer";
import { chainsV2Reducer } from "./dormant/chainsV2/reducer";
import { contractsV3Reducer } from "./dormant/contractsV3/reducer";
import { evmCrosschainReducer } from "./dormant/evmCrosschain/reducer";
import { transactionReducer } from "./dormant/transaction/reducer";
import { evmSwapReducer } from "./evmSwap/reducer";
import { nftReducer } from "./nft/reducer";
import { persistStore } from "./persistence";
import { reactiveTransactionReducer } from "./reactiveTransaction/reducer";
import { referralReducer } from "./referral/reducer";
import { forgetful, type PersistedState, persistenceReducer, restorable } from "./restore";
import { revokeReducer } from "./revoke/reducer";
import { securityReducer } from "./security/reducer";
import { settingAccountReducer } from "./settingAccount/reducer";
import { STATE_KEY } from "./stateKey";
import { venderReducer } from "./vender/reducer";
import { walletReducer } from "./wallet/reducer";
import { createWorkflowEngine, type Workflow } from "./workflows";

/**
 * Each key is the slice's name in the state, which selectors such as those reading `state.config`
 * rely on. The cast goes through `unknown`, so the compiler doesn't compare this list with
 * `PersistedState`: a change to one has to be made in the other by hand.
 */
const rootReducer = combineReducers({
  auth: authReducer,
  config: configReducer,
  wallet: walletReducer,
  browser: browserReducer,
  contract: contractReducer,
  chain: chainReducer,
  autobet: autobetReducer,
  transaction: transactionReducer,
  reactiveTransaction: reactiveTransactionReducer,
  vender: venderReducer,
  evmCrosschain: evmCrosschainReducer,
  evmSwap: evmSwapReducer,
  security: securityReducer,
  settingAccount: settingAccountReducer,
  revoke: revokeReducer,
  referral: referralReducer,
  nft: nftReducer,
  contracts_v3: contractsV3Reducer,
  chains_v2: chainsV2Reducer,
  balance_v2: balanceV2Reducer,
  persistence: persistenceReducer,
}) as unknown as Reducer<PersistedState>;

interface Settings {
  workflows?: Workflow[];
  storage?: Storage;
}

/**
 * Builds the store, begins the restore and starts the workflows, which therefore already run while the stored state is
 * on its way.
 */
export function configureStoreVYN({ workflows = [], storage = deviceStorage }: Settings = {}) {
  // The engine comes first because the store takes its middleware at creation.
  const engine = createWorkflowEngine(workflows);
  const store = createStore(restorable(forgetful(rootReducer)), applyMiddleware(engine.middleware));
  connectStore(store);
  const persistor = persistStore(store, storage, STATE_KEY);
  // `flush` is handed over as a bare function, so it must work without `persistor` as its `this`.
  connectSaving(persistor.flush);
  // Comes last, so that the first effects of a workflow meet a store that is connected and has the
  // middleware installed.
  engine.start();
  return { store, persistor };
}
