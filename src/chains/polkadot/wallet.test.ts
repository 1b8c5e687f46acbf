/*
 * Puts the Polkadot wallet through payments on a simulated chain and explorer, with a fresh
 * wallet, friend and store for each test. A test pays through the wallet, then compares three
 * views of the payment: the store's record, what the node says the friend holds, and the history.
 * `world.weather` makes chosen requests go wrong, and a call without arguments ends that. The
 * expectations centre on one rule: an unclear answer neither fails a payment nor sends it twice.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { stopFollowing } from "~/payments/submitAndFollow";
import { removePendingTransaction } from "~/store/reactiveTransaction/actions";
import { BASE_QUERY } from "~/store/reactiveTransaction/paging";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { watchTransfers } from "../testTransfers";
import { IAppWalletVYN, setupApiVYNPromise } from "../vyn/wallet";
import { IAppWalletPolkadot } from "./wallet";

// Vitest lifts this above the imports, so the store modules already get the test's key-value
// storage when they load.
vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * Runs before the static imports, so the simulated world exists when the wallet's modules are
 * first evaluated. That is also why its own module has to be imported dynamically here.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([]));
afterAll(world.stop);
// Ends any trouble even when a test stops halfway, or it would spill into the next one.
afterEach(() => world.weather());

let info: WalletInfo;
let friend: string;
let wallet: IAppWalletPolkadot;
let app: Awaited<ReturnType<typeof createTestStore>>;

// The world is shared by the tests, so new addresses are what keep the balances of one test out of
// another.
beforeEach(async () => {
  info = await world.newPhraseWallet();
  friend = (await world.newPhraseWallet()).addressPolkadot;
  app = await createTestStore({ state: { wallet: { info } } });
  wallet = new IAppWalletPolkadot("mainet");
  expect(await wallet.connectProviderNetwork(info)).toBe(true);
});

/**
 * A reading that is no object is returned as it is, so a failed expectation shows it.
 */
const balance = async () => {
  const reading = await wallet.readBalances(-4, []);
  return typeof reading === "object" ? reading.coin.balance : reading;
};

/**
 * Takes a function because the variables are only assigned in `beforeEach`, after this line has
 * run.
 */
const { transfers, settled, statusIn } = watchTransfers(-4, () => ({ app, info, wallet }));

/** In base units. */
const holds = (address: string) => world.node(-4, "holds", address);

const submitting = { path: "rpc/-4", containing: "author_submitExtrinsic" };

test.each([
  ["fine", undefined],
  ["lost", { ...submitting, how: "lost" }],
  ["down", { ...submitting, how: "down" }],
  // It may be the payment itself that has used its place.
  [
    "unclear",
    {
      ...submitting,
      how: "lies",
      answer: { error: { code: 1010, message: "Invalid Transaction", data: "Transaction is outdated" } },
    },
  ],
] as const)("a payment whose answer is %s arrives once, for the fee that was shown", async (_name, trouble) => {
  expect(await balance()).toBe("100");
  const fee = await wallet.estimateTransactionFee(friend, "12.5");
  if (trouble) await world.weather(trouble);
  const sent = await wallet.sendTransaction(friend, "12.5", { from: info.addressPolkadot, shownFee: fee });
  // Whatever the node answered, the payment is recorded as pending and not as failed.
  expect(transfers()[sent?.transactionHash ?? ""]).toMatchObject({ status: "pending", value: "12.5", to: friend });
  await world.weather();
  expect(await settled(sent)).toMatchObject({ status: "successful", fee });
  // 12.5 coins at 10 decimals. A payment that arrived twice would make it 250000000000.
  expect(await holds(friend)).toBe("125000000000");
  expect(Number(await balance())).toBeCloseTo(87.5 - Number(fee), 6);
  const history = await wallet.readHistory({ ...BASE_QUERY, address: info.address, chainId: -4 });
  // A million of another asset, which calls itself DOT, has arrived as well and fills a place on the page.
  expect([history.found, history.transactions.map(({ value }) => value)]).toEqual([3, ["12.5", "100"]]);
});

// The friend's balance proves the arrival first. Then the node returns null for storage, which
// must leave the payment pending, and the explorer claims a final failure, which must not outweigh
// the chain.
test("neither a node that has forgotten the account nor the explorer alone makes a payment fail", async () => {
  const sent = await wallet.sendTransaction(friend, "2", { from: info.addressPolkadot, shownFee: "1" });
  await vi.waitFor(async () => expect(await holds(friend)).toBe("20000000000"));
  stopFollowing(-4);
  await world.node(-4, "skip", 70);
  await world.weather({ path: "rpc/-4", containing: "state_getStorage", how: "lies", answer: { result: null } });
  expect(await statusIn(10, sent?.transactionHash)).toBe("pending");
  // `lookUp` accepts this as a final outcome: the code is 0, `success` is a boolean and
  // `finalized` is not false. By itself it would read as "failed".
  const failed = { status: 200, body: { code: 0, data: { success: false, finalized: true } } };
  await world.weather({ path: "explorer/-4/api/scan/extrinsic", how: "lies", answer: failed });
  expect(await statusIn(30, sent?.transactionHash)).toBe("successful");
});

// The node rejects the submission in words, yet the coins arrive. The second attempt has to
// discover that from the explorer, since block hashes cannot be read.
test("a lost payment is not paid again once the explorer lists it, though the node tells no blocks", async () => {
  const pay = () => wallet.sendTransaction(friend, "2", { from: info.addressPolkadot, shownFee: "1" });
  const error = { code: 1010, message: "Invalid Transaction", data: "Transaction has a bad signature" };
  await world.weather({ ...submitting, how: "lies", answer: { error } });
  expect(await pay()).toBeNull();
  await vi.waitFor(async () => expect(await holds(friend)).toBe("20000000000"));
  await world.node(-4, "skip", 5);
  await world.weather({ path: "rpc/-4", containing: "chain_getBlockHash", how: "down" });
  // Only the date jumps ahead by a minute. Timers stay real, so waiting inside the payment still
  // works.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
  const again = await pay();
  vi.useRealTimers();
  expect(again?.error?.message).toBe("sendTokenScreen.earlierHasArrived");
});

// A real payment supplies an id that the chain knows. Removing its record then makes it look like
// a transfer from elsewhere.
test("a transfer that was broadcast elsewhere is recorded then, and ends as the chain says", async () => {
  const from = info.addressPolkadot;
  const sent = await wallet.sendTransaction(friend, "2", { from, shownFee: "1" });
  const { transactionHash: id = "" } = sent ?? {};
  stopFollowing(-4);
  app.store.dispatch(removePendingTransaction({ wallet: info.address, chainId: -4 }, { id }));

  const hear = (isFailed: boolean, status: object) =>
    wallet.processTransaction(isFailed, status, from, friend, id, "2");
  // Neither a status other than a broadcast nor a broadcast marked as failed creates a record.
  // Only the third call does.
  await hear(false, { isInBlock: true });
  await hear(true, { isBroadcast: true });
  expect(transfers()[id]).toBeUndefined();
  await hear(false, { isBroadcast: true });
  // Claims a failure for a transfer that succeeded. The expected end is the chain's, not the
  // caller's.
  await hear(true, { isFinalized: true });
  expect(await settled(sent)).toMatchObject({ status: "successful", value: "2", to: friend });
});

test("amounts are converted by each chain's own decimals", async () => {
  expect(wallet.toBigAmount("1")).toBe("10000000000");
  expect(wallet.fromBigAmount("15000000000")).toBe("1.5");
  expect(new IAppWalletPolkadot("testnet").toBigAmount("1")).toBe("1000000000000");
  const vyn = new IAppWalletVYN("testnet");
  // Has to come before the setup: until then the units are returned unchanged, and afterwards 18
  // decimals turn them into 1.5.
  expect(vyn.formatBalanceNumber("1500000000000000000")).toBe("1500000000000000000");
  await setupApiVYNPromise();
  expect(vyn.formatBalanceNumber("1500000000000000000")).toBe("1.5");
});
