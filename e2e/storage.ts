import type { Page } from "@playwright/test";

/** The app's texts as the browser keeps them. With `replacement`, entries are written first. */
export const storedTexts = (page: Page, replacement: Record<string, string> = {}) =>
  page.evaluate(
    (entries) =>
      new Promise<Record<string, string>>((done, fail) => {
        const opening = indexedDB.open("tazmi-storage");
        opening.onerror = fail;
        opening.onsuccess = () => {
          const store = opening.result.transaction("texts", "readwrite").objectStore("texts");
          for (const [key, text] of Object.entries(entries)) store.put(text, key);
          const [keys, texts] = [store.getAllKeys(), store.getAll()];
          store.transaction.oncomplete = () => {
            opening.result.close();
            done(Object.fromEntries(keys.result.map((key, index) => [key, texts.result[index]])));
          };
        };
      }),
    replacement,
  );
