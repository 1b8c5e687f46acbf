import type { Hex } from "viem";
import { sandboxDapp } from "~/platform/config/sandbox";
import { expect, test } from "./fixtures";

const STAND = "0x4800000000000000000000000000000000000077";

test("the lemonade stand in a tab of its own connects by a picture of its code", async ({
  app,
  chain,
  page,
  context,
}) => {
  await app.createsWallet();
  const stand = await context.newPage();
  const press = (name: string) => stand.getByRole("button", { name }).click();
  await stand.goto(sandboxDapp("lemonade"));
  await press("Connect over WalletConnect");
  const saving = stand.waitForEvent("download");
  await press("Save picture");
  const picture = await (await saving).path();

  await page.bringToFront();
  await app.button("Settings").click();
  await app.taps("WalletConnect");
  await app.taps("New connection");
  const choosing = page.waitForEvent("filechooser");
  await app.taps("Choose QR from the gallery");
  await (await choosing).setFiles(picture);
  await app.sees("Lemonade Stand", "lemonade.localhost", "wants to connect to your wallet");
  await app.button("Connect").click();
  await expect(stand.getByText("10 ETH")).toBeVisible();

  await press("Sign");
  await app.sees("Best lemonade in town");
  await app.taps("Confirm");
  await expect(stand.getByText("Thank you! Your signature: 0x")).toBeVisible();
  await press("Order");
  await app.sees("More ice");
  await app.taps("Cancel");
  await expect(stand.getByText("Maybe later?")).toBeVisible();

  await press("BNB Chain");
  await expect(stand.getByText("10 BNB")).toBeVisible();
  await press("Buy");
  await app.sees("0.01 BNB", STAND, "BNB Main Network");
  await app.taps("Confirm");
  await expect(stand.getByText("Enjoy your lemonade")).toBeVisible();
  expect(await chain.balance(STAND as Hex, 56)).not.toBe("0");

  // Loaded anew it still knows its guest, until the guest leaves.
  await stand.reload();
  await press("Disconnect");
  await expect(stand.getByRole("button", { name: "Connect over WalletConnect" })).toBeVisible();
  await expect(page.getByText("Lemonade Stand")).toHaveCount(0);
});
