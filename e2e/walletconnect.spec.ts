import { type Hex, recoverMessageAddress, toHex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import type { App } from "./app";
import { openDapp } from "./dapp";
import { expect, test } from "./fixtures";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const newAddress = () => privateKeyToAddress(generatePrivateKey());

/** From the Wallet tab to the list of connected dapps. */
async function opensConnections(app: App) {
  await app.button("Settings").click();
  await app.taps("WalletConnect");
  await app.sees("New connection");
}

async function pastesLink(app: App, uri: string) {
  await app.page.evaluate((text) => navigator.clipboard.writeText(text), uri);
  await app.taps("Paste link");
}

test("a dapp outside connects, gets a signature and a payment, and each side can end it", async ({ app, chain }) => {
  const friend = newAddress();
  const dapp = await openDapp();
  await app.createsWallet();
  await opensConnections(app);
  await pastesLink(app, dapp.uri);
  await app.sees("Tea house", "tea.example", "Ethereum", "BNB Main Network");
  await app.taps("Connect");
  const account = (await dapp.account()) as Hex;
  await app.sees("Tea house");

  const signature = dapp.asks("personal_sign", [toHex("Tea for two"), account]);
  await app.sees("Tea for two");
  await app.taps("Confirm");
  expect(await recoverMessageAddress({ message: "Tea for two", signature: (await signature) as Hex })).toBe(account);

  const hash = dapp.asks("eth_sendTransaction", [{ from: account, to: friend, value: toHex(15n * 10n ** 17n) }]);
  await app.sees("1.5 ETH", friend);
  await app.taps("Confirm");
  expect(await hash).toMatch(/^0x[0-9a-f]{64}$/);
  await expect.poll(() => chain.balance(friend)).toBe("1.5");

  const refused = dapp.asks("personal_sign", [toHex("More tea"), account]);
  await app.sees("More tea");
  await app.taps("Cancel");
  expect(await refused).toContain("User rejected");
});
