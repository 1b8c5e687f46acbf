import { expect, test } from "./fixtures";

const SAND = "0x0100000000000000000000000000000000000002";

test("a token is switched off and on, and added by its address after a warning", async ({ app, chain, page }) => {
  await app.createsWallet();
  await app.taps("Add token");
  // Whoever switches the wrong one off still has it under the finger.
  const topmost = page.getByRole("switch").filter({ hasText: /\w/ }).first();
  const name = (await topmost.textContent()) ?? "";
  for (const checked of [false, true]) {
    await topmost.click();
    await expect(topmost).toBeChecked({ checked });
    await expect(topmost).toHaveText(name);
  }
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

test("a token is added on a chain that the wallet hides, and both are shown", async ({ app, page }) => {
  await app.createsWallet();
  await app.taps("Add token");
  await app.taps("Import token");
  await page.getByPlaceholder("Address").fill("0x53E0bca35eC356BD5ddDFebbD1Fc0fD03FaBad39");
  await app.sees("Not found any token associated with this address");
  await app.taps("Ethereum Main Network");
  await app.taps("Polygon Main Network");
  await app.taps("Done");
  await app.taps("Import");
  await app.sees("Polygon Main Network", "0 LINK");
});
