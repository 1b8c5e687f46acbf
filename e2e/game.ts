import { expect, type Page, type Request } from "@playwright/test";
import { type Hex, parseAbi } from "viem";
import { COIN_GAME_ABI, TOKEN_GAME_ABI } from "~/chains/evm/game/abi";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
import type { App } from "./app";
import type { Chain } from "./chain";
import { opensDapp, pageIn } from "./dappPage";

const BSC = 56;
const UMPIRE = "0x4800000000000000000000000000000000000055";
/** Seconds from one round to the next. */
const SPAN = 150;
/** The oracle has spoken by then, and the bot begins the next round. */
const SETTLED = 17;

const steering = parseAbi(["function turnClock(uint256)", "function decide(uint256, int256, uint256)"]);
const games = {
  BNB: { address: SANDBOX_CONTRACTS.PIVORA_CONTRACT as Hex, abi: COIN_GAME_ABI },
  VUZ: { address: SANDBOX_CONTRACTS.PIVORA_VUZ_CONTRACT as Hex, abi: TOKEN_GAME_ABI },
};

interface Entry {
  bullCounter: bigint;
  bearCounter: bigint;
  claimed: boolean;
}

export const isPayment = (sent: Request) => sent.postData()?.includes("eth_sendRawTransaction") ?? false;

declare const ethereum: { selectedAddress: Hex };

/**
 * The prediction game and somebody who lets the bot play it. Its rounds take minutes: the clocks of the game and of the
 * phone go forward together.
 */
export class Game {
  player: Hex = "0x";

  constructor(
    private readonly app: App,
    private readonly chain: Chain,
    private readonly coin: keyof typeof games,
  ) {}

  private get page(): Page {
    return this.app.page;
  }

  private read = <Answer>(functionName: string, ...args: unknown[]) =>
    this.chain.node(BSC).readContract({ ...games[this.coin], functionName, args }) as Promise<Answer>;

  private steer = (functionName: "turnClock" | "decide", ...args: bigint[]) =>
    this.chain.calls(UMPIRE, games[this.coin].address, { abi: steering, functionName, args }, BSC);

  /** A new wallet, in front of the game's page. */
  async opens() {
    await this.page.clock.install();
    await this.chain.owns(UMPIRE, "100", BSC);
    await this.app.createsWallet();
    await this.comesBack();
    await pageIn(this.page).getByRole("button", { name: "Connect wallet" }).click();
    await this.app.button("Connect").click();
    await pageIn(this.page).getByText("None in this round yet").waitFor();
    this.player = await pageIn(this.page)
      .locator("body")
      .evaluate(() => ethereum.selectedAddress);
  }

  comesBack = () => opensDapp(this.app, "game");

  /** To so many seconds after a round's beginning. */
  private async turnsClocks(epoch: bigint, seconds: number) {
    const now = await this.read<bigint>("currentEpoch");
    const { timeRoundInfo } = await this.read<{ timeRoundInfo: { startTimestamp: bigint } }>("rounds", now);
    const time = Number(timeRoundInfo.startTimestamp) + Number(epoch - now) * SPAN + seconds;
    await this.steer("turnClock", BigInt(time));
    const wait = time * 1000 - (await this.page.evaluate(() => Date.now()));
    if (wait > 0) await this.page.clock.fastForward(wait);
    else await this.page.clock.setSystemTime(time * 1000);
  }

  /** Goes on to the next round, once the last one is settled. Answers its number. */
  async nextRound() {
    const epoch = (await this.read<bigint>("currentEpoch")) + 1n;
    await this.turnsClocks(epoch, SETTLED);
    return epoch;
  }

  /** By how much the price will have changed at the end. `delay`: seconds until the oracle says so. */
  ends = (epoch: bigint, change: bigint, delay = 0n) => this.steer("decide", epoch, change, delay);

  async startsBot(long: string, short: string) {
    await this.app.taps("Bot settings");
    await this.app.button("Yes").click();
    const sheet = this.page.getByRole("dialog", { name: "Bot settings" });
    if (this.coin === "VUZ") await sheet.getByRole("button", { name: "Type" }).click();
    await sheet.getByText(`1 Ticket = ${this.coin === "VUZ" ? 10 : 0.1} ${this.coin}`).waitFor();
    await sheet.getByLabel("LONG").fill(long);
    await sheet.getByLabel("SHORT").fill(short);
    // On a busy machine, the round's orders may have ended by now.
    await this.turnsClocks(await this.read<bigint>("currentEpoch"), 2);
    await this.app.button("Confirm").click();
    await this.app.sees("Bot is running");
  }

  /** The tickets of the player in a round, LONG before SHORT. */
  async tickets(epoch: bigint, player = this.player) {
    const { bullCounter, bearCounter } = await this.read<Entry>("ledger", epoch, player);
    return [bullCounter, bearCounter].map(Number);
  }

  isPaid = async (epoch: bigint) => (await this.read<Entry>("ledger", epoch, this.player)).claimed;

  /** What a ticket of the winning side brings, as a share of two whole numbers. */
  async share(epoch: bigint) {
    const round = await this.read<Record<"rewardAmount" | "rewardBaseCalAmount", bigint>>("rounds", epoch);
    return [round.rewardAmount, round.rewardBaseCalAmount] as const;
  }

  /** How much the player has sent so far, whatever it was. */
  sent = (player = this.player) => this.chain.node(BSC).getTransactionCount({ address: player });

  /** The next order leaves the phone. */
  order = () => this.page.waitForRequest(isPayment);

  /** What the bot says of its tickets. An order that did not go out at once is looked after within half a minute. */
  async holds(...tickets: string[]) {
    for (const text of tickets) await expect(this.page.getByText(text)).toBeVisible();
  }
}
