import type { Hex } from "viem";
import { askOthers } from "~/chains/evm/nodes/secondOpinions";
import { SECOND_OPINION_TIMEOUT } from "~/chains/evm/nodes/timeouts";
import { PLAIN_PAYMENT } from "~/chains/evm/sending/gasLimit";
import { withinMeans } from "~/chains/evm/sending/gasPrice";
import type { EvmSigner } from "~/chains/evm/sending/signer";
import type { Quote } from "~/chains/evm/types";
import { toUnits } from "~/core/amounts";
import { firstAnswer, sleeper, withTimeout } from "~/core/async";
import { Refusal } from "~/payments/refusal";
import { attempt } from "~/platform/attempt";
import { delayUntilInFront } from "~/services/waitForUnlock";
import { readState } from "~/store/access";
import { VYNController } from "~/wallet/controller";
import { askAboutTokens } from "./amountText";
import { answeredError, type DappCall } from "./errors";
import { ethereumDryRun, isBehindApproval, quoteRequest } from "./estimates";
import { isSecond } from "./ethereum";
import type { Facts } from "./readRequest";
import { evmRequestOf } from "./transaction";

/** What the sheet of a transaction says, once the chain has been asked. */
export interface Forecast {
  /** With what the chain has told about it. */
  facts: Facts;
  /** The gas limit that is signed, and the fee that is agreed to. Missing when it is not known. */
  quote?: Quote;
  /** Why it is likely to fail, or that nobody could tell. The user may still send it. */
  notice?: "insufficientNativeBalance" | "transactionMayFail" | "nobodyAnswered";
}

/**
 * The longest wait for a fee. After that the user can agree without one. A node that hangs is given up after ten seconds, and
 * then another one answers.
 */
const TIMEOUT_MS = 11_000;

/** Behind an approval the last answer comes later. */
const APPROVAL_MS = 4000;

async function timeout(chainId: number): Promise<undefined> {
  const isBehind = await attempt(() => isBehindApproval(chainId));
  await sleeper(TIMEOUT_MS + (isBehind ? APPROVAL_MS : 0));
}

/**
 * What a transaction will cost and do, and whether it is likely to fail: the same for pages and for dapps outside. `begun`: its
 * quote, where somebody has asked for that already.
 */
export async function forecast(call: DappCall, read: Facts, begun?: Promise<Quote>): Promise<Forecast> {
  // The lock has taken the wallet's signers away, and a fee from before it would be an old one.
  await delayUntilInFront();
  const quoting = begun ?? quoteRequest(call, read.chainId);
  const signer = VYNController.getWalletController()?.walletWithProvider[read.chainId];
  const trying = signer && isLimitNamed(call) ? ethereumDryRun(call, signer) : quoting;
  const late = timeout(read.chainId);
  const asking = Promise.all([Promise.race([attempt(() => quoting), late]), Promise.race([isRefused(trying), late])]);
  const find = () => withFindings(call, read, asking);
  // Of a plain payment there is nothing more to find as a rule, and slow nodes have enough to do.
  const finding = read.kind === "payment" ? undefined : find();
  const [asked, isLikelyToFail] = await asking;
  const amount = BigInt(read.amount ?? 0);
  const [complete, [coins, isSure]] = await Promise.all([
    // Then nothing can leave the account but what is shown.
    finding ?? (asked?.gasLimit === PLAIN_PAYMENT ? read : find()),
    findCoins(amount + (asked?.fee ?? 0n), read.chainId, signer),
  ]);
  const quote = asked && fitInto(coins - amount, asked);
  const isPoor = isSure && coins < amount + (quote?.fee ?? 0n);
  const facts = { ...complete, isSecond: await attempt(() => isSecond(call, read)) };
  if (isPoor) return { facts, quote, notice: "insufficientNativeBalance" };
  if (isLikelyToFail) return { facts, quote, notice: "transactionMayFail" };
  return { facts, quote, notice: quote ? undefined : "nobodyAnswered" };
}

/** Then there is no gas estimate, which is a dry run, too. */
const isLimitNamed = (call: DappCall) => evmRequestOf(call).gasLimit !== undefined;

/** Whether somebody has refused, in place of not answering. */
const isRefused = (asking: Promise<unknown>) =>
  asking.then(
    () => false,
    (error) => error instanceof Refusal || answeredError(error) !== undefined,
  );

/**
 * How many coins the account has, and whether that is sure. The chain is asked only when the stored balance does not cover the cost, and
 * other nodes only when the own one knows of too few: it may be behind.
 */
async function findCoins(cost: bigint, chainId: number, signer?: EvmSigner): Promise<[coins: bigint, isSure: boolean]> {
  const known = await attempt(() => toUnits(readState().chain.balanceChains[chainId]?.balance ?? ""));
  if (known !== undefined && known >= cost) return [known, true];
  const coins = await withTimeout(
    PATIENCE_MS,
    attempt(() => signer?.getBalance()),
    undefined,
  );
  if (!signer || coins === undefined) return [known ?? cost, false];
  if (coins >= cost) return [coins, true];
  const others = askOthers(signer.provider, (client) => client.getBalance({ address: signer.address as Hex }));
  const enough = others.map(async (other) => {
    const { answer = 0n } = (await other) ?? {};
    return answer >= cost ? answer : undefined;
  });
  return [(await withTimeout(SECOND_OPINION_TIMEOUT, firstAnswer(enough), undefined)) ?? coins, true];
}

/** The quote at the price that the coins are enough for, where that is hardly lower. */
function fitInto(coins: bigint, quote: Quote): Quote {
  const { gasLimit, gasPrice, fee, blockPrice } = quote;
  if (coins >= fee) return quote;
  const mostPrice = gasPrice - (fee - coins + gasLimit - 1n) / gasLimit;
  const price = withinMeans(gasPrice, mostPrice, blockPrice);
  return { gasLimit, gasPrice: price, fee: fee - (gasPrice - price) * gasLimit, mostPrice };
}

/** How long after the estimate a simulation may take. Without one, the rest of people's patience is for what else can be said. */
const SIMULATING_MS = 2000;
const PATIENCE_MS = 3000;

/** The request's facts with what a simulation beside its estimate has found. */
export async function withFindings(call: DappCall, facts: Facts, estimate: Promise<unknown>): Promise<Facts> {
  const late = estimate.then(() => sleeper(SIMULATING_MS));
  const finding = attempt(async () => (await import("./simulateCall")).simulateCall(call, facts, late));
  await estimate;
  const complete = { ...facts, found: await withTimeout(PATIENCE_MS, finding, undefined) };
  await askAboutTokens(complete);
  return complete;
}
