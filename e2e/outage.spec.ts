import { opensDapp, pageIn } from "./dappPage";
import { expect, test } from "./fixtures";
import { begins, goesHome, newAddress, pays } from "./paying";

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

test.describe(() => {
  test.use({ permissions: ["clipboard-read", "clipboard-write"] });

  test("whatever ordinary nodes do, a payment, a claim and an approval go out at the first press, and end", async ({
    app,
    chain,
    page,
  }) => {
    const friend = newAddress();
    await begins(app);
    const [own, second, third] = ["rpc/56", "rpc/56~second", "rpc/56~public"] as const;

    // Nobody can confirm what the own node says but one that has stopped.
    await chain.weather({
      troubles: [
        { path: second, how: "stopped" },
        { path: third, how: "down" },
        { path: "explorer/56", how: "lacks" },
      ],
    });
    await app.opensSending("10 BNB");
    await pays(app, "1.5", friend);
    await app.sees("Sent BNB", "8.5 BNB");
    await expect(page.getByText("Pending")).toBeHidden();
    expect(await chain.balance(friend, 56)).toBe("1.5");
    await goesHome(app);

    // The own node wants ten times the others' price.
    await chain.weather({ troubles: [{ path: own, alone: true, how: "dear" }] });
    await app.taps("Reward");
    await page.getByPlaceholder("Referral code").fill("SANDY");
    await app.taps("Confirm");
    await app.taps("Claim rewards");
    await app.sees("Claim confirm");
    await app.taps("Confirm");
    await expect(page.getByText("0 BUSD", { exact: true })).toBeVisible();

    // Both of the maker's nodes are down.
    await chain.weather({
      troubles: [
        { path: own, alone: true, how: "down" },
        { path: second, how: "down" },
      ],
    });
    await opensDapp(app, "lemonade");
    const stand = pageIn(page);
    await stand.getByRole("button", { name: "Connect wallet" }).click();
    await app.button("Connect").click();
    await stand.getByRole("button", { name: "BNB Chain" }).click();
    await stand.getByRole("button", { name: "Allow" }).click();
    await app.button("Approve").click();
    await expect(stand.getByText("Your tab is open")).toBeVisible();
  });
});
