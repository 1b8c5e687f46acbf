import { PLAIN_PAYMENT } from "~/chains/evm/sending/gasLimit";
import type { EvmSigner } from "~/chains/evm/sending/signer";
import type { Quote } from "~/chains/evm/types";
import { toUnits } from "~/core/amounts";
import { sleeper, withTimeout } from "~/core/async";
import { Refusal } from "~/payments/refusal";
import { attempt } from "~/platform/attempt";
import { delayUntilInFront } from "~/services/waitForUnlock";
import { readState } from "~/store/access";
import { VYNController } from "~/wallet/controller";
import { askAboutTokens } from "./amountText";
import { answeredError, type DappCall } from "./errors";
import { ethereumDryRun, quoteRequest } from "./estimates";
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

const inTime = <T>(asking: Promise<T>) =>
  withTimeout(
    TIMEOUT_MS,
    attempt(() => asking),
    undefined,
  );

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
  const asking = Promise.all([inTime(quoting), inTime(isRefused(trying))]);
  const finding = withFindings(call, read, asking);
  const [quote, isLikelyToFail] = await asking;
  const [complete, isPoor] = await Promise.all([
    // Then nothing can leave the account but what is shown.
    quote?.gasLimit === PLAIN_PAYMENT ? read : finding,
    isTooMuch(BigInt(read.amount ?? 0) + (quote?.fee ?? 0n), read.chainId, signer),
  ]);
  const facts = { ...complete, isSecond: isSecond(call, read) };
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

/** Whether the account lacks so many coins. The chain is asked only when the stored balance does not cover them. */
async function isTooMuch(cost: bigint, chainId: number, signer?: EvmSigner): Promise<boolean> {
  const known = await attempt(() => toUnits(readState().chain.balanceChains[chainId]?.balance ?? ""));
  if (known !== undefined && known >= cost) return false;
  const coins = await withTimeout(
    PATIENCE_MS,
    attempt(() => signer?.getBalance()),
    undefined,
  );
  return (coins ?? known ?? cost) < cost;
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
