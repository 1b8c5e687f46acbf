import { createFieldSelector } from "../createAppSelector";
import type { RootState } from "../types";
import { mainWallet } from "../wallet/selectors";
import { DEFAULT_BOT_SETTING } from "./state";

const playerOf = (state: RootState) => mainWallet(state)?.address ?? "";

/** The main wallet's settings. */
export const getSettingAuto = (state: RootState) => state.autobet.settingAuto[playerOf(state)] ?? DEFAULT_BOT_SETTING;
export const getInScreenAuto = ({ autobet }: RootState) => autobet.inScreen;
export const getTypeBotRunning = ({ autobet }: RootState) => autobet.typeBot;
export const getSettingGame = ({ autobet }: RootState) => autobet.settingGame;
export const getChainIdSelectedAuto = ({ autobet }: RootState) => autobet.chainIdAuto;
export const getBotTerms = ({ autobet }: RootState) => autobet.terms;
/** What the main wallet's bot has brought since it was started. */
export const getReward = (state: RootState) => state.autobet.reward[playerOf(state)];
export const getErrorRunning = ({ autobet: { error, errorMessage } }: RootState) => ({ error, errorMessage });
export const getStatusBotRunning = ({ autobet: { currentRound, claimStatus, bettingStatus } }: RootState) => ({
  currentRound,
  claimStatus,
  bettingStatus,
});

/**
 * Whether the bot plays for this wallet at this moment. One that was on when the app ended, or when its owner turned to
 * another wallet, does not: it would bet without having been started.
 */
export const isBotPlaying = (state: RootState, address: string) =>
  address !== "" && address === playerOf(state) && address === state.autobet.playsFor && getSettingAuto(state).status;

export const settingAutoSelector = createFieldSelector(getSettingAuto);
export const settingGameSelector = createFieldSelector(getSettingGame);
export const chainIdSelectAutoSelector = createFieldSelector(getChainIdSelectedAuto);
export const typeBotSelector = createFieldSelector(getTypeBotRunning);
export const rewardSelector = createFieldSelector(getReward);
export const errorAutoBetSelector = createFieldSelector(getErrorRunning);
export const statusBettingSelector = createFieldSelector(getStatusBotRunning);

export const botPlayingSelector = createFieldSelector((state) => isBotPlaying(state, playerOf(state)));

// Agreed names that nothing in the app calls

export const getCurrentRound = ({ autobet }: RootState) => autobet.currentRound;
export const getIntroAuto = ({ autobet }: RootState) => autobet.intro;
export const getBotBettingStatus = ({ autobet }: RootState) => autobet.bettingStatus;
export const introSelector = createFieldSelector(getIntroAuto);
export const currentRoundSelector = createFieldSelector(getCurrentRound);
