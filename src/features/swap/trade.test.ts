import type { Hex } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { anything } from "~/chains/evm/testWorld";
import type { EvmRequest } from "~/chains/evm/types";
import { IAppWallet } from "~/chains/evm/wallet";
import { abiERC20 } from "~/core/abis";
import { toUnits } from "~/core/amounts";
import { AddressZero } from "~/core/evmAddress";
import { createTestStore } from "~/store/testStore";
import type { SwapQuote } from "./types";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(async () => {
  vi.useRealTimers();
  await world.weather();
});

const ETHER = 10n ** 18n;
const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
const WBTC = "0x2260FAC5E5542a773Aa44fBCfeDf7C193bc2C599";

async function openWallet() {
  const info = await world.newWallet();
  await createTestStore({ state: { wallet: { info } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(1, []);
  const provider = wallet.providers[1];
  if (!provider) throw new Error("No provider");
  return { wallet, address: info.address as Hex, client: await provider.client() };
}

const { AggregatorSwap } = await import("./aggregator");
const { approval } = await import("~/chains/evm/allowance");
const { spenderOf } = await import("./routeContracts");
const { pancakeswap } = await import("./dormant/pancakeSwap");
const { uniswap } = await import("./dormant/uniswap");
const QUOTERS = ["0x61fFE014bA17989E743c5F6cB21bF9697530B21e", "0xB048Bbc1Ee6b733FFfCFb9e9CeF7375518e25997"];

test.each([
  ["a coin for a token", AddressZero, USDT, ETHER / 2n, [18, 6]],
  ["a token for a coin", USDT, AddressZero, 150_000_000n, [6, 18]],
  ["a token for a token", USDT, WBTC, 150_000_001n, [6, 8]],
] as const)("every market trades %s at the price that it has offered", async (_, paid, bought, amount, [from, to]) => {
  const { wallet, address, client } = await openWallet();
  const options = {
    userAddress: address,
    slippage: "0.07",
    amountOut: "0",
    feeAmount: "0",
    type: "swap" as const,
    fromToken: { decimals: from },
    toToken: { decimals: to },
    client,
  };
  const routes = await AggregatorSwap.getRoutes("ethereum", paid, bought, String(amount), options);
  expect(routes.map(({ type }) => type)).toEqual(["kyber", "1inch", "paraswap", "0x", "chainge-finance"]);

  const held = (token: string) =>
    token === AddressZero
      ? client.getBalance({ address })
      : client.readContract({ address: token as Hex, abi: abiERC20, functionName: "balanceOf", args: [address] });
  /** Sends all at once, and gives what they cost together. */
  const send = async (requests: EvmRequest[]) => {
    const gas = { gasLimit: 400_000n, gasPrice: 2_000_000_000n };
    const given = routes.map((route) => ({ token: paid, spender: spenderOf(route), amount: "all" }));
    const agreement = anything(address, ...given);
    const sent = await Promise.all(requests.map((request) => wallet.execute(1, { ...gas, ...request }, agreement)));
    const ends = await Promise.all(sent.map(wallet.waitFor));
    expect(ends.map(({ status }) => status)).toEqual(ends.map(() => "successful"));
    return ends.reduce((sum, { fee = "" }) => sum + toUnits(fee), 0n);
  };

  const approve = (route: SwapQuote) => ({
    to: paid,
    call: { abi: abiERC20, functionName: "approve", args: [spenderOf(route), amount] },
  });
  if (paid !== AddressZero) await send(routes.map(approve));
  const before = await Promise.all([held(paid), held(bought)]);
  const fees = await send(
    routes.map(({ rawQuote: { to: router, data, value } }) => ({
      to: router,
      data: data as Hex,
      value: BigInt(value),
    })),
  );
  const after = await Promise.all([held(paid), held(bought)]);
  expect(before[0] - after[0] - (paid === AddressZero ? fees : 0n)).toBe(amount * 5n);
  const offered = routes.reduce((sum, { amountReturned }) => sum + BigInt(amountReturned), 0n);
  expect(after[1] - before[1] + (bought === AddressZero ? fees : 0n)).toBe(offered);
});

test("markets that answer late, wrongly or never change nothing but their own row", async () => {
  const { address, client } = await openWallet();
  await world.weather(
    { path: "swap/kyber", how: "slow" },
    { path: "swap/oneinch", how: "wrong" },
    { path: "swap/zerox", how: "down" },
    { path: "swap/paraswap/transactions", how: "lost" },
  );
  // For the app two seconds pass until the first route shows, and five more until the rest, however slow this machine is.
  const wait = setTimeout;
  const pause = () => new Promise((done) => wait(done, 50));
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const shown: string[] = [];
  const asking = AggregatorSwap.getRoutes("ethereum", AddressZero, USDT, String(ETHER), {
    userAddress: address,
    slippage: "0.5",
    amountOut: "0",
    feeAmount: "0",
    type: "swap",
    client,
    fromToken: { decimals: 18 },
    toToken: { decimals: 6 },
    onRoutes([first]) {
      if (first) shown.push(first.type);
    },
  });
  for (let step = 0; step < 1000 && !shown.length; step++) {
    await pause();
    if (step < 20) vi.advanceTimersByTime(100);
  }
  expect(shown[0]).toBe("chainge-finance");
  for (let step = 0; step < 50; step++) {
    await pause();
    vi.advanceTimersByTime(100);
  }
  expect((await asking).map(({ type }) => type)).toEqual(["chainge-finance"]);
});

test.each([
  ["a coin for a token", AddressZero, USDT, 18, 6],
  ["a token for a coin", USDT, AddressZero, 6, 18],
])("the exchanges whose pools we could ask ourselves trade %s, too", async (_, paid, bought, from, to) => {
  const { default: code } = await import("../../../sandbox/contracts/code.json");
  const { wallet, address, client } = await openWallet();
  const options = {
    userAddress: address,
    slippage: "0.5",
    amountOut: "0",
    feeAmount: "0",
    type: "swap" as const,
    client,
    fromToken: { decimals: from },
    toToken: { decimals: to },
  };
  for (const market of [uniswap, pancakeswap]) {
    const ask = () => market.getQuote("ethereum", paid, bought, "1000", options);
    await world.node(1, "anvil_setCode", QUOTERS[market === uniswap ? 0 : 1], "0x");
    expect(await ask()).toHaveProperty("errorCode");
    await world.node(1, "anvil_setCode", QUOTERS[market === uniswap ? 0 : 1], code.Pools);
    const route = await ask();
    if ("errorCode" in route) throw new Error(route.message);
    expect([route.amountReturned, route.estimatedGas]).toEqual(["2000", 150_000n]);

    const { to: router = "", data, value } = route.rawQuote;
    await world.node(1, "anvil_setCode", router, code.Pools);
    await world.node(1, "anvil_setBalance", router, "0xffffff");
    const agreement = anything(address, { token: paid, spender: router, amount: "1000" });
    const send = async (request: EvmRequest) => wallet.waitFor(await wallet.execute(1, request, agreement));
    if (paid !== AddressZero) await send(approval({ token: paid, spender: router }, 1000n));
    expect(await send({ to: router, data: data as Hex, value: BigInt(value) })).toMatchObject({
      status: "successful",
    });
  }
});
