import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { startApp } from "~/wallet/testApp";
import type { Trouble } from "../../../../sandbox/weather";
import { anything } from "../testWorld";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => {
  const world = await (await import("../testWorld")).openWorld([1]);
  const nodeOf = (name: string) => `${process.env.EXPO_PUBLIC_SANDBOX_URL}/rpc/1~${name}`;
  process.env.EXPO_PUBLIC_ETHEREUM_PUBLIC_RPC = [nodeOf("third"), nodeOf("hanging")].join();
  return world;
});
afterAll(world.stop);
afterEach(async () => {
  vi.useRealTimers();
  await world.weather();
  await world.resumeBlocks(1);
});

test("no payment waits for a node that hangs, as long as another one answers", async () => {
  const info = await world.newWallet();
  const { wallet, pay } = await startApp(info, () => import("~/store/reactiveTransaction/historyWorkflow"));
  const friend = privateKeyToAddress(generatePrivateKey());
  // What the form has asked before: by then all nodes are known.
  await wallet.quote(1, { to: friend, value: 1n });
  await world.weather({ path: "rpc/1~hanging", how: "slow" });
  const wait = setTimeout;
  const pause = (ms: number) => new Promise<void>((done) => wait(done, ms));
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const paying = pay(friend, "1");
  // For the app a second passes, however slow this machine is.
  for (let step = 0; step < 10; step++) {
    await pause(300);
    vi.advanceTimersByTime(100);
  }
  expect(await Promise.race([paying, pause(60_000)])).toMatch(/^0x/);
});

test.each([
  ["rpc/1", "0x1"],
  ["rpc/1~third", "0x1"],
  ["rpc/1", "0xffffffffffff"],
])("whatever %s alone says of the gas price, a payment arrives at the usual one", async (path, result) => {
  const info = await world.newWallet();
  const { wallet, pay } = await startApp(info, () => import("~/store/reactiveTransaction/historyWorkflow"));
  const friend = privateKeyToAddress(generatePrivateKey());
  await wallet.readBalances(1, []);
  const usual = BigInt(await world.node(1, "eth_gasPrice"));
  await world.weather({ path, alone: true, containing: "eth_gasPrice", how: "lies", answer: { result } });
  const hash = await pay(friend, "1");
  await vi.waitFor(async () =>
    expect(BigInt(await world.node(1, "eth_getBalance", friend, "latest"))).toBeGreaterThan(0n),
  );
  const { gasPrice } = await world.node(1, "eth_getTransactionByHash", hash);
  expect(Number(gasPrice) / Number(usual)).toBeLessThan(1.5);
});

async function begin() {
  const info = await world.newWallet();
  const app = await startApp(info, () => import("~/store/reactiveTransaction/historyWorkflow"));
  await app.wallet.readBalances(1, []);
  const friend = privateKeyToAddress(generatePrivateKey());
  const received = async () => Number(BigInt(await world.node(1, "eth_getBalance", friend, "latest"))) / 1e18;
  return { ...app, info, friend, received };
}

/** What the chain's own node answers, though it is not so. */
const lie = (containing: string, result: unknown, how: "lies" | "pretends" = "lies"): Trouble => ({
  path: "rpc/1",
  alone: true,
  containing,
  how,
  answer: { result },
});
/** Leaves the chain a single node, as some chains have. */
const noOthers = ["second", "third", "hanging"].map((name): Trouble => ({ path: `rpc/1~${name}`, how: "down" }));
/** It names a block to come, which no other node has reached. */
const receiptOf = (status: string) => {
  const [blockNumber, timestamp] = ["0xffffff", `0x${Math.floor(Date.now() / 1000).toString(16)}`];
  const receipt = { status, blockNumber, gasUsed: "0x5208", effectiveGasPrice: "0x1", logs: [] };
  return [
    lie("eth_getTransactionReceipt", receipt),
    lie(blockNumber, { number: blockNumber, timestamp, transactions: [] }),
  ];
};
const failed = receiptOf("0x0");

test("a payment that one node alone calls failed has arrived", async () => {
  const app = await begin();
  await world.weather(...failed);
  await world.pauseBlocks(1);
  await app.pay(app.friend, "1");
  await new Promise((done) => setTimeout(done, 2000));
  // However long it says so.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 25 * 60_000 });
  await new Promise((done) => setTimeout(done, 3000));
  expect(app.statuses()).toEqual(["1 pending"]);
  await world.resumeBlocks(1);
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]));
});

test("a node does not confirm its own word, though the wallet turns to another one meanwhile", async () => {
  const app = await begin();
  const { withFailover } = app.wallet;
  app.wallet.withFailover = async (chainId, question) => {
    const answer = await withFailover(chainId, question);
    await app.wallet.connectToNewRpc(chainId);
    return answer;
  };
  await world.pauseBlocks(1);
  await world.weather(...failed);
  await app.pay(app.friend, "1");
  await new Promise((done) => setTimeout(done, 5000));
  expect(app.statuses()).toEqual(["1 pending"]);
  await world.resumeBlocks(1);
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]));
});

test("a payment that the only node calls failed has arrived, as the explorer knows", async () => {
  const app = await begin();
  await world.weather(...failed, ...noOthers, { path: "explorer/1", how: "down" });
  await app.pay(app.friend, "1");
  await vi.waitFor(async () => expect(await app.received()).toBe(1));
  await new Promise((done) => setTimeout(done, 2500));
  expect(app.statuses()).toEqual(["1 pending"]);
  await world.weather(...failed, ...noOthers);
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]));
});

const swallowed = [lie("eth_sendRawTransaction", `0x${"0".repeat(64)}`, "pretends"), ...receiptOf("0x1")];

test("what the only node has swallowed and calls successful stays pending while the explorer lacks it", async () => {
  const app = await begin();
  await world.weather(...swallowed, ...noOthers);
  await app.pay(app.friend, "1");
  await new Promise((done) => setTimeout(done, 4000));
  expect([app.statuses(), await app.received()]).toEqual([["1 pending"], 0]);
});

test("a payment that the only node calls refused, hides and counts arrives once", async () => {
  const app = await begin();
  await world.pauseBlocks(1);
  const hidden = ["eth_getTransactionByHash", "eth_getTransactionReceipt"].map((asked) => lie(asked, null));
  const poor = { error: { code: -32000, message: "insufficient funds for gas * price + value" } };
  await world.weather(...noOthers, ...hidden, { ...lie("eth_sendRawTransaction", ""), answer: poor });
  expect(await app.pay(app.friend, "1")).toBe("");
  await world.weather(...noOthers, ...hidden, lie("eth_getTransactionCount", "0x1"));
  const again = app.pay(app.friend, "1").catch(({ reason }) => reason.message);
  await new Promise((done) => setTimeout(done, 2000));
  await world.weather();
  await world.resumeBlocks(1);
  expect(await again).toBe("sendTokenScreen.earlierHasArrived");
  expect(await app.received()).toBe(1);
});

test("a payment that the own node has swallowed and calls successful arrives through the others", async () => {
  const app = await begin();
  await world.weather(...swallowed);
  await app.pay(app.friend, "1");
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]));
  expect(await app.received()).toBe(1);
});

/** Pays 3 while the 2 for the shop, which another device has sent, still wait for a block. */
async function expectBothPaid(app: Awaited<ReturnType<typeof begin>>, shop: string) {
  const paying = app.pay(app.friend, "3");
  await new Promise((done) => setTimeout(done, 1500));
  await world.resumeBlocks(1);
  await paying;
  await vi.waitFor(async () => expect(await app.received()).toBe(3));
  expect(BigInt(await world.node(1, "eth_getBalance", shop, "latest"))).toBe(2n * 10n ** 18n);
}

test("a payment does not replace one that the same wallet has made on another device", async () => {
  const app = await begin();
  await world.pauseBlocks(1);
  const shop = privateKeyToAddress(generatePrivateKey());
  const { journal } = await import("~/store/journal");
  await app.pay(shop, "2");
  // This device knows nothing of it, and neither do the nodes when they count.
  await journal.replace();
  const none = { containing: "eth_getTransactionCount", how: "lies", answer: { result: "0x0" } } as const;
  await world.weather({ path: "rpc/1", ...none });
  expect(await app.pay(app.friend, "1")).toBe("");
  await world.weather();
  await expectBothPaid(app, shop);
});

test("a payment after a lost one does not replace what another device has paid meanwhile", async () => {
  const app = await begin();
  await world.pauseBlocks(1);
  const shop = privateKeyToAddress(generatePrivateKey());
  const { journal } = await import("~/store/journal");
  const error = { code: -32000, message: "insufficient funds for gas * price + value" };
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "pretends", answer: { error } });
  expect(await app.pay(app.friend, "1")).toBe("");
  await world.weather();
  const notes = await journal.all("evm");
  await journal.replace();
  await app.pay(shop, "2");
  await journal.replace(...notes);
  await expectBothPaid(app, shop);
});

/** A node that has stopped before all that happens here. */
const stuckAt = (path: string) =>
  [
    lie("eth_getTransactionCount", "0x0"),
    lie("eth_getTransactionByHash", null),
    lie("eth_getTransactionReceipt", null),
    lie("eth_getBlockByNumber", { number: "0x1", timestamp: "0x1", transactions: [] }),
    lie("eth_getBalance", "0x0"),
    lie("eth_sendRawTransaction", `0x${"0".repeat(64)}`, "pretends"),
  ].map((trouble) => ({ ...trouble, path }));

test("a wallet that has paid elsewhere can pay, although one of two nodes is stuck at a time before that", async () => {
  const app = await begin();
  await app.pay(app.friend, "1");
  await vi.waitFor(async () => expect(await app.received()).toBe(1));
  const { journal } = await import("~/store/journal");
  await journal.replace();
  await world.weather(...stuckAt("rpc/1~second"), ...noOthers.slice(1));
  // The next run of the app: this one knows for a minute that the node was up to date.
  const next = await startApp(app.info, () => import("~/store/reactiveTransaction/historyWorkflow"));
  await next.pay(app.friend, "2");
  await vi.waitFor(async () => expect(await app.received()).toBe(3));
});

test("nobody pays for the places before a lost payment that a single node has put far too high", async () => {
  const app = await begin();
  const others = { path: "rpc/1~", how: "down" } as const;
  const error = { code: -32000, message: "insufficient funds for gas * price + value" };
  const refusing = { path: "rpc/1", containing: "eth_sendRawTransaction", how: "pretends", answer: { error } } as const;
  await world.weather(others, refusing, lie("eth_getTransactionCount", "0x9"));
  expect(await app.pay(app.friend, "1")).toBe("");
  await world.weather();
  await app.pay(app.friend, "1");
  await vi.waitFor(async () => expect(await app.received()).toBe(1));
  expect(await world.node(1, "eth_getTransactionCount", app.info.address, "latest")).toBe("0x1");
});

const noExplorer = { path: "explorer/1", how: "down" } as const;

test("what is in a block ends, though the only other node has stopped long ago and nobody serves the history", async () => {
  const app = await begin();
  await world.weather(...stuckAt("rpc/1~second"), ...noOthers.slice(1), noExplorer);
  await app.pay(app.friend, "1");
  const approved = await app.send({ to: app.friend, value: 5n });
  expect(await app.wallet.waitFor(approved)).toMatchObject({ status: "successful" });
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]));
});

test("a payment goes out at once and ends, though the wallet's own node has stopped long ago", async () => {
  const app = await begin();
  await world.weather(...stuckAt("rpc/1"), noExplorer);
  await app.pay(app.friend, "1");
  await vi.waitFor(async () => expect(await app.received()).toBe(1));
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]));
});

test("a payment goes out though the device's clock is wrong, and all other nodes are down by now", async () => {
  const app = await begin();
  const { otherClients } = await import("./chooseNode");
  await otherClients(app.wallet.providers[1]);
  await world.weather(...noOthers);
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60 * 60_000 });
  await app.pay(app.friend, "1");
  await vi.waitFor(async () => expect(await app.received()).toBe(1));
});

test("no node seems to be stuck after the device has slept", async () => {
  const { wallet } = await begin();
  expect(await wallet.providers[1]?.isStuck()).toBe(false);
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60 * 60_000 });
  const timestamp = `0x${Math.floor(Date.now() / 1000).toString(16)}`;
  await world.weather(lie("eth_getBlockByNumber", { number: "0xffffff", timestamp, transactions: [] }));
  expect(await wallet.providers[1]?.isStuck()).toBe(false);
});

const refuses = (message: string) => ({
  ...lie("eth_sendRawTransaction", "", "pretends"),
  answer: { error: { code: -32000, message } },
});
const tooCheap = refuses("transaction underpriced: gas tip cap 100000000, minimum needed 1000000000");

test("what the own node finds too cheap goes out through the others, and so does what comes after it", async () => {
  const app = await begin();
  await world.weather(tooCheap);
  await app.pay(app.friend, "1");
  const called = await app.send({ to: app.friend, value: 10n ** 18n });
  await app.pay(app.friend, "3");
  expect(await app.wallet.waitFor(called)).toMatchObject({ status: "successful" });
  await vi.waitFor(() => expect(app.statuses().toSorted()).toEqual(["1 successful", "3 successful"]));
  expect(await app.received()).toBe(5);
});

test.each([
  ["what takes another one's place", refuses("replacement transaction underpriced"), false],
  ["what the account cannot pay", refuses("insufficient funds for gas * price + value"), false],
  ["what only a protected node may see", { ...tooCheap, path: "rpc/1~protected" }, true],
])("no other node is offered %s", async (_, refusal, isProtected) => {
  const app = await begin();
  const { EvmProvider } = await import("./provider");
  const own = app.wallet.signerFor(1);
  const signer = isProtected ? own?.connect(new EvmProvider(1, `${own.provider.url}~protected`, true)) : own;
  await world.weather(refusal);
  const sending = signer?.sendTransaction({ to: app.friend, value: 10n ** 18n }, anything(app.info.address));
  await expect(sending).rejects.toThrow(refusal.answer.error.message);
  await new Promise((done) => setTimeout(done, 2000));
  expect(await app.received()).toBe(0);
});
