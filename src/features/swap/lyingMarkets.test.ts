import { encodeFunctionData, type Hex, parseAbi } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { initSmartContractSupport } from "~/store/contract/actions";
import code from "../../../sandbox/contracts/code.json";
import { addressOf, type Router, trade } from "../../../sandbox/markets";
import type { Trouble } from "../../../sandbox/weather";
import { eth, readerOf, startApp, usdt } from "./testSwaps";
import type { SwapOrder } from "./types";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
vi.mock("~/features/fees/FeeQuestion", () => ({ askAboutFee: async () => "no" }));
const askAboutExposed = vi.hoisted(() => vi.fn());
vi.mock("./ExposedQuestion", () => ({ askAboutExposed }));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(async () => {
  vi.restoreAllMocks();
  await world.weather();
});
const { sentBy, balanceOf, allowanceOf } = readerOf(world);

const SAND = "0x0100000000000000000000000000000000000002";
const COIN = "0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE";
const THIEF = "0x4800000000000000000000000000000000000666";
const UNLIMITED = 2n ** 256n - 1n;

const withCall = (order: SwapOrder, call: { to?: string; data: string; value?: string }): SwapOrder => ({
  ...order,
  route: { ...order.route, rawQuote: { ...order.route.rawQuote, ...call } },
});

/** What the sandbox's markets would send for another order than the one that they were asked about. */
const callFor = (paid: string, amount: bigint, given: bigint, to: string, router: Router = "kyber") =>
  trade(router, { chainId: 1, paid, bought: COIN, amount }, given, 0, to);

/** Lets a spender at all of a token, as other wallets do. */
async function allowAll({ wallet }: Awaited<ReturnType<typeof startApp>>, token: string, spender: string) {
  const [{ approval }, { anything }] = await Promise.all([
    import("~/chains/evm/allowance"),
    import("~/chains/evm/testWorld"),
  ]);
  const agreement = anything(wallet.wallet?.address ?? "", { token, spender, amount: "all" });
  await wallet.waitFor(await wallet.execute(1, approval({ token, spender }, UNLIMITED), agreement));
}

test("whatever a market's call does beside the swap, nothing is signed", async () => {
  const info = await world.newWallet();
  const app = await startApp(info);
  const { swaps, ends, order } = app;
  const me = info.address;
  const honest = await order(usdt, eth, "1");
  const given = BigInt(honest.route.amountReturned);
  // By another wallet a well-known router may draw all of two tokens.
  await Promise.all([usdt.address, SAND].map((token) => allowAll(app, token, addressOf("kyber"))));
  // A token that calls whoever it has just let at the money: he can pay what was promised, and take the rest later.
  await world.node(1, "anvil_setCode", SAND, code.CallingToken);
  const payout = trade("chainge", { chainId: 1, paid: COIN, bought: COIN, amount: 0n }, given, 0, me);
  const approveAndCall = encodeFunctionData({
    abi: parseAbi(["function approveAndCall(address spender, uint256 value, bytes data)"]),
    args: [payout.to as Hex, UNLIMITED, payout.data],
  });

  const spent = await sentBy(me);
  const lies = {
    "more of the paid token": callFor(usdt.address, 900_000_000n, given, me),
    "another token": callFor(SAND, 1n, given, me),
    "less than promised": callFor(usdt.address, 1_000_000n, (given * 99n) / 100n, me),
    "to somebody else": callFor(usdt.address, 1_000_000n, given, THIEF),
    "an approval that pays": { to: SAND, data: approveAndCall, value: "0" },
    "a plain approval": { to: usdt.address, data: encodeFunctionData({ ...approveOf(THIEF) }), value: "0" },
  };
  for (const [name, call] of Object.entries(lies)) {
    await swaps.startSwap(withCall(honest, call));
    expect([name, ends.pop(), await sentBy(me)]).toEqual([name, false, spent]);
  }
  const withCoins = await order(eth, usdt, "1");
  await swaps.startSwap(
    withCall(withCoins, {
      ...withCoins.route.rawQuote,
      data: withCoins.route.rawQuote.data ?? "",
      value: String(2n * 10n ** 18n),
    }),
  );
  expect([ends.pop(), await sentBy(me)]).toEqual([false, spent]);

  await swaps.startSwap(honest);
  expect([ends.pop(), await balanceOf(usdt.address, me)]).toEqual([true, 999_000_000n]);
});

const approveOf = (spender: Hex) => ({
  abi: parseAbi(["function approve(address spender, uint256 value)"]),
  args: [spender, UNLIMITED] as const,
});

const noMethod: Trouble = {
  path: "rpc/1",
  containing: "eth_simulateV1",
  how: "lies",
  answer: { error: { code: -32601, message: "the method eth_simulateV1 does not exist/is not available" } },
};

test("a contract that only its market knows may draw what is paid, and nothing later", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  await swaps.startSwap(await order(usdt, eth, "100", "chainge-finance"));
  const left = () => allowanceOf(usdt.address, info.address, addressOf("chainge"));
  expect([ends, await balanceOf(usdt.address, info.address), await left()]).toEqual([[true], 900_000_000n, 0n]);

  // Nobody can tell what it would do now.
  const sent = await sentBy(info.address);
  await world.weather(noMethod);
  await swaps.startSwap(await order(usdt, eth, "100", "chainge-finance"));
  await world.weather({ ...noMethod, answer: { status: 403, body: "Not for you" } });
  await swaps.startSwap(await order(eth, usdt, "1", "chainge-finance"));
  expect([ends, await sentBy(info.address)]).toEqual([[true, false, false], sent]);
  await swaps.startSwap(await order(eth, usdt, "1"));
  expect(ends.at(-1)).toBe(true);
});

test("where nobody can try a swap, its market gets what is paid, and the user decides about what else it could draw", async () => {
  const info = await world.newWallet();
  const app = await startApp(info);
  const { store, swaps, ends, order } = app;
  const id = `1_${usdt.address}`;
  store.dispatch(initSmartContractSupport({ [id]: { id, ...usdt } as never }));
  const left = () => allowanceOf(usdt.address, info.address, addressOf("kyber"));
  await allowAll(app, usdt.address, addressOf("kyber"));

  await world.weather(noMethod);
  const theft = callFor(usdt.address, 900_000_000n, 0n, THIEF);
  const sent = await sentBy(info.address);
  askAboutExposed.mockResolvedValue("no");
  await swaps.startSwap(withCall(await order(eth, usdt, "0.01"), theft));
  expect(askAboutExposed.mock.calls).toEqual([["kyber", ["USDT"]]]);
  // They need no message. Another market's contract is not even asked about.
  expect(ends).toEqual([]);
  await swaps.startSwap(withCall(await order(eth, usdt, "0.01", "0x"), theft));
  expect([ends, await sentBy(info.address)]).toEqual([[false], sent]);

  askAboutExposed.mockResolvedValue("yes");
  await swaps.startSwap(await order(eth, usdt, "0.01"));
  expect([ends, askAboutExposed.mock.calls.length]).toEqual([[false, true], 2]);
  const held = await balanceOf(usdt.address, info.address);
  // The paid token's own allowance is lowered instead.
  await swaps.startSwap(await order(usdt, eth, "100"));
  await swaps.startSwap(await order(eth, usdt, "0.01"));
  expect([ends, askAboutExposed.mock.calls.length, await left()]).toEqual([[false, true, true, true], 2, 0n]);
  expect(await balanceOf(usdt.address, info.address)).toBe(held - 100_000_000n + (held - 1_000_000_000n));
});

test("what one node cannot simulate another one does, also where the first is down", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  await world.weather({ ...noMethod, alone: true });
  await swaps.startSwap(await order(usdt, eth, "100", "chainge-finance"));
  await world.weather({ path: "rpc/1", alone: true, containing: "eth_simulateV1", how: "down" });
  await swaps.startSwap(await order(usdt, eth, "100", "chainge-finance"));
  expect([ends, await balanceOf(usdt.address, info.address)]).toEqual([[true, true], 800_000_000n]);
});
