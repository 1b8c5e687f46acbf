import { createContext, useContext } from "react";

export interface VYNContextValue {
  /** The chain services exist. */
  stateSetupProvider: boolean;
  /** The main wallet is connected to them. */
  stateSetUpWallet: boolean;
  /** The known token contracts are prepared. */
  stateSetupContract: boolean;
  setStateSetUpWallet: (connected: boolean) => void;
}

export const VYNContext = createContext<VYNContextValue>({
  stateSetupProvider: false,
  stateSetUpWallet: false,
  stateSetupContract: false,
  setStateSetUpWallet: () => {},
});

export const useVYNContext = () => useContext(VYNContext);
