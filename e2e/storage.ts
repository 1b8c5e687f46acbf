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

/** Writes over the stored state, on a page without the app, which would write over that. */
export async function changesStored(page: Page, change: (text: string) => string) {
  await page.waitForTimeout(500);
  await page.goto("/nowhere");
  const key = "persist:tazmi";
  const text = change((await storedTexts(page))[key] ?? "");
  await storedTexts(page, { [key]: text });
  return text;
}
