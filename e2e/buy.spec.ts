import { expect, test } from "./fixtures";

test("a coin's market is read, and coins that are bought with a card arrive", async ({ app, chain, page }) => {
  await app.createsWallet();
  await app.taps("10 ETH");
  await app.taps("Market data");
  await app.sees("Market Cap");
  const back = page.getByRole("button", { name: "Back" }).last();
  await back.click();
  await app.taps("Received ETH");
  const wallet = await page
    .getByText(/^0x[\da-f]{40}$/i)
    .last()
    .textContent();
  await back.click();
  await expect(page.getByText("Transaction details")).toBeHidden();

  await chain.weather({ troubles: [{ path: "onramp/buy", how: "slow", seconds: 2 }] });
  await app.button("Buy").click();
  await expect(page.getByRole("progressbar")).toBeVisible();
  const shop = page.frameLocator("iframe");
  await shop.getByLabel("How much").fill("2");
  await shop.getByLabel("To which wallet").fill(wallet ?? "");
  await expect(page.getByRole("progressbar")).toBeHidden();
  await shop.getByRole("button", { name: "Pay" }).click();
  await shop.getByText("Thank you!").waitFor();
  // The page names the purchase a moment later. From then on nobody needs to stay.
  await page.waitForTimeout(500);
  await back.click();
  await app.sees("12 ETH", "+2 ETH");
});
