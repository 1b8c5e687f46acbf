import { encodeFunctionData, parseAbi } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { endRun } from "~/platform/testing/keyval";
import { type AutoBetSetting, initAutoBetModel } from "~/store/autobet/state";
import type { WalletInfo } from "~/store/wallet/state";
import { costOfTickets, type OrderSide, resultInput } from "./api";

const BSC = 56;

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../testWorld")).openWorld());
afterAll(world.stop);
afterEach(async () => {
  await world.weather();
  await world.resumeBlocks(BSC);
});

const COIN_GAME = "0x5600000000000000000000000000000000000004";
const TOKEN_GAME = "0x5600000000000000000000000000000000000005";
const SPAN = 150;
const ETHER = 10n ** 18n;

const operator = "0x4800000000000000000000000000000000000077";
const steering = parseAbi(["function turnClock(uint256)", "function decide(uint256,int256,uint256)"]);

async function steer(game: string, functionName: "turnClock" | "decide", ...args: bigint[]) {
  await world.node(BSC, "anvil_impersonateAccount", operator);
  await world.node(BSC, "anvil_setBalance", operator, "0xde0b6b3a7640000");
  const data = encodeFunctionData({ abi: steering, functionName, args } as Parameters<typeof encodeFunctionData>[0]);
  const hash = await world.node(BSC, "eth_sendTransaction", { from: operator, to: game, data });
  await vi.waitFor(async () => expect(await world.node(BSC, "eth_getTransactionReceipt", hash)).toBeTruthy());
}

let time = Math.floor(Date.now() / 1000);
/** Turns the clocks of the game and of this device. */
async function turnClock(game: string, next: number) {
  time = next;
  vi.useFakeTimers({ toFake: ["Date"], now: time * 1000 });
  await steer(game, "turnClock", BigInt(time));
}

const settings: AutoBetSetting = { status: true, numberBullTicket: 3, numberBearTicket: 2, autoClaim: true };
let kill = () => {};

/** A new run of the app, which finds what the last one has stored. */
async function startApp(info: WalletInfo, autobet = {}) {
  kill();
  endRun();
  const [
    { createTestStore },
    { IAppWallet },
    { held },
    { openGame },
    { setModeAuto },
    { pivoraEvent },
    { chooseMainWallet },
  ] = await Promise.all([
    import("~/store/testStore"),
    import("../wallet"),
    import("~/wallet/controller"),
    import("~/features/game/openGame"),
    import("~/store/autobet/actions"),
    import("~/services/hubs"),
    import("~/store/wallet/actions"),
  ]);
  const state = {
    wallet: { info },
    autobet: {
      inScreen: true,
      settingAuto: { [info.address]: settings },
      settingGame: { ...initAutoBetModel.settingGame, ticketPrice: 0.1 },
      ...autobet,
    },
  };
  const { store } = await createTestStore({ state });
  const turn = (status: boolean, player = info) => store.dispatch(setModeAuto({ ...settings, status }, player.address));
  turn(true);
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  held.walletApp = wallet;
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(BSC, []);
  await openGame();
  kill = () => {
    wallet.providers = {};
    wallet.forgetKeys();
  };
  if (!held.pivora || !held.pivoraVUZ) throw new Error("The games are not set up");
  return { store, wallet, coins: held.pivora, tokens: held.pivoraVUZ, turn, pivoraEvent, chooseMainWallet };
}

type App = Awaited<ReturnType<typeof startApp>>;

/** Waits for nothing: the next round begins. */
async function beginRound({ coins }: App, game = COIN_GAME) {
  await turnClock(game, time + 1);
  const now = await coins.getInfoRound(await coins.getRound(BSC), BSC);
  await turnClock(game, (now?.startTimestamp ?? 0) + SPAN + 5);
  return coins.getRound(BSC);
}

const sentBy = async ({ address }: WalletInfo) =>
  Number(await world.node(BSC, "eth_getTransactionCount", address, "pending"));
const coinsOf = async ({ address }: WalletInfo) => BigInt(await world.node(BSC, "eth_getBalance", address, "latest"));

const bet = ({ coins }: App, epoch: number, side: OrderSide = "orderBull", tickets = 3) =>
  coins.betPivoraTrade(costOfTickets(0.1, tickets), tickets, side, BSC, epoch);

test("an order pays its tickets to the last unit, and only once", async () => {
  const info = await world.newWallet();
  const app = await startApp(info);
  const epoch = await beginRound(app);
  const before = await coinsOf(info);
  expect(await Promise.all([bet(app, epoch), bet(app, epoch)])).toEqual([true, true]);
  expect(await bet(app, epoch)).toBe(true);
  expect(await app.coins.getUserInfo(info.address, epoch, BSC)).toMatchObject({ bullCounter: 3, bearCounter: 0 });
  expect(await sentBy(info)).toBe(1);
  const paid = before - (await coinsOf(info));
  expect([paid > (3n * ETHER) / 10n, paid < (31n * ETHER) / 100n]).toEqual([true, true]);
  expect(app.store.getState().autobet.bettingStatus).toMatchObject({ roundId: epoch, statusBettingLong: "success" });
});

test("an order that is still open when the app ends is not placed again", async () => {
  const info = await world.newWallet();
  const first = await startApp(info);
  const epoch = await beginRound(first);
  await world.pauseBlocks(BSC);
  await world.weather({ path: "rpc/56", containing: "eth_sendRawTransaction", how: "lost" });
  bet(first, epoch);
  await vi.waitFor(async () => expect(await sentBy(info)).toBe(1));

  await world.weather();
  const second = await startApp(info);
  const again = bet(second, epoch);
  await new Promise((done) => setTimeout(done, 2000));
  expect(await sentBy(info)).toBe(1);
  await world.resumeBlocks(BSC);
  expect(await again).toBe(true);
  expect(await sentBy(info)).toBe(1);
});

test("after a stop, or with another wallet, nothing leaves that was begun before", async () => {
  const [info, other] = [await world.newWallet(), await world.newWallet()];
  const app = await startApp(info);
  const epoch = await beginRound(app);
  /** Begins an order, and goes on once the weather holds it up. */
  const begin = async () => {
    await world.weather({ path: "rpc/56", containing: "eth_estimateGas", how: "down" });
    const order = bet(app, epoch);
    await new Promise((done) => setTimeout(done, 500));
    return { order };
  };

  const stopped = await begin();
  app.turn(false);
  await world.weather();
  expect([await stopped.order, await bet(app, epoch)]).toEqual([false, false]);

  app.turn(true);
  const left = await begin();
  const heard = vi.fn();
  app.pivoraEvent.on("Ready", ({ singerReady, type }) => type === "Pivora" && heard(singerReady));
  app.store.dispatch(app.chooseMainWallet(other));
  await app.wallet.connectProviderNetwork(other);
  await world.weather();
  expect([await left.order, await bet(app, epoch)]).toEqual([false, false]);
  expect(heard.mock.calls.flat()).toEqual([false, true]);
  expect([await sentBy(info), await sentBy(other)]).toEqual([0, 0]);

  await app.wallet.readBalances(BSC, []);
  app.turn(true, other);
  expect(await bet(app, epoch)).toBe(true);
  expect([await sentBy(info), await sentBy(other)]).toEqual([0, 1]);
});

test("the bot pays what it was started with: it stops when tickets or gas have risen, and says so", async () => {
  const info = await world.newWallet();
  const stopped = ({ store }: App) => expect(store.getState().autobet);
  /** A bot that was started when a unit of gas cost so many Gwei. Now it costs 2.25. */
  const start = async (gwei: number, autobet = {}) => {
    const answer = { result: `0x${(2e9).toString(16)}` };
    await world.weather({ path: "rpc/56", containing: "eth_gasPrice", how: "lies", answer });
    const app = await startApp(info, autobet);
    const { setGasTerms } = await import("~/store/autobet/actions");
    app.store.dispatch(setGasTerms(String(gwei * 1e9)));
    return app;
  };

  const cheap = await start(2, { settingGame: { ...initAutoBetModel.settingGame, ticketPrice: 0.09 } });
  expect(await bet(cheap, await beginRound(cheap))).toBe(false);
  stopped(cheap).toMatchObject({ playsFor: "", errorMessage: "ticketCostsMore" });

  const calm = await start(1.2);
  const won = await beginRound(calm);
  await steer(COIN_GAME, "decide", BigInt(won), 5n, 3n);
  expect(await bet(calm, won)).toBe(true);
  stopped(calm).toMatchObject({ playsFor: info.address, error: false });

  const dear = await start(1);
  expect(await bet(dear, await beginRound(dear))).toBe(false);
  stopped(dear).toMatchObject({ playsFor: "", errorMessage: "gasCostsMore" });
  expect(await sentBy(info)).toBe(1);
});

test("nothing is claimed that costs more than it brings", async () => {
  const info = await world.newWallet();
  const first = await startApp(info);
  const won = await beginRound(first);
  await steer(COIN_GAME, "decide", BigInt(won), 5n, 3n);
  expect(await bet(first, won)).toBe(true);
  await beginRound(first);

  // Some 5 of the 9.7 coins that are left.
  const answer = { result: `0x${(50_000e9).toString(16)}` };
  await world.weather({ path: "rpc/56", containing: "eth_gasPrice", how: "lies", answer });
  const { coins, store } = await startApp(info);
  const { updateClaimStatus } = await import("~/store/autobet/actions");
  store.dispatch(updateClaimStatus({ roundId: won, claimable: true, status: "win" }, info.address));
  await coins.claimEarlierRounds(BSC, info.address);
  await vi.waitFor(() => expect(store.getState().autobet.claimStatus.claimable).toBe(false));
  expect(await sentBy(info)).toBe(1);
});

test("wins and refunds arrive, also when the oracle is late", async () => {
  const info = await world.newWallet();
  const app = await startApp(info);
  await app.coins.getSettingPivora(BSC);
  const play = async (change: bigint, delay = 3n) => {
    const epoch = await beginRound(app);
    await steer(COIN_GAME, "decide", BigInt(epoch), change, delay);
    expect(await bet(app, epoch)).toBe(true);
    return epoch;
  };
  const epochs = [await play(5n), await play(-5n), await play(0n), await play(5n, 1000n)];
  await beginRound(app);
  const resultOf = async (epoch: number) => {
    const [user, round] = [
      await app.coins.getUserInfo(info.address, epoch, BSC),
      await app.coins.getInfoRound(epoch, BSC),
    ];
    return round && app.coins.getRoundResult(BSC, info.address, resultInput(user, round));
  };
  const results = await Promise.all(epochs.map(resultOf));
  expect(results.map((result) => `${result?.roundStatus} ${result?.claimable} ${result?.numberTokenMinted}`)).toEqual([
    "win true 1",
    "lose false 1",
    "draw true 0",
    "error false 0",
  ]);

  const claimed = () =>
    Promise.all(epochs.map(async (epoch) => (await app.coins.getUserInfo(info.address, epoch, BSC)).claimed));
  await vi.waitFor(async () => expect(await claimed()).toEqual([true, false, true, false]));
  await turnClock(COIN_GAME, time + 60);
  await app.coins.claimEarlierRounds(BSC, info.address);
  await vi.waitFor(async () => expect(await claimed()).toEqual([true, false, true, true]));
  expect(await sentBy(info)).toBe(4 + 3);
});

test("the game's token pays, once the game in front has been allowed to draw it", async () => {
  const info = await world.newWallet();
  const settingGame = { ...initAutoBetModel.settingGame, ticketPrice: 10 };
  const app = await startApp(info, { typeBot: "Pivora-VUZ", inScreen: false, settingGame });
  const { setInScreenAction } = await import("~/store/autobet/actions");
  const { tokens, store } = app;
  expect(await tokens.approveToken(BSC)).toBe(false);
  store.dispatch(setInScreenAction(true));
  expect(await Promise.all([tokens.approveToken(BSC), tokens.approveToken(BSC)])).toEqual([true, true]);
  expect(await sentBy(info)).toBe(1);
  expect(await tokens.getMaxTicket(BSC, 10)).toBe(100);

  await turnClock(TOKEN_GAME, time + 300);
  const epoch = await tokens.getRound(BSC);
  const round = await tokens.getInfoRound(epoch, BSC);
  await turnClock(TOKEN_GAME, (round?.startTimestamp ?? 0) + SPAN + 5);
  expect(await tokens.betPivoraTrade(0n, 2, "orderBear", BSC, epoch + 1)).toBe(true);
  expect(await tokens.getMaxTicket(BSC, 10)).toBe(98);
  expect(await tokens.getInfoRound(epoch + 1, BSC)).toMatchObject({
    inTimeBet: true,
    epoch: epoch + 1,
    ticketPrice: 10,
  });
});
