import type { Hex } from "viem";
import { abiERC20 } from "~/core/abis";
import { openDapp } from "./dappOutside";
import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
const STAND = "0x4800000000000000000000000000000000000077";

test("what a dapp was allowed is found, and taken back on the chain with one tap", async ({ app, chain, page }) => {
  const site = page.frameLocator("iframe");
  await app.createsWallet();
  const [{ address }] = JSON.parse((await storedTexts(page)).listWallet ?? "[]") as [{ address: Hex }];
  const allowance = () =>
    chain.node().readContract({ address: USDT, abi: abiERC20, functionName: "allowance", args: [address, STAND] });

  await app.taps("Browser");
  await app.taps("Lemonade Stand");
  await site.getByRole("button", { name: "Connect wallet" }).click();
  await app.taps("Connect");
  await expect(site.getByText("Ethereum", { exact: true })).toBeVisible();
  await site.getByRole("button", { name: "Ethereum" }).click();
  await site.getByRole("button", { name: "Allow" }).click();
  await app.taps("Approve");
  await expect(site.getByText("Your tab is open.")).toBeVisible();
  expect(await allowance()).toBe(10_000_000n);

  await app.taps("Close");
  await app.taps("Settings");
  await app.taps("Permissions");
  await app.sees("Lemonade Stand", "lemonade.localhost");
  await page.getByRole("tab", { name: "Revoke" }).click();
  await app.sees("Limited 10 USDT", "Allowance to 0x4800...000077");
  await app.taps("Revoke USDT");
  await app.sees(address, STAND);
  // The node drops it, and the app ends: whoever comes back finds it under way, and does not pay a second time.
  const answer = { result: `0x${"ab".repeat(32)}` };
  await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_sendRaw", how: "pretends", answer }] });
  const sent = page.waitForRequest((request) => request.postData()?.includes("eth_sendRaw") ?? false);
  await app.taps("Confirm");
  await sent;
  await app.reload();
  await app.typesPin();
  await app.taps("Settings");
  await app.taps("Permissions");
  await page.getByRole("tab", { name: "Revoke" }).click();
  await app.sees("Limited 10 USDT");
  await expect(app.button("Revoke USDT")).toBeHidden();
  await chain.weather({});
  await app.isTold("Revoked successfully");
  await app.sees("No allowances yet");
  expect(await allowance()).toBe(0n);
  expect(await chain.node().getTransactionCount({ address })).toBe(2);

  await page.getByRole("tab", { name: "Connected apps" }).click();
  await app.taps("Disconnect lemonade.localhost");
  await app.sees("No connected applications yet");
  await app.taps("Back");
  await app.taps("Browser");
  await app.taps("Lemonade Stand");
  await expect(site.getByRole("button", { name: "Connect wallet" })).toBeVisible();
});

test.describe(() => {
  test.use({ permissions: ["clipboard-read", "clipboard-write"] });

  test("a dapp outside hears that it was disconnected", async ({ app, page }) => {
    const dapp = await openDapp();
    await app.createsWallet();
    await app.taps("Settings");
    await app.taps("WalletConnect");
    await page.evaluate((text) => navigator.clipboard.writeText(text), dapp.uri);
    await app.taps("Paste link");
    // By its whole name: the row that led here has it in its own.
    await app.tapsOn(app.button("Connect"));
    await dapp.session;
    const ended = new Promise((done) => dapp.client.once("session_delete", done));
    await app.sees("tea.example");
    await app.taps("Back");
    await app.taps("Permissions");
    await app.taps("Disconnect all");
    await app.taps("OK");
    await app.sees("No connected applications yet");
    await ended;
  });
});
