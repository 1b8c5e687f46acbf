import type { Page } from "@playwright/test";
import { erc20Abi, maxUint256 } from "viem";
import type { App } from "./app";
import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

const KYBER = "0x6131B5fae19EA4f9D964eAc0408E4408b66337b5";
const BUSD = "0xe9e7CEA3DedcA5984780Bafc599bD69ADd087D56";

const confirmation = (page: Page) => page.getByRole("dialog", { name: "Swap confirm" });

/** A new wallet with 10 BNB and 1,000 of each token, on the swap screen. */
async function begins(app: App) {
  await app.createsWallet();
  await expect(app.page.getByRole("button", { name: "1,000 USDT" })).toHaveCount(2);
  await app.button("Swap").click();
}

async function chooses(app: App, side: "From" | "To", symbol: string) {
  await app.page.getByRole("button", { name: new RegExp(`^${side}: [A-Z.]+$`) }).click();
  const tokens = app.page.getByRole("dialog", { name: side === "From" ? "You pay" : "You get" });
  await tokens.getByPlaceholder("Enter token address or name").fill(symbol);
  await tokens
    .getByRole("button", { name: new RegExp(`^${symbol}\\b`) })
    .first()
    .click();
}

/** Swaps what the form says, and gives what the sheet has promised. */
async function swaps(app: App, amount: string) {
  await app.typesAmount(amount);
  // The best market may be the last to answer.
  await expect(app.page.getByRole("button", { name: /^Provider/ })).toContainText("Kyber Network");
  await app.button("Swap now").click();
  await expect(confirmation(app.page)).toContainText("Minimum received");
  const figures = confirmation(app.page).getByText(/^[\d,.]+ [A-Z]+$/);
  const [promised] = (await figures.allTextContents()).filter((text) => !text.endsWith(" USD")).slice(1);
  await app.button("Confirm").click();
  await app.sees("Enter your passcode");
  await app.typesPin();
  return promised;
}

async function reads(app: App, outcome: "Complete" | "Failed") {
  await expect(app.page.getByText(outcome, { exact: true })).toBeVisible();
  await app.button("Done").click();
}

/** How long "Swap now" takes after the last digit, by the page's clock: on a busy machine the runner looks much later. */
async function timesRoutes(app: App, amount: string) {
  const watch = await app.page.evaluateHandle(() => {
    const isReady = () =>
      [...document.querySelectorAll("button")].some((button) => button.textContent === "Swap now" && !button.disabled);
    const time = async () => {
      await new Promise((typed) => addEventListener("input", typed, { once: true }));
      const start = performance.now();
      while (!isReady()) await new Promise(requestAnimationFrame);
      return performance.now() - start;
    };
    return { time: time() };
  });
  await app.typesAmount(amount);
  await expect(app.button("Swap now")).toBeEnabled();
  return watch.evaluate(({ time }) => time);
}

test("a coin for a token, that for another one, and that for the coin: each as confirmed, protected or not", async ({
  app,
  page,
}) => {
  const broadcasts: string[] = [];
  page.on("request", (request) => {
    if (request.postData()?.includes("eth_sendRawTransaction")) broadcasts.push(new URL(request.url()).pathname);
  });
  await begins(app);
  expect(await swaps(app, "0.5")).toBe("319.84 USDT");
  await reads(app, "Complete");
  expect(new Set(broadcasts.splice(0))).toEqual(new Set(["/rpc/56~protected"]));

  await chooses(app, "From", "USDT");
  await chooses(app, "To", "BUSD");
  expect(await swaps(app, "100")).toBe("99.95 BUSD");
  await reads(app, "Complete");
  expect(new Set(broadcasts.splice(0))).toEqual(new Set(["/rpc/56", "/rpc/56~protected"]));

  await chooses(app, "To", "BNB");
  await app.typesAmount("640");
  await page.getByRole("switch", { name: "MEV protection" }).click();
  expect(await swaps(app, "640")).toBe("0.9995 BNB");
  await reads(app, "Complete");
  expect(new Set(broadcasts.splice(0))).toEqual(new Set(["/rpc/56"]));

  await app.button("Back").click();
  await app.sees("579.84 USDT", "1,099.95 BUSD");
  // By its new value the row may stand behind the tab bar.
  await page.getByText("579.84 USDT").hover();
  await app.taps("579.84 USDT");
  await app.sees("Swap USDT", "-640 USDT", "-100 USDT");
  await app.button("Swap").click();
  await app.sees("From", "Swap now");
  await expect(page.getByRole("button", { name: "From: USDT" })).toBeVisible();
});

test("a market that is late, wrong or silent is missing from the list, and holds nobody up", async ({
  app,
  chain,
  page,
}) => {
  await begins(app);
  const troubles = [
    { path: "swap/kyber", how: "slow", seconds: 60 },
    { path: "swap/oneinch", how: "wrong" },
    { path: "swap/zerox", how: "down" },
  ] as const;
  await chain.weather({ troubles: [...troubles] });
  expect(await timesRoutes(app, "1")).toBeLessThan(10_000);
  await page.getByRole("button", { name: /^Provider/ }).click();
  const markets = page.getByRole("dialog", { name: "Provider" }).getByRole("radio");
  await expect(markets).toHaveText([/ParaSwap.*Best route.*639\.04 USDT/, /Chainge Finance.*638\.08 USDT/]);
  await markets.nth(1).click();
  await app.button("Done").click();
  await app.sees("Chainge Finance", "638.08");

  // A sheet's own Back takes the button away that had the focus, and the keyboard still reaches the sheet.
  await page.getByRole("button", { name: /^Slippage/ }).click();
  await page.getByRole("radio", { name: "Custom" }).click();
  await app.button("Back").click();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("dialog")).toBeHidden();

  await chain.weather({ troubles: [{ path: "swap/", how: "down" }] });
  await app.typesAmount("2");
  await app.sees("No route");
  await expect(page.getByText("Chainge Finance")).toBeHidden();
  await expect(app.button("No route")).toBeDisabled();

  // What surely was not sent has failed, and can be tried again at once.
  await chain.weather({ troubles: [{ path: "rpc/56~protected", how: "down" }] });
  await swaps(app, "3");
  await reads(app, "Failed");
  await expect(page.getByPlaceholder("0", { exact: true })).toHaveValue("3");
  await expect(app.button("Swap now")).toBeEnabled();
});

test("nodes that are slow to name the price of gas hold the sheet back until it shows a fee", async ({
  app,
  chain,
  page,
}) => {
  await begins(app);
  await chain.weather({ troubles: [{ path: "rpc/56", containing: "eth_gasPrice", how: "slow", seconds: 3 }] });
  await app.typesAmount("1");
  await app.button("Swap now").click();
  await expect(confirmation(page)).toContainText(/Gas fee estimated:0\.\d+ BNB/);
});

test("what is confirmed outlasts a moment out of sight, and the end of the app: it is swapped once", async ({
  app,
  chain,
  page,
}) => {
  await begins(app);
  await app.typesAmount("1");
  await app.button("Swap now").click();
  await expect(confirmation(page)).toContainText("639.68 USDT");
  // The app locks, and by now the markets have another price or none.
  await chain.weather({ troubles: [{ path: "swap/", how: "down" }] });
  await app.leavesFor(60);
  await app.typesPin();
  await expect(confirmation(page)).toContainText("639.68 USDT");
  await app.button("Confirm").click();
  await app.sees("Enter your passcode");
  const leaves = page.waitForRequest((request) => request.postData()?.includes("eth_sendRawTransaction") ?? false);
  await app.typesPin();
  await leaves;
  await page.reload();

  // Nobody has to look for it: the next start follows it, and tells how it has ended.
  await app.typesPin();
  const notices = () => page.evaluate<string[]>("(testDevice.inbox ?? []).map(({ title }) => title)");
  await expect.poll(notices).toEqual(["Successful swap"]);
  await app.taps("1,639.68 USDT");
  await expect(page.getByText("+639.68 USDT")).toHaveCount(1);
});

test("where no swap can be tried out its market is well known, and what else it may draw and an unknown fee are asked about", async ({
  app,
  chain,
  page,
}) => {
  const answer = { error: { code: -32601, message: "the method eth_simulateV1 does not exist" } };
  const noTrials = { path: "rpc/56", containing: "eth_simulateV1", how: "lies", answer } as const;
  await chain.weather({ troubles: [noTrials, { path: "rpc/56", containing: "eth_gasPrice", how: "down" }] });
  await begins(app);
  // With another wallet the same account has allowed more than the app ever does.
  const [{ address }] = JSON.parse((await storedTexts(page)).listWallet ?? "");
  const approval = { abi: erc20Abi, functionName: "approve", args: [KYBER, maxUint256] } as const;
  await chain.calls(address, BUSD, approval, 56);
  await app.typesAmount("1");
  await page.getByRole("button", { name: /^Provider/ }).click();
  const markets = page.getByRole("dialog", { name: "Provider" }).getByRole("radio");
  await expect(markets).toHaveText([/Kyber/, /1inch/i, /ParaSwap/, /ZeroEx/]);
  await app.button("Done").click();

  await app.button("Swap now").click();
  await expect(confirmation(page)).toContainText("Gas fee estimated:–");
  await chain.weather({ troubles: [noTrials] });
  await app.button("Confirm").click();
  await app.sees("Enter your passcode");
  await app.typesPin();
  const risk = page.getByRole("dialog", { name: "Swap without a check?" });
  await expect(risk).toContainText(/Kyber Network may still spend your BUSD.*Permissions/);
  await risk.getByRole("button", { name: "Swap anyway" }).click();
  await page
    .getByRole("dialog", { name: "The network fee is known now" })
    .getByRole("button", { name: "Confirm" })
    .click();
  await reads(app, "Complete");
});

test("a confirmation that is left open closes when the swap's time is over", async ({ app, page }) => {
  await page.clock.install();
  await begins(app);
  await app.typesAmount("1");
  await app.button("Swap now").click();
  await page.clock.fastForward("19:00");
  await expect(confirmation(page)).toContainText("639.68 USDT");
  await page.clock.fastForward("01:00");
  await expect(confirmation(page)).toBeHidden();
  await expect(app.button("Swap now")).toBeEnabled();
});
