import { gzipSync } from "node:zlib";
import { chromium, type Page } from "@playwright/test";
import { findBrowser } from "../scripts/lib/browser.mjs";

/** In kB of gzipped JavaScript. */
const limits = { "opening picture": 130, "first working screen": 400 };

/** What a browser really loads before a person sees the opening picture, and before there is something to tap. */
export async function measureSizes(address: string) {
  const browser = await chromium.launch({ executablePath: findBrowser() });
  try {
    const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
    const scripts = scriptsOf(page);

    // Nothing but what the page itself starts may be needed for the picture: everything else never arrives.
    const html = await (await fetch(address)).text();
    const started = [...html.matchAll(/<script src="([^"]+)"/g)].map(([, path]) => address + path);
    await page.route("**/*.js", (route) => (started.includes(route.request().url()) ? route.continue() : undefined));
    await page.goto(address, { waitUntil: "commit" });
    await page.locator("#root div img").first().waitFor();
    const opening = await weigh(started);

    await page.unrouteAll();
    scripts.clear();
    await page.goto(address, { waitUntil: "commit" });
    await page.getByRole("button").first().waitFor();
    const working = await weigh([...scripts]);

    return Object.entries(limits).map(([name, limit], index) => ({ name, limit, size: index ? working : opening }));
  } finally {
    await browser.close();
  }
}

function scriptsOf(page: Page) {
  const addresses = new Set<string>();
  page.on("request", (request) => {
    if (request.url().endsWith(".js")) addresses.add(request.url());
  });
  return addresses;
}

async function weigh(addresses: string[]) {
  const files = addresses.map(async (address) => gzipSync(await (await fetch(address)).bytes()).length);
  return Math.round((await Promise.all(files)).reduce((sum, size) => sum + size, 0) / 1000);
}
