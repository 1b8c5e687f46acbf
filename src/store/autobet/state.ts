import { ChainId } from "~/core/chainIds";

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

/** What the form of the bot begins with. */
export const DEFAULT_BOT_SETTING: AutoBetSetting = {
  status: false,
  numberBullTicket: 0,
  numberBearTicket: 0,
  autoClaim: true,
};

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
  /** What the chain says that the wallet holds. Left out, it is what the bot was told to buy. */
  longTickets?: number;
  shortTickets?: number;
}

/** What was on the sheet when the bot was started. It never pays more by itself. */
interface BotTerms {
  ticketPrice: number;
  /** In wei, for each unit of gas; "" until it is known. */
  gasPrice: string;
}

/** Why a bot has stopped by itself: a text's key. */
export type BotStop = "ticketCostsMore" | "gasCostsMore";

export interface AutoBetModel {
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
  /** The wallet for which the bot will play on, or "". Known as long as the app runs: no other start makes it play. */
  playsFor: string;
  /** Known as long as `playsFor`. */
  terms: BotTerms;
}

export const initAutoBetModel: AutoBetModel = {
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
  playsFor: "",
  terms: { ticketPrice: 0, gasPrice: "" },
};

export const initialState = initAutoBetModel;
