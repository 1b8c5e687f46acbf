import { expect, test } from "./fixtures";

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
