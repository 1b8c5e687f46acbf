import {
  type AutobetAction,
  CHOOSE_TYPE_BOT_RUNNING,
  CLEAR_PREV_CLAIM_ROUND,
  CLEAR_PREV_ROUND,
  IN_SCREEN,
  PLAY_ON,
  RESET_REWARD_ORDER,
  SET_AUTO,
  SET_CHAIN_AUTO,
  SET_ERROR_RUN_AUTO,
  SET_GAS_TERMS,
  SET_INTRO,
  UPDATE_BETTING_STATUS,
  UPDATE_CLAIM_STATUS,
  UPDATE_CURRENT_ROUND_INFO,
  UPDATE_REWARD_BET,
  UPDATE_SETTING_GAME,
} from "./actions";
import { type AutoBetModel, type BetReward, initialState } from "./state";

const NO_REWARD: BetReward = { rewardAmount: 0, numberTokenMinted: 0 };

export function autobetReducer(state = initialState, action: AutobetAction): AutoBetModel {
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
      const settingAuto = { ...state.settingAuto, [address]: data };
      const next = { ...state, settingAuto, claimStatus, bettingStatus, playsFor: data.status ? address : "" };
      // What a stopped bot has won is claimed on its own terms.
      return data.status ? { ...next, terms: { ticketPrice: state.settingGame.ticketPrice, gasPrice: "" } } : next;
    }
    case SET_GAS_TERMS:
      return state.terms.gasPrice ? state : { ...state, terms: { ...state.terms, ...action.payload } };
    case IN_SCREEN:
    case SET_INTRO:
    case SET_ERROR_RUN_AUTO:
    case PLAY_ON:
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
      const { address, ...status } = action.payload;
      if (!isRunning(address)) return state;
      const news = Object.entries(status).filter(([, value]) => value !== undefined);
      return { ...state, bettingStatus: { ...state.bettingStatus, ...Object.fromEntries(news) } };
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
