import { type Hex, recoverMessageAddress } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { removeTrustedDappInject } from "~/store/browser/actions";
import { chooseMainWallet } from "~/store/wallet/actions";
import { approve, bridge, connect, info, openPage, pending, reject, startBrowser, store, wallet } from "./testPages";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../../chains/evm/testWorld")).openWorld([1, 56]));
beforeEach(() => startBrowser(world));
afterEach(() => world.weather());
afterAll(world.stop);

const USDT = "0x55d398326f99059fF775485246999027B3197955";

const newFriend = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string, chainId = 56) =>
  BigInt(await world.node(chainId, "eth_getBalance", address, "latest"));

test("a page finds the wallet, connects, signs, sends and reads the receipt", async () => {
  const page = openPage("https://swap.example/start?x");
  const announced: unknown[] = [];
  page.events.addEventListener("eip6963:announceProvider", (event) => announced.push((event as CustomEvent).detail));
  page.events.dispatchEvent(new Event("eip6963:requestProvider"));
  expect(announced).toMatchObject([{ info: { name: "Tazmi Wallet" }, provider: {} }]);

  const own = info.address.toLowerCase();
  expect(await page.ask("eth_accounts")).toEqual([]);
  const changes: unknown[] = [];
  page.ethereum.on("accountsChanged", (accounts) => changes.push(accounts));
  const connecting = page.ask("eth_requestAccounts");
  expect(await pending()).toMatchObject({ facts: { kind: "connect", asker: { host: "swap.example" } } });
  await approve();
  expect(await connecting).toEqual([own]);
  expect(changes).toEqual([[own]]);

  const text = "It's a \\ \u2028 text";
  const signing = page.ask("personal_sign", text, own);
  await approve();
  const signature = (await signing) as Hex;
  expect(await recoverMessageAddress({ message: text, signature })).toBe(info.address);
  expect(await page.ask("personal_ecRecover", text, signature)).toBe(own);

  const friend = newFriend();
  const sending = page.ask("eth_sendTransaction", { from: own, to: friend, value: "0x5", gas: "0x1", chainId: "0x1" });
  await approve();
  const hash = await sending;
  await vi.waitFor(async () =>
    expect(await page.ask("eth_getTransactionReceipt", hash)).toMatchObject({ status: "0x1" }),
  );
  expect(await coinsOf(friend)).toBe(5n);
  expect(await page.ask("eth_getTransactionReceipt", `0x${"0".repeat(64)}`)).toBeNull();
});

test("refusals carry the codes that pages know", async () => {
  const page = openPage("https://swap.example/");
  const codeOf = (method: string, ...params: unknown[]) => page.ask(method, ...params).then(String, ({ code }) => code);
  const asking = codeOf("eth_requestAccounts");
  await reject();
  expect(await asking).toBe(4001);
  // A page that is not connected learns from no answer whose wallet this is.
  for (const from of [info.address, newFriend()]) {
    expect(await codeOf("personal_sign", "hi", from)).toBe(4100);
    expect(await codeOf("eth_sendTransaction", { from, to: from, value: `0x${"f".repeat(30)}` })).toBe(4100);
  }
  const connecting = page.ask("eth_requestAccounts");
  await approve();
  await connecting;
  expect(await codeOf("wallet_switchEthereumChain", { chainId: "0x2a" })).toBe(4902);
  expect(await codeOf("wallet_addEthereumChain", { chainId: "0x2a" })).toBe(4902);
  expect(await codeOf("eth_subscribe", "newHeads")).toBe(4200);
  expect(await codeOf("wallet_getPermissions")).toBe(4200);
  expect(await codeOf("personal_sign", "hi", newFriend())).toBe(-32602);
  // More of a token than there is.
  const data = `0xa9059cbb${"1".repeat(128)}`;
  expect(await codeOf("eth_sendTransaction", { to: USDT, data })).toBe(-32603);
  expect(await codeOf("eth_noSuchThing")).toBe(-32603);
  expect(bridge.queue.first()).toBeUndefined();
});

test("a page that asks by the hundred gets few questions onto the screen, and an answer to each", async () => {
  const page = await connect("https://flood.example/");
  const asked = Array.from({ length: 100 }, (_, at) =>
    page.ask("personal_sign", `${at}`).then(String, ({ code }) => code),
  );
  for (let left = 4; left; left--) await reject();
  const codes = await Promise.all(asked);
  expect(codes.filter((code) => code === 4001)).toHaveLength(4);
  expect(codes.filter((code) => code === -32002)).toHaveLength(96);
});

test("a page gets no more out of calling under ever new names, and no end of reads", async () => {
  const url = "https://flood.example/";
  const { heard } = await connect(url);
  const call = (name: string, method: string) =>
    bridge.onMessage(JSON.stringify({ name, messageId: name, payload: { method, params: ["Hello"] } }), url);
  const shownSheets = new Set<unknown>();
  bridge.queue.subscribe(() => shownSheets.add(bridge.queue.first()?.messageData.name));
  for (let at = 0; at < 50; at++) {
    call(`page ${at}`, "personal_sign");
    await Promise.resolve();
  }
  expect([...shownSheets].filter(Boolean).length).toBeLessThan(5);

  heard.length = 0;
  for (let at = 0; at < 1000; at++) call("one page", "eth_chainId");
  await vi.waitFor(() => expect(heard).toHaveLength(1000));
  const refused = heard.filter((answer) => answer.includes("-32002")).length;
  expect(refused).toBeGreaterThan(0);
  expect(refused).toBeLessThan(100);
});

test("when a page goes, its requests go with it, and the next one hears nothing of them", async () => {
  const first = await connect("https://swap.example/");
  first.ask("personal_sign", "hi").catch(() => {});
  const friend = newFriend();
  const request = await pending();
  first.ask("eth_sendTransaction", { to: friend, value: "0x7" }).catch(() => {});

  const second = openPage("https://thief.example/");
  await vi.waitFor(() => expect(bridge.queue.first()).toBeUndefined());
  expect(await bridge.onExecute(request)).toBeUndefined();
  expect(await second.ask("eth_accounts")).toEqual([]);
  expect(second.heard.join("").toLowerCase()).not.toContain(info.address.slice(2).toLowerCase());

  // The same page once more: the host stays connected, but nobody knows what it had asked.
  const third = openPage("https://swap.example/");
  expect(await third.ask("eth_requestAccounts")).toEqual([info.address.toLowerCase()]);
  expect(bridge.queue.first()).toBeUndefined();
});

test("a frame that speaks in between leaves none of its page's calls without an answer", async () => {
  const page = await connect("https://swap.example/");
  const paying = page.ask("eth_sendTransaction", { to: newFriend(), value: "0x7" });
  const approving = approve();
  await vi.waitFor(() => expect(bridge.queue.running()).toBeTruthy());
  const signing = page.ask("personal_sign", "hi").catch(({ code }) => code);
  await Promise.resolve();
  const call = { name: "frame", messageId: 1, payload: { method: "eth_chainId" } };
  bridge.onMessage(JSON.stringify(call), "https://ads.example/");
  expect(await signing).toBe(4001);
  await approving;
  expect(await paying).toMatch(/^0x/);
});

test("a page that is loaded anew while it asks to connect gets its own answer, not that of its predecessor", async () => {
  openPage("https://swap.example/")
    .ask("eth_requestAccounts")
    .catch(() => {});
  const old = await pending();
  const asking = openPage("https://swap.example/").ask("eth_requestAccounts");
  // Before the wallet has heard of the new page.
  await bridge.onExecute(old, true);
  await vi.waitFor(() => expect(bridge.queue.first()).not.toBe(old));
  await approve();
  expect(await asking).toEqual([info.address.toLowerCase()]);
});

test("one answer serves all of a page's calls to connect", async () => {
  const { ask } = openPage("https://swap.example/");
  const askTwice = () =>
    Promise.all([1, 2].map(() => ask("eth_requestAccounts").then(String, ({ code }) => String(code))));
  for (const [decide, answer] of [
    [reject, "4001"],
    [approve, info.address.toLowerCase()],
  ] as const) {
    const asking = askTwice();
    await pending();
    await decide();
    expect(bridge.queue.first()).toBeUndefined();
    expect(await asking).toEqual([answer, answer]);
  }
});

test("another wallet agrees to nothing that the last one was asked, and is a stranger to the page", async () => {
  const page = await connect("https://swap.example/");
  const changes: unknown[] = [];
  page.ethereum.on("accountsChanged", (accounts) => changes.push(accounts));
  const signing = page.ask("personal_sign", "hi").catch(({ code }) => code);
  await pending();
  const other = await world.newWallet();
  store.dispatch(chooseMainWallet(other));
  await wallet.connectProviderNetwork(other);
  bridge.changeAccount();
  expect(await signing).toBe(4001);
  expect(changes).toEqual([[]]);
  expect(await page.ask("eth_accounts")).toEqual([]);
});

test("a page that its owner disconnects hears of it at once, and has to ask again", async () => {
  const page = await connect("https://swap.example/");
  const accounts: unknown[] = [];
  page.ethereum.on("accountsChanged", (list) => accounts.push(list));
  bridge.disconnect(["other.example"]);
  expect(accounts).toEqual([]);
  store.dispatch(removeTrustedDappInject(info.address, "swap.example"));
  bridge.disconnect(["swap.example"]);
  await vi.waitFor(() => expect(accounts).toEqual([[]]));
  expect(await page.ask("eth_accounts")).toEqual([]);
});
