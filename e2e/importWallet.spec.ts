import { english, generateMnemonic, mnemonicToAccount } from "viem/accounts";
import { test } from "./fixtures";

const phrase = `${"abandon ".repeat(11)}about`;

test("a wallet comes back from the cloud after everything on the device was erased", { tag: "@ios" }, async ({
  app,
  page,
  platform,
}) => {
  await app.open();
  await app.taps("Get started");
  await app.importsWallet(phrase.replace("about", "abandon"));
  await app.sees("Word phrase Error");
  await app.taps("Try again");
  await page.getByPlaceholder("Seed phrase").fill(`  ${phrase.toUpperCase()}\n`);
  await page.getByPlaceholder("Wallet name").fill("Savings");
  await page.getByRole("button", { name: "Import wallet" }).click();
  await app.finishesSetup();

  await app.opensWalletSettings("Savings");
  await app.taps(platform === "ios" ? "Icloud" : "Google Drive");
  await app.typesPin();
  await app.taps("Done");
  const password = page.getByPlaceholder("Password");
  await password.fill("Passw0rd!");
  await app.taps("Set password");
  await app.sees("Backup wallet success");

  await app.reload();
  await app.taps("Restore Wallet");
  await app.taps("OK");
  await app.taps("I already have a wallet");
  await app.taps("Cloud Backup");
  await app.taps("Savings");
  await password.fill("Passw0rd?");
  await app.taps("Import Wallet");
  await app.sees("Restore wallet from cloud error");
  await app.taps("Done");
  await password.fill("Passw0rd!");
  await app.taps("Import Wallet");
  await app.finishesSetup();
  // Money may lie on any of its chains, the ones that a new wallet hides included.
  await app.sees("Savings", "Polygon Main Network");
});

test("a token that a wallet brings along is shown, also when the app is closed before anybody has looked for it", async ({
  app,
  chain,
  page,
}) => {
  const own = generateMnemonic(english);
  await chain.holds(mnemonicToAccount(own).address, "0x514910771AF9Ca656af840dff83E8264EcF986CA", 5n * 10n ** 18n);
  await chain.weather({ troubles: [{ path: "indexer/", how: "slow" }] });
  await app.open();
  await app.taps("Get started");
  await app.importsWallet(own);
  await app.finishesSetup();
  await page.reload();
  await chain.weather({});
  await app.typesPin();
  await app.sees("5 LINK");
});
