import { device } from "~/platform/device";

/** The app's language for a device's: Chinese is never chosen by itself. */
export const getLanguageLocale = (deviceLanguage: string) => (deviceLanguage === "vi" ? "vi" : "en");

/** The one that the app speaks until somebody chooses another. */
export const firstLanguage = () => getLanguageLocale(device.languages()[0] ?? "en");
