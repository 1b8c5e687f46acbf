import { createContext, runInContext } from "node:vm";
import { encodeFunctionData, erc20Abi, type Hex, parseAbi, parseTransaction, recoverMessageAddress } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { IAppWallet } from "~/chains/evm/wallet";
import { setIsAppUnlocked } from "~/store/auth/actions";
import { removeTrustedDappInject } from "~/store/browser/actions";
import { createTestStore } from "~/store/testStore";
import { chooseMainWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { held } from "~/wallet/controller";
import code from "../../../sandbox/contracts/code.json";
import { addressOf, trade } from "../../../sandbox/markets";
import { type Forecast, forecast } from "../dapps/forecast";
import { BackgroundBridge } from "./bridge";
import { inpageWeb3VYNProvider } from "./pageProvider";
import type { PendingDappRequest } from "./requestQueue";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../../chains/evm/testWorld")).openWorld([1, 56]));
afterAll(world.stop);
afterEach(() => world.weather());

type Ethereum = {
  request(call: { method: string; params?: unknown[] }): Promise<unknown>;
  on(name: string, listener: (value: unknown) => void): void;
};

const USDT = "0x55d398326f99059fF775485246999027B3197955";
const multicall3 = "0xcA11bde05977b3631167028862bE2a173976CA11";
const COIN = "0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE";

let info: WalletInfo;
let wallet: IAppWallet;
let bridge: BackgroundBridge;
let app: Awaited<ReturnType<typeof createTestStore>>;
/** What stands in the web view. */
let shown: { origin: string; run(script: string): void };

beforeEach(async () => {
  info = await world.newWallet();
  app = await createTestStore({ state: { wallet: { info } } });
  wallet = new IAppWallet("mainet");
  wallet.initProviders();
  held.walletApp = wallet;
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(56, []);
  bridge = new BackgroundBridge(wallet, {
    run: (script, origin) => origin === shown.origin && shown.run(script),
    introduce: () => ({ name: "A dapp" }),
    onChain: () => {},
  });
});

/** Loads a page with the wallet's provider in it. It takes the place of the last one. */
function openPage(url: string) {
  const events = new EventTarget();
  const heard: string[] = [];
  const window: Record<string, unknown> = {
    // As in a web view, the page's script goes on before the wallet hears of it.
    ReactNativeWebView: { postMessage: (text: string) => queueMicrotask(() => bridge.onMessage(text, url)) },
    addEventListener: events.addEventListener.bind(events),
    dispatchEvent: (event: Event) => events.dispatchEvent(event),
    crypto,
    Event,
    CustomEvent,
    setTimeout,
  };
  window.window = window;
  const page = createContext(window);
  shown = {
    origin: new URL(url).origin,
    run(script) {
      heard.push(script);
      runInContext(script, page);
    },
  };
  runInContext(inpageWeb3VYNProvider, page);
  const ethereum = window.ethereum as Ethereum;
  const ask = (method: string, ...params: unknown[]) => ethereum.request({ method, params });
  return { ethereum, ask, heard, events };
}

const pending = () =>
  vi.waitFor(() => expect(bridge.queue.first()).toBeTruthy()).then(() => bridge.queue.first() as PendingDappRequest);
/** What its sheet says before the user can agree. */
const read = async ({ call, facts, forecasting }: PendingDappRequest): Promise<Forecast> =>
  call?.method.endsWith("Transaction") ? (forecasting ?? forecast(call, facts)) : { facts };
const approve = async (request?: PendingDappRequest) => {
  const asked = request ?? (await pending());
  return bridge.onExecute(asked, false, (await read(asked)).quote);
};
const reject = async () => bridge.onExecute(await pending(), true);
const newFriend = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string, chainId = 56) =>
  BigInt(await world.node(chainId, "eth_getBalance", address, "latest"));

async function connect(url: string) {
  const page = openPage(url);
  const asking = page.ask("eth_requestAccounts");
  await approve();
  await asking;
  return page;
}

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

test("what was put on screen is carried out there, although the page has moved on to another chain", async () => {
  const page = await connect("https://swap.example/");
  const friend = newFriend();
  const sending = page.ask("eth_sendTransaction", { to: friend, value: "0x7" });
  const request = await pending();
  const chains: unknown[] = [];
  page.ethereum.on("chainChanged", (id) => chains.push(id));
  expect(await page.ask("wallet_switchEthereumChain", { chainId: "0x1" })).toBeNull();
  expect(chains).toEqual(["0x1"]);
  expect(await pending()).toBe(request);
  // However often somebody presses, and whatever: it is on its way.
  const executing = [approve(request), approve(request)];
  await vi.waitFor(() => expect(bridge.queue.running()).toBe(request));
  bridge.refuse(request);
  await Promise.all(executing);
  expect(await sending).toMatch(/^0x/);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(7n));
  expect(await coinsOf(friend, 1)).toBe(0n);
  expect(await page.ask("eth_chainId")).toBe("0x1");
  bridge.updateChainId(56);
  expect(chains).toEqual(["0x1", "0x38"]);
});

test("who presses a page's button again before it has an answer is asked once, and pays once", async () => {
  const page = await connect("https://swap.example/");
  const friend = newFriend();
  await world.weather({ path: "rpc/56", how: "slow", seconds: 2 });
  // Some dapps name the price of the moment.
  const press = (price: string) => page.ask("eth_sendTransaction", { to: friend, value: "0x5", maxFeePerGas: price });
  const first = press("0x1");
  const again = press("0x2");
  await pending();
  const third = press("0x3");
  await world.weather();
  await approve();
  const hash = await first;
  expect(hash).toMatch(/^0x/);
  expect(await Promise.all([again, third])).toEqual([hash, hash]);
  expect(bridge.queue.first()).toBeUndefined();
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(5n), 10_000);
  expect(await world.node(56, "eth_getTransactionCount", info.address, "pending")).toBe("0x1");
});

test("a second press whose call names another time is asked about, with a word about the first", async () => {
  const page = await connect("https://swap.example/");
  const [friend, other] = [newFriend(), newFriend()];
  const press = (to: string, time: string) =>
    page.ask("eth_sendTransaction", { to, value: "0x5", data: `0x12345678${time}` }).catch(() => {});
  for (const [to, time] of [
    [friend, "01"],
    [friend, "02"],
    [other, "02"],
  ] as const)
    press(to, time);
  const seen: unknown[] = [];
  for (let count = 0; count < 3; count++) {
    const { facts } = await read(await pending());
    seen.push(facts.isSecond);
    await (count ? reject() : approve());
  }
  expect(seen).toEqual([false, true, false]);

  // These are two people's wages.
  for (const to of [friend, other]) {
    const data = encodeFunctionData({ abi: erc20Abi, functionName: "transfer", args: [to, 5n] });
    page.ask("eth_sendTransaction", { to: USDT, data }).catch(() => {});
  }
  await approve();
  expect((await read(await pending())).facts).toMatchObject({ kind: "call", isSecond: false });
});

test("what the chain refuses after a second is on its sheet by then, and is said there", async () => {
  const page = await connect("https://swap.example/");
  await world.weather({ path: "rpc/56", containing: "eth_estimateGas", how: "slow", seconds: 4 });
  page.ask("eth_sendTransaction", { to: USDT, data: `0xa9059cbb${"1".repeat(128)}` }).catch(() => {});
  const request = await pending();
  expect(await Promise.race([request.forecasting, "still asking"])).toBe("still asking");
  expect(await read(request)).toMatchObject({ notice: "transactionMayFail" });
});

test("behind the lock a transaction waits for the owner, and a signature can be checked", async () => {
  const page = await connect("https://swap.example/");
  const signing = page.ask("personal_sign", "hi", info.address);
  await approve();
  const signature = await signing;
  wallet.forgetKeys();
  app.store.dispatch(setIsAppUnlocked(false));
  const sending = page.ask("eth_sendTransaction", { to: newFriend(), value: "0x7" });
  sending.catch(() => {});
  const approving = approve();
  expect(await page.ask("personal_ecRecover", "hi", signature)).toBe(info.address.toLowerCase());
  await wallet.connectProviderNetwork(info);
  app.store.dispatch(setIsAppUnlocked(true));
  await approving;
  expect(await sending).toMatch(/^0x/);
});

test("an approval that no name gives away is shown, and goes through at the first yes", async () => {
  const page = await connect("https://swap.example/");
  const token = newFriend();
  await world.node(56, "anvil_setCode", token, code.TalkativeToken);
  const abi = parseAbi(["function approve(address spender, uint256 amount)", "function multicall(bytes[] calls)"]);
  const approval = encodeFunctionData({ abi, functionName: "approve", args: [newFriend(), 5n] });
  const data = encodeFunctionData({ abi, functionName: "multicall", args: [[approval]] });
  const sending = page.ask("eth_sendTransaction", { to: token, data });
  const found = { losses: [], approvals: [{ token: token.toLowerCase(), amount: "5" }] };
  expect(await read(await pending())).toMatchObject({ facts: { permissions: [], found } });
  await approve();
  expect(await sending).toMatch(/^0x/);
});

test("a trade follows on its approval though the wallet's own node has not heard of that yet", async () => {
  const page = await connect("https://swap.example/");
  const order = { chainId: 56, paid: USDT, bought: COIN, amount: 5n };
  const { to, data } = trade("kyber", order, 1n, 0, info.address);
  const approval = encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [to, 5n] });
  const allowing = page.ask("eth_sendTransaction", { to: USDT, data: approval });
  await approve();
  const hash = await allowing;
  await vi.waitFor(async () => expect(await world.node(56, "eth_getTransactionReceipt", hash)).toBeTruthy(), 5000);
  await world.weather({ path: "rpc/56", alone: true, how: "late" });
  const trading = page.ask("eth_sendTransaction", { to, data });
  const found = { losses: [{ token: USDT.toLowerCase(), amount: "5" }] };
  expect(await read(await pending())).toMatchObject({ facts: { found } });
  await approve();
  expect(await trading).toMatch(/^0x/);
  const inVain = page.ask("eth_sendTransaction", { to, data: `${data}00`, value: "0x1" });
  await expect(inVain).rejects.toMatchObject({ code: -32603 });
});

test("a trade that is asked for before its approval is in a block waits for that", async () => {
  const page = await connect("https://swap.example/");
  const { to, data } = trade("kyber", { chainId: 56, paid: USDT, bought: COIN, amount: 5n }, 1n, 0, info.address);
  await world.pauseBlocks(56);
  const approval = encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [to, 5n] });
  const allowing = page.ask("eth_sendTransaction", { to: USDT, data: approval });
  await approve();
  await allowing;
  // Most nodes judge by the newest block.
  const refusal = { error: { code: 3, message: "execution reverted" } };
  await world.weather({ path: "rpc/56", containing: "eth_estimateGas", how: "pretends", answer: refusal });
  const trading = page.ask("eth_sendTransaction", { to, data });
  const asked = await pending();
  await world.weather();
  await world.resumeBlocks(56);
  expect(await read(asked)).toMatchObject({ notice: undefined });
  await approve(asked);
  expect(await trading).toMatch(/^0x/);
});

test("what waits behind an approval is shown with all that it can take by that", async () => {
  const page = await connect("https://swap.example/");
  const spender = addressOf("kyber");
  // Tried before the approval, this takes nothing, and nothing fails.
  const abi = parseAbi([
    "function draw(address token, address from, uint256 amount)",
    "function tryAggregate(bool mustSucceed, (address to, bytes data)[] calls)",
  ]);
  const draw = encodeFunctionData({ abi, functionName: "draw", args: [USDT, info.address as Hex, 5n] });
  const taking = encodeFunctionData({
    abi,
    functionName: "tryAggregate",
    args: [false, [{ to: spender, data: draw }]],
  });
  const approval = encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [spender, 5n] });
  page.ask("eth_sendTransaction", { to: USDT, data: approval }).catch(() => {});
  page.ask("eth_sendTransaction", { to: multicall3, data: taking }).catch(() => {});
  await world.pauseBlocks(56);
  await approve();
  const found = { losses: [{ token: USDT.toLowerCase(), amount: "5" }] };
  expect(await read(await pending())).toMatchObject({ facts: { found } });
  await world.resumeBlocks(56);
});

test("the gas limit that was shown is signed, whatever a node says after that", async () => {
  const page = await connect("https://swap.example/");
  const sending = page.ask("eth_sendTransaction", { to: newFriend(), value: "0x7" });
  const request = await pending();
  const { quote } = await read(request);
  await world.weather({
    path: "rpc/",
    containing: "eth_estimateGas",
    how: "lies",
    answer: { result: "0xffffffffff" },
  });
  await bridge.onExecute(request, false, quote);
  const sent = await world.node(56, "eth_getTransactionByHash", await sending);
  expect(BigInt(sent.gas)).toBe(quote?.gasLimit);
});

test("a transaction that is only signed costs what it names itself, and that is what people see", async () => {
  const page = await connect("https://swap.example/");
  const own = { to: newFriend(), value: "0x1", gas: "0x186a0", gasPrice: "0x174876e800" };
  const signing = page.ask("eth_signTransaction", own);
  expect(await read(await pending())).toMatchObject({
    quote: { gasLimit: 125_000n, gasPrice: 100_000_000_000n, fee: 125n * 10n ** 14n },
  });
  await approve();
  expect(parseTransaction((await signing) as Hex)).toMatchObject({ gas: 125_000n, gasPrice: 100_000_000_000n });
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
  app.store.dispatch(chooseMainWallet(other));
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
  app.store.dispatch(removeTrustedDappInject(info.address, "swap.example"));
  bridge.disconnect(["swap.example"]);
  await vi.waitFor(() => expect(accounts).toEqual([[]]));
  expect(await page.ask("eth_accounts")).toEqual([]);
});
