export const defaultWalletNames: Record<string, string> = { en: "Main wallet", vi: "Ví chính", cn: "主钱包" };

/** What a wallet is called until its owner names it, by the app's language. */
export const getDefaultNameWallet = (language = "en") => defaultWalletNames[language] ?? "Main wallet";
