import { loadAsync } from "expo-font";
import { fontFiles } from "./files";

/** Phones lay a text out once, with the fonts they have then: wait for this before the first one is drawn. */
export const loadFonts = (): Promise<void> => loadAsync(fontFiles);
