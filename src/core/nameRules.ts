import { languages } from "./languages";

/** Of wallets, contacts and backups. */
export const LONGEST_NAME = 32;

export const defaultWalletNames: Record<string, string> = Object.fromEntries(
  Object.entries(languages).map(([code, { walletName }]) => [code, walletName]),
);

/** Where a name without enough room is cut. Many differ in their last number alone. */
export const cutOf = (name: string) => (/\d$/.test(name) ? "middle" : "tail");

/** What a wallet is called until its owner names it, by the app's language. */
export const getDefaultNameWallet = (language = "en") => defaultWalletNames[language] ?? languages.en.walletName;
