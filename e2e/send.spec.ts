import type { Hex } from "viem";
import { SANDY } from "../sandbox/names";
import { expect, test } from "./fixtures";
import { begins, confirmation, confirms, fillsIn, goesHome, newAddress, pays } from "./paying";
import { storedTexts } from "./storage";

test.use({ permissions: ["clipboard-read", "clipboard-write", "camera"] });

const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";

test("a coin and a token are sent, and both settle although the app was closed in between", { tag: "@ios" }, async ({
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
      { path: "explorer/1", how: "down" },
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

test("the node dies over the open form, and the app the moment the payment has left: it is paid once", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  await begins(app);
  await fillsIn(app, "10 ETH", "1.5", friend);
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
  await fillsIn(app, "10 ETH", "9", friend);
  await page.route("**/rpc/1*", async (route) => {
    if (route.request().postData()?.includes("eth_estimateGas")) await page.waitForTimeout(1500);
    await route.continue();
  });
  await app.button("Send").click();
  await app.typesAmount("1.5");
  await expect(app.button("Send")).toBeEnabled();
  await expect(confirmation(page)).toBeHidden();
  const send = await app.button("Send").boundingBox();
  await app.button("Send").dblclick();
  const payer = (await confirmation(page).getByText(/^0x/).first().textContent()) as Hex;
  await app.button("Confirm").dblclick();
  // The sheet has gone, and the PIN is not asked for yet.
  await page.waitForTimeout(200);
  await page.mouse.click((send?.x ?? 0) + 20, (send?.y ?? 0) + 20);
  await app.sees("Enter your passcode");
  // A fee that was asked for once more would be known by now, and its confirmation would lie over the PIN.
  await page.waitForTimeout(2000);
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
  await fillsIn(app, "10 ETH", "0.5", friend);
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

test("whoever looks away while a payment is being sent, or after it has failed, still finds that told", async ({
  app,
  chain,
  page,
}) => {
  await begins(app);
  const answer = { error: { code: -32000, message: "insufficient funds for gas * price + value" } };
  await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_sendRawTransaction", how: "pretends", answer }] });
  let isHeld = true;
  await page.route("**/rpc/1*", async (route) => {
    const isBroadcast = route.request().postData()?.includes("eth_sendRawTransaction");
    while (isBroadcast && isHeld) await page.waitForTimeout(100);
    await route.continue();
  });
  await fillsIn(app, "10 ETH", "1.5", newAddress());
  await confirms(app);
  await app.sees("Your transfer is on its way");
  for (const what of ["being sent", "failed"]) {
    await app.leavesFor(1);
    await app.sees("Welcome back");
    await expect(page.getByText("Your transaction was not completed"), what).toBeHidden();
    await app.typesPin();
    isHeld = false;
    await app.sees("Your transaction was not completed");
  }
  await app.button("Done").click();
  await expect(app.button("Send")).toBeEnabled();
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
  const amount = page.getByPlaceholder("0", { exact: true });
  await app.typesAmount("1.2.3");
  await expect(amount).toHaveValue("1.0000001");
  // Whoever puts a comma between two figures goes on right there, also after a letter that is no figure.
  await app.typesAmount("12");
  await amount.press("ArrowLeft");
  await page.keyboard.type(",x5", { delay: 20 });
  await expect(amount).toHaveValue("1.52");

  // Without the chain's coin there is nothing to pay the fee with.
  await app.typesAmount("1");
  await send.click();
  const payer = (await confirmation(page).getByText(/^0x/).first().textContent()) as Hex;
  await app.button("Cancel").click();

  // Nobody confirms a payment whose fee is not known, and nothing has to be typed again.
  await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_estimateGas", how: "down" }] });
  await send.click();
  await app.sees("Nothing was sent");
  await app.button("Done").click();
  await expect(amount).toHaveValue("1");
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
  // Its node is back, its other one is not.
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

  // A while ago one name led elsewhere, and the other one still had an address.
  const earlier = JSON.stringify({ address: friend, timestamp: Date.now() });
  await storedTexts(page, { "1_sandy.eth": earlier, "1_gone.eth": earlier });
  await app.opensSending("10 ETH");
  await app.pastesReceiver("gone.eth");
  await app.typesAmount("1");
  await app.button("Send").click();
  await app.sees("leads to no address any more");
  await app.button("OK").click();
  await app.pastesReceiver("sandy.eth");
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

test("a fee that has risen since the sheet was read is asked about, and nothing leaves before", async ({
  app,
  chain,
  page,
}) => {
  const friend = newAddress();
  await begins(app);
  await fillsIn(app, "10 ETH", "1.5", friend);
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
