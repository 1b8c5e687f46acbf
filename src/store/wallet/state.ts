/** A wallet as everyone may see it: never a phrase, a key, a seed or a PIN. */
export interface WalletInfo {
  /** EVM address in checksummed form. It names the wallet everywhere and never changes. */
  address: string;
  addressVYN: string;
  addressSolana: string;
  addressCardano: string;
  addressTron: string;
  addressPolkadot: string;
  name: string;
  /** The phrase is safe: proven in the quiz, kept in the cloud, or imported in the first place. */
  doneSafeWordPharse?: boolean;
  isBackupCloud?: boolean;
  /** For how many days the phrase stays hidden, and the moment (ms) from which it may be shown again. */
  dayLock?: number;
  timeEnableShowKey?: number;
}

export interface Contact {
  id: string;
  name: string;
  address: string;
}

export interface WalletState {
  /** The main wallet: the one that every screen and workflow works on. */
  info?: WalletInfo;
  listWallet: WalletInfo[];
  tmpWallet?: WalletInfo;
  isSetupPincode: boolean;
  contacts: Contact[];
}

export const initialState: WalletState = {
  info: undefined,
  listWallet: [],
  tmpWallet: undefined,
  isSetupPincode: false,
  contacts: [],
};
