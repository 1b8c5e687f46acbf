import type { Page } from "@playwright/test";
import { NODE_TIMEOUT } from "~/chains/evm/nodes/timeouts";
import type { App } from "./app";
import { expect, test } from "./fixtures";
import { begins, goesHome, newAddress, pays } from "./paying";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

// Another wallet or network is chosen while a payment is under way.

test("after quick switches on a slow device the wallet on the screen pays, and no other", async ({
  app,
  chain,
  page,
}) => {
  await begins(app);
  for (const name of ["Main wallet 2", "Main wallet 3"]) {
    await app.taps("Settings");
    await app.taps("Wallets");
    await app.taps("Add wallet");
    await app.taps("Create new Tazmi wallet");
    await app.taps("Finish");
    await app.sees(name);
  }
  // The secrets of the wallet asked for first take longest to open.
  await app.opensSecretsAfter(4000, 3000, 2000);
  const friend = newAddress();
  for (const [from, to] of [
    ["Main wallet 3", "Main wallet"],
    ["Main wallet", "Main wallet 2"],
    ["Main wallet 2", "Main wallet 3"],
  ] as const) {
    await app.button(from).click();
    const switcher = page.getByRole("dialog", { name: "Wallets" });
    await switcher.getByRole("button", { name: to, exact: true }).click();
    await expect(switcher).toBeHidden();
  }
  await app.opensSending("10 ETH");
  const payer = await pays(app, "1.5", friend);
  await app.sees("Sent ETH", "8.5 ETH");
  expect(await chain.balance(friend)).toBe("1.5");
  expect(await chain.node().getTransactionCount({ address: payer })).toBe(1);
});

const isOnItsWay = (page: Page) => page.getByText("Your transfer is on its way…");

/** Keeps every payment waiting for its number, until `release` lets the nodes answer, or tells that they are down. */
async function holdsPayments(app: App) {
  const { page } = app;
  await app.stopsTimersOf(NODE_TIMEOUT);
  let release = (_isDown?: boolean) => {};
  const released = new Promise<boolean | undefined>((done) => {
    release = done;
  });
  await page.route("**/rpc/1*", async (route) => {
    const isHeld = route.request().postData()?.includes("eth_getTransactionCount");
    const isDown = isHeld && (await released);
    // A page that has been left meanwhile waits for no answer.
    await (isDown ? route.fulfill({ status: 503 }) : route.continue()).catch(() => {});
  });
  return { release };
}

for (const [what, isDown] of [
  ["leaves from the earlier wallet", false],
  ["is told to have failed", true],
] as const) {
  test(`what is confirmed before a turn to another wallet ${what}`, async ({ app, chain, page }) => {
    await begins(app);
    for (const step of ["Settings", "Wallets", "Add wallet", "Create new Tazmi wallet", "Finish"]) await app.taps(step);
    const friend = newAddress();
    await app.opensSending("10 ETH");
    const { release } = await holdsPayments(app);
    await pays(app, "1.5", friend);
    await app.sees("Your transfer is on its way…");
    await app.leavesFor(2);
    await app.typesPin();
    await goesHome(app);
    await expect(isOnItsWay(page)).toBeHidden();
    await app.button("Main wallet 2").click();
    const wallets = page.getByRole("dialog", { name: "Wallets" });
    await wallets.getByRole("button", { name: "Main wallet", exact: true }).click();
    await isOnItsWay(page).waitFor();
    release(isDown);

    const words = isDown ? "The transfer of 1.5 ETH has failed" : "The transfer of 1.5 ETH has completed";
    await app.isTold(words);
    await expect(app.button("Main wallet")).toBeVisible();
    await app.sees("10 ETH");
    expect(await chain.balance(friend)).toBe(isDown ? "0" : "1.5");
    await page.unrouteAll({ behavior: "ignoreErrors" });
  });
}

test("a turn to the test network waits until a payment has left", async ({ app, chain, page }) => {
  await begins(app);
  const friend = newAddress();
  await app.opensSending("10 ETH");
  const { release } = await holdsPayments(app);
  await pays(app, "1.5", friend);
  await app.sees("Your transfer is on its way…");
  await app.leavesFor(2);
  await app.typesPin();
  await goesHome(app);
  await expect(isOnItsWay(page)).toBeHidden();
  const turned = app.turnsToTestNetwork();
  await isOnItsWay(page).waitFor();
  expect(await chain.balance(friend)).toBe("0");
  release();
  await turned;
  await expect.poll(() => chain.balance(friend)).toBe("1.5");
});
