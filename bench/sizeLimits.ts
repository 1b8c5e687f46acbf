import { gzipSync } from "node:zlib";
import { chromium, type Page } from "@playwright/test";
import { findBrowser } from "../scripts/lib/browser.mjs";

/** What a browser really loads before a person sees the opening picture, and before there is something to tap. */
export async function measureSizes(address: string) {
  const browser = await chromium.launch({ executablePath: findBrowser() });
  try {
    const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
    return await Promise.race([measureStart(page, address), failureOf(page)]);
  } finally {
    await browser.close();
  }
}

/** An app that breaks would be waited for in vain. */
const failureOf = (page: Page) =>
  new Promise<never>((_, fail) => {
    const tell = (error: string) => fail(new Error(`The app does not start. ${error.split("\n")[0]}`));
    page.on("pageerror", ({ name, message }) => tell(`${name}: ${message}`));
    // What the app catches itself, and shows a page for. Only services may fail: none is here.
    page.on("console", (message) => {
      if (message.type() === "error" && !message.text().startsWith("Failed to load")) tell(message.text());
    });
  });

async function measureStart(page: Page, address: string) {
  // Nothing but what the page itself starts may be needed for the picture: everything else never arrives.
  const html = await (await fetch(address)).text();
  const started = [...html.matchAll(/<script src="([^"]+)"/g)].map(([, path]) => address + path);
  await page.route("**/*.js", (route) => (started.includes(route.request().url()) ? route.continue() : undefined));
  await page.goto(address, { waitUntil: "commit" });
  await page.locator("#root div img").first().waitFor();
  await page.unrouteAll();

  await page.addInitScript(() => {
    const watch = new MutationObserver(() => {
      if (!document.querySelector("[role=tablist]")) return;
      watch.disconnect();
      const scripts = performance.getEntriesByType("resource").map(({ name }) => name);
      Object.assign(window, { scripts: scripts.filter((name) => name.endsWith(".js")) });
    });
    watch.observe(document, { childList: true, subtree: true });
  });
  await page.goto(address, { waitUntil: "commit" });
  const loaded = await page.waitForFunction(() => (window as unknown as { scripts?: string[] }).scripts);

  return [
    { name: "opening picture", size: await weigh(started), limit: 130 },
    { name: "first working screen", size: await weigh((await loaded.jsonValue()) ?? []), limit: 400 },
  ];
}

/** In kB of gzipped JavaScript. */
async function weigh(addresses: string[]) {
  const files = addresses.map(async (address) => gzipSync(await (await fetch(address)).arrayBuffer()).length);
  return Math.round((await Promise.all(files)).reduce((sum, size) => sum + size, 0) / 1000);
}
