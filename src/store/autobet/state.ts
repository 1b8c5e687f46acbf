import { ChainId } from "~/core/chainIds";
import {
  type AutobetAction,
  CHOOSE_TYPE_BOT_RUNNING,
  CLEAR_PREV_CLAIM_ROUND,
  CLEAR_PREV_ROUND,
  IN_SCREEN,
  RESET_REWARD_ORDER,
  SET_AUTO,
  SET_CHAIN_AUTO,
  SET_ERROR_RUN_AUTO,
  SET_INTRO,
  UPDATE_BETTING_STATUS,
  UPDATE_CLAIM_STATUS,
  UPDATE_CURRENT_ROUND_INFO,
  UPDATE_REWARD_BET,
  UPDATE_SETTING_GAME,
} from "./actions";

/** What a round brought the wallet. */
export type RoundResultStatus = "win" | "lose" | "draw" | "error" | "unknow" | "happening";

/** Which game the bot plays: the tickets cost BNB or the game's own token. */
export type BotKind = "Pivora" | "Pivora-VUZ";

/** The game's rules. Durations are seconds, amounts whole coins. */
export interface GameSetting {
  orderSeconds: number;
  lockSeconds: number;
  maxTicketAmount: number;
  paused: boolean;
  ticketPrice: number;
  treasuryFee: number;
  treasuryAmount: number;
  /** The current round, as decimal text. */
  epoch?: string;
  maxClaimMinting: number;
  waitingLockSeconds: number;
  minTicketMiner: number;
  minTicketTrader: number;
}

/** One round. Times are seconds since 1970. */
export interface RoundInfo {
  epoch: number;
  startTimestamp: number;
  lockTimestamp: number;
  closeTimestamp: number;
  waitingLockTimestamp: number;
  lockPrice: number;
  closePrice: number;
  lockOracleId: number;
  closeOracleId: number;
  ticketPrice: number;
  bullCounter: number;
  bearCounter: number;
  userBullCounter: number;
  userBearCounter: number;
  rewardBaseCalAmount: number;
  rewardAmount: number;
  oracleCalled: boolean;
  inTimeBet: boolean;
  cycle: number;
  roundStatus: RoundResultStatus;
}

export interface AutoBetSetting {
  /** The bot is on. */
  status: boolean;
  numberBullTicket: number;
  numberBearTicket: number;
  autoClaim: boolean;
}

export interface BetReward {
  rewardAmount: number;
  numberTokenMinted: number;
}

export interface ClaimStatus {
  roundId: number;
  claimable: boolean;
  status: RoundResultStatus;
}

export interface BettingStatus {
  roundId: number;
  statusBettingLong: "prepare" | "success";
  statusBettingShort: "prepare" | "success";
}

export interface AutobetState {
  settingGame: GameSetting;
  currentRound: RoundInfo;
  /** By the wallet's EVM address, as are the rewards. */
  settingAuto: Record<string, AutoBetSetting>;
  /** The notice about the bot has been accepted. */
  intro: boolean;
  /** The game's page is in front. */
  inScreen: boolean;
  reward: Record<string, BetReward>;
  chainIdAuto: number;
  error: boolean;
  errorMessage: string;
  claimStatus: ClaimStatus;
  bettingStatus: BettingStatus;
  typeBot: BotKind;
}

export const initAutoBetModel: AutobetState = {
  settingGame: {
    orderSeconds: 0,
    lockSeconds: 0,
    maxTicketAmount: 0,
    paused: false,
    ticketPrice: 0,
    treasuryFee: 0,
    treasuryAmount: 0,
    epoch: undefined,
    maxClaimMinting: 0,
    waitingLockSeconds: 0,
    minTicketMiner: 0,
    minTicketTrader: 0,
  },
  currentRound: {
    epoch: 0,
    startTimestamp: 0,
    lockTimestamp: 0,
    closeTimestamp: 0,
    waitingLockTimestamp: 0,
    lockPrice: 0,
    closePrice: 0,
    lockOracleId: 0,
    closeOracleId: 0,
    ticketPrice: 0,
    bullCounter: 0,
    bearCounter: 0,
    userBullCounter: 0,
    userBearCounter: 0,
    rewardBaseCalAmount: 0,
    rewardAmount: 0,
    oracleCalled: false,
    inTimeBet: false,
    cycle: 0,
    roundStatus: "happening",
  },
  settingAuto: {},
  intro: false,
  inScreen: false,
  reward: {},
  chainIdAuto: ChainId.BSCMAINNET,
  error: false,
  errorMessage: "",
  claimStatus: { roundId: 0, claimable: false, status: "unknow" },
  bettingStatus: { roundId: 0, statusBettingLong: "prepare", statusBettingShort: "prepare" },
  typeBot: "Pivora",
};

export const initialState = initAutoBetModel;

const NO_REWARD: BetReward = { rewardAmount: 0, numberTokenMinted: 0 };

export function autobetReducer(state = initialState, action: AutobetAction): AutobetState {
  // What arrives after the bot was stopped leaves no trace.
  const isRunning = (address: string) => state.settingAuto[address]?.status === true;

  switch (action.type) {
    case UPDATE_SETTING_GAME:
      return { ...state, settingGame: action.payload.data };
    case UPDATE_CURRENT_ROUND_INFO:
      return { ...state, currentRound: action.payload };
    case SET_AUTO: {
      const { data, address } = action.payload;
      const { claimStatus, bettingStatus } = initialState;
      return { ...state, settingAuto: { ...state.settingAuto, [address]: data }, claimStatus, bettingStatus };
    }
    case IN_SCREEN:
    case SET_INTRO:
    case SET_ERROR_RUN_AUTO:
      return { ...state, ...action.payload };
    case RESET_REWARD_ORDER:
      return { ...state, reward: { ...state.reward, [action.payload.address]: NO_REWARD } };
    case UPDATE_REWARD_BET: {
      const { address, rewardAmount, numberTokenMinted } = action.payload;
      if (!isRunning(address)) return state;
      const old = state.reward[address] ?? NO_REWARD;
      const reward = {
        rewardAmount: old.rewardAmount + rewardAmount,
        numberTokenMinted: old.numberTokenMinted + numberTokenMinted,
      };
      return { ...state, reward: { ...state.reward, [address]: reward } };
    }
    case SET_CHAIN_AUTO:
      return { ...state, chainIdAuto: action.payload.chainId };
    case UPDATE_BETTING_STATUS: {
      const { address, roundId, statusBettingLong, statusBettingShort } = action.payload;
      if (!isRunning(address)) return state;
      const old = state.bettingStatus;
      return {
        ...state,
        bettingStatus: {
          roundId,
          statusBettingLong: statusBettingLong ?? old.statusBettingLong,
          statusBettingShort: statusBettingShort ?? old.statusBettingShort,
        },
      };
    }
    case UPDATE_CLAIM_STATUS:
      return isRunning(action.payload.address) ? { ...state, claimStatus: action.payload } : state;
    case CLEAR_PREV_ROUND:
      return { ...state, bettingStatus: initialState.bettingStatus };
    case CLEAR_PREV_CLAIM_ROUND:
      return { ...state, claimStatus: initialState.claimStatus };
    case CHOOSE_TYPE_BOT_RUNNING: {
      const { inScreen, chainIdAuto } = state;
      return { ...initialState, inScreen, chainIdAuto, typeBot: action.payload.data };
    }
    default:
      return state;
  }
}
