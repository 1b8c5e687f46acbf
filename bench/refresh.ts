import { chromium } from "@playwright/test";
import { SANDBOX_URL } from "~/platform/config/sandbox";
import code from "../sandbox/contracts/code.json";
import { startSandbox } from "../sandbox/main";
import { findBrowser } from "../scripts/lib/browser.mjs";
import { makeTokens, SIMULATED } from "./chains";

interface Refresh {
  requests: number;
  tokens: number;
  /** Milliseconds. */
  refresh: number;
  plain: number;
}

/** Lets bench/pages/refresh.ts read a wallet of many tokens on many real chains. */
export async function measureRefresh(page: string): Promise<Refresh> {
  const sandbox = await startSandbox(0, SIMULATED);
  const host = `127.0.0.1:${sandbox.port}`;
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    args: [`--host-resolver-rules=MAP ${new URL(SANDBOX_URL).host} ${host}`],
  });
  try {
    for (const { chainId, address } of makeTokens(100, SIMULATED)) {
      const body = JSON.stringify({ jsonrpc: "2.0", id: 1, method: "anvil_setCode", params: [address, code.Token] });
      await fetch(`http://${host}/control/chain/${chainId}`, { method: "POST", body });
    }
    const tab = await browser.newPage();
    await tab.goto(page);
    return await tab.evaluate(() => (globalThis as unknown as { result: Promise<Refresh> }).result);
  } finally {
    await browser.close();
    sandbox.stop();
  }
}
