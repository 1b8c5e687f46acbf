import type { Browser } from "@playwright/test";
import { App } from "../e2e/app";
import { storedTexts } from "../e2e/storage";
import { makeTokens } from "./chains";
import { middle } from "./middle";
import { skipPauses } from "./pauses";

/** Milliseconds on a slow processor from the last digit of the PIN until the wallet's tokens are painted. */
export async function measureUnlock(browser: Browser, address: string, tokens: number) {
  const page = await browser.newPage({ baseURL: address, viewport: { width: 375, height: 812 } });
  // The moment after the right PIN.
  await skipPauses(page, 300);
  const app = new App(page);
  await app.createsWallet();
  await page.waitForTimeout(500);
  // Where no app runs that could write over it.
  await page.goto("/favicon.ico");
  await storedTexts(page, withTokens(await storedTexts(page), tokens));

  const session = await page.context().newCDPSession(page);
  const times: number[] = [];
  for (let round = 0; round < 7; round++) {
    await page.goto("/", { waitUntil: "networkidle" });
    await app.typesPin("24681");
    await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
    const lastKey = page.getByRole("button", { name: "0", exact: true });
    times.push(
      await lastKey.evaluate(async (key) => {
        const nextFrame = () => new Promise(requestAnimationFrame);
        const start = performance.now();
        (key as HTMLElement).click();
        while (!document.body.textContent?.includes("T0")) await nextFrame();
        await nextFrame();
        return performance.now() - start;
      }),
    );
    await session.send("Emulation.setCPUThrottlingRate", { rate: 1 });
  }
  await page.close();
  return middle(times);
}

/** The stored state of the app with more tokens in it, all of them worth something. */
function withTokens(texts: Record<string, string>, count: number) {
  const [key = "", text = ""] = Object.entries(texts).find(([name]) => name.startsWith("persist:")) ?? [];
  const state = JSON.parse(text);
  const { contract, settingAccount, wallet } = state;
  for (const token of makeTokens(count)) {
    contract.newSmartContract[token.id] = token;
    contract.balanceContract[token.id] = { balance: "1.5" };
    contract.price[token.token_id ?? ""] = { id: token.token_id, price: 2 };
    settingAccount.tokens[wallet.info.address].push(token.id);
  }
  return { [key]: JSON.stringify(state) };
}
