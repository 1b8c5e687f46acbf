import { pageIn } from "./dappPage";
import { expect, test } from "./fixtures";

test("the maker's news name the wallet, come page by page, and can be asked for again", async ({
  app,
  chain,
  page,
}) => {
  await app.createsWallet();
  await chain.weather({ troubles: [{ path: "gateway/r7q/", how: "down" }] });
  await app.button("Notification").click();
  await app.sees("This could not be loaded");
  await chain.weather({});
  await app.taps("Try again");
  await app.sees("Welcome, Main wallet", "Swap at the best price");
  await expect(page.getByRole("link")).toHaveCount(2);
  await page.getByText("Welcome, Main wallet").hover();
  const fails = page.waitForResponse(/page=2/);
  await chain.weather({ troubles: [{ path: "gateway/r7q/", how: "down" }] });
  await page.mouse.wheel(0, 5000);
  await fails;
  await chain.weather({});
  for (const way of [-5000, 5000, 5000]) {
    await page.waitForTimeout(500);
    await page.mouse.wheel(0, way);
  }
  await app.sees("New in version 3. Update when you like.");

  await page.getByRole("link", { name: "Thirsty?" }).click();
  await expect(pageIn(page).getByRole("heading", { name: "Lemonade Stand" })).toBeVisible();
});
