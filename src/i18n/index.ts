import i18next from "i18next";
import { initReactI18next } from "react-i18next";
import { I18nManager } from "react-native";
import { cn } from "./cn/table";
import { en } from "./en/table";
import { vi } from "./vi/table";

type Values = Record<string, string | number>;

// All tables come with the layer: a language fetched later could not be there when setI18nConfig returns.
i18next.use(initReactI18next).init({
  resources: { en: { translation: en }, vi: { translation: vi }, cn: { translation: cn } },
  lng: "en",
  fallbackLng: "en",
  initAsync: false,
  nsSeparator: false,
  returnedObjectHandler: (key: string) => key,
  // Nothing here becomes HTML, and an NFT may well be called "A&B".
  interpolation: { escapeValue: false },
  react: { useSuspense: false },
});
i18next.services.formatter?.add("uppercase", (value) => String(value).toUpperCase());

const memo = new Map<string, string>();

/** For code that is not a screen: toasts, alerts, notifications. Screens use `useTranslation`, which redraws them. */
export function translate(key: string, values?: Values) {
  const memoKey = values ? key + JSON.stringify(values) : key;
  let text = memo.get(memoKey);
  if (text === undefined) {
    text = i18next.exists(key) ? i18next.t(key, values) : key;
    memo.set(memoKey, text);
  }
  return text;
}

/** The new language counts at once, before this returns. */
export function setI18nConfig(language = "en") {
  memo.clear();
  I18nManager.forceRTL(false);
  i18next.changeLanguage(language);
}
