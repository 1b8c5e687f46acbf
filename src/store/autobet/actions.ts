import { plainData } from "../plainData";
import type { AutoBetSetting, BettingStatus, BotKind, ClaimStatus, GameSetting, RoundInfo } from "./state";

export const UPDATE_SETTING_GAME = "UPDATE_SETTING_GAME";
export const UPDATE_CURRENT_ROUND_INFO = "UPDATE_CURRENT_ROUND_INFO";
export const SET_AUTO = "SET_AUTO";
export const IN_SCREEN = "IN_SCREEN";
export const SET_INTRO = "SET_INTRO";
export const SET_ERROR_RUN_AUTO = "SET_ERROR_RUN_AUTO";
export const RESET_REWARD_ORDER = "RESET_REWARD_ORDER";
export const UPDATE_REWARD_BET = "UPDATE_REWARD_BET";
export const SET_CHAIN_AUTO = "SET_CHAIN_AUTO";
export const UPDATE_BETTING_STATUS = "UPDATE_BETTING_STATUS";
export const UPDATE_CLAIM_STATUS = "UPDATE_CLAIM_STATUS";
export const CLEAR_PREV_ROUND = "CLEAR_PREV_ROUND";
export const CLEAR_PREV_CLAIM_ROUND = "CLEAR_PREV_CLAIM_ROUND";
export const CHOOSE_TYPE_BOT_RUNNING = "CHOOSE_TYPE_BOT_RUNNING";
export const PLAY_ON = "PLAY_ON";
export const SET_GAS_TERMS = "SET_GAS_TERMS";
export const FETCH_SETTING_GAME = "FETCH_SETTING_GAME";
export const FETCH_CURRENT_ROUND = "FETCH_CURRENT_ROUND";
export const START_ROUND = "START_ROUND";
export const BETTING = "BETTING";
export const CACULATED_ROUND = "CACULATED_ROUND";
export const CHECK_BETTING_STATUS = "CHECK_BETTING_STATUS";

// Unlike elsewhere, most payloads hold their fields directly. `address` is the wallet's EVM address.

/** The contract counts its rounds in big integers. */
type FromContract<Data extends { epoch?: unknown }> = Omit<Data, "epoch"> & { epoch?: Data["epoch"] | bigint };

export const updateSettingAutobet = (data: FromContract<GameSetting>) =>
  ({ type: UPDATE_SETTING_GAME, payload: { data: plainData(data) as GameSetting } }) as const;

export const updateRoundInfo = (info: RoundInfo) => ({ type: UPDATE_CURRENT_ROUND_INFO, payload: info }) as const;

/** Turns a wallet's bot on or off, with its settings. */
export const setModeAuto = (data: AutoBetSetting, address: string) =>
  ({ type: SET_AUTO, payload: { data, address } }) as const;

export const setInScreenAction = (inScreen: boolean) => ({ type: IN_SCREEN, payload: { inScreen } }) as const;

export const setIntroAutoBet = (intro: boolean) => ({ type: SET_INTRO, payload: { intro } }) as const;

export const setErrorAutoBet = (error: boolean, errorMessage: string) =>
  ({ type: SET_ERROR_RUN_AUTO, payload: { error, errorMessage } }) as const;

export const resetRewardOrder = (address: string) => ({ type: RESET_REWARD_ORDER, payload: { address } }) as const;

export const updateBetReward = (address: string, rewardAmount: number, numberTokenMinted: number) =>
  ({ type: UPDATE_REWARD_BET, payload: { address, rewardAmount, numberTokenMinted } }) as const;

export const setChainAutobet = (chainId: number) => ({ type: SET_CHAIN_AUTO, payload: { chainId } }) as const;

/** A side that is left out keeps its status. */
export const updateBettingStatus = (status: Pick<BettingStatus, "roundId"> & Partial<BettingStatus>, address: string) =>
  ({ type: UPDATE_BETTING_STATUS, payload: { ...status, address } }) as const;

export const updateClaimStatus = (status: ClaimStatus, address: string) =>
  ({ type: UPDATE_CLAIM_STATUS, payload: { ...status, address } }) as const;

export const clearPrevRound = () => ({ type: CLEAR_PREV_ROUND, payload: {} }) as const;

export const clearPrevClaimRound = () => ({ type: CLEAR_PREV_CLAIM_ROUND, payload: {} }) as const;

/** Another game, another bot: every wallet's bot stops and starts from nothing. */
export const chooseTypeBotRunning = (data: BotKind) => ({ type: CHOOSE_TYPE_BOT_RUNNING, payload: { data } }) as const;

/** The bot has another turn before it, for this wallet. With "" it has none. */
export const playOn = (playsFor: string) => ({ type: PLAY_ON, payload: { playsFor } }) as const;

/** The gas price when the bot starts, in wei. Only the first one is stored. */
export const setGasTerms = (gasPrice: string) => ({ type: SET_GAS_TERMS, payload: { gasPrice } }) as const;

// The rest asks the workflows to act and changes nothing by itself.

export const fetchSettingAutobet = () => ({ type: FETCH_SETTING_GAME, payload: {} }) as const;

export const fetchRoundInfo = (chainId: number, roundId: number | string) =>
  ({ type: FETCH_CURRENT_ROUND, payload: { chainId, roundId } }) as const;

export const startRound = (chainId: number) => ({ type: START_ROUND, payload: { chainId } }) as const;

export const bettingAction = (re_order: boolean) => ({ type: BETTING, payload: { re_order } }) as const;

export const calculatedRound = (roundId: number, chainId: number) =>
  ({ type: CACULATED_ROUND, payload: { roundId, chainId } }) as const;

export const checkBettingStatus = () => ({ type: CHECK_BETTING_STATUS, payload: {} }) as const;

export type AutobetAction = ReturnType<
  | typeof updateSettingAutobet
  | typeof updateRoundInfo
  | typeof setModeAuto
  | typeof setInScreenAction
  | typeof setIntroAutoBet
  | typeof setErrorAutoBet
  | typeof resetRewardOrder
  | typeof updateBetReward
  | typeof setChainAutobet
  | typeof updateBettingStatus
  | typeof updateClaimStatus
  | typeof clearPrevRound
  | typeof clearPrevClaimRound
  | typeof chooseTypeBotRunning
  | typeof playOn
  | typeof setGasTerms
>;

// Agreed names that nothing in the app calls

export const END_ROUND = "END_ROUND";
export const FETCH_NEW_ROUND = "FETCH_NEW_ROUND";
export const UPDATE_NEW_ROUND_INFO = "UPDATE_NEW_ROUND_INFO";
export const SET_SHOW_INTRO = "SET_SHOW_INTRO";

export const endRound = (roundId: number, chainId: number) =>
  ({ type: END_ROUND, payload: { roundId, chainId } }) as const;
