import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { startApp } from "./testApp";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => {
  const world = await (await import("./testWorld")).openWorld([1]);
  const nodeOf = (name: string) => `${process.env.EXPO_PUBLIC_SANDBOX_URL}/rpc/1~${name}`;
  process.env.EXPO_PUBLIC_ETHEREUM_PUBLIC_RPC = [nodeOf("third"), nodeOf("hanging")].join();
  return world;
});
afterAll(world.stop);
afterEach(() => {
  vi.useRealTimers();
  return world.weather();
});

test("no payment waits for an endpoint that hangs, as long as another one answers", async () => {
  const info = await world.newWallet();
  const { wallet, pay } = await startApp(info, () => import("~/store/reactiveTransaction/historyWorkflow"));
  const friend = privateKeyToAddress(generatePrivateKey());
  // What the form has asked before: by then all endpoints are known.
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
  expect(await Promise.race([paying, pause(15_000)])).toMatch(/^0x/);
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

test("a payment that one endpoint alone calls failed has arrived", async () => {
  const info = await world.newWallet();
  const app = await startApp(info, () => import("~/store/reactiveTransaction/historyWorkflow"));
  await app.wallet.readBalances(1, []);
  const receipt = { status: "0x0", blockNumber: "0x1", gasUsed: "0x5208", effectiveGasPrice: "0x1", logs: [] };
  await world.weather({
    path: "rpc/1",
    alone: true,
    containing: "eth_getTransactionReceipt",
    how: "lies",
    answer: { result: receipt },
  });
  await world.pauseBlocks(1);
  await app.pay(privateKeyToAddress(generatePrivateKey()), "1");
  await new Promise((done) => setTimeout(done, 2000));
  // However long it says so.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 25 * 60_000 });
  await new Promise((done) => setTimeout(done, 3000));
  expect(app.statuses()).toEqual(["1 pending"]);
  await world.resumeBlocks(1);
  await vi.waitFor(() => expect(app.statuses()).toEqual(["1 successful"]), 10_000);
});
