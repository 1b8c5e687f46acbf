import { App } from "./app";
import { expect, test } from "./fixtures";

async function listsWallets(app: App) {
  await app.taps("Settings");
  await app.taps("Wallets");
}

test("wallets are added, switched and deleted, and the last one takes everything with it", async ({ app, page }) => {
  await app.createsWallet();
  await listsWallets(app);
  await app.taps("Add wallet");
  // One press, one wallet.
  await app.holdsEnterOn("Create new Tazmi wallet");
  await app.taps("Finish");
  await app.sees("Main wallet 2");

  await page.getByRole("button", { name: "Main wallet 2" }).first().click();
  const switcher = page.getByRole("dialog", { name: "Wallets" });
  await switcher.getByRole("button", { name: "Main wallet", exact: true }).click();
  await expect(switcher).toBeHidden();
  await expect(page.getByText("Main wallet 2")).toBeHidden();

  await listsWallets(app);
  await app.deletesWallet("Main wallet");
  await app.sees("Total wallet value", "Main wallet 2");
  await listsWallets(app);
  await app.deletesWallet("Main wallet 2");
  await app.sees("Get started with Tazmi Wallet");
});

test("a double tap opens the list of wallets and chooses none", async ({ app, page }) => {
  await app.createsWallet();
  await listsWallets(app);
  for (const step of ["Add wallet", "Create new Tazmi wallet", "Finish", "Settings"]) await app.taps(step);
  const row = page.getByRole("button", { name: "Wallets" });
  await app.waitsFor(row);
  const { x = 0, y = 0 } = (await row.boundingBox()) ?? {};
  for (let taps = 0; taps < 2; taps++) {
    await page.mouse.click(x + 100, y + 20);
    await page.waitForTimeout(250);
  }
  // The Wallet tab names only the one in use.
  await app.sees("Main wallet", "Main wallet 2");
});

test("of two tabs, the one that somebody turns to knows the wallets of both", async ({ app, context, page }) => {
  await app.createsWallet();
  const newer = new App(await context.newPage());
  await newer.open();
  await newer.typesPin();
  await listsWallets(newer);
  await newer.taps("Add wallet");
  await newer.taps("Create new Tazmi wallet");
  await newer.taps("Finish");
  await newer.sees("Main wallet 2");

  // The earlier tab would write the wallets that it knows: without the new one.
  await page.mouse.click(100, 100);
  await app.sees("Welcome back");
  await app.typesPin();
  await app.sees("Main wallet 2");
});
