import type { Hex } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { anything } from "~/chains/evm/testWorld";
import type { WalletInfo } from "~/store/wallet/state";
import type { SwapOrder } from "./sendSwap";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
vi.mock("~/features/fees/FeeQuestion", () => ({ askAboutFee: async () => "no" }));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(async () => {
  vi.restoreAllMocks();
  await world.weather();
  await world.node(1, "evm_setIntervalMining", 1);
});

const eth = { chainId: 1, address: "eth", symbol: "ETH", name: "Ether", decimals: 18 };
const usdt = {
  ...{ chainId: 1, address: "0xdAC17F958D2ee523a2206206994597C13D831ec7" },
  ...{ symbol: "USDT", name: "Tether USD", decimals: 6 },
};
let kill = () => {};

/** A new run of the app, which finds what the last one has stored, but for the state: that was not written any more. */
async function startApp(info: WalletInfo) {
  kill();
  vi.resetModules();
  const [{ createTestStore }, { IAppWallet }, { held }, { IAppContract }, { AggregatorSwap }, swaps, { AddressZero }] =
    await Promise.all([
      import("~/store/testStore"),
      import("~/chains/evm/wallet"),
      import("~/wallet/controller"),
      import("~/chains/evm/token"),
      import("./aggregator"),
      import("./pendingSwaps"),
      import("./constants"),
    ]);
  const { store } = await createTestStore({ state: { wallet: { info } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  Object.assign(held, { walletApp: wallet, contract: new IAppContract(wallet) });
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(1, []);
  kill = () => {
    wallet.providers = {};
    wallet.forgetKeys();
  };
  const ends: boolean[] = [];
  swaps.onSwaps((end) => end && ends.push(end.isDone));

  /** What a person has before them when they press "Confirm". */
  async function order(from: typeof eth, to: typeof eth, amount: string, market = "kyber", mev = false) {
    const client = await wallet.providers[1]?.client();
    if (!client) throw new Error("No client");
    const addressOf = ({ address }: typeof eth) => (address === "eth" ? AddressZero : address);
    const units = String(BigInt(Number(amount) * 1000) * 10n ** BigInt(from.decimals - 3));
    const routes = await AggregatorSwap.getRoutes("ethereum", addressOf(from), addressOf(to), units, {
      ...{ userAddress: info.address, slippage: "0.5", amountOut: "0", feeAmount: "0", type: "swap" },
      ...{ fromToken: from, toToken: to, client },
    });
    const route = routes.find(({ type }) => type === market);
    if (!route) throw new Error("No route");
    return { chainId: 1, wallet: info.address, route, from, to, amount, slippage: 0.5, expiry: 20, mev } as SwapOrder;
  }
  return { wallet, store, swaps, ends, order };
}

const sentBy = async (address: string) => Number(await world.node(1, "eth_getTransactionCount", address, "latest"));
const word = (value: string) => value.slice(2).padStart(64, "0");
const callUsdt = async (data: string) => BigInt(await world.node(1, "eth_call", { to: usdt.address, data }, "latest"));
const usdtOf = (address: string) => callUsdt(`0x70a08231${word(address)}`);

/** Where signed transactions have gone. */
function watchBroadcasts() {
  const urls: string[] = [];
  const real = globalThis.fetch;
  vi.spyOn(globalThis, "fetch").mockImplementation((input, init) => {
    const [, endpoint] = String(input).split("/rpc/");
    if (endpoint && String(init?.body).includes("eth_sendRawTransaction")) urls.push(endpoint);
    return real(input, init);
  });
  return urls;
}

test.each(["kyber", "paraswap"])(
  "a token that %s may draw only a little of: the old allowance goes, the new one has no limit, and one swap is paid",
  async (market) => {
    const info = await world.newWallet();
    const { wallet, store, swaps, ends, order } = await startApp(info);
    const first = await order(usdt, eth, "320", market);
    const { spenderOf } = await import("./allowance");
    const { approval } = await import("~/chains/evm/allowance");
    const spender = spenderOf(first.route);
    const agreement = anything(info.address, { token: usdt.address, spender, amount: "5" });
    await wallet.waitFor(await wallet.execute(1, approval({ token: usdt.address, spender }, 5n), agreement));

    await Promise.all([swaps.startSwap(first), swaps.startSwap(first)]);
    expect(ends).toEqual([true]);
    expect(await usdtOf(info.address)).toBe(680_000_000n);
    expect(await callUsdt(`0xdd62ed3e${word(info.address)}${word(spender)}`)).toBe(2n ** 256n - 1n);
    expect(store.getState().evmSwap.recentSwapPair).toEqual({ from: usdt, to: eth });

    await swaps.startSwap(await order(usdt, eth, "100", market));
    expect([await usdtOf(info.address), await sentBy(info.address)]).toEqual([580_000_000n, 5]);
  },
  120_000,
);

test("a protected swap goes to the protected node alone, also when it has to be offered again", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  const broadcasts = watchBroadcasts();
  await swaps.startSwap(await order(usdt, eth, "100", "kyber", true));
  expect([ends, broadcasts]).toEqual([[true], ["1", "1~protected"]]);

  await world.node(1, "evm_setIntervalMining", 0);
  broadcasts.length = 0;
  const second = swaps.startSwap(await order(eth, usdt, "0.5", "0x", true));
  await vi.waitFor(() => expect(broadcasts).toHaveLength(1), 5000);
  const { pending } = await world.node(1, "txpool_content");
  const [[, mine]] = Object.entries(pending).filter(([from]) => from.toLowerCase() === info.address.toLowerCase()) as [
    [string, Record<string, { hash: Hex }>],
  ];
  await world.node(1, "anvil_dropTransaction", Object.values(mine)[0]?.hash);
  await vi.waitFor(() => expect(broadcasts.length).toBeGreaterThan(1), 10_000);
  await world.node(1, "evm_setIntervalMining", 1);
  await second;
  expect([ends, new Set(broadcasts)]).toEqual([[true, true], new Set(["1~protected"])]);

  broadcasts.length = 0;
  await swaps.startSwap(await order(eth, usdt, "0.5", "0x", false));
  expect(broadcasts).toEqual(["1"]);
}, 120_000);

test("a router that refuses although it may draw the token is not asked for long", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  const good = await order(usdt, eth, "100");
  const asked = vi.spyOn(globalThis, "fetch");
  await swaps.startSwap({
    ...good,
    route: { ...good.route, rawQuote: { ...good.route.rawQuote, data: "0x12345678" } },
  });
  const tries = asked.mock.calls.filter(([url, init]) =>
    /\/rpc\/.*estimateGas.*0x12345678/.test(`${url} ${init?.body}`),
  );
  expect([ends, await sentBy(info.address), tries.length]).toEqual([[false], 1, 2]);
}, 120_000);

test("what surely was not sent has failed, and a lost line has not", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  const good = await order(eth, usdt, "1");
  await swaps.startSwap({ ...good, amount: "2" });
  await swaps.startSwap({ ...good, wallet: `0x${"1".repeat(40)}` });
  await swaps.startSwap({ ...good, route: { ...good.route, estimatedGas: 1n } });
  await world.weather({ path: "rpc/1~protected", how: "down" });
  await swaps.startSwap({ ...good, mev: true });
  await world.weather();
  // A market that gives one percent less than it has promised, and says in its transaction that this is enough.
  const promised = String((BigInt(good.route.amountReturned) * 101n) / 100n);
  await swaps.startSwap({ ...good, route: { ...good.route, amountReturned: promised } });
  const forCoins = await order(usdt, eth, "100");
  await swaps.startSwap({ ...forCoins, route: { ...forCoins.route, amountReturned: String(10n ** 18n) } });
  expect([ends, await sentBy(info.address)]).toEqual([ends.map(() => false), 1]);

  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "lost" });
  const swap = swaps.startSwap(good);
  await new Promise((done) => setTimeout(done, 2500));
  await world.weather();
  await swap;
  expect([ends.at(-1), await sentBy(info.address)]).toEqual([true, 2]);
  expect(await usdtOf(info.address)).toBe(1_000_000_000n + BigInt(good.route.amountReturned));
}, 120_000);

test("the app ends while a swap is under way: the next run waits for it, and it is paid once", async () => {
  const info = await world.newWallet();
  const first = await startApp(info);
  const order = await first.order(eth, usdt, "1");
  await world.node(1, "evm_setIntervalMining", 0);
  first.swaps.startSwap(order);
  const isWaiting = async () =>
    expect(Number(await world.node(1, "eth_getTransactionCount", info.address, "pending"))).toBe(1);
  await vi.waitFor(isWaiting, { timeout: 10_000, interval: 1 });

  const { swaps, ends } = await startApp(info);
  await swaps.resumeSwaps();
  expect(swaps.isSwapUnderWay(1, info.address)).toBe(true);
  await swaps.startSwap(order);
  await world.node(1, "evm_setIntervalMining", 1);
  await vi.waitFor(() => expect(ends).toEqual([true]), 20_000);
  expect([swaps.isSwapUnderWay(1, info.address), await sentBy(info.address)]).toEqual([false, 1]);
}, 120_000);
