/** A dapp whose requests a wallet answers without being asked again. */
export interface TrustedApplication {
  metadata: { hostname: string; name: string; description: string; icons: string[] };
  /** The addresses that the dapp was given. */
  accounts: string[];
  trustedTimestamp: number;
}

type ByWallet<Setting> = Record<string, Setting>;

export interface SettingAccountState {
  /** Hidden chains, each named by its record's rpcUrl. */
  chainDisable: ByWallet<string[]>;
  /** Ids of the tokens that are shown. */
  tokens: ByWallet<string[]>;
  /** Ids of tokens whose balances are not read. */
  tokenDisable: ByWallet<string[]>;
  /** The name of a built-in avatar, or the path of a photo. */
  avatar: ByWallet<string>;
  trustedApplications: ByWallet<Record<string, TrustedApplication>>;
  /** Whether sending asks for the PIN or biometrics; a wallet without an entry does. */
  transactionAuth: ByWallet<boolean>;
}

export const initialState: SettingAccountState = {
  chainDisable: {},
  tokens: {},
  tokenDisable: {},
  avatar: {},
  trustedApplications: {},
  transactionAuth: {},
};
