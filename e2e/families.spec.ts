import { generateMnemonic } from "@scure/bip39";
import { wordlist } from "@scure/bip39/wordlists/english";
import { App } from "./app";
import { expect, test } from "./fixtures";
import { newFriend } from "./friends";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

/** From the introduction to the Wallet tab, where a chain has been switched on. */
async function begins(app: App, phrase: string, chain: string) {
  await app.open();
  await app.taps("Get started");
  await app.importsWallet(phrase);
  await app.finishesSetup();
  await app.switchesOn(chain);
}

/** Opens a chain's coin on the Wallet tab. Its header and its buttons have names of their own. */
const opens = (app: App, chain: string, coin: string) =>
  app.tapsOn(app.page.getByRole("button", { name: new RegExp(`^${chain} .* ${coin}\\b`) }));

const newPhrase = () => generateMnemonic(wordlist);

const families = [
  { chainId: -1, name: "Tron", coin: "TRX", decimals: 6 },
  { chainId: -2, name: "Solana", coin: "SOL", decimals: 9 },
  { chainId: -3, name: "Cardano", coin: "ADA", decimals: 6 },
  { chainId: -4, name: "Polkadot", coin: "DOT", decimals: 10 },
];

for (const { chainId, name, coin, decimals } of families) {
  test(`${name}: somebody is paid, pays, and sees the same on another device`, async ({
    app,
    browser,
    chain,
    contextOptions,
  }) => {
    const [phrase, friend] = [newPhrase(), newFriend(chainId)];
    await begins(app, phrase, name);
    await opens(app, name, coin);
    await app.sees("History", `Received ${coin}`, "Confirmed");

    await app.button("Send").click();
    await app.pastesReceiver(friend);
    await app.typesAmount("1.5");
    await app.confirmsPayment();
    await app.sees(`Sent ${coin}`, `-1.5 ${coin}`);
    await app.taps(`Sent ${coin}`);
    await app.sees("Transaction details", friend, "Confirmed");
    expect(await chain.holdings(friend, chainId)).toBe(15n * 10n ** BigInt(decimals - 1));

    const other = new App(await (await browser.newContext(contextOptions)).newPage());
    await begins(other, phrase, name);
    await opens(other, name, coin);
    await other.sees(`Sent ${coin}`, `-1.5 ${coin}`, `Received ${coin}`);
  });
}
