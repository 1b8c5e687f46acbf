import { sha256 } from "@noble/hashes/sha2.js";
import { hex } from "@scure/base";
import { generateMnemonic } from "@scure/bip39";
import { wordlist } from "@scure/bip39/wordlists/english";
import { mnemonicToAccount } from "viem/accounts";
import { encryptMessage } from "~/keys/cipher";
import { App } from "./app";
import { test } from "./fixtures";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const WORDS = "For the tickets. Bring popcorn!";

async function begins(app: App, phrase: string) {
  await app.open();
  await app.taps("Get started");
  await app.importsWallet(phrase);
  await app.finishesSetup();
}

test("the words that were sent along with a payment are read at both ends", async ({
  app,
  browser,
  chain,
  contextOptions,
  page,
}) => {
  const phrases = [generateMnemonic(wordlist), generateMnemonic(wordlist)] as const;
  const [sender, receiver] = phrases.map((phrase) => mnemonicToAccount(phrase).address) as [string, string];
  await begins(app, phrases[0]);
  await app.opensSending("10 ETH");
  await app.pastesReceiver(receiver);
  await app.typesAmount("1.5");
  await app.confirmsPayment();
  await app.taps("Sent ETH");
  await app.sees("Transaction details", "Confirmed");
  await page.getByRole("button", { name: /: View on explorer$/ }).click();
  const hash = (await page.evaluate(() => navigator.clipboard.readText())).split("/").at(-1) ?? "";

  const ends = [sender.toLowerCase(), receiver.toLowerCase()];
  const passphrase = hex.encode(sha256(`tazmi${ends.join("")}`));
  const [from, to] = ends as [string, string];
  await chain.remembers(1, { hash, content: encryptMessage(WORDS, passphrase), sender: from, receiver: to });
  await app.button("Back").click();
  await app.taps("Sent ETH");
  await app.sees("Memo", WORDS);

  const friend = new App(await (await browser.newContext(contextOptions)).newPage());
  await begins(friend, phrases[1]);
  await friend.opensCoin("Ethereum", "ETH");
  await friend.taps("+1.5 ETH");
  await friend.sees("Memo", WORDS);
});
