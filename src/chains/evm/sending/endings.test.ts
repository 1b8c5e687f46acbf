import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import type { WalletInfo } from "~/store/wallet/state";
import { later, startApp as start } from "~/wallet/testApp";
import type { Trouble } from "../../../../sandbox/weather";
import { EvmProvider } from "../nodes/provider";
import { anything } from "../testWorld";
import type { SentNote } from "./nonces";
import type { EvmSigner } from "./signer";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(async () => {
  vi.useRealTimers();
  await world.weather();
  await world.resumeBlocks(1);
});

const startApp = (info: WalletInfo) => start(info, () => import("~/store/reactiveTransaction/historyWorkflow"));

const ETHER = 10n ** 18n;
const newFriend = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string) => BigInt(await world.node(1, "eth_getBalance", address, "latest"));
const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));

/** A wallet that the sandbox has greeted, in a first run of the app. */
async function begin() {
  const info = await world.newWallet();
  const app = await startApp(info);
  await app.wallet.readBalances(1, []);
  return { info, app, friend: newFriend() };
}

/** What nodes say that keep no old transactions. */
const forgetful: Trouble[] = ["eth_getTransactionByHash", "eth_getTransactionReceipt"].map((containing) => ({
  path: "rpc/1",
  containing,
  how: "lies",
  answer: { result: null },
}));
const noExplorer: Trouble = { path: "explorer/1", how: "down" };

test("a payment that no node remembers is pending until the account's history tells how it ended", async () => {
  const { info, app, friend } = await begin();
  await world.weather(...forgetful, noExplorer);
  // Yesterday.
  later(-25 * 60);
  await app.pay(friend, "1");
  vi.useRealTimers();
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));

  const { statuses, pay } = await startApp(info);
  await pause(2500);
  await world.letChainAge(1);
  await pause(3000);
  expect(statuses()).toEqual(["1 pending"]);
  // It holds nothing up.
  await pay(friend, "2");
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(3n * ETHER));

  await world.weather(...forgetful);
  // Its next start asks at once.
  const next = await startApp(info);
  await vi.waitFor(() => expect(next.statuses()).toContain("1 successful"));
});

const swallows = (path: string): Trouble => ({
  path,
  containing: "eth_sendRawTransaction",
  how: "pretends",
  answer: { result: `0x${"0".repeat(64)}` },
});

// By default a swap goes to a node that protects it, and to no other one. The public ones may behave like that, too.
test.each(["~protected", ""])(
  "what a node%s takes and drops has failed 20 minutes later, and its place is free",
  async (only) => {
    const { info, app, friend } = await begin();
    await world.weather(swallows(`rpc/1${only}`), noExplorer);
    const usual = app.wallet.walletWithProvider[1] as EvmSigner;
    const signer = only ? usual.connect(new EvmProvider(1, `${usual.provider.url}${only}`, true)) : usual;
    const end = app.wallet.waitFor(await signer.sendTransaction({ to: friend, value: 5n }, anything(info.address)));
    await pause(2000);
    later(21);
    await pause(2000);
    later(1);
    expect(await end).toEqual({ status: "failed" });

    await world.weather();
    await app.pay(friend, "1");
    await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
    expect(await world.node(1, "eth_getTransactionCount", info.address, "latest")).toBe("0x1");
  },
);

test("a lost payment does not leave later, although the nodes would take it by then", async () => {
  const { app, friend } = await begin();
  await world.weather(swallows("rpc/1"), noExplorer);
  await app.pay(friend, "1");
  later(21);
  await pause(1600);
  await world.weather();
  later(1);
  await vi.waitFor(() => expect(app.statuses()).not.toEqual(["1 pending"]));
  await pause(2500);
  const isArrived = (await coinsOf(friend)) === ETHER;
  expect(app.statuses()).toEqual([isArrived ? "1 successful" : "1 failed"]);
});

const poor = { code: -32000, message: "insufficient funds for gas * price + value" };
/** They take it all the same, and hide it. */
const refusing: Trouble[] = [
  { path: "rpc/1", containing: "eth_sendRawTransaction", how: "lies", answer: { error: poor } },
  ...forgetful,
];

test("a lost payment arrives once, although another one has taken its place meanwhile", async () => {
  const { app, friend } = await begin();
  await world.pauseBlocks(1);
  await world.weather(...refusing);
  expect(await app.pay(friend, "1")).toBe("");
  // This one reaches nobody at first.
  await world.weather(swallows("rpc/1"));
  await app.pay(newFriend(), "2");
  await world.weather();
  const again = app.pay(friend, "1").catch(() => "told");
  await pause(300);
  await world.node(1, "evm_mine");
  await world.resumeBlocks(1);
  await again;
  await pause(3000);
  expect(await coinsOf(friend)).toBe(ETHER);
});

test.each([
  ["no block takes it for a long time", 1],
  ["the device's clock is set back while the next one waits for it", -60],
])("a lost payment arrives once, although %s", async (_, minutes) => {
  const { app, friend } = await begin();
  await world.pauseBlocks(1);
  await world.weather(...refusing);
  expect(await app.pay(friend, "1")).toBe("");
  await world.weather(swallows("rpc/1"));
  await app.pay(newFriend(), "2");
  // One of the nodes hangs.
  await world.weather({ path: "rpc/1~second", how: "slow" });
  const again = app.pay(friend, "1").catch(({ reason }) => reason.message);
  await pause(1000);
  later(minutes);
  expect(await again).toBe("sendTokenScreen.earlierMayArrive");

  await world.node(1, "anvil_mine", "0x2");
  await world.resumeBlocks(1);
  await pause(3000);
  expect(await coinsOf(friend)).toBe(ETHER);
  await expect(app.pay(friend, "1")).rejects.toThrow("arrived");
});

test("a lost payment that got too high a nonce arrives once", async () => {
  const { app, friend } = await begin();
  const one = { result: "0x1" };
  await world.weather(...refusing, { path: "rpc/1", containing: "eth_getTransactionCount", how: "lies", answer: one });
  expect(await app.pay(friend, "1")).toBe("");
  // One node alone says that it has failed in a block.
  const receipt = { status: "0x0", blockNumber: "0xffffff", gasUsed: "0x5208", effectiveGasPrice: "0x1", logs: [] };
  const block = { number: receipt.blockNumber, timestamp: "0x7fffffff", transactions: [] };
  const lie = { path: "rpc/1", alone: true, how: "lies" } as const;
  await world.weather(
    { ...lie, containing: "eth_getTransactionReceipt", answer: { result: receipt } },
    { ...lie, containing: receipt.blockNumber, answer: { result: block } },
  );
  const again = app.pay(friend, "1").catch(({ reason }) => reason.message);
  await pause(1000);
  later(1);
  expect(await again).toBe("sendTokenScreen.earlierMayArrive");
  await app.pay(newFriend(), "2");
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
  await expect(app.pay(friend, "1")).rejects.toThrow("arrived");
});

test("of several equal payments that are lost, each is looked for before the next one", async () => {
  const { app, friend } = await begin();
  await world.pauseBlocks(1);
  await world.weather(...refusing);
  expect(await app.pay(friend, "1")).toBe("");
  // The second one is refused indeed.
  await world.weather(
    { path: "rpc/1", containing: "eth_sendRawTransaction", how: "pretends", answer: { error: poor } },
    { path: "rpc/1", containing: "eth_getTransactionCount", how: "lies", answer: { result: "0x0" } },
    ...forgetful,
  );
  expect(await app.pay(friend, "1")).toBe("");
  await world.weather();
  await world.resumeBlocks(1);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
  await expect(app.pay(friend, "1")).rejects.toThrow("arrived");
});

test("a lost payment does not follow the one that is made in its stead", async () => {
  const { app, friend } = await begin();
  const takesHidden = {
    path: "rpc/1",
    containing: friend.slice(2).toLowerCase(),
    how: "lies",
    answer: { error: poor },
  };
  await world.weather(takesHidden as Trouble, swallows("rpc/1"), ...forgetful, noExplorer);
  // The first one reaches nobody, so that the second one waits where nodes hide it.
  await app.pay(newFriend(), "2");
  expect(await app.pay(friend, "1")).toBe("");
  later(21);
  await pause(2500);
  later(1);
  await vi.waitFor(() => expect(app.statuses()).toEqual(["2 failed"]));
  await world.weather();
  // It is replaced, or has arrived by then.
  await app.pay(friend, "1").catch(({ reason }) => expect(reason.message).toBe("sendTokenScreen.earlierHasArrived"));
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
  await pause(3000);
  expect(await coinsOf(friend)).toBe(ETHER);
});

test("a lost payment arrives once, although one node alone knows that and there is no explorer", async () => {
  const { app, friend } = await begin();
  await world.weather(...refusing, noExplorer);
  expect(await app.pay(friend, "1")).toBe("");
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
  await world.weather(noExplorer, { path: "rpc/1~", how: "down" });
  later(25);
  await expect(app.pay(friend, "1")).rejects.toThrow("arrived");
  expect(await coinsOf(friend)).toBe(ETHER);
});

test("a lost payment can be made later, also where there is no explorer", async () => {
  const { app, friend } = await begin();
  const refusal = {
    path: "rpc/1",
    containing: "eth_sendRawTransaction",
    how: "pretends",
    answer: { error: poor },
  } as const;
  await world.weather(noExplorer, refusal);
  expect(await app.pay(friend, "1")).toBe("");
  await world.weather(noExplorer);
  // Other payments use its nonce, which is forgotten in the end.
  for (const amount of ["2", "3"]) {
    await app.pay(newFriend(), amount);
    await vi.waitFor(() => expect(app.statuses()).toContain(`${amount} successful`));
    later(15);
  }
  await app.pay(friend, "1");
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
});

test("a lost payment arrives once on a device that stores nothing any more", async () => {
  const { app, friend } = await begin();
  const { storage } = await import("~/platform/storage");
  vi.spyOn(storage, "set").mockResolvedValue(false);
  await world.weather(...refusing);
  expect(await app.pay(friend, "1")).toBe("");
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
  await world.weather();
  await expect(app.pay(friend, "1")).rejects.toThrow("arrived");
  expect(await coinsOf(friend)).toBe(ETHER);
});

test("a payment that one node keeps to itself reaches the others", async () => {
  const { app, friend } = await begin();
  const hash = "0x".padEnd(66, "0");
  await world.weather(
    { ...swallows("rpc/1"), alone: true },
    { path: "rpc/1", alone: true, containing: "eth_getTransactionByHash", how: "lies", answer: { result: { hash } } },
  );
  await app.pay(friend, "1");
  await pause(1500);
  expect(await coinsOf(friend)).toBe(0n);
  later(2);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
});

/** What this device has signed, in the current run of the app. */
async function readSigned() {
  const [{ journal }, { loadTools }] = await Promise.all([import("~/store/journal"), import("../loadTools")]);
  const { decodeSigned } = await loadTools();
  return (await journal.all<SentNote>("evm")).map((note) => ({ ...note, ...decodeSigned(note.raw) }));
}

test.each([
  ["payment", ["1 failed"]],
  ["call of the own address", []],
])("a payment that waits behind a lost %s arrives, also after a restart and without its owner", async (kind, ends) => {
  const { info, app, friend } = await begin();
  await world.pauseBlocks(1);
  const call = { to: info.address, data: "0x01" } as const;
  const lost = kind === "payment" ? await app.pay(friend, "1") : (await app.send(call)).hash;
  const first = (await readSigned()).find(({ id }) => id === lost);
  await world.weather({ ...swallows("rpc/1"), containing: first?.raw });
  await app.pay(friend, "2");
  await world.node(1, "anvil_dropTransaction", lost);
  await world.resumeBlocks(1);

  const { statuses } = await startApp(info);
  await pause(2000);
  later(21);
  await pause(2500);
  later(1);
  await vi.waitFor(() => expect(statuses().toSorted()).toEqual([...ends, "2 successful"]));
  expect(await coinsOf(friend)).toBe(2n * ETHER);
  const filler = (await readSigned()).find(
    ({ id, from, nonce }) => from === info.address && nonce === 0 && id !== lost,
  );
  expect(filler).toMatchObject({ to: info.address.toLowerCase(), value: 0n, gas: 21_000n });
  expect(Number(filler?.price) / Number(first?.price)).toBeCloseTo(9 / 8, 5);
});

test("a payment that never left does not leave later either, for the sake of one that waits behind it", async () => {
  const { info, app, friend } = await begin();
  await world.pauseBlocks(1);
  await world.weather(swallows("rpc/1"));
  await app.pay(friend, "1");
  const [first] = (await readSigned()).filter(({ from }) => from === info.address);
  await world.weather({ ...swallows("rpc/1"), containing: first?.raw });
  await app.pay(friend, "2");

  // While the app is closed, the nodes recover.
  await startApp(await world.newWallet());
  await world.weather();
  await world.resumeBlocks(1);
  later(40);
  const { statuses } = await startApp(info);
  await pause(2500);
  later(1);
  await vi.waitFor(() => expect(statuses().toSorted()).toEqual(["1 failed", "2 successful"]));
  expect(await coinsOf(friend)).toBe(2n * ETHER);
});

test("a question that fails late is asked again where an earlier one has switched to", async () => {
  const { app } = await begin();
  await world.weather({ path: "rpc/1", alone: true, how: "down" });
  const dead = app.wallet.providers[1];
  const ask = (ms: number) =>
    app.wallet.withFailover(1, async () => {
      const used = app.wallet.providers[1];
      await pause(ms);
      if (used === dead) throw new Error("Down");
      return used?.url;
    });
  const [early, late] = await Promise.all([ask(0), ask(2000)]);
  expect(late).toBe(early);
});

test("a node that counts too many transactions keeps no payment waiting", async () => {
  const { app, friend } = await begin();
  const nine = { result: "0x9" };
  await world.weather({ path: "rpc/1", alone: true, containing: "eth_getTransactionCount", how: "lies", answer: nine });
  await app.pay(friend, "1");
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(ETHER));
});

test("a payment whose block the chain drops comes back with the next one", async () => {
  const { app, friend } = await begin();
  await world.pauseBlocks(1);
  await app.pay(friend, "1");
  await world.node(1, "evm_mine");
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]));
  await world.node(1, "anvil_rollback", 1);
  expect(await coinsOf(friend)).toBe(0n);
  await world.resumeBlocks(1);

  await app.pay(friend, "2");
  await pause(1500);
  later(2);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(3n * ETHER));
});

test("a lost payment is found again before the same receiver gets another amount", async () => {
  const { app, friend } = await begin();
  await world.pauseBlocks(1);
  // The nodes only count it as long as it is in no block.
  const hidden: Trouble = {
    path: "rpc/1",
    containing: "eth_getTransactionByHash",
    how: "lies",
    answer: { result: null },
  };
  await world.weather(...refusing, hidden);
  expect(await app.pay(friend, "1")).toBe("");
  await world.weather(hidden);
  const next = app.pay(friend, "1.1").catch(({ reason }) => reason.message);
  await pause(3000);
  await world.resumeBlocks(1);
  expect(await next).toBe("sendTokenScreen.earlierHasArrived");
  expect(await coinsOf(friend)).toBe(ETHER);
});

test("of two equal payments the one that has arrived is told, although it was lost", async () => {
  const { app, friend } = await begin();
  await world.pauseBlocks(1);
  await world.weather(...refusing);
  expect(await app.pay(friend, "1")).toBe("");
  await world.weather(swallows("rpc/1"));
  await app.pay(friend, "1");
  await world.node(1, "evm_mine");
  await world.weather();
  await world.resumeBlocks(1);
  await pause(2500);
  await world.letChainAge(1);
  await vi.waitFor(() => expect(app.statuses().toSorted()).toEqual(["1 failed", "1 successful"]));
  expect(await coinsOf(friend)).toBe(ETHER);
});

test("a payment of 0 that only uses up a nonce is made again when the network has dropped it", async () => {
  const { info, app } = await begin();
  const signer = app.wallet.walletWithProvider[1] as EvmSigner;
  const [{ replaceLost }, { sentNoteOf }] = await Promise.all([import("./fillGap"), import("./nonces")]);
  const dropped = await signer.signTransaction({ to: info.address, value: 0n }, anything(info.address));
  await replaceLost(signer, [{ ...sentNoteOf(dropped), isLost: true }]);
  await vi.waitFor(async () =>
    expect(await world.node(1, "eth_getTransactionCount", info.address, "latest")).toBe("0x1"),
  );
});

test("what waits behind a lost payment goes on within the fee that was agreed to, though gas is dearer by now", async () => {
  const { info, app } = await begin();
  const signer = app.wallet.walletWithProvider[1] as EvmSigner;
  const [{ replaceLost }, { sentNoteOf }] = await Promise.all([import("./fillGap"), import("./nonces")]);
  const gasPrice = (BigInt(await world.node(1, "eth_gasPrice")) * 2n) / 3n;
  const agreement = { ...anything(info.address), shownFee: 21_000n * gasPrice };
  const lost = await signer.signTransaction({ to: newFriend(), value: 1n, gasPrice }, agreement);
  await replaceLost(signer, [{ ...sentNoteOf(lost), isLost: true }]);
  await vi.waitFor(async () =>
    expect(await world.node(1, "eth_getTransactionCount", info.address, "latest")).toBe("0x1"),
  );
});
