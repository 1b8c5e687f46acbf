import type { Action } from "redux";
import type { RootState } from "./types";

type Access = { dispatch(action: Action): unknown; getState(): RootState };

let store: Access | undefined;

/** Called while a store is built. The newest store is the one that the functions below serve. */
export const connectStore = (next: Access) => {
  store = next;
};

/** Dispatches an action from code outside the screens. Never throws. */
export const staticDispatch = (action: Action) => {
  store?.dispatch(action);
};

export const readState = (): RootState => {
  if (!store) throw new Error("The store is read before it is built");
  return store.getState();
};

let save = async () => false;

/** Called with the store's way to storage. */
export const connectSaving = (next: typeof save) => {
  save = next;
};

/** Brings the state as it is now to storage, for what must not happen before. False: storage refuses. */
export const saveState = () => save();
