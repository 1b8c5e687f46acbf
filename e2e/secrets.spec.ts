import { pbkdf2Sync } from "node:crypto";
import { HDKey } from "@scure/bip32";
import { generateMnemonic, mnemonicToEntropy, mnemonicToSeedSync } from "@scure/bip39";
import { wordlist } from "@scure/bip39/wordlists/english";
import { expect, test } from "./fixtures";
import { watchForLeaks } from "./leaks";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

test("phrases, keys, PINs and passwords never leave the secure store", async ({ app, page }) => {
  const findLeaks = watchForLeaks(page);
  const phrase = generateMnemonic(wordlist);
  const seed = mnemonicToSeedSync(phrase);
  const keyAt = (path: string) => HDKey.fromMasterSeed(seed).derive(path).privateKey ?? "";
  const secrets = {
    phrase,
    seed,
    key: keyAt("m/44'/60'/0'/0/0"),
    "Tron key": keyAt("m/44'/195'/0'/0/0"),
    "Substrate secret": pbkdf2Sync(mnemonicToEntropy(phrase, wordlist), "mnemonic", 2048, 32, "sha512"),
    PIN: "246810",
    "new PIN": "975318",
    "cloud password": "Kestrel7!tide",
  };

  await app.open();
  await app.taps("Get started");
  await app.importsWallet(phrase);
  await app.finishesSetup();

  // A payment.
  await app.opensSending("10 ETH");
  await app.pastesReceiver(`0x${"00".repeat(19)}aa`);
  await app.typesAmount("0.5");
  await app.button("Send").click();
  await app.button("Confirm").click();
  await app.typesPin();
  await app.sees("Sent ETH");

  // A wallet that the app has made: its phrase is read, and a copy goes into the cloud.
  await app.open();
  await app.typesPin();
  await app.taps("Settings");
  await app.taps("Wallets");
  await app.taps("Add wallet");
  await app.taps("Create new Tazmi wallet");
  await app.taps("Finish");
  const opensWallet = async () => {
    await app.taps("Main wallet 2");
    await app.button("Settings: Main wallet 2").click();
  };
  await opensWallet();
  await app.taps("Google Drive");
  await app.typesPin();
  await app.taps("Done");
  await page.getByPlaceholder("Password").fill(secrets["cloud password"]);
  await app.taps("Set password");
  await app.sees("Backup wallet success");
  await app.taps("Done");
  await app.taps("Show seed phrase");
  await app.typesPin();
  await app.taps("View");
  const words = page.getByText(/^\d\d\.$/).locator("xpath=following-sibling::*");
  await expect(words).toHaveCount(12);
  await expect(words.first()).not.toHaveText("••••••");
  const created = (await words.allTextContents()).join(" ");

  // Another PIN, and a login with it.
  await app.open("ChangePincode");
  for (const title of ["Change passcode", "Confirm passcode"]) {
    await app.sees(title);
    await app.typesPin(secrets["new PIN"]);
  }
  await app.sees("Total wallet value");
  await app.open();
  const login = page.waitForResponse(/oauth2.token/);
  await app.typesPin();
  await app.sees("Wrong passcode, try again!");
  await app.typesPin(secrets["new PIN"]);
  expect((await login).ok()).toBe(true);
  await app.sees("Total wallet value");

  const all = { ...secrets, created };
  expect(await findLeaks(all)).toEqual([]);
  // The search finds what is there.
  const leaked = Object.entries(all).map(([name, secret]) => `${name}: ${Buffer.from(secret).toString("base64")}`);
  await page.evaluate((texts) => localStorage.setItem("leaked", texts.join()), leaked);
  expect(await findLeaks(all)).toEqual(Object.keys(all));
});

test("a phrase or key that lands in the wrong field stays on the device, and its owner reads why", async ({
  app,
  page,
}) => {
  const findLeaks = watchForLeaks(page);
  const phrase = generateMnemonic(wordlist);
  const key = Buffer.from(HDKey.fromMasterSeed(mnemonicToSeedSync(phrase)).privateKey ?? "").toString("hex");
  const secrets = { phrase, key, "phrase with dots": phrase.replaceAll(" ", ".") };
  const refusal = page.getByText("This looks like a recovery phrase").filter({ visible: true }).first();

  await app.createsWallet();
  const fields: [screen: string, button: string, isSaid: boolean][] = [
    ["SelectReceiveToken", "", true],
    ["SearchToken", "", true],
    ["Referral", "Confirm", true],
    ["NFTImportScreen", "Import", true],
    ["AddNewToken", "", false],
    ["ActiveCode", "", false],
    ["EvmSwapAndCrosschain", "", false],
    ["Contact", "", false],
  ];
  for (const [screen, button, isSaid] of fields) {
    await app.open(screen);
    for (const secret of [phrase, key]) {
      for (const field of await page.getByRole("textbox").all()) {
        await field.fill(secret);
        await field.press("Enter");
      }
      if (screen === "NFTImportScreen") await page.getByPlaceholder("Contract address").fill(`0x${"aa".repeat(20)}`);
      if (button) await app.taps(button);
      if (isSaid) await expect(refusal).toBeVisible();
      else await page.waitForTimeout(500);
    }
  }

  const address = page.getByPlaceholder("Search D-Apps/Urls");
  for (const typed of [
    phrase,
    secrets["phrase with dots"],
    `https://search.example/?q=${encodeURIComponent(phrase)}`,
  ]) {
    await app.open("SearchWeb");
    await address.fill(typed);
    await address.press("Enter");
    await expect(refusal).toBeVisible();
  }
  await app.open("SearchWeb");
  await address.fill(key);
  await address.press("Enter");
  await app.sees("Is this a private key?");
  await app.taps("Cancel");
  expect(await findLeaks(secrets)).toEqual([]);

  // It may have been the hash of a transaction.
  await address.fill(key);
  await address.press("Enter");
  await app.taps("Search");
  await expect.poll(() => findLeaks(secrets)).toEqual(["key"]);
});
