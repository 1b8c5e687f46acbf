import { chromium } from "@playwright/test";
import { SANDBOX_URL } from "~/platform/config/sandbox";
import { App } from "../e2e/app";
import { startSandbox } from "../sandbox/main";
import { findBrowser } from "../scripts/lib/browser.mjs";
import { middle } from "./middle";

/** How long one market takes for each of its two answers. */
const SLOW = 1000;

/** The time from an amount's last digit until every market's route is there, to that which the slowest market takes itself. */
export async function measureSwap(address: string): Promise<number> {
  const sandbox = await startSandbox(0, [56]);
  const args = [`--host-resolver-rules=MAP ${new URL(SANDBOX_URL).host} 127.0.0.1:${sandbox.port}`];
  const browser = await chromium.launch({ executablePath: findBrowser(), args });
  try {
    const page = await browser.newPage({ baseURL: address, viewport: { width: 375, height: 812 } });
    const app = new App(page);
    await app.createsWallet();
    await app.button("Swap").click();
    await page.route("**/swap/paraswap/**", async (route) => {
      await page.waitForTimeout(SLOW);
      await route.continue();
    });
    const times: number[] = [];
    for (const amount of ["1", "2", "3"]) {
      await app.typesAmount(amount);
      const start = Date.now();
      const last = page.waitForResponse((response) => response.url().includes("paraswap/transactions"));
      await last;
      await app.button("Swap now").click({ trial: true });
      times.push(Date.now() - start);
    }
    return middle(times) / (2 * SLOW);
  } finally {
    await browser.close();
    sandbox.stop();
  }
}
