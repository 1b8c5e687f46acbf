import { App } from "./app";
import { expect, test } from "./fixtures";

async function listsWallets(app: App) {
  await app.taps("Settings");
  await app.taps("Wallets");
}

test("a phrase is proven word by word, shown again, and locked away for a month", async ({ app, page }) => {
  await app.createsWallet();
  await app.opensWalletSettings("Main wallet");
  await app.taps("Back up seed phrase");
  await app.typesPin();
  for (const statement of ["The loss of", "Please back up", "Please understand"]) {
    await page.getByRole("checkbox", { name: statement }).click();
  }
  await app.taps("Back up wallet");

  const words = page.getByText(/^\d\d\.$/).locator("xpath=following-sibling::*");
  await expect(words).toHaveText(Array(12).fill("••••••"));
  await app.taps("View");
  await expect(words.first()).not.toHaveText("••••••");
  const written = await words.allTextContents();
  await app.taps("I've copied to somewhere safe");

  const card = (word = "") => page.getByRole("button", { name: word, exact: true, disabled: false }).first();
  const wrong = written.find((word) => word !== written[0]);
  await card(wrong).click();
  await app.sees("Incorrect answer");
  await expect(page.getByRole("button", { name: written[1], exact: true }).first()).toBeDisabled();
  await app.taps(`1. ${wrong}`);
  for (const word of written) await card(word).click();
  await app.taps("Done");

  await app.sees("Total wallet value");
  await app.opensWalletSettings("Main wallet");
  await expect(page.getByText("Back up seed phrase")).toBeHidden();

  const show = page.getByRole("button", { name: "Show seed phrase" });
  await show.click();
  await app.typesPin();
  await app.taps("View");
  await expect(words).toHaveText(written);
  // Behind the lock nothing is left of it in the page, and whoever comes back uncovers it again.
  await app.leavesFor(3600);
  await app.sees("Welcome back");
  await expect(words).toHaveCount(0);
  await app.typesPin();
  await expect(words).toHaveText(Array(12).fill("••••••"));
  await app.taps("Back");
  await app.taps("Hide seed phrase");
  await app.typesPin();
  await app.taps("Return in 30 days");
  await app.taps("Done");
  await app.taps("OK");
  await app.sees("Your seed phrase is locked in 30 days", "Date unlock");
  await expect(show).toBeHidden();
});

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
