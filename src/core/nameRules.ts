import { languages } from "./languages";

/** Of wallets, contacts and backups. */
export const LONGEST_NAME = 32;

export const defaultWalletNames: Record<string, string> = Object.fromEntries(
  Object.entries(languages).map(([code, { walletName }]) => [code, walletName]),
);

/** What a wallet is called until its owner names it, by the app's language. */
export const getDefaultNameWallet = (language = "en") => defaultWalletNames[language] ?? languages.en.walletName;
