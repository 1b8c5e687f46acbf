import { expect, test } from "./fixtures";

const SAND = "0x0100000000000000000000000000000000000002";

test("a token is switched off and on, and added by its address after a warning", async ({ app, chain, page }) => {
  await app.createsWallet();
  await app.taps("Add token");
  await page.getByPlaceholder("Enter asset name").fill("busd");
  const token = page.getByRole("switch", { name: /BUSD BEP20/ });
  await token.click();
  await expect(token).not.toBeChecked();
  await token.click();
  await expect(token).toBeChecked();

  await app.taps("Import token");
  const address = page.getByPlaceholder("Address");
  await address.fill(SAND);
  await app.sees("Your token was not found on CoinMarketcap.");
  await app.button("Cancel").click();
  await expect(address).toHaveValue("");
  // The list that the warning comes from takes its time, and nobody is quicker than that.
  await chain.weather({ troubles: [{ path: "coins/", how: "slow" }] });
  await address.fill(SAND);
  await app.sees("SAND", "18");
  await expect(app.button("Import")).toBeDisabled();
  await app.sees("Your token was not found on CoinMarketcap.");
  await app.button("Done").click();
  await app.button("Import").click();
  await app.sees("Total wallet value", "0 SAND");
});
