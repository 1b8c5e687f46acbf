import { expect, test } from "./fixtures";

test("coins and tokens of other chains show once their chains are switched on, and stay while those are down", async ({
  app,
  chain,
  page,
}) => {
  await app.createsWallet();
  const ethereum = page.getByRole("button", { name: /^Ethereum .* ETH\b/ });
  await expect(ethereum).toBeVisible();
  await app.switchesChains("Cardano", "Tron", "Ethereum");
  const holdings = ["100 ADA", "1,000 TRX", "1,000 USDD"];
  await app.sees(...holdings);
  await expect(ethereum).toBeHidden();
  await app.switchesChains("Ethereum");
  await expect(ethereum.locator("img").first()).toHaveCSS("opacity", "1");

  await chain.weather({ troubles: ["rpc/-1", "rpc/-3"].map((path) => ({ path, how: "down" })) });
  await app.reload();
  await app.typesPin();
  await app.sees(...holdings);
});
