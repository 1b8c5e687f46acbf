import { convertHexToNumber } from "~/core/amounts";
import type { GameSetting, RoundInfo } from "~/store/autobet/state";
import type { RoundResultInput, UserRoundInfo } from "./api";
import type { SignedContract } from "./contract";

// What the contracts answer, in the app's own terms.

const COIN = 18;
const PRICE = 10;

/** Betting ends a minute before the round is locked: an order needs time to get into a block. */
export const LAST_ORDERS = 60;

export const nowInSeconds = () => Math.floor(Date.now() / 1000);

interface TimeRoundInfo {
  startTimestamp: bigint;
  lockTimestamp: bigint;
  closeTimestamp: bigint;
  waitingLockTimestamp?: bigint;
}

interface OracleInfo {
  oracleCalled: boolean;
  lockOracleId: bigint;
  closeOracleId: bigint;
}

/** Only the game for BNB has it. */
interface ExtraData {
  waitingLockTimestamp: bigint;
}

interface RoundRecord {
  epoch: bigint;
  lockPrice: bigint;
  closePrice: bigint;
  ticketPrice: bigint;
  bullCounter: bigint;
  bearCounter: bigint;
  rewardBaseCalAmount: bigint;
  rewardAmount: bigint;
  userBullCounter: bigint;
  userBearCounter: bigint;
  timeRoundInfo: TimeRoundInfo;
  oracleInfo: OracleInfo;
  cycle: bigint;
  extraData?: ExtraData;
}

interface OrderInfo {
  bullCounter: bigint;
  bearCounter: bigint;
  ticketPrice: bigint;
  claimed: boolean;
  isMiner: boolean;
  isBearTrader: boolean;
  isBullTrader: boolean;
}

/** The contract's functions behind the settings, and how many decimals each answer has. */
const SETTINGS = {
  orderSeconds: ["orderSeconds", 0],
  lockSeconds: ["lockSeconds", 0],
  maxTicketAmount: ["maxTicketAmount", 0],
  ticketPrice: ["ticketPrice", COIN],
  // In ten-thousandths.
  treasuryFee: ["treasuryFee", 4],
  treasuryAmount: ["treasuryAmount", COIN],
  maxClaimMinting: ["maxClaimMintRound", 0],
  waitingLockSeconds: ["waitingLockSeconds", 0],
  minTicketMiner: ["minTicketMiner", 0],
  minTicketTrader: ["minTicketTrader", 0],
} as const satisfies Partial<Record<keyof GameSetting, [string, number]>>;

type Numbers = Record<keyof typeof SETTINGS, number>;

export async function readSetting(contract: SignedContract): Promise<GameSetting> {
  const [epoch, paused, ...numbers] = await Promise.all([
    contract.read<bigint>("currentEpoch"),
    contract.read<boolean>("paused"),
    ...Object.entries(SETTINGS).map(async ([field, [name, decimals]]) => [
      field,
      convertHexToNumber(await contract.read<bigint>(name), decimals),
    ]),
  ]);
  return { ...(Object.fromEntries(numbers) as Numbers), paused, epoch: String(epoch) };
}

export async function readRound(contract: SignedContract, asked: number): Promise<RoundInfo> {
  const round = await contract.read<RoundRecord>("rounds", BigInt(asked));
  const { timeRoundInfo: times, oracleInfo: oracle } = round;
  const startTimestamp = Number(times.startTimestamp);
  const closeTimestamp = Number(times.closeTimestamp);
  const waitingLockTimestamp = Number(round.extraData?.waitingLockTimestamp ?? times.waitingLockTimestamp);
  const now = nowInSeconds();
  return {
    epoch: Number(round.epoch),
    startTimestamp,
    lockTimestamp: Number(times.lockTimestamp),
    closeTimestamp,
    waitingLockTimestamp,
    lockPrice: convertHexToNumber(round.lockPrice, PRICE),
    closePrice: convertHexToNumber(round.closePrice, PRICE),
    lockOracleId: Number(oracle.lockOracleId),
    closeOracleId: Number(oracle.closeOracleId),
    ticketPrice: convertHexToNumber(round.ticketPrice, COIN),
    bullCounter: Number(round.bullCounter),
    bearCounter: Number(round.bearCounter),
    userBullCounter: Number(round.userBullCounter),
    userBearCounter: Number(round.userBearCounter),
    rewardBaseCalAmount: convertHexToNumber(round.rewardBaseCalAmount, COIN),
    rewardAmount: convertHexToNumber(round.rewardAmount, COIN),
    inTimeBet: now >= startTimestamp && now < waitingLockTimestamp - LAST_ORDERS,
    oracleCalled: oracle.oracleCalled,
    cycle: Number(round.cycle),
    roundStatus: now < closeTimestamp ? "happening" : "draw",
  };
}

export async function readEntry(contract: SignedContract, address: string, epoch: number): Promise<UserRoundInfo> {
  const entry = await contract.read<OrderInfo>("ledger", BigInt(epoch), address);
  const { claimed, isMiner, isBearTrader, isBullTrader } = entry;
  return {
    epoch,
    bullCounter: Number(entry.bullCounter),
    bearCounter: Number(entry.bearCounter),
    ticketPrice: convertHexToNumber(entry.ticketPrice, COIN),
    claimed,
    isMiner,
    isBearTrader,
    isBullTrader,
  };
}

/** What a ticket costs, by the game and by the round: one of them may have a new price already. */
export async function readTicketPrices(contract: SignedContract, epoch: number): Promise<bigint[]> {
  const [price, round] = await Promise.all([
    contract.read<bigint>("ticketPrice"),
    contract.read<RoundRecord>("rounds", BigInt(epoch)),
  ]);
  return [price, round.ticketPrice];
}

/** What a claim brings, in the smallest unit of what the tickets were paid with. */
export async function readOwed(contract: SignedContract, address: string, epoch: number): Promise<bigint> {
  const [entry, round] = await Promise.all([
    contract.read<OrderInfo>("ledger", BigInt(epoch), address),
    contract.read<RoundRecord>("rounds", BigInt(epoch)),
  ]);
  const { lockPrice, closePrice, rewardAmount, rewardBaseCalAmount: base } = round;
  // There is no winner: the tickets are paid back.
  if (!base) return (entry.bullCounter + entry.bearCounter) * entry.ticketPrice;
  const winners = closePrice > lockPrice ? entry.bullCounter : entry.bearCounter;
  return (winners * entry.ticketPrice * rewardAmount) / base;
}

/** The tokens that a round has mined for a wallet: half of the round's share goes to each side. */
export async function readMined(contract: SignedContract, input: RoundResultInput, maxClaimMinting: number) {
  const { cycle, isMiner, isBearTrader, isBullTrader, userBearCounter, userBullCounter } = input;
  const { amountMintRound } = await contract.read<{ amountMintRound: bigint }>("cycles", BigInt(cycle));
  const half = convertHexToNumber(amountMintRound, COIN) / 2;
  const share = (isTrader: boolean, users: number) =>
    (isMiner || isTrader) && users && maxClaimMinting > 0 ? half / Math.max(users, maxClaimMinting) : 0;
  return share(isBearTrader, userBearCounter) + share(isBullTrader, userBullCounter);
}
