import { expect, test } from "vitest";
import { play } from "../testReducer";
import {
  chooseTypeBotRunning,
  setChainAutobet,
  setInScreenAction,
  setModeAuto,
  updateBetReward,
  updateBettingStatus,
  updateClaimStatus,
  updateSettingAutobet,
} from "./actions";
import { autobetReducer } from "./reducer";
import { initAutoBetModel } from "./state";

const settings = { status: true, numberBullTicket: 1, numberBearTicket: 2, autoClaim: true };
const results = [
  updateBettingStatus({ roundId: 7, statusBettingLong: "success" }, "0xA"),
  updateBettingStatus({ roundId: 7, statusBettingShort: "success" }, "0xA"),
  updateBetReward("0xA", 2, 10),
  updateBetReward("0xA", 3, 5),
  updateClaimStatus({ roundId: 6, claimable: true, status: "win" }, "0xA"),
];

test("results count only while the wallet's bot is on", () => {
  const running = play(autobetReducer, [setModeAuto(settings, "0xA"), ...results]);
  expect(running).toMatchObject({
    bettingStatus: { roundId: 7, statusBettingLong: "success", statusBettingShort: "success" },
    reward: { "0xA": { rewardAmount: 5, numberTokenMinted: 15 } },
    claimStatus: { roundId: 6, claimable: true, status: "win" },
  });
  const stopped = play(autobetReducer, [setModeAuto({ ...settings, status: false }, "0xA")], running);
  expect(play(autobetReducer, results, stopped)).toBe(stopped);
  expect([stopped.claimStatus, stopped.reward]).toEqual([initAutoBetModel.claimStatus, running.reward]);
});

test("another kind of bot starts from nothing, on the same page and chain", () => {
  const state = play(autobetReducer, [
    setInScreenAction(true),
    setChainAutobet(97),
    setModeAuto(settings, "0xA"),
    chooseTypeBotRunning("Pivora-VUZ"),
  ]);
  expect(state).toEqual({ ...initAutoBetModel, inScreen: true, chainIdAuto: 97, typeBot: "Pivora-VUZ" });
});

test("the contract's big round number is stored as text", () => {
  const { settingGame } = play(autobetReducer, [updateSettingAutobet({ ...initAutoBetModel.settingGame, epoch: 12n })]);
  expect(settingGame.epoch).toBe("12");
});
