import { ed25519 } from "@noble/curves/ed25519.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { base58 } from "@scure/base";
import { generateMnemonic } from "@scure/bip39";
import { wordlist } from "@scure/bip39/wordlists/english";
import type { Trouble } from "../sandbox/weather";
import { App } from "./app";
import { expect, test } from "./fixtures";
import { newFriend, tronAddress } from "./newAddresses";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const newPhrase = () => generateMnemonic(wordlist);

interface Family {
  chainId: number;
  /** The beginning of the chain's name. */
  name: string;
  coin: string;
  decimals: number;
  isOnTestNetwork?: boolean;
  /** How the app hands a signed payment to a node. */
  broadcast: { path: string; containing?: string };
  /** How a node says that it will never take a payment. */
  refusal: Trouble["answer"];
}

const badSignature = {
  error: { code: 1010, message: "Invalid Transaction", data: "Transaction has a bad signature" },
};

const families: Family[] = [
  {
    chainId: -1,
    name: "Tron",
    coin: "TRX",
    decimals: 6,
    broadcast: { path: "rpc/-1/wallet/broadcasttransaction" },
    refusal: { status: 200, body: { code: "SIGERROR", message: "" } },
  },
  {
    chainId: -2,
    name: "Solana",
    coin: "SOL",
    decimals: 9,
    broadcast: { path: "rpc/-2", containing: "sendTransaction" },
    refusal: { error: { code: -32003, message: "Transaction signature verification failure" } },
  },
  {
    chainId: -3,
    name: "Cardano",
    coin: "ADA",
    decimals: 6,
    broadcast: { path: "rpc/-3/tx/submit" },
    refusal: { status: 400, body: { message: "transaction submit error FeeTooSmallUTxO" } },
  },
  {
    chainId: -4,
    name: "Polkadot",
    coin: "DOT",
    decimals: 10,
    broadcast: { path: "rpc/-4", containing: "author_submitExtrinsic" },
    refusal: badSignature,
  },
  {
    chainId: 0,
    name: "VYN",
    coin: "VL0",
    decimals: 18,
    isOnTestNetwork: true,
    broadcast: { path: "rpc/0", containing: "author_submitExtrinsic" },
    refusal: badSignature,
  },
];

/** From the introduction to the Wallet tab, where a chain has been switched on. */
async function begins(app: App, phrase: string, { name, isOnTestNetwork }: Pick<Family, "name" | "isOnTestNetwork">) {
  await app.open();
  await app.taps("Get started");
  await app.importsWallet(phrase);
  await app.finishesSetup();
  if (isOnTestNetwork) await app.turnsToTestNetwork();
  await app.switchesChains(name);
}

for (const family of families) {
  const { chainId, name, coin, decimals, broadcast, refusal } = family;
  const paid = (payments: bigint) => payments * 15n * 10n ** BigInt(decimals - 1);
  test(`${name}: payments are made once over nodes that fail and lie, and show on another device`, async ({
    app,
    browser,
    chain,
    contextOptions,
    page,
  }) => {
    const [phrase, friend] = [newPhrase(), newFriend(chainId)];
    await begins(app, phrase, family);
    await app.opensCoin(name, coin);
    await app.sees("History", `Received ${coin}`, "Confirmed");

    await chain.weather({ troubles: [{ path: `rpc/${chainId}`, how: "wrong" }] });
    await app.button("Send").click();
    // Only the VYN chain's field takes the keyboard.
    if (name === "VYN") await page.getByPlaceholder("Address").fill(friend);
    else await app.pastesReceiver(friend);
    await app.typesAmount("1.5");
    await app.button("Send").click();
    await app.sees("Nothing was sent");
    await app.button("Done").click();

    await chain.weather({ troubles: [{ ...broadcast, how: "lies", answer: refusal }] });
    await app.confirmsPayment();
    await app.sees("Your transaction was not completed");
    await app.button("Done").click();
    await chain.weather({});
    await expect.poll(() => chain.holdings(friend, chainId)).toBe(paid(1n));
    await app.confirmsPayment();
    await app.sees("an earlier one to this address has arrived after all");
    await app.button("Done").click();

    await chain.weather({ troubles: [{ ...broadcast, how: "lost" }] });
    await app.confirmsPayment();
    await app.sees(`Sent ${coin}`, `-1.5 ${coin}`);
    await chain.weather({});
    await app.taps(`Sent ${coin}`);
    await app.sees("Transaction details", friend, "Confirmed");
    await expect.poll(() => chain.holdings(friend, chainId)).toBe(paid(2n));

    const other = new App(await (await browser.newContext(contextOptions)).newPage());
    await begins(other, phrase, family);
    await other.opensCoin(name, coin);
    await other.sees(`Sent ${coin}`, `-1.5 ${coin}`, `Received ${coin}`);
  });
}

test("a node of Tron that puts itself in the receiver's place gets nothing", async ({ app, chain, page }) => {
  const [friend, thief] = [newFriend(-1), newFriend(-1)];
  await begins(app, newPhrase(), { name: "Tron" });
  await app.opensCoin("Tron", "TRX");
  await app.sees("Received TRX");
  await app.button("Send").click();
  await app.pastesReceiver(friend);
  await app.typesAmount("5");
  await page.route("**/wallet/createtransaction", (route) =>
    route.continue({ postData: { ...route.request().postDataJSON(), to_address: thief } }),
  );
  await app.confirmsPayment();
  await app.sees("Your transaction was not completed");
  for (const account of [friend, thief]) expect(await chain.holdings(account, -1)).toBe(0n);
});

const keyOf = (name: string) => sha256(new TextEncoder().encode(name));

interface TokenChain {
  chainId: number;
  name: string;
  /** Of Sand Dollars. */
  address: string;
  /** Makes a payment cost many times as much. */
  dearer: Trouble;
}

const tokenChains: TokenChain[] = [
  {
    chainId: -1,
    name: "Tron",
    address: tronAddress(new Uint8Array(20).fill(0x5a)),
    dearer: {
      path: "rpc/-1/wallet/triggerconstantcontract",
      containing: "transfer(",
      how: "lies",
      answer: { status: 200, body: { energy_used: 146_500, transaction: { raw_data_hex: "00" } } },
    },
  },
  {
    chainId: -2,
    name: "Solana",
    address: base58.encode(ed25519.getPublicKey(keyOf("Sand Dollar"))),
    dearer: { path: "rpc/-2", containing: "getFeeForMessage", how: "lies", answer: { result: { value: 5_000_000 } } },
  },
];

for (const { chainId, name, address, dearer } of tokenChains) {
  test(`a token on ${name} that no list knows is added by its address, and reaches somebody who never had it`, async ({
    app,
    chain,
    page,
  }) => {
    const friend = newFriend(chainId);
    // Nobody has to set their clock to pay.
    await page.clock.setSystemTime(Date.now() - 25 * 60 * 60_000);
    await begins(app, newPhrase(), { name });
    await app.taps("Add token");
    await app.taps("Import token");
    await app.taps("Ethereum Main Network");
    await app.taps(`${name} Main Network`);
    await page.getByPlaceholder("Address").fill(address);
    await app.sees("Your token was not found on CoinMarketcap.", "SAND");
    await app.button("Done").click();
    await app.button("Import").click();

    await app.opensSending("1,000 SAND");
    await app.pastesReceiver(friend);
    await app.typesAmount("2.25");
    await app.button("Send").click();
    await page.getByRole("dialog", { name: "Transfer confirm" }).waitFor();
    await chain.weather({ troubles: [dearer] });
    await app.button("Confirm").click();
    await app.sees("Enter your passcode");
    await app.typesPin();
    await app.sees("The network fee has risen");
    expect(await chain.tokens(friend, chainId)).not.toContain(225n);
    await app.button("Confirm").click();
    await app.sees("Sent SAND", "-2.25 SAND", "997.75 SAND");
    await expect.poll(() => chain.tokens(friend, chainId)).toContain(225n);
    await app.taps("Sent SAND");
    await app.sees("Transaction details", friend);
  });
}

test("a name on Solana leads to its owner, and what is no name leads nowhere", async ({ app, chain, page }) => {
  const sandy = base58.encode(ed25519.getPublicKey(keyOf("Sandy")));
  await begins(app, newPhrase(), { name: "Solana" });
  await app.opensCoin("Solana", "SOL");
  await app.sees("Received SOL");
  await app.button("Send").click();
  await app.pastesReceiver("nobody.sol");
  await app.sees("Invalid address");
  await app.pastesReceiver("sandy.sol");
  await app.sees(`${sandy.slice(0, 6)}...${sandy.slice(-6)}`);
  const before = await chain.holdings(sandy, -2);
  await app.typesAmount("0.25");
  await app.confirmsPayment();
  await app.sees("-0.25 SOL");
  await expect.poll(() => chain.holdings(sandy, -2)).toBe(before + 250_000_000n);
  await expect(page.getByText("Failed")).toBeHidden();
});
