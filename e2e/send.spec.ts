import type { Page } from "@playwright/test";
import type { Hex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { SANDY } from "../sandbox/names";
import type { App } from "./app";
import { expect, test } from "./fixtures";
import { storedTexts } from "./storage";

test.use({ permissions: ["clipboard-read", "clipboard-write", "camera"] });

const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
const newAddress = () => privateKeyToAddress(generatePrivateKey());

const confirmation = (page: Page) => page.getByRole("dialog", { name: "Transfer confirm" });

/** A new wallet, once both chains have told what is in it. */
async function begins(app: App) {
  await app.createsWallet();
  await expect(app.page.getByRole("button", { name: "1,000 USDT" })).toHaveCount(2);
}

/** Agrees to what the sheet shows and proves who they are. Gives the wallet that pays. */
async function confirms(app: App): Promise<Hex> {
  await app.button("Send").click();
  const payer = await confirmation(app.page).getByText(/^0x/).first().textContent();
  await app.button("Confirm").click();
  await app.sees("Enter your passcode");
  await app.typesPin();
  return payer as Hex;
}

async function pays(app: App, amount: string, receiver: string) {
  await app.pastesReceiver(receiver);
  await app.typesAmount(amount);
  return confirms(app);
}

/** Back after Back, until nothing lies over the Wallet tab. */
const goesHome = (app: App) =>
  expect(async () => {
    await app
      .button("Back")
      .click({ timeout: 1000 })
      .catch(() => {});
    await expect(app.page.getByText("Total wallet value")).toBeVisible({ timeout: 1000 });
  }).toPass();

test("a coin and a token are sent, and both settle although the app was closed in between", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  await begins(app);
  await app.opensSending("10 ETH");
  const payer = await pays(app, "1.5", friend);
  await app.sees("Sent ETH", "-1.5 ETH", "8.5 ETH", "Confirmed");

  // This token cannot be sent to oneself. And nobody hears what has become of the payment, until the app runs again.
  await goesHome(app);
  const toOneself = `a9059cbb${payer.slice(2).toLowerCase().padStart(64, "0")}`;
  const refused = { error: { code: 3, message: "execution reverted" } };
  await chain.weather({
    troubles: [
      { path: "rpc/1", containing: toOneself, how: "lies", answer: refused },
      { path: "rpc/1", containing: "eth_getTransactionByHash", how: "down" },
    ],
  });
  await app.opensSending("1,000 USDT");
  await pays(app, "2.25", friend);
  await app.sees("Sent USDT", "-2.25 USDT", "Pending");
  await app.reload();
  await chain.weather({});
  await app.typesPin();

  await app.taps("997.75 USDT");
  await app.sees("Confirmed");
  await expect(page.getByText("Pending")).toBeHidden();
  await app.taps("Sent USDT");
  await app.sees("Transaction details", "2.25 USDT", friend);
  await expect(page.getByText(/^0\.0000\d+ ETH$/)).toBeVisible();
  expect(await chain.balance(friend)).toBe("1.5");
});

test("a token transfer that the contract refuses only in its block ends as failed", async ({ app, chain, page }) => {
  await begins(app);
  await app.opensSending("1,000 USDT");
  await app.pastesReceiver(newAddress());
  await app.typesAmount("5");
  // On the payment's way to the chain the tokens disappear.
  let payer: Hex = "0x";
  await page.route("**/rpc/1*", async (route) => {
    if (route.request().postData()?.includes("eth_sendRawTransaction")) await chain.holds(payer, USDT, 0n);
    await route.continue();
  });
  payer = await confirms(app);
  await app.sees("Sent USDT", "Failed");
});

// The node's answer, or already the way to it.
for (const how of ["lost", "down"] as const) {
  test(`a payment whose broadcast is ${how} pays exactly once`, async ({ app, chain }) => {
    const friend = newAddress();
    await begins(app);
    await app.opensSending("10 ETH");
    await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_sendRawTransaction", how }] });
    const payer = await pays(app, "1.5", friend);
    await app.sees("Sent ETH");
    await chain.weather({});
    await app.sees("Confirmed", "8.5 ETH");
    expect(await chain.balance(friend)).toBe("1.5");
    expect(await chain.node().getTransactionCount({ address: payer })).toBe(1);
  });
}

test("the endpoint dies over the open form, and the app the moment the payment has left: it is paid once", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  await begins(app);
  await app.opensSending("10 ETH");
  await app.pastesReceiver(friend);
  await app.typesAmount("1.5");
  await chain.weather({ troubles: [{ path: "rpc/1", alone: true, how: "down" }] });
  const leaves = page.waitForRequest((request) => request.postData()?.includes("eth_sendRawTransaction") ?? false);
  const payer = await confirms(app);
  await leaves;
  await page.reload();

  await app.typesPin();
  await app.taps("8.5 ETH");
  await app.sees("Sent ETH", "-1.5 ETH", "Confirmed");
  expect(await chain.balance(friend)).toBe("1.5");
  expect(await chain.node().getTransactionCount({ address: payer })).toBe(1);
});

test("whoever changes the amount while the fee is on its way, and presses everything twice, pays once what they see", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  await begins(app);
  await app.opensSending("10 ETH");
  await app.pastesReceiver(friend);
  await app.typesAmount("9");
  await page.route("**/rpc/1*", async (route) => {
    if (route.request().postData()?.includes("eth_estimateGas")) await page.waitForTimeout(1500);
    await route.continue();
  });
  await app.button("Send").click();
  await app.typesAmount("1.5");
  await expect(app.button("Send")).toBeEnabled();
  await expect(confirmation(page)).toBeHidden();
  await app.button("Send").dblclick();
  const payer = (await confirmation(page).getByText(/^0x/).first().textContent()) as Hex;
  await app.button("Confirm").dblclick();
  await app.sees("Enter your passcode");
  await app.typesPin("24681");
  await app.button("0").dblclick();
  await app.sees("Sent ETH", "8.5 ETH", "Confirmed");
  expect(await chain.balance(friend)).toBe("1.5");
  expect(await chain.node().getTransactionCount({ address: payer })).toBe(1);
});

test("whoever needs no PIN and goes on tapping pays once, too", async ({ app, chain, page }) => {
  const friend = newAddress();
  await begins(app);
  await app.taps("Settings");
  await app.taps("Security");
  await app.typesPin();
  await page.getByRole("switch", { name: "Transaction authorization" }).click();
  await app.taps("Back");
  await app.button("Wallet").click();
  await app.opensSending("10 ETH");
  await app.pastesReceiver(friend);
  await app.typesAmount("0.5");
  await app.button("Send").click();
  await app.button("Confirm").hover();
  for (let tap = 0; tap < 12; tap++) {
    await page.mouse.down();
    await page.mouse.up();
    await page.waitForTimeout(90);
  }
  await app.sees("Sent ETH", "9.5 ETH", "Confirmed");
  expect(await chain.balance(friend)).toBe("0.5");
});

test("what cannot be paid is refused with its reason", async ({ app, chain, page }) => {
  await begins(app);
  await app.opensSending("1,000 USDT");
  const send = app.button("Send");
  await expect(send).toBeEnabled();
  await send.click();
  await expect(page.getByText("Required")).toHaveCount(2);

  for (const receiver of ["0x1234", "nobody.eth"]) {
    await app.pastesReceiver(receiver);
    await expect(page.getByPlaceholder("Address")).toHaveValue(receiver);
    await app.sees("Invalid address");
  }
  // Nobody could ever move what is sent there.
  for (const receiver of [USDT, `0x${"0".repeat(40)}`]) {
    await app.pastesReceiver(receiver);
    await app.sees("Invalid address");
  }
  await app.pastesReceiver(newAddress());
  await expect(page.getByText("Invalid address")).toBeHidden();

  for (const [amount, reason] of [
    ["1000.01", "Insufficient fund"],
    ["1,0000001", "at most 6 decimals"],
  ] as const) {
    await app.typesAmount(amount);
    await app.sees(reason);
    await send.click();
  }
  await app.typesAmount("1.2.3");
  await expect(page.getByPlaceholder("0", { exact: true })).toHaveValue("1.0000001");

  // Without the chain's coin there is nothing to pay the fee with.
  await app.typesAmount("1");
  await send.click();
  const payer = (await confirmation(page).getByText(/^0x/).first().textContent()) as Hex;
  await app.button("Cancel").click();

  // Nobody confirms a payment whose fee is not known, and nothing has to be typed again.
  await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_estimateGas", how: "down" }] });
  await send.click();
  await app.sees("Your transaction was not completed");
  await app.button("Done").click();
  await expect(page.getByPlaceholder("0", { exact: true })).toHaveValue("1");
  await chain.weather({});

  await chain.owns(payer, "0");
  await goesHome(app);
  await app.opensSending("1,000 USDT");
  await app.pastesReceiver(newAddress());
  await app.typesAmount("1");
  await app.sees("Insufficient fee");
  await expect(confirmation(page)).toBeHidden();
  // Whoever waits right there for coins to arrive can pay with them.
  await chain.owns(payer, "1");
  await expect(page.getByText("Insufficient fee")).toBeHidden();
});

test("a chain that was down is reached again from the send screen", async ({ app, chain, page }) => {
  await begins(app);
  await chain.weather({ troubles: [{ path: "rpc/1", how: "down" }] });
  await app.opensSending("10 ETH");
  await app.sees("Connect to chain error");
  await expect(app.button("Send")).toBeHidden();
  // The app's own try comes first.
  await expect(page.getByRole("button", { name: "Reconnect now" })).toBeEnabled();
  // Its endpoint is back, its other one is not.
  await chain.weather({ troubles: [{ path: "rpc/1~", how: "down" }] });
  await app.taps("Reconnect now");
  await expect(app.button("Send")).toBeEnabled();
});

test("a name and a contact lead to the right account", async ({ app, page }) => {
  const friend = newAddress();
  await begins(app);
  await app.taps("Settings");
  await app.taps("Contacts");
  await app.taps("Add contact");
  await page.getByPlaceholder("Name").fill("Mai");
  await page.getByPlaceholder("Address").fill(friend);
  await app.button("Add").click();
  await app.sees("Mai");
  await app.button("Back").click();
  await app.button("Wallet").click();

  // A while ago the name led elsewhere.
  await storedTexts(page, { "1_sandy.eth": JSON.stringify({ address: friend, timestamp: Date.now() }) });
  await app.opensSending("10 ETH");
  await app.pastesReceiver("sandy.eth");
  await app.typesAmount("1");
  await app.button("Send").click();
  await app.sees("leads to another address now");
  await app.button("OK").click();
  await app.sees("0x4800...000053");
  await confirms(app);
  await app.taps("Sent ETH");
  await app.sees(SANDY);
  await goesHome(app);

  await app.opensSending("9 ETH");
  await app.button("Contacts").click();
  await page.getByRole("button", { name: /^Mai\b/ }).click();
  await app.typesAmount("2");
  // Somebody has made an address that begins and ends like hers.
  await app.pastesReceiver(`${friend.slice(0, 6).toLowerCase()}${"1".repeat(32)}${friend.slice(-4).toLowerCase()}`);
  await app.sees(`This is not ${friend}`);
  await app.pastesReceiver(friend);
  await expect(page.getByText("This is not")).toBeHidden();
  await confirms(app);
  await app.taps("-2 ETH");
  await app.sees(friend);
});

test("a picture of a code leads to its account, and Back leads home", async ({ app, page }) => {
  await app.open("GuidleLine");
  const code = await page.getByRole("img", { name: "Address" }).screenshot();
  await begins(app);
  await app.button("Send").click();
  await app.taps("BNB Main Network");
  await app.button("Scan QR code").click();
  const choosing = page.waitForEvent("filechooser");
  await app.taps("Choose QR from the gallery");
  await (await choosing).setFiles({ name: "code.png", mimeType: "image/png", buffer: code });
  await app.typesAmount("3");
  await confirms(app);
  await app.taps("-3 BNB");
  await app.sees("0x71C7656EC7ab88b098defB751B7401B5f6d8976F");
  await goesHome(app);
});

test("after quick switches on a slow device the wallet on the screen pays, and no other", async ({
  app,
  chain,
  page,
}) => {
  await begins(app);
  for (const name of ["Main wallet 2", "Main wallet 3"]) {
    await app.taps("Settings");
    await app.taps("Wallets");
    await app.taps("Add wallet");
    await app.taps("Create new Tazmi wallet");
    await app.taps("Finish");
    await app.sees(name);
  }
  // The secrets of the wallet asked for first take longest to open.
  await app.opensSecretsAfter(4000, 3000, 2000);
  const friend = newAddress();
  for (const [from, to] of [
    ["Main wallet 3", "Main wallet"],
    ["Main wallet", "Main wallet 2"],
    ["Main wallet 2", "Main wallet 3"],
  ] as const) {
    await app.button(from).click();
    const switcher = page.getByRole("dialog", { name: "Wallets" });
    await switcher.getByRole("button", { name: to, exact: true }).click();
    await expect(switcher).toBeHidden();
  }
  await app.opensSending("10 ETH");
  const payer = await pays(app, "1.5", friend);
  await app.sees("Sent ETH", "8.5 ETH");
  expect(await chain.balance(friend)).toBe("1.5");
  expect(await chain.node().getTransactionCount({ address: payer })).toBe(1);
});

test("a fee that has risen since the sheet was read is asked about, and nothing leaves before", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  await begins(app);
  await app.opensSending("10 ETH");
  await app.pastesReceiver(friend);
  await app.typesAmount("1.5");
  const price = { result: `0x${(10n ** 14n).toString(16)}` };
  for (const answer of ["Cancel", "Confirm"]) {
    await app.button("Send").click();
    await confirmation(page).waitFor();
    await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_gasPrice", how: "lies", answer: price }] });
    // A price that has just been asked for holds for two seconds.
    await page.waitForTimeout(2500);
    await app.button("Confirm").click();
    await app.sees("Enter your passcode");
    await app.typesPin();
    await app.sees("The network fee has risen", "2.3625 ETH");
    expect(await chain.balance(friend)).toBe("0");
    await app.button(answer).click();
    await chain.weather({});
    await page.waitForTimeout(2500);
  }
  await app.sees("Sent ETH", "-1.5 ETH");
  await expect.poll(() => chain.balance(friend)).toBe("1.5");
});

const isOnItsWay = (page: Page) => page.getByText("Your transfer is on its way…");

/** Keeps every payment waiting for its number, until `release` lets the nodes answer, or tells that they are down. */
async function holdsPayments(page: Page) {
  let release = (_isDown?: boolean) => {};
  const released = new Promise<boolean | undefined>((done) => {
    release = done;
  });
  await page.route("**/rpc/1*", async (route) => {
    const isHeld = route.request().postData()?.includes("eth_getTransactionCount");
    const isDown = isHeld && (await released);
    // A page that has been left meanwhile waits for no answer.
    await (isDown ? route.fulfill({ status: 503 }) : route.continue()).catch(() => {});
  });
  return { release };
}

for (const [what, isDown] of [
  ["leaves from the earlier wallet", false],
  ["is told to have failed", true],
] as const) {
  test(`what is confirmed before a turn to another wallet ${what}`, async ({ app, chain, page }) => {
    await begins(app);
    for (const step of ["Settings", "Wallets", "Add wallet", "Create new Tazmi wallet", "Finish"]) await app.taps(step);
    const friend = newAddress();
    await app.opensSending("10 ETH");
    const { release } = await holdsPayments(page);
    await pays(app, "1.5", friend);
    await app.sees("Your transfer is on its way…");
    await app.leavesFor(2);
    await app.typesPin();
    await goesHome(app);
    await expect(isOnItsWay(page)).toBeHidden();
    await app.button("Main wallet 2").click();
    const wallets = page.getByRole("dialog", { name: "Wallets" });
    await wallets.getByRole("button", { name: "Main wallet", exact: true }).click();
    await isOnItsWay(page).waitFor();
    release(isDown);

    const words = isDown ? "The transfer of 1.5 ETH has failed" : "The transfer of 1.5 ETH has completed";
    await expect(page.getByText(words)).toBeVisible({ timeout: 30_000 });
    await expect(app.button("Main wallet")).toBeVisible();
    await app.sees("10 ETH");
    expect(await chain.balance(friend)).toBe(isDown ? "0" : "1.5");
    await page.unrouteAll({ behavior: "ignoreErrors" });
  });
}

test("a turn to the test network waits until a payment has left", async ({ app, chain, page }) => {
  await begins(app);
  const friend = newAddress();
  await app.opensSending("10 ETH");
  const { release } = await holdsPayments(page);
  await pays(app, "1.5", friend);
  await app.sees("Your transfer is on its way…");
  await app.leavesFor(2);
  await app.typesPin();
  await goesHome(app);
  await expect(isOnItsWay(page)).toBeHidden();
  const turned = app.turnsToTestNetwork();
  await isOnItsWay(page).waitFor();
  expect(await chain.balance(friend)).toBe("0");
  release();
  await turned;
  await expect.poll(() => chain.balance(friend)).toBe("1.5");
});
