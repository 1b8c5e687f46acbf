import type { Action, Reducer } from "redux";
import { RESTORE_WALLET, SET_IS_APP_UNLOCKED } from "./auth/actions";
import { FETCH_LIST_DAPP_SUCCESS } from "./browser/actions";
import { FETCH_AC_SUCCESS } from "./config/actions";
import { SCHEMA_VERSION, type StoredState } from "./migrations";
import { MEMORY_ONLY, PERSISTED_SLICES } from "./persistedSlices";
import type { RootState } from "./types";

/** What the app learns while the stored state is still on its way is newer than the stored state. */
const NEWER_THAN_STORED = new Set([SET_IS_APP_UNLOCKED, FETCH_AC_SUCCESS, FETCH_LIST_DAPP_SUCCESS] as string[]);

interface PersistenceState {
  version: number;
  restored: boolean;
  /** Actions handled before the restore, to be handled once more on top of it. */
  newer: Action[];
}

/** The state with the persistence layer's own record. */
export type PersistedState = RootState & { persistence: PersistenceState };

const RESTORE = "persistence/RESTORE";

/** Puts the stored state in place. */
export const restoreState = (stored: StoredState) => ({ type: RESTORE, payload: stored }) as const;

const isRestore = (action: Action): action is ReturnType<typeof restoreState> => action.type === RESTORE;

const initialState: PersistenceState = { version: SCHEMA_VERSION, restored: false, newer: [] };

export function persistenceReducer(state = initialState, action: Action): PersistenceState {
  if (isRestore(action)) return { ...initialState, restored: true };
  return !state.restored && NEWER_THAN_STORED.has(action.type) ? { ...state, newer: [...state.newer, action] } : state;
}

/** A stored field replaces the one of the same name; a field that the stored slice lacks keeps its value. */
function merge(state: PersistedState, stored: StoredState): PersistedState {
  const slices = PERSISTED_SLICES.map((slice) => {
    const fields = Object.entries(stored[slice] ?? {}).filter(([field]) => !MEMORY_ONLY.has(`${slice}.${field}`));
    return [slice, { ...state[slice], ...Object.fromEntries(fields) }];
  });
  return { ...state, ...Object.fromEntries(slices) };
}

/** Slices that hold nothing but what wallets have done and own. */
const OF_WALLETS: readonly (keyof RootState)[] = [
  "reactiveTransaction",
  "transaction",
  "nft",
  "autobet",
  "evmSwap",
  "evmCrosschain",
  "referral",
  "revoke",
  "balance_v2",
];

/** A wipe leaves nothing that names a wallet: what the slices themselves do not clear begins anew. */
export const forgetful =
  (reducer: Reducer<PersistedState>): Reducer<PersistedState> =>
  (state, action) => {
    if (!state || action.type !== RESTORE_WALLET) return reducer(state, action);
    const emptied = Object.fromEntries(OF_WALLETS.map((slice) => [slice, undefined]));
    return reducer({ ...state, ...emptied }, action);
  };

export const restorable =
  (reducer: Reducer<PersistedState>): Reducer<PersistedState> =>
  (state, action) => {
    if (!state || !isRestore(action)) return reducer(state, action);
    const restored = state.persistence.newer.reduce<PersistedState>(reducer, merge(state, action.payload));
    return reducer(restored, action);
  };
