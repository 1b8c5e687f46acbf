import { ChainId } from "~/core/chainIds";
import { expect, test } from "./fixtures";
import { goesHome, newAddress, pays } from "./paying";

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

test.describe(() => {
  test.use({ permissions: ["clipboard-read", "clipboard-write"] });

  test("payments arrive on chains with a number or an explorer of another kind, and on the test network", async ({
    app,
    chain,
  }) => {
    const paysOn = async (chainId: number, name: string, coin: string) => {
      const friend = newAddress();
      await app.opensCoin(name, coin);
      await app.sees(`Received ${coin}`);
      await app.tapsOn(app.button("Send"));
      await pays(app, "1.5", friend);
      await app.sees(`Sent ${coin}`, `-1.5 ${coin}`, `8.5 ${coin}`);
      await expect.poll(() => chain.balance(friend, chainId)).toBe("1.5");
      await goesHome(app);
    };
    await app.createsWallet();
    await app.switchesChains("Blast", "zkSync", "Ethereum", "BNB");
    await paysOn(ChainId.BLAST, "Blast", "ETH");
    await paysOn(ChainId.ZKSYNC, "zkSync", "ETH");
    await app.turnsToTestNetwork();
    await app.sees("1,000 TEST");
    await paysOn(ChainId.BSCTESTNET, "BNB Chain Testnet", "BNB");
  });
});
