import { setTimeout as pause } from "node:timers/promises";
import { findBrowser } from "./browser.mjs";
import { journeyEnvironment } from "./build.mjs";
import { freePort } from "./freePort.mjs";
import { run } from "./project.mjs";

/** Opens the app once as `npm run dev` brings it, on free ports. */
export async function tryDevelopment() {
  const [port, sandbox] = await Promise.all([freePort(), freePort()]);
  const env = { ...journeyEnvironment(), PORT: port, EXPO_PUBLIC_SANDBOX_URL: `http://127.0.0.1:${sandbox}` };
  const { chromium } = await import("@playwright/test");
  const browser = await chromium.launch({ executablePath: findBrowser() });
  const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
  const seen = seeApp(page, `http://localhost:${port}`);
  // A server that ends takes the browser with it, or the page would be waited for in vain.
  const { output } = await run(process.execPath, ["scripts/dev.mjs"], { env, quiet: true, minutes: 15, until: seen });
  await browser.close();
  await seen.catch(({ message }) => {
    throw new Error(`${message}\n${output}`);
  });
}

async function seeApp(page, address) {
  // It takes a while until somebody answers there.
  while (!(await page.goto(address, { waitUntil: "commit" }).catch(() => page.isClosed()))) await pause(500);
  const failure = new Promise((_, fail) => page.once("pageerror", fail));
  await Promise.race([page.getByText("Get started").waitFor({ timeout: 0 }), failure]);
}
