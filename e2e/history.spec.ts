import type { Hex } from "viem";
import { expect, test } from "./fixtures";

test("an asset's history tells of every payment, back to the first one", async ({ app, chain, page }) => {
  await app.createsWallet();
  await app.taps("10 ETH");
  await app.sees("History", "Confirmed");
  await app.taps("Received ETH");
  await app.sees("Transaction details");
  await expect(page.getByText("32,000 $").last()).toBeVisible();
  await expect(page.getByText(/^0\.0000\d+ ETH$/)).toBeVisible();
  const wallet = (await page
    .getByText(/^0x[\da-f]{40}$/i)
    .last()
    .textContent()) as Hex;

  const amounts = Array.from({ length: 24 }, (_, at) => `${at + 1}.5`);
  await chain.pays(wallet, amounts, 56);
  const back = page.getByRole("button", { name: "Back" }).last();
  await back.click();
  await expect(page.getByText("Transaction details")).toBeHidden();
  await back.click();
  await app.taps("322 BNB");
  await app.sees("+24.5 BNB");
  // Whoever waits right there for money sees it arrive.
  await chain.pays(wallet, ["25.5"], 56);
  await app.sees("+25.5 BNB");

  // Only the rows in view exist.
  const rows = page.getByText(/^\+[\d.]+ BNB$/);
  const seen = new Set<string>();
  const all = new Set([...amounts, "25.5", "10"].map((amount) => `+${amount} BNB`));
  await page.mouse.move(180, 600);
  await expect(async () => {
    for (const amount of await rows.allTextContents()) seen.add(amount);
    await page.mouse.wheel(0, 300);
    expect(seen).toEqual(all);
  }).toPass({ intervals: [100] });

  // Whoever comes back from a payment stands where they were.
  const first = page.getByText("+10 BNB");
  await first.click();
  await app.sees("Transaction details");
  await expect(first).toBeHidden();
  await back.click();
  await expect(first).toBeInViewport();
});
