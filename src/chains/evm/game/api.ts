import { formatNumberToBigInt } from "~/core/amounts";
import type { AutoBetSetting, GameSetting, RoundInfo, RoundResultStatus } from "~/store/autobet/state";

/** Bull tickets win when the price rises, bear tickets when it falls. */
export type OrderSide = "orderBull" | "orderBear";

/** A wallet's entry in one round. */
export interface UserRoundInfo {
  epoch: number;
  bullCounter: number;
  bearCounter: number;
  ticketPrice: number;
  claimed: boolean;
  isMiner: boolean;
  isBearTrader: boolean;
  isBullTrader: boolean;
}

/** What `getRoundResult` has to know: the wallet's entry, the round, and the round's tickets on each side. */
export interface RoundResultInput
  extends UserRoundInfo,
    Pick<
      RoundInfo,
      | "lockPrice"
      | "closePrice"
      | "closeTimestamp"
      | "rewardBaseCalAmount"
      | "rewardAmount"
      | "userBullCounter"
      | "userBearCounter"
      | "oracleCalled"
      | "cycle"
    > {
  totalBullCounter: number;
  totalBearCounter: number;
}

export function resultInput(user: UserRoundInfo, round: RoundInfo): RoundResultInput {
  const { bullCounter: totalBullCounter, bearCounter: totalBearCounter } = round;
  return { ...round, ...user, totalBullCounter, totalBearCounter };
}

export interface RoundResult {
  roundStatus: RoundResultStatus;
  /** The contract owes the wallet a refund or a reward. */
  claimable: boolean;
  rewardBaseCalAmount: number;
  numberTokenMinted: number;
}

/** The arguments of a contract's function, and last, where coins go along, how many: `[epoch, tickets, { value }]`. */
export type CallArguments = readonly (number | bigint | { value: bigint })[];

/** What several tickets cost, in the coin's smallest unit: three at 0.1 are exactly 0.3. */
export const costOfTickets = (ticketPrice: number, tickets: number): bigint =>
  formatNumberToBigInt(ticketPrice, 18) * BigInt(tickets);

/** What both games have in common. Nothing here throws: after an error the functions return an empty value. */
export interface GameClient {
  /** The current epoch; 0 when it cannot be read. */
  getRound(chainId: number): Promise<number>;
  getSettingPivora(chainId: number): Promise<GameSetting | undefined>;
  getInfoRound(epoch: number, chainId: number): Promise<RoundInfo | undefined>;
  /** All zero when it cannot be read. */
  getUserInfo(address: string, epoch: number, chainId: number): Promise<UserRoundInfo>;
  /**
   * Buys a round's tickets of one side for the connected wallet, once, while its bot is on. True when the side holds tickets
   * afterwards. `amount`: what they cost (`costOfTickets`).
   */
  betPivoraTrade(amount: bigint, tickets: number, side: OrderSide, chainId: number, roundId: number): Promise<boolean>;
  /** The network's fee as decimal text; "0" when it cannot be estimated. */
  checkFee(method: OrderSide, chainId: number, callArguments: CallArguments): Promise<string>;
  /** Asks for a new order when a side lacks its tickets. False when the bot is off. */
  checkBotBetting(chainId: number, epoch: number, autoSetting: AutoBetSetting, address: string): Promise<boolean>;
  /** How a round has ended for a wallet. Begins to claim what the contract owes it, unless `autoClaim` is false. */
  getRoundResult(
    chainId: number,
    address: string,
    input: RoundResultInput,
    autoClaim?: boolean,
  ): Promise<RoundResult | undefined>;
  /**
   * Asks again for what earlier rounds still owe the wallet: results that the oracle had not given yet, and claims that were
   * interrupted. For each turn of the bot with `autoClaim`, beside the next round.
   */
  claimEarlierRounds(chainId: number, address: string): Promise<void>;
  /** The contract's handle; undefined before the set-up, and on a chain without this game. */
  getPivoraContract(chainId: number): object | undefined;
}

/** The game whose tickets cost BNB. */
export interface PivoraClient extends GameClient {
  /** Whether the wallet's coins pay for the tickets and the fee, which is decimal text. */
  checkNativeBalance(amount: bigint, address: string, chainId: number, fee: string): Promise<boolean>;
  /** How many tickets the wallet can pay. The arguments are those of a bear order for one ticket. */
  getMaxTicket(chainId: number, ticketPrice: number, estimateArguments: CallArguments): Promise<number>;
}

/** The game whose tickets cost its own token. */
export interface PivoraVUZClient extends GameClient {
  /** Lets the game draw the tickets' price, while the wallet's bot is on and in front. True when it may. */
  approveToken(chainId: number): Promise<boolean>;
  checkNativeBalance(address: string, chainId: number, fee: string): Promise<boolean>;
  getMaxTicket(chainId: number, ticketPrice: number): Promise<number>;
}
