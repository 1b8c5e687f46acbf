import { type Hex, parseTransaction } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import type { SentNote } from "~/chains/evm/sending/nonces";
import { anything } from "~/chains/evm/testWorld";
import { createStore, set } from "~/platform/testing/keyval";
import { later } from "~/wallet/testApp";
import type { Trouble } from "../../../sandbox/weather";
import { eth, readerOf, startApp, usdt } from "./testSwaps";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
const askAboutFee = vi.hoisted(() => vi.fn(async () => "no"));
vi.mock("~/features/fees/FeeQuestion", () => ({ askAboutFee }));

const world = await vi.hoisted(async () => {
  const world = await (await import("~/chains/evm/testWorld")).openWorld([1]);
  const nodeOf = (name: string) => `${process.env.EXPO_PUBLIC_SANDBOX_URL}/rpc/1~${name}`;
  process.env.EXPO_PUBLIC_ETHEREUM_PUBLIC_RPC = [nodeOf("third"), nodeOf("fourth")].join();
  return world;
});
afterAll(world.stop);
afterEach(async () => {
  vi.restoreAllMocks();
  await world.weather();
  await world.resumeBlocks(1);
});

const { sentBy, balanceOf, allowanceOf } = readerOf(world);
const usdtOf = (address: string) => balanceOf(usdt.address, address);

const weth = { ...eth, address: "0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2", symbol: "WETH", name: "Wrapped Ether" };

const noSimulation: Trouble = {
  path: "rpc/1",
  containing: "eth_simulateV1",
  how: "lies",
  answer: { error: { code: -32601, message: "the method eth_simulateV1 does not exist/is not available" } },
};

/** Which nodes have heard of something, by default of signed transactions. */
function watch(what = "eth_sendRawTransaction") {
  const urls: string[] = [];
  const real = globalThis.fetch;
  vi.spyOn(globalThis, "fetch").mockImplementation((input, init) => {
    const [, node] = String(input).split("/rpc/");
    if (node && String(init?.body).includes(what)) urls.push(node);
    return real(input, init);
  });
  return urls;
}

test.each([
  ["kyber", "a little", 5n],
  ["paraswap", "all", 2n ** 256n - 1n],
])(
  "a token of which %s may draw %s: that goes, exactly what is paid comes, and nothing stays",
  async (market, _, before) => {
    const info = await world.newWallet();
    const { wallet, store, swaps, ends, order } = await startApp(info);
    const first = await order(usdt, eth, "320", market);
    const { spenderOf } = await import("./routeContracts");
    const { approval } = await import("~/chains/evm/allowance");
    const spender = spenderOf(first.route);
    const agreement = anything(info.address, { token: usdt.address, spender, amount: "all" });
    await wallet.waitFor(await wallet.execute(1, approval({ token: usdt.address, spender }, before), agreement));

    await Promise.all([swaps.startSwap(first), swaps.startSwap(first)]);
    expect(ends).toEqual([true]);
    expect(await usdtOf(info.address)).toBe(680_000_000n);
    expect(await allowanceOf(usdt.address, info.address, spender)).toBe(0n);
    expect(store.getState().evmSwap.recentSwapPair).toEqual({ from: usdt, to: eth });

    // This token wants an old allowance revoked before a new one. Now there is none.
    await swaps.startSwap(await order(usdt, eth, "100", market));
    expect([await usdtOf(info.address), await sentBy(info.address)]).toEqual([580_000_000n, 6]);
  },
);

test("an error behind the broadcast makes no second swap", async () => {
  const info = await world.newWallet();
  const { wallet, swaps, ends, order } = await startApp(info);
  const { waitFor } = wallet;
  wallet.waitFor = () => {
    throw new Error("fetch failed");
  };
  wallet.reconnectWalletToNewProvider(1);
  await swaps.startSwap(await order(eth, usdt, "1"));
  wallet.waitFor = waitFor;
  await swaps.resumeSwaps();
  await vi.waitFor(() => expect(ends).toEqual([false, true]));
  expect(await sentBy(info.address)).toBe(1);
});

test("a node that is 20 blocks behind holds a swap up, and neither fails it nor has it sent without an allowance", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  const first = await order(usdt, eth, "100", "kyber", true);
  // In a hurry: five blocks a second.
  const clock = setInterval(() => world.node(1, "anvil_mine", "0x1"), 250);
  await world.weather({ path: "rpc/1~protected", how: "late" });
  await swaps.startSwap(first);
  expect(ends).toEqual([true]);
  // The wallet's own one still knows the allowance that is used up by now.
  await world.weather({ path: "rpc/1", alone: true, how: "late" });
  await swaps.startSwap(await order(usdt, eth, "100"));
  clearInterval(clock);
  expect([ends, await usdtOf(info.address)]).toEqual([[true, true], 800_000_000n]);
});

test("a node that does not know the last allowance yet costs nobody the fee of one that the token refuses", async () => {
  const info = await world.newWallet();
  const { wallet, swaps, ends, order } = await startApp(info);
  const wanted = await order(usdt, eth, "100");
  const { approval } = await import("~/chains/evm/allowance");
  const given = { token: usdt.address, spender: wanted.route.rawQuote.to ?? "" };
  await world.node(1, "anvil_mine", "0x20");
  const agreement = anything(info.address, { ...given, amount: "5" });
  await wallet.waitFor(await wallet.execute(1, approval(given, 5n), agreement));
  await world.weather({ path: "rpc/1", alone: true, how: "late" });
  const clock = setInterval(() => world.node(1, "anvil_mine", "0x1"), 250);
  await swaps.startSwap(wanted);
  clearInterval(clock);
  expect([ends, await sentBy(info.address)]).toEqual([[true], 4]);
});

test("after a no to a new fee nothing else is signed, and a revocation uses up its part of the agreed fee", async () => {
  const info = await world.newWallet();
  const { wallet, swaps, ends, order } = await startApp(info);
  const { approval } = await import("~/chains/evm/allowance");
  // It would notice that the wallet holds none of the first token, before any fee counts.
  await world.weather(noSimulation);
  /** Starts a swap of a token that the market may draw a little of, with a part of the approval's fee as the agreed one. */
  const swapWith = async (token: typeof usdt, percent: bigint) => {
    const wanted = await order(token, token === usdt ? eth : usdt, "100");
    const given = { token: token.address, spender: wanted.route.rawQuote.to ?? "" };
    const { fee } = await wallet.quote(1, approval(given, 5n));
    const agreement = anything(info.address, { ...given, amount: "5" });
    await wallet.waitFor(await wallet.execute(1, approval(given, 5n), agreement));
    const before = await sentBy(info.address);
    askAboutFee.mockClear();
    await swaps.startSwap({ ...wanted, route: { ...wanted.route, wholeFee: (fee * percent) / 100n } });
    return { questions: askAboutFee.mock.calls.length, sent: (await sentBy(info.address)) - before };
  };
  // Without a shown fee, whatever comes first has to be asked about.
  expect(await swapWith(weth, 0n)).toEqual({ questions: 1, sent: 0 });
  // This token wants its old allowance revoked first. Twice the agreed fee would do for each of the two, and not for both.
  expect(await swapWith(usdt, 55n)).toEqual({ questions: 1, sent: 1 });
  expect(ends).toEqual([]);
});

test.each([
  ["is simulated", []],
  ["cannot be simulated", [noSimulation]],
])(
  "a swap that %s costs what was shown, though half of the nodes want ten times that, and answer first",
  async (_, troubles) => {
    const info = await world.newWallet();
    const { swaps, ends, order } = await startApp(info);
    const wanted = await order(usdt, eth, "100");
    const usual = BigInt(await world.node(1, "eth_gasPrice"));
    const dear = ["third", "fourth"].map((name): Trouble => ({ path: `rpc/1~${name}`, how: "dear" }));
    const late: Trouble = { path: "rpc/1~second", containing: "eth_gasPrice", how: "slow", seconds: 0.3 };
    await world.weather(...troubles, ...dear, late);
    askAboutFee.mockClear();
    // A long route: its gas costs several times what the allowance does.
    await swaps.startSwap({ ...wanted, route: { ...wanted.route, wholeFee: 2n * wanted.route.wholeFee } });
    const { journal } = await import("~/store/journal");
    const signed = (await journal.all<SentNote>("evm")).filter(({ from }) => from === info.address);
    const areUsual = signed.map(({ raw }) => (parseTransaction(raw).gasPrice ?? 0n) < 4n * usual);
    expect([ends, askAboutFee.mock.calls, areUsual]).toEqual([[true], [], [true, true]]);
  },
);

test("a swap whose time ends while an old allowance is revoked makes no new one", async () => {
  const info = await world.newWallet();
  const { wallet, swaps, ends, order } = await startApp(info);
  const { approval } = await import("~/chains/evm/allowance");
  const wanted = await order(usdt, eth, "100");
  const given = { token: usdt.address, spender: wanted.route.rawQuote.to ?? "" };
  const agreement = anything(info.address, { ...given, amount: "5" });
  await wallet.waitFor(await wallet.execute(1, approval(given, 5n), agreement));

  await world.pauseBlocks(1);
  const revoking = watch();
  const swap = swaps.startSwap(wanted);
  await vi.waitFor(() => expect(revoking).toHaveLength(1));
  const clock = Date.now;
  vi.spyOn(Date, "now").mockImplementation(() => clock() + 21 * 60_000);
  await world.resumeBlocks(1);
  await swap;
  expect([ends, await sentBy(info.address)]).toEqual([[false], 2]);
});

test("a protected swap goes to the protected node alone, also when it has to be offered again", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  const broadcasts = watch();
  await swaps.startSwap(await order(usdt, eth, "100", "kyber", true));
  expect([ends, broadcasts]).toEqual([[true], ["1", "1~protected"]]);

  await world.pauseBlocks(1);
  broadcasts.length = 0;
  const second = swaps.startSwap(await order(eth, usdt, "0.5", "0x", true));
  const hash = await vi.waitFor(async () => {
    const { pending } = await world.node(1, "txpool_content");
    const accounts = Object.entries<Record<string, { hash: Hex }>>(pending);
    const [, mine] = accounts.find(([from]) => from.toLowerCase() === info.address.toLowerCase()) ?? [];
    if (!mine) throw new Error("Not in the pool yet");
    return Object.values(mine)[0]?.hash;
  });
  expect(broadcasts).toHaveLength(1);
  await world.node(1, "anvil_dropTransaction", hash);
  await vi.waitFor(() => expect(broadcasts.length).toBeGreaterThan(1));
  await world.resumeBlocks(1);
  await second;
  expect([ends, new Set(broadcasts)]).toEqual([[true, true], new Set(["1~protected"])]);

  broadcasts.length = 0;
  await swaps.startSwap(await order(eth, usdt, "0.5", "0x", false));
  expect(broadcasts).toEqual(["1"]);

  // Nor does any other node hear of it beforehand.
  vi.restoreAllMocks();
  const last = await order(eth, usdt, "0.5", "0x", true);
  const informed = watch(last.route.rawQuote.data?.slice(2));
  await swaps.startSwap(last);
  expect(new Set(informed)).toEqual(new Set(["1~protected"]));
});

test("a protected node that wants ten times the price of the others gets it, after a question", async () => {
  const info = await world.newWallet();
  const { swaps, ends, order } = await startApp(info);
  await world.weather({ path: "rpc/1~protected", how: "dear" });
  askAboutFee.mockClear().mockResolvedValueOnce("yes");
  await swaps.startSwap(await order(eth, usdt, "1", "kyber", true));
  expect([ends, askAboutFee.mock.calls.length]).toEqual([[true], 1]);
});

test("what surely was not sent has failed, and a lost line has not", async () => {
  const info = await world.newWallet();
  const { swaps, ends, screen, order } = await startApp(info);
  const good = await order(eth, usdt, "1");
  await swaps.startSwap({ ...good, amount: "2" });
  await swaps.startSwap({
    ...good,
    route: { ...good.route, rawQuote: { ...good.route.rawQuote, data: "0x12345678" } },
  });
  await swaps.startSwap({ ...good, wallet: `0x${"1".repeat(40)}` });
  await swaps.startSwap({ ...good, route: { ...good.route, wholeFee: 1n } });
  await world.weather({ path: "rpc/1~protected", how: "down" });
  await swaps.startSwap({ ...good, isProtected: true });
  expect(screen.lacksProtection).toBe(true);
  await world.weather();
  // A market that gives one percent less than it has promised, and says in its transaction that this is enough.
  const promised = String((BigInt(good.route.amountReturned) * 101n) / 100n);
  await swaps.startSwap({ ...good, route: { ...good.route, amountReturned: promised } });
  const forCoins = await order(usdt, eth, "100");
  await swaps.startSwap({ ...forCoins, expiresAt: Date.now() - 1 });
  await swaps.startSwap({ ...forCoins, route: { ...forCoins.route, amountReturned: String(10n ** 18n) } });
  expect([ends, await sentBy(info.address)]).toEqual([ends.map(() => false), 0]);

  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "lost" });
  const swap = swaps.startSwap(good);
  await new Promise((done) => setTimeout(done, 2500));
  await world.weather();
  await swap;
  expect([ends.at(-1), await sentBy(info.address)]).toEqual([true, 1]);
  expect(await usdtOf(info.address)).toBe(1_000_000_000n + BigInt(good.route.amountReturned));
});

test("whose swap fails after its allowance hears of both, and whoever looks elsewhere by a notice", async () => {
  const info = await world.newWallet();
  const { swaps, ends, screen, order } = await startApp(info);
  const { globalToastEventHub } = await import("~/services/hubs");
  const notices: string[] = [];
  globalToastEventHub.on("ending", (_isDone, title) => notices.push(title));
  const wanted = await order(usdt, eth, "100", "kyber", true);
  await world.weather({ path: "rpc/1~protected", containing: "eth_estimateGas", how: "down" });
  await swaps.startSwap(wanted);
  expect([ends, screen.stillAllowed, await sentBy(info.address)]).toEqual([[false], "USDT", 1]);

  screen.isSeen = false;
  await swaps.startSwap(wanted);
  await world.weather();
  await swaps.startSwap(wanted);
  await vi.waitFor(() => expect(notices).toEqual(["Failed swap, but its allowance may remain", "Successful swap"]));
});

test("the app ends while a swap is under way: the next run waits for it, and it is paid once", async () => {
  const info = await world.newWallet();
  const first = await startApp(info);
  const order = await first.order(eth, usdt, "1");
  await world.pauseBlocks(1);
  first.swaps.startSwap(order);
  const isWaiting = async () =>
    expect(Number(await world.node(1, "eth_getTransactionCount", info.address, "pending"))).toBe(1);
  await vi.waitFor(isWaiting, { interval: 1 });

  const second = await startApp(info);
  const { swaps, ends } = second;
  await swaps.resumeSwaps();
  expect(swaps.isSwapUnderWay(1, info.address)).toBe(true);
  await swaps.startSwap(order);
  await world.resumeBlocks(1);
  await vi.waitFor(() => expect(ends).toEqual([true]));
  expect([swaps.isSwapUnderWay(1, info.address), await sentBy(info.address)]).toEqual([false, 1]);

  // It ends once more, before the swap could leave.
  await world.weather({ path: "rpc/1", containing: "eth_estimateGas", how: "slow" });
  swaps.startSwap(await second.order(usdt, eth, "1"));
  const { journal } = await import("~/store/journal");
  await vi.waitFor(async () => expect(await journal.all("swap order")).toHaveLength(1));
  const third = await startApp(info);
  await third.swaps.resumeSwaps();
  expect([third.ends, third.screen.stillAllowed]).toEqual([[false], "USDT"]);
});

test("a token that was bought is shown, though the app ended before it had stored that", async () => {
  const info = await world.newWallet();
  const first = await startApp(info);
  const order = await first.order(eth, usdt, "1");
  const { connectSaving } = await import("~/store/access");
  connectSaving(() => new Promise(() => {}));
  await first.swaps.startSwap(order);
  expect(first.ends).toEqual([true]);

  for (const shown of [[`1_${usdt.address}`], []]) {
    const { store, swaps, ends } = await startApp(info);
    await swaps.resumeSwaps();
    await new Promise((done) => setTimeout(done, 1000));
    expect([store.getState().settingAccount.tokens[info.address] ?? [], ends]).toEqual([shown, []]);
  }
});

test("a swap that could not leave in its time does not leave after a restart", async () => {
  const info = await world.newWallet();
  const first = await startApp(info);
  const wanted = await first.order(eth, usdt, "1");
  const broadcasts = watch();
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "down" });
  first.swaps.startSwap(wanted);
  await vi.waitFor(() => expect(broadcasts).not.toHaveLength(0));

  later(21);
  const second = await startApp(info);
  broadcasts.length = 0;
  await world.weather();
  await second.swaps.resumeSwaps();
  await new Promise((done) => setTimeout(done, 4000));
  later(4);
  await vi.waitFor(() => expect(second.ends).toEqual([false]));
  expect([broadcasts, await sentBy(info.address)]).toEqual([[], 0]);
  vi.useRealTimers();
});

test("a swap whose end nobody can tell holds the next one up for an hour at most", async () => {
  const info = await world.newWallet();
  const { swaps } = await startApp(info);
  const { journal } = await import("~/store/journal");
  const note = {
    kind: "swap" as const,
    id: `0x${"7".repeat(64)}`,
    chainId: 1,
    wallet: info.address,
    from: eth,
    to: usdt,
    event: {},
  };
  await journal.add({ ...note, at: Date.now() - 2 * 60 * 60_000 } as never);
  await swaps.resumeSwaps();
  expect(swaps.isSwapUnderWay(1, info.address)).toBe(false);
  await journal.add({ ...note, at: Date.now() - 60 * 60_000 + 1500 } as never);
  await swaps.resumeSwaps();
  expect(swaps.isSwapUnderWay(1, info.address)).toBe(true);
  await vi.waitFor(() => expect(swaps.isSwapUnderWay(1, info.address)).toBe(false));
  await journal.add({ ...note, at: Date.now() } as never);
  await swaps.resumeSwaps();
  expect(swaps.isSwapUnderWay(1, info.address)).toBe(true);
  await journal.remove(note);
});

test("a swap that is pending for more than an hour is followed once, also after another visit to the screen", async () => {
  const info = await world.newWallet();
  const { wallet, swaps, ends, order } = await startApp(info);
  const wanted = await order(eth, usdt, "1");
  await world.pauseBlocks(1);
  const waits = vi.spyOn(wallet, "waitFor");
  const clock = Date.now;
  let ahead = 0;
  vi.spyOn(Date, "now").mockImplementation(() => clock() + ahead++);
  const swap = swaps.startSwap(wanted);
  await vi.waitFor(() => expect(waits).toHaveBeenCalledTimes(1));
  ahead += 2 * 60 * 60_000;
  await swaps.resumeSwaps();
  expect(waits).toHaveBeenCalledTimes(1);
  ahead = 0;
  await world.resumeBlocks(1);
  await swap;
  expect(ends).toEqual([true]);
});

test("wherever the app ends in a swap, the next start tells how that went, and the one after it is silent", async () => {
  const info = await world.newWallet();
  const first = await startApp(info);
  const { storage } = await import("~/platform/storage");
  const store = storage.set;
  const states: string[] = [];
  vi.spyOn(storage, "set").mockImplementation((key, text) => {
    if (key === "journal") states.push(text);
    return store(key, text);
  });
  await first.swaps.startSwap(await first.order(usdt, eth, "100"));

  const told: string[] = [];
  for (const state of states) {
    await set("journal", state, createStore("tazmi-storage"));
    const runs: boolean[][] = [];
    for (let run = 0; run < 2; run++) {
      const { swaps, ends } = await startApp(info);
      await swaps.resumeSwaps();
      await vi.waitFor(() => expect(swaps.isSwapUnderWay(1, info.address)).toBe(false));
      runs.push(ends);
    }
    const answer = JSON.stringify(runs);
    if (told.at(-1) !== answer) told.push(answer);
  }
  // Confirmed, but not sent; sent; over.
  expect(told).toEqual(["[[false],[]]", "[[true],[]]", "[[],[]]"]);
});
