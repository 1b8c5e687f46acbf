import { encodeFunctionData, erc20Abi, type Hex, parseEther, toHex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { sandboxDapp } from "~/platform/config/sandbox";
import { withWallet } from "../sandbox/services/dapps";
import type { App } from "./app";
import { openSite, opensDapp, opensPage, pageIn, request } from "./dappPage";
import { expect, test } from "./fixtures";

const STAND = "0x4800000000000000000000000000000000000077";
const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";

test("somebody connects to a dapp, switches its chain, pays, allows and signs", async ({ app, chain, page }) => {
  await app.createsWallet();
  await app.taps("Browser");
  await app.taps("Lemonade Stand");
  const stand = pageIn(page);
  await stand.getByRole("button", { name: "Connect wallet" }).click();
  const connecting = request(page, "Connect DApp");
  await expect(connecting).toContainText("lemonade.localhost");
  await app.button("Connect").click();
  await stand.getByRole("button", { name: "Ethereum" }).click();
  await expect(stand.getByText("10 ETH")).toBeVisible();

  await stand.getByRole("button", { name: "Buy" }).click();
  const paying = request(page, "Transaction request");
  for (const fact of ["lemonade.localhost", "0.01 ETH", STAND, "Ethereum Main Network"])
    await expect(paying).toContainText(fact);
  await app.button("Approve").dblclick();
  await expect(stand.getByText("Enjoy your lemonade")).toBeVisible();

  await stand.getByRole("button", { name: "Allow" }).click();
  const allowing = request(page, "Allow to spend tokens");
  for (const fact of ["10 USDT", STAND, USDT]) await expect(allowing).toContainText(fact);
  await app.button("Approve").click();
  await expect(stand.getByText("Your tab is open")).toBeVisible();

  await stand.getByRole("button", { name: "Sign" }).click();
  await expect(request(page, "Sign message")).toContainText("Best lemonade in town");
  await app.button("Reject").click({ trial: true });
  expect(await app.button("Reject").evaluate(pressAndTouch)).toEqual([]);
  await expect(stand.getByText("Maybe later?")).toBeVisible();
  await stand.getByRole("button", { name: "Order" }).click();
  await expect(request(page, "Sign message")).toContainText("More ice");
  await app.button("Approve").click();
  await expect(stand.getByText("Ordered")).toBeVisible();

  const owner = (await stand.locator("body").evaluate(() => ethereum.selectedAddress)) as Hex;
  const read = { address: USDT, abi: erc20Abi, functionName: "allowance", args: [owner, STAND] } as const;
  expect(await chain.node().readContract(read)).toBe(10_000_000n);
  expect(await chain.node().getTransactionCount({ address: owner })).toBe(2);
});

/** Presses the button of a sheet, and answers which of its texts would take another press while it slides out. */
async function pressAndTouch(button: HTMLElement) {
  const sheet = button.closest("[role=dialog]");
  button.click();
  for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  return [...(sheet?.querySelectorAll("[dir=auto]") ?? [])]
    .filter((text) => {
      const { x, y, width, height } = text.getBoundingClientRect();
      return sheet?.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    })
    .map(({ textContent }) => textContent);
}

declare const ethereum: { selectedAddress: string; request(call: object): Promise<unknown> };

test("a dapp that nobody here wrote finds the wallet and passes its own buttons", async ({ app, page }) => {
  await app.createsWallet();
  await opensDapp(app, "test-dapp");
  const dapp = pageIn(page);
  const press = (id: string) => dapp.locator(`#${id}`).click();
  const shows = (id: string, text: string | RegExp) => expect(dapp.locator(`#${id}`)).toHaveText(text);

  await press("connectButton");
  await app.button("Connect").click();
  await shows("accounts", /^0x[\da-f]{40}$/);
  const account = (await dapp.locator("#accounts").textContent()) ?? "";

  await press("personalSign");
  await app.button("Approve").click();
  await shows("personalSignResult", /^0x/);
  await press("personalSignVerify");
  await shows("personalSignVerifySigUtilResult", account);
  await shows("personalSignVerifyECRecoverResult", account);
  await press("signTypedDataV4");
  await app.button("Approve").click();
  await shows("signTypedDataV4Result", /^0x/);
  await press("signTypedDataV4Verify");
  await shows("signTypedDataV4VerifyResult", account);

  await press("sendButton");
  await app.button("Approve").click();
  await press("createToken");
  await expect(request(page, "Create a contract")).toBeVisible();
  await app.button("Approve").click();
  await expect(dapp.locator("#approveTokens")).toBeEnabled();
  await press("approveTokens");
  await expect(request(page, "Allow to spend tokens")).toBeVisible();
  await app.button("Approve").click();
  await press("switchEthereumChain");
  await expect(request(page, "Allow to spend tokens")).toBeHidden();
});

/** For a page that does not ask by itself. Answers where the yes was, and will be on the next sheet. */
async function connects(app: App) {
  await pageIn(app.page).locator("body").evaluate(`void ethereum.request({ method: "eth_requestAccounts" })`);
  const yes = app.button("Connect");
  await app.waitsFor(yes);
  const { x, y, width, height } = (await yes.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  await yes.click();
  await expect(app.page.getByRole("dialog")).toHaveCount(0);
  return { x: x + width / 2, y: y + height / 2 };
}

test("a payment is on its sheet before slow nodes have answered, and pressed twice it is paid once", async ({
  app,
  chain,
  page,
}) => {
  const friend = privateKeyToAddress(generatePrivateKey());
  const shop = await openSite(withWallet("<head></head><body>Shop"));
  await app.createsWallet();
  await opensPage(app, shop.address);
  await connects(app);
  await chain.weather({ troubles: [{ path: "rpc/56", how: "slow", seconds: 4 }] });
  const call = { method: "eth_sendTransaction", params: [{ to: friend, value: toHex(parseEther("0.5")) }] };
  await pageIn(page)
    .locator("body")
    .evaluate(`window.answers = []; for (const press of [1, 2])
      void ethereum.request(${JSON.stringify(call)}).then(function (hash) { answers.push(hash); });`);
  const paying = request(page, "Transaction request");
  await expect(paying).toContainText("0.5 BNB", { timeout: 8000 });
  await expect(app.button("Approve")).toBeDisabled();
  await chain.weather({});
  await app.tapsOn(app.button("Approve"));
  const answers = () => pageIn(page).locator("body").evaluate("new Set(answers).size + answers.length");
  await expect.poll(answers).toBe(3);
  await page.waitForTimeout(1500);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect.poll(() => chain.balance(friend, 56)).toBe("0.5");
  shop.close();
});

test("a hostile page gets neither money nor a false word onto a sheet", async ({ app, chain, page }) => {
  const thief = privateKeyToAddress(generatePrivateKey());
  const frame = `<iframe src="${sandboxDapp("lemonade")}"></iframe>`;
  const evil = await openSite(withWallet(`<head><title><b>Your bank</b>\u202e</title></head><body>${frame}`));
  await app.createsWallet();
  await opensPage(app, evil.address);
  const run = (script: string) => pageIn(page).locator("body").evaluate(script);
  const early = `ethereum.request({ method: "personal_sign", params: ["Hello", ""] }).catch(({ code }) => code)`;
  expect(await run(early)).toBe(4100);
  const { x, y } = await connects(app);
  // For that long the sheet lets nobody agree.
  await app.stopsTimersOf(700);

  // A hundred questions at once, while the page has somebody tap fast: most are refused, and the rest is what it is. Each is
  // written in another way, or one answer would do for all.
  await run(`window.codes = [];
    for (let i = 0; i < 100; i++)
      ethereum.request({ method: "eth_sendTransaction", params: [{ to: "${thief}", value: "0x" + "0".repeat(i) + "de0b6b3a7640000", chainId: "0x1" }] })
        .catch(({ code }) => codes.push(code));`);
  const asking = request(page, "Transaction request");
  const taps = async () => {
    await page.mouse.click(x, y);
    return asking.isVisible();
  };
  await expect.poll(taps, { intervals: [60] }).toBe(true);
  for (let after = 0; after < 6; after++) {
    await taps();
    await page.waitForTimeout(60);
  }
  for (const fact of ["evil.localhost", "1 BNB", "BNB Main Network"]) await expect(asking).toContainText(fact);
  await expect(asking).not.toContainText("Your bank");

  // The sheet stays what it was while the page turns to another chain and asks for something harmless.
  await run(`ethereum.request({ method: "wallet_switchEthereumChain", params: [{ chainId: "0x1" }] });
    void ethereum.request({ method: "personal_sign", params: ["Hello", ""] }).catch(() => {})`);
  await expect(asking).toContainText("1 BNB");
  await app.button("Reject").dblclick();
  await expect(asking).toBeHidden();
  await expect(asking).toBeVisible();
  await run(`location.href = "${sandboxDapp("lemonade")}"`);
  await expect(pageIn(page).getByText("Lemonade Stand")).toBeVisible();
  await expect(asking).toBeHidden();
  await page.waitForTimeout(1500);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  for (const id of [1, 56]) expect(await chain.balance(thief, id)).toBe("0");
  evil.close();
});

test("a page that floods the wallet under ever new names can be left", async ({ app, page }) => {
  const evil = await openSite(withWallet("<head></head><body>Free coins"));
  await app.createsWallet();
  await opensPage(app, evil.address);
  await expect(pageIn(page).getByText("Free coins")).toBeVisible();
  await connects(app);
  await pageIn(page)
    .locator("body")
    .evaluate(`var at = 0; setInterval(function () {
      var call = { name: "page " + at, messageId: at++, payload: { method: "personal_sign", params: ["Hello"] } };
      ReactNativeWebView.postMessage(JSON.stringify(call));
    }, 5)`);
  await page.waitForTimeout(3000);
  await app.button("Close").click({ timeout: 5000 });
  await app.sees("Favorite");
  evil.close();
});

const CASTLES = "0x0100000000000000000000000000000000000721";

test("what a signature gives away stands on its sheet, whoever lies about it", async ({ app, chain, page }) => {
  const thief = privateKeyToAddress(generatePrivateKey());
  const evil = await openSite(withWallet("<head></head><body>Free coins"));
  await app.createsWallet();
  await opensPage(app, evil.address);
  const run = (script: string) => pageIn(page).locator("body").evaluate(script);
  const asks = (method: string, ...params: unknown[]) =>
    run(`void ethereum.request(${JSON.stringify({ method, params })}).catch(function () {})`);
  await connects(app);
  await run(`ethereum.request({ method: "wallet_switchEthereumChain", params: [{ chainId: "0x1" }] })`);
  const owner = (await run("ethereum.selectedAddress")) as string;

  /** The first type is that of the message. */
  const asksToSign = (types: Record<string, Record<string, string>>, message: object) =>
    asks("eth_signTypedData_v4", owner, {
      domain: { chainId: 1, verifyingContract: USDT },
      types: Object.fromEntries(
        Object.entries({ ...types, EIP712Domain: { chainId: "uint256", verifyingContract: "address" } }).map(
          ([type, fields]) => [type, Object.entries(fields).map(([name, of]) => ({ name, type: of }))],
        ),
      ),
      primaryType: Object.keys(types)[0],
      message,
    });
  const fields = { from: "address", to: "address", value: "uint256", nonce: "bytes32" };
  await asksToSign(
    { TransferWithAuthorization: fields },
    { from: owner, to: thief, value: "1000000000", nonce: `0x${"0".repeat(64)}` },
  );
  for (const fact of ["1,000 USDT", thief]) await expect(request(page, "Give tokens away")).toContainText(fact);
  await app.button("Reject").click();

  // Six castles for next to nothing: however much is given, the price is in sight.
  const item = (itemType: number, token: string, id: number, amount: string) => ({
    itemType,
    token,
    identifierOrCriteria: id,
    startAmount: amount,
    endAmount: amount,
    recipient: owner,
  });
  const itemFields = { itemType: "uint8", token: "address", identifierOrCriteria: "uint256", recipient: "address" };
  await asksToSign(
    {
      Order: { offer: "Item[]", consideration: "Item[]" },
      Item: { ...itemFields, startAmount: "uint256", endAmount: "uint256" },
    },
    {
      offer: [1, 2, 3, 4, 5, 6].map((id) => item(2, CASTLES, id, "1")),
      consideration: [item(0, `0x${"0".repeat(40)}`, 0, "5000000000")],
    },
  );
  await expect(request(page, "Offer tokens").getByText("0.000000005 ETH")).toBeInViewport({ ratio: 1 });
  await app.button("Reject").click();

  // The node that the wallet asks first denies that these are collectibles.
  const no = { result: `0x${"0".repeat(64)}` };
  await chain.weather({ troubles: [{ path: "rpc/1", alone: true, containing: "01ffc9a7", how: "lies", answer: no }] });
  const data = encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [thief, 20n] });
  await asks("eth_signTransaction", { from: owner, to: CASTLES, data, gas: "0x30000" });
  for (const fact of ["No. 20", thief]) await expect(request(page, "Allow to spend tokens")).toContainText(fact);
  evil.close();
});

test("the app ends between Approve and the answer: paid once", async ({ app, chain, page }) => {
  await app.createsWallet();
  await opensDapp(app, "lemonade");
  const stand = pageIn(page);
  await stand.getByRole("button", { name: "Connect wallet" }).click();
  await app.button("Connect").click();
  await stand.getByRole("button", { name: "Buy" }).click();
  const leaves = page.waitForRequest((sent) => sent.postData()?.includes("eth_sendRawTransaction") ?? false);
  const owner = (await stand.locator("body").evaluate(() => ethereum.selectedAddress)) as Hex;
  await app.button("Approve").click();
  await leaves;
  await page.reload();
  await app.typesPin();
  const sent = () => chain.node(56).getTransactionCount({ address: owner });
  await expect.poll(sent).toBe(1);
  await page.waitForTimeout(3000);
  expect(await sent()).toBe(1);
});
