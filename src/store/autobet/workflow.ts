import { call, delay, put, spawn, takeLatest } from "redux-saga/effects";
import {
  costOfTickets,
  type OrderSide,
  type RoundResult,
  resultInput,
  type UserRoundInfo,
} from "~/chains/evm/game/api";
import { TIME } from "~/chains/evm/game/pauses";
import { convertHexToNumber } from "~/core/amounts";
import { VYNController } from "~/wallet/controller";
import { gameClientOf, handleEnableBetting, type Seat, type Stakes } from "~/wallet/gameTickets";
import { readState } from "../access";
import {
  BETTING,
  bettingAction,
  CACULATED_ROUND,
  CHECK_BETTING_STATUS,
  calculatedRound,
  checkBettingStatus,
  clearPrevClaimRound,
  clearPrevRound,
  FETCH_CURRENT_ROUND,
  FETCH_SETTING_GAME,
  fetchRoundInfo,
  playOn,
  START_ROUND,
  setErrorAutoBet,
  startRound,
  updateBetReward,
  updateBettingStatus,
  updateClaimStatus,
  updateRoundInfo,
  updateSettingAutobet,
} from "./actions";
import { getSettingAuto, isBotPlaying } from "./selectors";
import type { BotKind, GameSetting, RoundInfo } from "./state";

/** Seconds. The oracle gets these to name the price at a round's end. */
const ORACLE_TIME = 15;
/** Seconds. An order that leaves later than this before the end might come too late. */
const LAST_ORDER = 60;
const CHECKS = 4;
const GAMES = ["Pivora", "Pivora-VUZ"] as const satisfies BotKind[];

const now = () => Math.floor(Date.now() / 1000);

function takeSeat(): Seat {
  const { autobet, wallet } = readState();
  return { kind: autobet.typeBot, address: wallet.info?.address ?? "", chainId: autobet.chainIdAuto };
}

/** Another wallet has its own tickets, and another game its own rounds: what was begun for one is for no other. */
const isTaken = ({ kind, address }: Seat) => takeSeat().kind === kind && takeSeat().address === address;

const isPlaying = (seat: Seat) => isTaken(seat) && isBotPlaying(readState(), seat.address);

function* getSettingGameSaga() {
  const seat = takeSeat();
  const { kind, chainId } = seat;
  const setting: GameSetting | undefined = yield call(async () => gameClientOf(kind)?.getSettingPivora(chainId));
  if (!setting || !isTaken(seat)) return;
  yield put(updateSettingAutobet(setting));
  if (setting.epoch !== undefined) yield put(fetchRoundInfo(chainId, convertHexToNumber(setting.epoch)));
}

function* fetchCurrentRoundSaga({ payload: { chainId, roundId } }: ReturnType<typeof fetchRoundInfo>) {
  const seat = takeSeat();
  const read = async () => gameClientOf(seat.kind)?.getInfoRound(Number(roundId), chainId);
  const round: RoundInfo | undefined = yield call(read);
  if (round && isTaken(seat)) yield put(updateRoundInfo(round));
}

const claimEarlierRounds = async ({ chainId, address }: Seat) =>
  Promise.all(GAMES.map((kind) => gameClientOf(kind)?.claimEarlierRounds(chainId, address)));

/** Bets in the round that is open, waits for its end and has its result worked out. True: the bot goes on to the next one. */
function* playRound(chainId: number) {
  const seat = takeSeat();
  const { kind, address } = seat;
  const { inScreen, settingGame } = readState().autobet;
  const { autoClaim } = getSettingAuto(readState());
  const isOn = inScreen && isBotPlaying(readState(), address);

  const client = gameClientOf(kind);
  const epoch: number = yield call(async () => client?.getRound(chainId) ?? 0);
  const round: RoundInfo | undefined = yield call(async () => client?.getInfoRound(epoch, chainId));
  // An order draws its price from the wallet's tokens.
  if (isOn && kind === "Pivora-VUZ")
    yield call(async () => VYNController.getPivoraVUZContractInApp()?.approveToken(chainId));
  if (!round) return false;

  yield put(clearPrevRound());
  yield delay(TIME.SLOW);
  yield put(updateRoundInfo(round));
  if (!isOn) return false;

  yield put(bettingAction(false));
  const { lockSeconds, orderSeconds, waitingLockSeconds } = settingGame;
  const wait = round.startTimestamp + lockSeconds + orderSeconds + waitingLockSeconds - now() + ORACLE_TIME;
  if (wait <= 0) {
    yield delay(TIME.ORDER_RETRY_SUCCESS);
    return isTaken(seat);
  }
  // On its own: the next round does not wait for what earlier ones owe. The other game may owe something, too.
  if (autoClaim) yield spawn(claimEarlierRounds, seat);
  yield delay(wait * 1000);
  if (!isTaken(seat)) return false;
  yield put(calculatedRound(epoch, chainId));
  return true;
}

/** The round loop. It goes from one turn to the next for as long as the bot is on and the game in front. */
function* startRoundSaga({ payload: { chainId } }: ReturnType<typeof startRound>) {
  const { settingAuto } = readState().autobet;
  const goesOn: boolean = yield call(playRound, chainId);
  if (goesOn) yield put(startRound(chainId));
  // A bot that was stopped and started anew meanwhile is about to begin a loop of its own.
  else if (readState().autobet.settingAuto === settingAuto) yield put(playOn(""));
}

/** Buys the tickets, SHORT before LONG. Each order asks anew whether the user still wants it. */
function* handleBetting(stakes: Stakes) {
  const { kind, chainId, epoch, ticketPrice, bears, bulls } = stakes;
  const buy = async (tickets: number, side: OrderSide) => {
    // In the background the user could not stop it.
    if (!isPlaying(stakes) || !readState().autobet.inScreen) return;
    await gameClientOf(kind)?.betPivoraTrade(costOfTickets(ticketPrice, tickets), tickets, side, chainId, epoch);
  };
  if (bears) yield call(buy, bears, "orderBear");
  if (!bulls) return;
  // Not all bots of the world at the same moment.
  yield delay(Math.floor(Math.random() * TIME.TIME_START_ROUND));
  yield call(buy, bulls, "orderBull");
}

function* bettingSaga({ payload: { re_order } }: ReturnType<typeof bettingAction>) {
  const seat = takeSeat();
  const { kind, address, chainId } = seat;
  const { epoch, startTimestamp, waitingLockTimestamp } = readState().autobet.currentRound;
  if (!epoch || !address) return;
  const isOpen = now() >= startTimestamp && now() < waitingLockTimestamp - (re_order ? 0 : LAST_ORDER);

  const held: UserRoundInfo | undefined = yield call(async () =>
    gameClientOf(kind)?.getUserInfo(address, epoch, chainId),
  );
  const long = held?.bullCounter ? ({ statusBettingLong: "success", longTickets: held.bullCounter } as const) : {};
  const short = held?.bearCounter ? ({ statusBettingShort: "success", shortTickets: held.bearCounter } as const) : {};
  yield put(updateBettingStatus({ roundId: epoch, ...long, ...short }, address));
  if (!isOpen || !isPlaying(seat)) return;

  // Nothing is bought without knowing the balance. A chain that does not answer does not mean 0: the checks try again.
  if (held?.epoch) {
    const { numberBearTicket, numberBullTicket } = getSettingAuto(readState());
    const { ticketPrice } = readState().autobet.settingGame;
    const bears = held.bearCounter ? 0 : numberBearTicket;
    const bulls = held.bullCounter ? 0 : numberBullTicket;
    const stakes = { ...seat, epoch, ticketPrice, bears, bulls };
    const isCovered: boolean = yield call(handleEnableBetting, stakes);
    const isPoor: boolean = yield call(async () => !isCovered && Boolean(await gameClientOf(kind)?.getRound(chainId)));
    yield put(isPoor ? setErrorAutoBet(true, "error_insuffient_balance") : setErrorAutoBet(false, ""));
    if (isPoor) return;
    if (isCovered) yield call(handleBetting, stakes);
  }
  for (let check = 0; check < CHECKS; check++) {
    yield delay(TIME.CHECK_BETTING_TIME);
    yield put(checkBettingStatus());
  }
}

/** The client asks for another order when one has not arrived. */
function* checkBettingStatusSaga() {
  const seat = takeSeat();
  const { kind, address, chainId } = seat;
  const { epoch } = readState().autobet.currentRound;
  if (!epoch || !isPlaying(seat)) return;
  yield call(async () => gameClientOf(kind)?.checkBotBetting(chainId, epoch, getSettingAuto(readState()), address));
}

async function handleCalculatedRound({ kind, address }: Seat, chainId: number, roundId: number, autoClaim: boolean) {
  const client = gameClientOf(kind);
  const entry = await client?.getUserInfo(address, roundId, chainId);
  // Without a ticket there is nothing to tell. An entry that could not be read names no epoch.
  if (entry?.epoch && !entry.bullCounter && !entry.bearCounter) return undefined;
  const round = await client?.getInfoRound(roundId, chainId);
  return entry && round && client?.getRoundResult(chainId, address, resultInput(entry, round), autoClaim);
}

function* calculatedRoundSaga({ payload: { roundId, chainId } }: ReturnType<typeof calculatedRound>) {
  const seat = takeSeat();
  const { address } = seat;
  const { autoClaim } = getSettingAuto(readState());
  if (!address) return;
  const result: RoundResult | undefined = yield call(handleCalculatedRound, seat, chainId, roundId, autoClaim);
  if (!result) return;

  const { roundStatus: status, claimable, rewardBaseCalAmount, numberTokenMinted } = result;
  yield put(updateClaimStatus({ status, roundId, claimable }, address));
  if (status === "win" || status === "lose")
    yield put(updateBetReward(address, rewardBaseCalAmount, numberTokenMinted));
  yield delay(TIME.CLEAR_CLAIM_STATUS);
  yield put(clearPrevClaimRound());
}

/** The betting bot of the prediction game. */
export function* autobetSaga() {
  yield takeLatest(FETCH_SETTING_GAME, getSettingGameSaga);
  yield takeLatest(FETCH_CURRENT_ROUND, fetchCurrentRoundSaga);
  yield takeLatest(START_ROUND, startRoundSaga);
  yield takeLatest(BETTING, bettingSaga);
  yield takeLatest(CACULATED_ROUND, calculatedRoundSaga);
  yield takeLatest(CHECK_BETTING_STATUS, checkBettingStatusSaga);
}
