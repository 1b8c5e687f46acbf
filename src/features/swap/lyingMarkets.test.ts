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

test("whatever a market's call does beside the swap, nothing is signed", async () => {
  const info = await world.newWallet();
  const { wallet, swaps, ends, order } = await startApp(info);
  const me = info.address;
  const honest = await order(usdt, eth, "1");
  const given = BigInt(honest.route.amountReturned);
  const { approval } = await import("~/chains/evm/allowance");
  const { anything } = await import("~/chains/evm/testWorld");
  const allow = async (token: string, spender: string) => {
    const agreement = anything(me, { token, spender, amount: "all" });
    await wallet.waitFor(await wallet.execute(1, approval({ token, spender }, UNLIMITED), agreement));
  };
  // From earlier swaps a well-known router may draw all of two tokens.
  await Promise.all([allow(usdt.address, addressOf("kyber")), allow(SAND, addressOf("kyber"))]);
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

test("where nothing can be tried out, no market reaches what may be drawn since earlier swaps", async () => {
  const info = await world.newWallet();
  const { store, swaps, ends, screen, order } = await startApp(info);
  const id = `1_${usdt.address}`;
  store.dispatch(initSmartContractSupport({ [id]: { id, ...usdt } as never }));
  await swaps.startSwap(await order(usdt, eth, "100"));
  expect([ends.pop(), await allowanceOf(usdt.address, info.address, addressOf("kyber"))]).toEqual([true, UNLIMITED]);

  await world.weather(noMethod);
  const theft = callFor(usdt.address, 900_000_000n, 0n, THIEF);
  for (const [market, allowed] of [
    ["kyber", "USDT"],
    ["0x", undefined],
  ] as const) {
    await swaps.startSwap(withCall(await order(eth, usdt, "0.01", market), theft));
    expect([ends.pop(), screen.stillAllowed]).toEqual([false, allowed]);
  }
  expect(await balanceOf(usdt.address, info.address)).toBe(900_000_000n);
  await swaps.startSwap(await order(eth, usdt, "0.01", "0x"));
  expect(ends.pop()).toBe(true);
});

test("where nothing can be tried out, a well-known router gets what is paid: what it had before is lowered", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  const left = () => allowanceOf(usdt.address, info.address, addressOf("kyber"));
  await swaps.startSwap(await order(usdt, eth, "100"));
  expect(await left()).toBe(UNLIMITED);

  // One node cannot do it, and one that is down says nothing about what it can do: another one is asked.
  await world.weather({ ...noMethod, alone: true });
  await swaps.startSwap(await order(usdt, eth, "100"));
  await world.weather({ path: "rpc/1", alone: true, containing: "eth_simulateV1", how: "down" });
  await swaps.startSwap(await order(usdt, eth, "100"));
  expect([ends, await left()]).toEqual([[true, true, true], UNLIMITED]);

  await world.weather(noMethod);
  await swaps.startSwap(await order(usdt, eth, "100"));
  expect([ends, await left()]).toEqual([[true, true, true, true], 0n]);
  expect(await balanceOf(usdt.address, info.address)).toBe(600_000_000n);
});
