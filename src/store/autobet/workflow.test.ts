import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { PivoraClient, PivoraVUZClient, RoundResult } from "~/chains/evm/game/api";
import { held } from "~/wallet/controller";
import { createTestStore } from "../testStore";
import { chooseMainWallet } from "../wallet/actions";
import type { WalletInfo } from "../wallet/state";
import { chooseTypeBotRunning, setInScreenAction, setModeAuto, startRound } from "./actions";
import { botPlayingSelector } from "./selectors";
import { type AutoBetSetting, initAutoBetModel, type RoundInfo } from "./state";
import { autobetSaga } from "./workflow";

const [first, second] = [{ address: "0xA" }, { address: "0xB" }] as [WalletInfo, WalletInfo];
const START = 1_800_000_000;
/** Orders end a minute before second 120, and a round after 150. */
const rules = {
  ...initAutoBetModel.settingGame,
  ticketPrice: 0.1,
  orderSeconds: 120,
  waitingLockSeconds: 10,
  lockSeconds: 20,
};

beforeEach(() => void vi.useFakeTimers({ now: START * 1000 }));
afterEach(() => void vi.useRealTimers());

/** A game in which nobody else plays, and a wallet whose bot has just been started. */
async function sitDown({ kind = "Pivora", ...bets }: Partial<AutoBetSetting & { kind: "Pivora" | "Pivora-VUZ" }> = {}) {
  const ledger = new Map<string, { bullCounter: number; bearCounter: number }>();
  const epoch = () => Math.floor((Date.now() / 1000 - START) / 150) + 7;
  const entry = (address: string, round: number) =>
    ledger.get(`${address} ${round}`) ?? { bullCounter: 0, bearCounter: 0 };
  const orders: string[] = [];
  const result: RoundResult = {
    roundStatus: "win",
    claimable: true,
    rewardBaseCalAmount: 0,
    numberTokenMinted: 2,
  };
  let isPaying = true;
  const game = {
    getRound: vi.fn(async () => epoch()),
    getSettingPivora: vi.fn(async () => ({ ...rules, epoch: String(epoch()) })),
    getInfoRound: vi.fn(async (round: number): Promise<RoundInfo | undefined> => {
      const startTimestamp = START + (round - 7) * 150;
      return {
        ...initAutoBetModel.currentRound,
        epoch: round,
        startTimestamp,
        waitingLockTimestamp: startTimestamp + 120,
      };
    }),
    getUserInfo: vi.fn(async (address: string, round: number) => ({ epoch: round, ...entry(address, round) })),
    betPivoraTrade: vi.fn(async (cost: bigint, tickets: number, side: string, _chainId: number, round: number) => {
      orders.push(`${side} ${tickets} for ${cost} in ${round}`);
      const counter = side === "orderBull" ? "bullCounter" : "bearCounter";
      ledger.set(`0xA ${round}`, { ...entry("0xA", round), [counter]: tickets });
      return true;
    }),
    checkFee: vi.fn(async () => "0.002"),
    checkNativeBalance: vi.fn(async (..._question: unknown[]) => isPaying),
    getMaxTicket: vi.fn(async () => 100),
    checkBotBetting: vi.fn(async () => true),
    getRoundResult: vi.fn(async () => result),
    claimEarlierRounds: vi.fn(async () => {}),
    approveToken: vi.fn(async () => true),
  };
  held.pivora = game as unknown as PivoraClient;
  held.pivoraVUZ = game as unknown as PivoraVUZClient;

  const setting = { status: true, numberBullTicket: 3, numberBearTicket: 0, autoClaim: true, ...bets };
  // The other wallet's bot was on when the app ended.
  const settingAuto = { "0xB": setting };
  const state = {
    wallet: { info: first, listWallet: [first, second] },
    autobet: { settingGame: rules, typeBot: kind, settingAuto },
  };
  const { store, actions } = await createTestStore({ state, workflows: [autobetSaga] });
  store.dispatch(setInScreenAction(true));
  store.dispatch(setModeAuto(setting, "0xA"));
  return {
    game,
    orders,
    store,
    actions,
    stop: () => store.dispatch(setModeAuto({ ...setting, status: false }, "0xA")),
    empty: (is: boolean) => (isPaying = !is),
    isPlaying: () => botPlayingSelector(store.getState()),
    bot: () => store.getState().autobet,
  };
}

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

type Table = Awaited<ReturnType<typeof sitDown>>;

test("the bot buys in each round what it was told to, exactly once, and tells how the last one has ended", async () => {
  const { store, orders, bot, game, isPlaying } = await sitDown({ numberBearTicket: 1 });
  store.dispatch(startRound(56));
  await pass(5);
  expect(orders).toEqual(["orderBear 1 for 100000000000000000 in 7", "orderBull 3 for 300000000000000000 in 7"]);
  expect(game.checkNativeBalance).toHaveBeenCalledWith(400000000000000000n, "0xA", 56, "0.004");
  await pass(165);
  expect(bot().claimStatus).toMatchObject({ roundId: 7, claimable: true, status: "win" });
  await pass(25);
  expect(bot()).toMatchObject({ claimStatus: { roundId: 0 }, reward: { "0xA": { numberTokenMinted: 2 } } });
  await pass(300);
  expect(orders.map((order) => Number(order.split(" ").at(-1)))).toEqual([7, 7, 8, 8, 9, 9, 10, 10]);
  // Of both games.
  expect(game.claimEarlierRounds).toHaveBeenCalledTimes(2 * 4);
  expect(isPlaying()).toBe(true);
});

test.each<[string, (table: Table) => void]>([
  ["stops it", ({ stop }) => stop()],
  ["turns to another wallet", ({ store }) => store.dispatch(chooseMainWallet(second))],
  ["takes up another game", ({ store }) => store.dispatch(chooseTypeBotRunning("Pivora-VUZ"))],
])("no order leaves after the first once its owner %s", async (_what, act) => {
  const table = await sitDown({ numberBearTicket: 1 });
  const { store, game, isPlaying } = table;
  let finish = (_isDone: boolean) => {};
  game.betPivoraTrade.mockImplementationOnce(() => new Promise((done) => (finish = done)));
  store.dispatch(startRound(56));
  await pass(2);
  act(table);
  finish(true);
  expect(isPlaying()).toBe(false);
  await pass(400);
  expect(game.betPivoraTrade).toHaveBeenCalledTimes(1);
  expect(isPlaying()).toBe(false);
});

test("the end of a round is told to whoever held a ticket, and when nobody could read it", async () => {
  const { store, bot, game, empty } = await sitDown();
  empty(true);
  store.dispatch(startRound(56));
  await pass(170);
  expect(game.getRoundResult).not.toHaveBeenCalled();
  expect(bot().claimStatus.roundId).toBe(0);

  game.getUserInfo.mockResolvedValue({ epoch: 0, bullCounter: 0, bearCounter: 0 });
  game.getRoundResult.mockResolvedValue({ ...(await game.getRoundResult()), roundStatus: "error", claimable: false });
  await pass(150);
  expect(bot().claimStatus).toMatchObject({ roundId: 8, status: "error" });
});

test("a bot that is started anew with other numbers tells what the round still has of the first ones", async () => {
  const { store, orders, stop, bot } = await sitDown();
  store.dispatch(startRound(56));
  await pass(5);
  stop();
  store.dispatch(setModeAuto({ status: true, numberBullTicket: 5, numberBearTicket: 0, autoClaim: true }, "0xA"));
  store.dispatch(startRound(56));
  await pass(5);
  expect([orders.length, bot().bettingStatus.longTickets]).toEqual([1, 3]);
  await pass(165);
  expect(orders[1]).toMatch(/^orderBull 5 /);
});

test("the loop ends with the page, and does not begin by itself after a restart", async () => {
  const { store, orders, isPlaying } = await sitDown();
  store.dispatch(startRound(56));
  await pass(5);
  store.dispatch(setInScreenAction(false));
  await pass(400);
  store.dispatch(setInScreenAction(true));
  await pass(400);
  expect([orders.length, isPlaying()]).toEqual([1, false]);

  store.dispatch(chooseMainWallet(second));
  await pass(400);
  expect([orders.length, isPlaying()]).toEqual([1, false]);
});

test("too little money is told for as long as it is true, and a silent chain is no empty purse", async () => {
  const { store, orders, bot, game, empty } = await sitDown({ kind: "Pivora-VUZ" });
  game.getUserInfo.mockResolvedValueOnce({ epoch: 0, bullCounter: 0, bearCounter: 0 });
  store.dispatch(startRound(56));
  await pass(5);
  expect([orders.length, bot().error]).toEqual([0, false]);
  expect(game.approveToken).toHaveBeenCalledTimes(1);

  game.checkNativeBalance.mockImplementationOnce(async () => {
    game.getRound.mockResolvedValueOnce(0);
    return false;
  });
  await pass(165);
  expect([orders.length, bot().error]).toEqual([0, false]);
  await pass(25);
  expect(game.checkBotBetting).toHaveBeenCalled();

  empty(true);
  await pass(140);
  expect(bot()).toMatchObject({ error: true, errorMessage: "error_insuffient_balance" });
  empty(false);
  await pass(165);
  expect([orders.length, bot().error]).toEqual([1, false]);
});

test("a bot that is started anew while one round turns into the next goes on", async () => {
  const { store, stop, game, orders, isPlaying } = await sitDown();
  store.dispatch(startRound(56));
  await pass(5);
  stop();
  game.getRound.mockClear();
  // The loop from before looks once more whether anybody plays.
  while (!game.getRound.mock.calls.length) await pass(0.1);
  store.dispatch(setModeAuto({ status: true, numberBullTicket: 5, numberBearTicket: 0, autoClaim: true }, "0xA"));
  await pass(3);
  expect(isPlaying()).toBe(true);
  store.dispatch(startRound(56));
  await pass(5);
  expect(orders[1]).toMatch(/^orderBull 5 /);
});
