/**
 * The app's languages, in the order of the settings: what each calls itself, its code in the rest of the world, and what
 * a wallet is called until its owner names it.
 */
export const languages = {
  en: { name: "English", tag: "en", walletName: "Main wallet" },
  vi: { name: "Tiếng Việt", tag: "vi", walletName: "Ví chính" },
  cn: { name: "中文", tag: "zh-Hans", walletName: "主钱包" },
} as const;

export type Language = keyof typeof languages;

export const languageCodes = Object.keys(languages) as Language[];
