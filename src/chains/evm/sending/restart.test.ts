import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import type { WalletInfo } from "~/store/wallet/state";
import { later, startApp as start } from "~/wallet/testApp";
import { anyFee } from "../testWorld";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../testWorld")).openWorld());
afterAll(world.stop);
afterEach(async () => {
  await world.weather();
  await world.resumeBlocks(1);
});

const ETHER = 10n ** 18n;
const startApp = (info: WalletInfo) => start(info, () => import("~/store/reactiveTransaction/historyWorkflow"));
const newFriend = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string) => BigInt(await world.node(1, "eth_getBalance", address, "latest"));
const pool = async (from: string) => Number(await world.node(1, "eth_getTransactionCount", from, "pending"));

test("a payment that left right before the app ended is there at the next start, and arrives once", async () => {
  const info = await world.newWallet();
  const friend = newFriend();
  const first = await startApp(info);
  await first.wallet.readBalances(1, []);
  first.wallet.sendTransaction(1, friend, "1.5", anyFee(info.address));
  await vi.waitFor(async () => expect(await pool(info.address)).toBe(1), { interval: 1 });

  const second = await startApp(info);
  await vi.waitFor(() => expect(second.statuses()).toEqual(["1.5 successful"]));
  expect(await coinsOf(friend)).toBe((3n * ETHER) / 2n);
});

test("whatever was signed keeps its place over a restart, and is carried through", async () => {
  const info = await world.newWallet();
  const friend = newFriend();
  const first = await startApp(info);
  await first.wallet.readBalances(1, []);
  await world.pauseBlocks(1);
  const approval = await first.send({ to: friend, value: 1n });
  await world.node(1, "anvil_dropTransaction", approval.hash);

  const second = await startApp(info);
  await second.wallet.sendTransaction(1, friend, "2", anyFee(info.address));
  await world.resumeBlocks(1);
  const sent = { hash: approval.hash, chainId: 1, from: info.address };
  expect(await second.wallet.waitFor(sent)).toMatchObject({ status: "successful" });
  await vi.waitFor(() => expect(second.statuses()).toEqual(["2 successful"]));
  expect(await coinsOf(friend)).toBe(2n * ETHER + 1n);
});

test("a payment whose place another one took has failed minutes later, also where nobody serves the history", async () => {
  const info = await world.newWallet();
  const friend = newFriend();
  const first = await startApp(info);
  await first.wallet.readBalances(1, []);
  await world.pauseBlocks(1);
  const replaced = await first.wallet.sendTransaction(1, friend, "1", anyFee(info.address));
  await world.node(1, "anvil_dropTransaction", replaced);
  await first.send({ to: friend, value: 5n, nonce: 0 });
  await world.node(1, "anvil_mine", "0x1e");

  await world.weather({ path: "explorer/1", how: "down" });
  const second = await startApp(info);
  await new Promise((done) => setTimeout(done, 1500));
  // The device's clock alone decides nothing.
  later(4);
  await new Promise((done) => setTimeout(done, 3000));
  expect(second.statuses()).toEqual(["1 pending"]);
  vi.useRealTimers();
  await world.letChainAge(1);
  const third = await startApp(info);
  await vi.waitFor(() => expect(third.statuses()).toEqual(["1 failed"]));
  expect(await coinsOf(friend)).toBe(5n);
});

test("a payment that never left does not leave days later, when nobody expects it any more", async () => {
  const info = await world.newWallet();
  const friend = newFriend();
  const first = await startApp(info);
  await first.wallet.readBalances(1, []);
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "down" });
  await first.wallet.sendTransaction(1, friend, "1", anyFee(info.address));
  await world.weather();

  later(3 * 24 * 60);
  const second = await startApp(info);
  await new Promise((done) => setTimeout(done, 2500));
  later(1);
  await vi.waitFor(() => expect(second.statuses()).toEqual(["1 failed"]));
  vi.useRealTimers();
  expect([await coinsOf(friend), await pool(info.address)]).toEqual([0n, 0]);
});

test("a payment that is refused right before the app ends does not give its place away", async () => {
  const info = await world.newWallet();
  const [bob, carol] = [newFriend(), newFriend()];
  const first = await startApp(info);
  await first.wallet.readBalances(1, []);
  const answer = { error: { code: -32000, message: "insufficient funds for gas * price + value" } };
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "pretends", answer });
  const { journal } = await import("~/store/journal");
  const { exchange } = journal;
  // The payment is noted, and nothing after that.
  const noting = vi.spyOn(journal, "exchange").mockImplementationOnce(exchange);
  noting.mockImplementation(() => new Promise(() => {}));
  first.wallet.sendTransaction(1, bob, "1", anyFee(info.address));
  await vi.waitFor(() => expect(noting).toHaveBeenCalledTimes(2));
  noting.mockRestore();
  await world.weather();

  const second = await startApp(info);
  await second.wallet.sendTransaction(1, carol, "2", anyFee(info.address));
  await vi.waitFor(() => expect(second.statuses().toSorted()).toEqual(["1 successful", "2 successful"]));
  expect([await coinsOf(bob), await coinsOf(carol)]).toEqual([ETHER, 2n * ETHER]);
});
