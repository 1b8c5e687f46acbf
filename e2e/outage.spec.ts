import { expect, test } from "./fixtures";

test("a chain that is down keeps its balances, says so and comes back by itself", async ({ app, chain, page }) => {
  await app.createsWallet();
  await app.sees("10 ETH", "10 BNB");
  await chain.weather({ troubles: [{ path: "rpc/56", how: "down" }] });
  const tab = (name: string) => page.getByRole("navigation").getByRole("button", { name });
  await tab("Settings").click();
  // For a moment the last answer is fresh enough.
  await page.waitForTimeout(2000);
  await tab("Wallet").click();
  await app.sees("last known balances", "10 BNB");
  await chain.weather({});
  await expect(page.getByText("last known balances")).toBeHidden();
  await app.sees("10 BNB");
});
