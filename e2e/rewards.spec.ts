import { erc20Abi, type Hex } from "viem";
import { App } from "./app";
import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

const BUSD = "0xe9e7CEA3DedcA5984780Bafc599bD69ADd087D56";

test("friends invite each other by code and by link, and claim their rewards on the chain", async ({
  app,
  browser,
  chain,
  page,
}) => {
  await app.createsWallet();
  const [{ address }] = JSON.parse((await storedTexts(page)).listWallet ?? "[]") as [{ address: Hex }];
  const held = () =>
    chain.node(56).readContract({ address: BUSD, abi: erc20Abi, functionName: "balanceOf", args: [address] });

  await app.taps("Reward");
  await app.sees("please enter referral code");
  await page.getByPlaceholder("Referral code").fill("sandy");
  await app.taps("Confirm");
  await app.sees("Invalid referral code");
  await page.getByPlaceholder("Referral code").fill("SANDY");
  await app.taps("Confirm");
  await app.sees("Total claimable rewards", "48,250.75 USD", "Invited valid friend", "+1.5 BUSD");

  await app.button("Claim rewards").dblclick();
  await app.sees("Claim confirm", address);
  await app.taps("Confirm");
  await app.sees("0 BUSD");
  expect(await held()).toBeGreaterThan(13n * 10n ** 18n);
  await page.getByRole("tab", { name: "Claim History" }).click();
  await expect(app.button("Completed")).toBeVisible();

  await app.taps("Invite friends");
  await app.taps("QR code");
  const link = await page.getByRole("img", { name: "https://" }).getAttribute("aria-label");

  const device = await (await browser.newContext()).newPage();
  const friend = new App(device);
  await friend.open();
  await device.evaluate((detail) => dispatchEvent(new CustomEvent("link", { detail })), link);
  // The app keeps the code until there is a wallet. A start that comes sooner would find none.
  await expect.poll(async () => Object.keys(await storedTexts(device))).toContain("referral");
  await friend.createsWallet();
  await friend.taps("Reward");
  await friend.sees("Total claimable rewards", "Invited valid friend");
  await device.close();

  await app.taps("Back");
  await app.sees("1.5 BUSD");
  await page.getByRole("tab", { name: "Rewards" }).click();
  await expect(page.getByText(/^(Invited valid friend|Friend swapped)$/).first()).toHaveText("Invited valid friend");
});

test("a claim that is under way when the app ends is paid for once", async ({ app, chain, page }) => {
  await app.createsWallet();
  const [{ address }] = JSON.parse((await storedTexts(page)).listWallet ?? "[]") as [{ address: Hex }];
  await app.taps("Reward");
  await page.getByPlaceholder("Referral code").fill("SANDY");
  await app.taps("Confirm");
  await app.sees("Total claimable rewards");
  await app.taps("Claim rewards");
  await app.sees("Claim confirm");
  const answer = { result: `0x${"ab".repeat(32)}` };
  await chain.weather({ troubles: [{ path: "rpc/56", containing: "eth_sendRaw", how: "pretends", answer }] });
  const sent = page.waitForRequest((request) => request.postData()?.includes("eth_sendRaw") ?? false);
  await app.taps("Confirm");
  await sent;
  await app.reload();
  await app.typesPin();

  // The service does not know of it yet, and offers the ticket again.
  await app.taps("Reward");
  await page.getByRole("tab", { name: "Claim History" }).click();
  await app.button("Claim").click();
  await app.sees("Claim confirm");
  await app.taps("Confirm");
  await chain.weather({});
  await app.isTold("Successful reward claim");
  expect(await chain.node(56).getTransactionCount({ address })).toBe(1);
});
