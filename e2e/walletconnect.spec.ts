import { type Hex, recoverMessageAddress, toHex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import type { App } from "./app";
import { openDapp } from "./dappOutside";
import { openOldDapp } from "./dappOutsideV1";
import { expect, test } from "./fixtures";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const newAddress = () => privateKeyToAddress(generatePrivateKey());
const HASH = /^0x[0-9a-f]{64}$/;

/** From the Wallet tab to the list of connected dapps. */
async function opensConnections(app: App) {
  await app.button("Settings").click();
  await app.taps("WalletConnect");
  await app.sees("New connection");
}

async function pastesLink(app: App, { uri }: { uri: string }) {
  await app.page.evaluate((text) => navigator.clipboard.writeText(text), uri);
  await app.taps("Paste link");
}

/** "New connection" on the screen below would do for a hasty "Connect". */
async function agrees(app: App) {
  await app.sees("wants to connect to your wallet");
  await app.button("Connect").click();
}

test("a dapp outside connects, gets a signature and a payment, and each side can end it", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  const dapp = await openDapp();
  await app.createsWallet();
  await opensConnections(app);
  await pastesLink(app, dapp);
  await app.sees("Tea house", "tea.example", "Ethereum", "BNB Main Network");
  await agrees(app);
  const account = (await dapp.account()) as Hex;
  await app.sees("Tea house");

  const signature = dapp.asks("personal_sign", [toHex("Tea for two"), account]);
  await app.sees("Tea for two");
  await app.taps("Confirm");
  expect(await recoverMessageAddress({ message: "Tea for two", signature: (await signature) as Hex })).toBe(account);

  // Two at once: one after the other, each with its own answer.
  const hash = dapp.asks("eth_sendTransaction", [{ from: account, to: friend, value: toHex(15n * 10n ** 17n) }]);
  const refused = dapp.asks("personal_sign", [toHex("More tea"), account]);
  await app.sees("1.5 ETH", friend);
  await app.taps("Confirm");
  expect(await hash).toMatch(HASH);
  await app.sees("More tea");
  await app.taps("Cancel");
  expect(await refused).toContain("User rejected");
  await expect.poll(() => chain.balance(friend)).toBe("1.5");

  const gone = new Promise((done) => dapp.client.on("session_delete", done));
  await app.taps("Tea house");
  await app.taps("Disconnect");
  await gone;
  await expect(page.getByText("Tea house")).toHaveCount(0);

  // Whoever was sent away has to ask. After that they are known, and vouched for.
  for (const isAsked of [true, false]) {
    const again = await openDapp();
    await pastesLink(app, again);
    if (isAsked) await agrees(app);
    const { topic } = await again.session;
    await app.sees("Tea house");
    await again.client.disconnect({ topic, reason: { code: 6000, message: "Closed" } });
    await expect(page.getByText("Tea house")).toHaveCount(0);
  }
});

test("a dapp that goes while its question waits behind the lock takes the question away, and not the lock", async ({
  app,
  page,
}) => {
  const dapp = await openDapp();
  await app.createsWallet();
  await opensConnections(app);
  await pastesLink(app, dapp);
  await agrees(app);
  dapp.asks("personal_sign", [toHex("Tea for two"), await dapp.account()]);
  await app.sees("Tea for two");
  await app.leavesFor(6 * 3600);
  await app.sees("Welcome back");
  const { topic } = await dapp.session;
  await dapp.client.disconnect({ topic, reason: { code: 6000, message: "Closed" } });
  await page.waitForTimeout(2000);
  await app.sees("Welcome back");
  await app.typesPin();
  await app.sees("New connection");
  await expect(page.getByText("Tea for two")).toBeHidden();
});

test("a dapp that lies about its address is found out, whatever was agreed with the real one", async ({ app }) => {
  await app.createsWallet();
  await opensConnections(app);
  const honest = await openDapp();
  await pastesLink(app, honest);
  await agrees(app);
  await honest.session;
  const liar = await openDapp({ origin: "https://thief.example" });
  await pastesLink(app, liar);
  await app.sees("comes from thief.example but pretends to be tea.example");
  await app.taps("Cancel");
  await expect(liar.session).rejects.toMatchObject({ message: expect.stringContaining("User rejected") });
});

test("the line breaks right after the payment, and the app ends: it is paid once, and the dapp hears of it", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  await app.createsWallet();
  await opensConnections(app);
  const dapp = await openDapp();
  await pastesLink(app, dapp);
  await agrees(app);
  const account = (await dapp.account()) as Hex;
  const hash = dapp.asks("eth_sendTransaction", [{ from: account, to: friend, value: toHex(10n ** 18n) }]);
  await app.sees("1 ETH", friend);
  await chain.weather({ troubles: [{ path: "relay", how: "down" }] });
  await app.taps("Confirm");
  await expect.poll(() => chain.balance(friend)).toBe("1");
  await page.reload();
  await app.typesPin();
  await chain.weather({});
  expect(await hash).toMatch(HASH);
  await expect(page.getByText("DApp interaction")).toBeHidden();
  expect(await chain.balance(friend)).toBe("1");
  expect(await chain.node().getTransactionCount({ address: account })).toBe(1);
});

test("a dapp of the first version names no chain, signs, and goes on after the app was closed", async ({
  app,
  page,
}) => {
  const dapp = await openOldDapp();
  await app.createsWallet();
  await opensConnections(app);
  await pastesLink(app, dapp);
  await app.sees("Old tea house", "DApp's chain is not detected");
  await expect(app.button("Connect")).toBeDisabled();
  await page.getByRole("button", { name: /^Network/ }).click();
  await app.taps("BNB Main Network");
  await agrees(app);
  const { accounts, chainId } = await dapp.session;
  expect(chainId).toBe(56);

  await app.reload();
  await app.typesPin();
  const signature = dapp.asks("personal_sign", [toHex("Old tea"), accounts[0]]);
  await app.sees("Old tea", "BNB");
  await app.taps("Confirm");
  expect(await recoverMessageAddress({ message: "Old tea", signature: (await signature) as Hex })).toBe(accounts[0]);

  // While something is open, nobody hears of another chain: it would look as if that had moved.
  await app.taps("Main wallet");
  expect(await dapp.asks("wallet_switchEthereumChain", [{ chainId: "0x38" }])).toBeNull();
  await page.waitForTimeout(300);
  expect(await page.getByText("Switching to").count()).toBe(0);
  await page.keyboard.press("Escape");
  await expect(page.getByRole("dialog")).toHaveCount(0);
  expect(await dapp.asks("wallet_switchEthereumChain", [{ chainId: "0x1" }])).toBeNull();
  await app.isTold("Switching to Ethereum");
  expect(await dapp.asks("wallet_switchEthereumChain", [{ chainId: "0x7e4" }])).toContain("Internal");
  await opensConnections(app);
  await app.taps("Old tea house");
  await app.taps("Disconnect");
  await expect.poll(() => dapp.heard.at(-1)?.params).toEqual([expect.objectContaining({ approved: false })]);
});

test("the line to a dapp of the first version breaks right after the payment, and the app ends: the dapp still hears", async ({
  app,
  chain,
  journey,
  page,
}) => {
  const friend = newAddress();
  const dapp = await openOldDapp(1, journey);
  await app.createsWallet();
  await opensConnections(app);
  await pastesLink(app, dapp);
  await agrees(app);
  const { accounts } = await dapp.session;
  const hash = dapp.asks("eth_sendTransaction", [{ from: accounts[0], to: friend, value: toHex(10n ** 18n) }]);
  await app.sees("1 ETH", friend);
  await chain.weather({ troubles: [{ path: "bridge", how: "down" }] });
  dapp.losesLine();
  await app.taps("Confirm");
  await expect.poll(() => chain.balance(friend)).toBe("1");
  await page.reload();
  await app.typesPin();
  await chain.weather({});
  expect(await hash).toMatch(HASH);
  expect(await chain.balance(friend)).toBe("1");
});

test("a dapp on Polkadot gets its signature from a wallet that does not show the chain", async ({ app }) => {
  const polkadot = "polkadot:91b171bb158e2d3848fa23a9f1c25182";
  const dapp = await openDapp({ chains: [polkadot] });
  await app.createsWallet();
  await opensConnections(app);
  await pastesLink(app, dapp);
  await agrees(app);
  const address = await dapp.account("polkadot");
  const signature = dapp.asks("polkadot_signMessage", { address, message: "Tea for two" }, polkadot);
  await app.sees("Tea for two");
  await app.taps("Confirm");
  expect(await signature).toMatchObject({ signature: expect.stringMatching(/^0x[\da-f]{128}$/) });
});

test("a wallet that is left or deleted takes its dapps along", async ({ app, page }) => {
  const opensWallets = async () => {
    await app.button("Settings").click();
    await app.taps("Wallets");
  };
  const connects = async () => {
    await opensConnections(app);
    const dapp = await openDapp();
    const gone = new Promise((done) => dapp.client.on("session_delete", done));
    await pastesLink(app, dapp);
    // Who is known is not asked again.
    await Promise.race([dapp.session, agrees(app)]);
    await dapp.session;
    await app.sees("Tea house");
    await page.goBack();
    await app.button("Wallet").click();
    return { gone };
  };
  const deletes = async (name: string) => {
    await opensWallets();
    await app.deletesWallet(name);
  };

  await app.createsWallet();
  await opensWallets();
  await app.taps("Add wallet");
  await app.taps("Create new Tazmi wallet");
  await app.taps("Finish");
  await app.sees("Main wallet 2");

  const left = await connects();
  await app.button("Main wallet 2").click();
  await page.getByRole("dialog", { name: "Wallets" }).getByRole("button", { name: "Main wallet", exact: true }).click();
  await left.gone;

  const deleted = await connects();
  await deletes("Main wallet");
  await deleted.gone;

  const wiped = await connects();
  await deletes("Main wallet 2");
  await wiped.gone;
  await app.sees("Get started with Tazmi Wallet");
});
