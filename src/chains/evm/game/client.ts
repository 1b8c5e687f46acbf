import { formatNumberToBigInt } from "~/core/amounts";
import { retryFuntion, sleeper } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import { FeeHasRisen } from "~/payments/feeLimit";
import { readState, staticDispatch } from "~/store/access";
import {
  bettingAction,
  playOn,
  setErrorAutoBet,
  setGasTerms,
  updateBettingStatus,
  updateClaimStatus,
} from "~/store/autobet/actions";
import {
  getBotTerms,
  getInScreenAuto,
  getSettingAuto,
  getTypeBotRunning,
  isBotPlaying,
} from "~/store/autobet/selectors";
import type { AutoBetSetting, BotStop, GameSetting, RoundInfo, RoundResultStatus } from "~/store/autobet/state";
import { getBalanceChain } from "~/store/chain/actions";
import type { Agreement } from "../sending/agreement";
import type { EvmSigner } from "../sending/signer";
import type { EvmRequest } from "../types";
import {
  type CallArguments,
  type GameClient,
  type OrderSide,
  type RoundResult,
  type RoundResultInput,
  resultInput,
  type UserRoundInfo,
} from "./api";
import { GameConnection } from "./connection";
import type { SignedContract } from "./contract";
import { TIME } from "./pauses";
import {
  LAST_ORDERS,
  nowInSeconds,
  readEntry,
  readMined,
  readOwed,
  readRound,
  readSetting,
  readTicketPrices,
} from "./readRounds";
import { awaitResult, closeRound, type Entry, findOpenRounds, type GameRequest, sendOnce } from "./sendOnce";

/** Tries of one order, and of one claim, before the client gives up. */
export const MAX_RETRY_BETTING = 7;
export const MAX_RETRY_CLAIM = 5;

/** How often a result is worked out again after its node has been replaced. */
const MOST_RESTARTS = 3;

/** Seconds after which every node knows what has happened in a round. */
const LAG = 600;

const NO_ENTRY: UserRoundInfo = {
  epoch: 0,
  bullCounter: 0,
  bearCounter: 0,
  ticketPrice: 0,
  claimed: false,
  isMiner: false,
  isBearTrader: false,
  isBullTrader: false,
};

const resultOf = (roundStatus: RoundResultStatus, claimable = false, numberTokenMinted = 0): RoundResult => ({
  roundStatus,
  claimable,
  rewardBaseCalAmount: 0,
  numberTokenMinted,
});

const sides = {
  orderBull: { held: "bullCounter", wanted: "numberBullTicket", status: "statusBettingLong" },
  orderBear: { held: "bearCounter", wanted: "numberBearTicket", status: "statusBettingShort" },
} as const;

class TicketCostsMore extends Error {}
class ClaimCostsMore extends Error {}

interface Order {
  entry: Entry;
  side: OrderSide;
  tickets: number;
  callArguments: CallArguments;
}

/** What both games have in common: they differ in how tickets are paid. */
export abstract class GameContractClient extends GameConnection implements Omit<GameClient, "betPivoraTrade"> {
  /** Of the settings, as last read. */
  maxClaimMinting = 0;

  // Reading

  async getRound(chainId: number): Promise<number> {
    const isReady = this.contractPivora[chainId] && (await this.checkContractReady(chainId));
    if (!isReady) return 0;
    return this.contractPivora[chainId]?.read<bigint>("currentEpoch").then(Number, () => 0) ?? 0;
  }

  async getSettingPivora(chainId: number): Promise<GameSetting | undefined> {
    const contract = this.contractPivora[chainId];
    if (!contract) return undefined;
    return this.answer(chainId, "getSettingPivora", undefined, async () => {
      const setting = await readSetting(contract);
      this.maxClaimMinting = setting.maxClaimMinting;
      return setting;
    });
  }

  /** Asks the contract, once its node answers. */
  protected async ask<Answer>(
    chainId: number,
    name: string,
    otherwise: Answer,
    question: (contract: SignedContract) => Promise<Answer>,
  ): Promise<Answer> {
    const isReady = await this.checkContractReady(chainId);
    const contract = this.contractPivora[chainId];
    return isReady && contract ? this.answer(chainId, name, otherwise, () => question(contract)) : otherwise;
  }

  getInfoRound(epoch: number, chainId: number): Promise<RoundInfo | undefined> {
    return this.ask<RoundInfo | undefined>(chainId, "getInfoRound", undefined, (contract) =>
      readRound(contract, epoch),
    );
  }

  getUserInfo(address: string, epoch: number, chainId: number): Promise<UserRoundInfo> {
    return this.ask(chainId, "getUserInfo", NO_ENTRY, (contract) => readEntry(contract, address, epoch));
  }

  // Betting

  /**
   * The settings of a wallet whose bot plays this game at the moment: on, for the user's main wallet, and in front,
   * where they can stop it.
   */
  protected findPlaying(wallet: string): AutoBetSetting | undefined {
    const state = readState();
    const isPlaying = getTypeBotRunning(state) === this.type && isBotPlaying(state, wallet);
    return isPlaying && getInScreenAuto(state) ? getSettingAuto(state) : undefined;
  }

  protected placeOrder(
    side: OrderSide,
    tickets: number,
    chainId: number,
    epoch: number,
    ...coins: { value: bigint }[]
  ) {
    const wallet = this.walletInApp?.wallet?.address;
    if (!wallet || !this.contractPivora[chainId]) return Promise.resolve(false);
    const entry = { game: this.type, chainId, wallet, epoch };
    return this.carryOut({ entry, side, tickets, callArguments: [epoch, tickets, ...coins] });
  }

  private async carryOut(order: Order): Promise<boolean> {
    const { entry, side, tickets } = order;
    const { chainId, wallet, epoch } = entry;
    const { wanted, status } = sides[side];
    // After a stop the bot may have been started anew, with other numbers.
    const isWanted = () => this.findPlaying(wallet)?.[wanted] === tickets;
    let isBought = false;
    try {
      await retryFuntion(MAX_RETRY_BETTING, TIME.TIME_RANDOM, async () => {
        isBought = isWanted() && (await this.buy(order, isWanted));
      });
    } catch (error) {
      this.log("betPivoraTrade", error);
      if (this.isErrorCanTry(error).error_network) await this.handleErrorNetwork(chainId);
    }
    if (isBought) staticDispatch(updateBettingStatus({ roundId: epoch, [status]: "success" }, wallet));
    return isBought;
  }

  /** One attempt. First checks whether an earlier one has succeeded without an answer. */
  private async buy({ entry, side, tickets, callArguments }: Order, isWanted: () => boolean): Promise<boolean> {
    const { chainId, wallet, epoch } = entry;
    const contract = this.contractPivora[chainId];
    if (!contract || contract.signer.address !== wallet || !this.walletInApp) return false;
    const { [sides[side].held]: held } = await readEntry(contract, wallet, epoch);
    if (held > 0) return true;

    const request = async () => {
      const asked = contract.request(side, callArguments);
      const agreed = formatNumberToBigInt(getBotTerms(readState()).ticketPrice, 18);
      const coins = asked.value === undefined ? 0n : agreed * BigInt(tickets);
      const prices = await readTicketPrices(contract, epoch);
      if ((asked.value ?? 0n) > coins || prices.some((price) => price > agreed)) throw new TicketCostsMore();
      const gasLimit = await this.getGasLimitOrder(side, chainId, callArguments);
      await contract.signer.call(asked);
      // Later the round may be locked, and the contract would only take the fee.
      const expiresAt = Date.now() + LAST_ORDERS * 1000;
      return this.onTerms(contract.signer, { ...asked, gasLimit, expiresAt }, { from: wallet, coins, allowances: [] });
    };
    try {
      await sendOnce(this.walletInApp, contract.signer, { ...entry, act: side }, request, isWanted);
    } catch (error) {
      this.stopWhenDearer(error);
      throw error;
    }
    staticDispatch(getBalanceChain(chainId));
    return true;
  }

  /** What the bot signs by itself pays for gas what it cost at the bot's start. From twice that on, signing refuses. */
  protected async onTerms(
    signer: EvmSigner,
    asked: EvmRequest,
    limits: Omit<Agreement, "shownFee">,
  ): Promise<GameRequest> {
    const { gasPrice: agreed } = getBotTerms(readState());
    const { gasLimit, gasPrice } = await signer.quote(agreed ? { ...asked, gasPrice: BigInt(agreed) } : asked);
    staticDispatch(setGasTerms(String(gasPrice)));
    const shownFee = gasLimit * BigInt(getBotTerms(readState()).gasPrice);
    return { ...asked, gasLimit, agreement: { ...limits, shownFee } };
  }

  /** The bot cannot ask the user. */
  protected stopWhenDearer(error: unknown) {
    const isDearer = error instanceof TicketCostsMore || error instanceof FeeHasRisen;
    if (!isDearer) return;
    const reason: BotStop = error instanceof FeeHasRisen ? "gasCostsMore" : "ticketCostsMore";
    staticDispatch(playOn(""));
    staticDispatch(setErrorAutoBet(true, reason));
  }

  async checkBotBetting(chainId: number, epoch: number, autoSetting: AutoBetSetting, address: string) {
    if (!autoSetting.status) return false;
    const { bullCounter, bearCounter } = await this.getUserInfo(address, epoch, chainId);
    const { numberBullTicket, numberBearTicket } = autoSetting;
    const isMissing = (!bearCounter && numberBearTicket > 0) || (!bullCounter && numberBullTicket > 0);
    if (isMissing) staticDispatch(bettingAction(true));
    return true;
  }

  // Results

  async getRoundResult(
    chainId: number,
    address: string,
    input: RoundResultInput,
    autoClaim = true,
    restarts = 0,
  ): Promise<RoundResult | undefined> {
    if (!(await this.checkContractReady(chainId))) return resultOf("error");
    const contract = this.contractPivora[chainId];
    if (!contract) return undefined;
    if (!address || !(input.bullCounter + input.bearCounter)) return resultOf("error");
    try {
      return await this.findResult(
        contract,
        { game: this.type, chainId, wallet: address, epoch: input.epoch },
        input,
        autoClaim,
      );
    } catch (error) {
      this.log("getRoundResult", error);
      if (this.isErrorCanTry(error).error_network) {
        await this.handleErrorNetwork(chainId);
        if (restarts < MOST_RESTARTS) this.getRoundResult(chainId, address, input, autoClaim, restarts + 1);
      }
      return resultOf("error");
    }
  }

  private async findResult(contract: SignedContract, entry: Entry, input: RoundResultInput, autoClaim: boolean) {
    const { lockPrice, closePrice } = input;
    if (nowInSeconds() < input.closeTimestamp) return resultOf("happening");

    const collect = async (isOwed: Promise<boolean>) => {
      const claimable = await isOwed;
      if (autoClaim && claimable) this.claim(entry);
      // The oracle may be late, and the contract pays back only after a while.
      else if (autoClaim && !input.claimed) await awaitResult(entry);
      return claimable;
    };
    const refund = () => collect(contract.read("refundable", BigInt(entry.epoch), entry.wallet));

    if (!input.oracleCalled || !input.totalBearCounter || !input.totalBullCounter)
      return resultOf("error", await refund());
    if (closePrice === lockPrice) return resultOf("draw", await refund());

    const isRisen = closePrice > lockPrice;
    const isWon = (isRisen ? input.bullCounter : input.bearCounter) > 0;
    const mined = await readMined(contract, input, this.maxClaimMinting);
    if (!isWon) await closeRound(entry);
    if (!isWon || input.rewardBaseCalAmount <= 0) return resultOf("lose", false, mined);

    // Wait until all nodes know the end of the round.
    await sleeper(TIME.TIMEOUT);
    const reward = contract.read<boolean>("claimable", BigInt(entry.epoch), entry.wallet, isRisen ? 0 : 1);
    return resultOf("win", await collect(reward), mined);
  }

  /** In wei: what the game's money is worth in the chain's coin; undefined when it is not known. */
  protected abstract worthInCoins(amount: bigint, chainId: number): bigint | undefined;

  /** Runs in the background. One that fails, or costs too much for now, is taken up again by `claimEarlierRounds`. */
  private async claim(entry: Entry) {
    await awaitResult(entry);
    let isClaimed = false;
    const isTooDear = (error: unknown) => error instanceof ClaimCostsMore || error instanceof FeeHasRisen;
    const attempts = retryFuntion(MAX_RETRY_CLAIM, 2 * TIME.TIME_RANDOM, async () => {
      try {
        await this.claimOnce(entry);
        isClaimed = true;
      } catch (error) {
        if (!isTooDear(error)) throw error;
      }
    });
    await attempts.catch(() => {});
    const { claimStatus } = readState().autobet;
    if (isClaimed || claimStatus.roundId !== entry.epoch) return;
    staticDispatch(updateClaimStatus({ ...claimStatus, claimable: false, status: "error" }, entry.wallet));
  }

  private async claimOnce(entry: Entry) {
    const contract = this.contractPivora[entry.chainId];
    if (!contract || contract.signer.address !== entry.wallet || !this.walletInApp) throw new Error("Not connected");
    const { signer } = contract;
    const asked = contract.request("claim", [[BigInt(entry.epoch)]]);
    const request = async () => {
      await signer.call(asked);
      const [owed, { fee, gasLimit }] = await Promise.all([
        readOwed(contract, entry.wallet, entry.epoch),
        signer.quote(asked),
      ]);
      const worth = this.worthInCoins(owed, entry.chainId);
      if (worth !== undefined && fee > worth) throw new ClaimCostsMore();
      return this.onTerms(signer, { ...asked, gasLimit }, { from: entry.wallet, coins: 0n, allowances: [] });
    };
    // What a stopped bot has won is still its owner's.
    await sendOnce(this.walletInApp, contract.signer, { ...entry, act: "claim" }, request, () => true);
    await closeRound(entry);
    staticDispatch(getBalanceChain(entry.chainId));
  }

  private earlierRounds = new ShortCache<void>(0);

  claimEarlierRounds(chainId: number, address: string): Promise<void> {
    return this.earlierRounds.get(`${chainId} ${address}`, async () => {
      const player = { game: this.type, chainId, wallet: address };
      for (const epoch of await findOpenRounds(player)) await this.claimEarlierRound({ ...player, epoch });
    });
  }

  private claimEarlierRound(entry: Entry): Promise<void> {
    const { chainId, wallet, epoch } = entry;
    return this.answer(chainId, "claimEarlierRounds", undefined, async () => {
      const contract = this.contractPivora[chainId];
      if (!contract) return;
      const [user, round] = await Promise.all([readEntry(contract, wallet, epoch), readRound(contract, epoch)]);
      const isEmpty = !(user.bullCounter + user.bearCounter) && nowInSeconds() > round.closeTimestamp + LAG;
      if (user.claimed || isEmpty) await closeRound(entry);
      else await this.getRoundResult(chainId, wallet, resultInput(user, round));
    });
  }
}
