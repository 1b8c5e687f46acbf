import { erc20Abi, type Hex } from "viem";
import { english, generateMnemonic } from "viem/accounts";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

test("an airdrop code pays once", async ({ app, chain, page }) => {
  await app.open();
  await app.taps("Get started");
  await app.importsWallet(generateMnemonic(english));
  await app.finishesSetup();
  const [{ address }] = JSON.parse((await storedTexts(page)).listWallet ?? "[]") as [{ address: Hex }];
  const token = { address: SANDBOX_CONTRACTS.VYN_TOKEN_BSC as Hex, abi: erc20Abi };
  const held = () => chain.node(56).readContract({ ...token, functionName: "balanceOf", args: [address] });
  const before = await held();

  await app.taps("Settings");
  await app.taps("Airdrop code");
  const submits = async (code: string) => {
    await page.getByPlaceholder("Airdrop code").fill(code);
    await app.button("Submit").click();
  };
  await submits("WINTE");
  await app.sees("Airdrop code is invalid");
  await submits("WINTER");
  await app.sees("Please double-check the airdrop code");
  await app.taps("OK");
  await submits("SUMMER");
  await app.sees("You got 25 VYN and 1 BNB");
  expect((await held()) - before).toBeGreaterThanOrEqual(25n * 10n ** 18n);
  await app.taps("OK");
  await app.sees("Total wallet value");

  await app.taps("Settings");
  await app.taps("Airdrop code");
  await submits("SUMMER");
  await app.sees("Please double-check the airdrop code");
});
