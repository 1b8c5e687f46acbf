import type { Hex } from "viem";
import { contractsOf } from "~/chains/catalogue/swapMarkets";
import { type Allowance, approval, readAllowance, readNewest } from "~/chains/evm/allowance";
import { isRevert } from "~/chains/evm/nodes/errors";
import { amountOf } from "~/chains/evm/tokenCallData";
import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatBigNumber, largest, toUnits } from "~/core/amounts";
import { pollUntil } from "~/core/async";
import { callContract } from "~/features/contractCalls/callContract";
import { findDrawable } from "~/features/contractCalls/drawableTokens";
import { MAX_LEARNING_MS } from "./laggingNode";
import { spenderOf } from "./routeContracts";
import type { SwapOrder } from "./types";

/**
 * What has to be approved, one after the other, until a spender may draw exactly `amount`. Nothing when that is so already. What
 * is left over, any page could fetch by a call.
 */
export async function missingApprovals(service: IAppWallet, allowance: Allowance, amount: bigint): Promise<bigint[]> {
  const [newest, own] = await Promise.all([readNewest(service, allowance), readAllowance(service, allowance)]);
  if (newest === amount) return [];
  // The own node does not know it yet, and cannot tell whether the token would refuse another one in its place.
  if (newest && !own) return [0n, amount];
  return approvalsFor(service, allowance, amount, own);
}

/** The same, to put a new allowance in place of the standing one. Some tokens refuse it before the old one is revoked. */
export async function approvalsFor(
  service: IAppWallet,
  allowance: Allowance,
  amount: bigint,
  standing: bigint,
): Promise<bigint[]> {
  if (!standing) return [amount];
  try {
    await service.quote(allowance.chainId, approval(allowance, amount), allowance.owner);
    return [amount];
  } catch (error) {
    if (isRevert(error)) return [0n, amount];
    throw error;
  }
}

/**
 * Approves the amounts one after the other, each once the chain has decided about the last one. Throws when one has failed.
 * `shownFee` limits all together; `feeLeft` is to be the `shownFee` of what comes next.
 *
 * `terms`: for all of them.
 */
export async function approve(
  service: IAppWallet,
  allowance: Allowance,
  amounts: bigint[],
  shownFee?: string,
  terms: Pick<EvmRequest, "expiresAt" | "shownPrice"> = {},
): Promise<{ hash: string; feeLeft: string | undefined }> {
  const { chainId, owner: from, token, spender } = allowance;
  let [hash, feeLeft] = ["", shownFee];
  for (const [at, amount] of amounts.entries()) {
    // A node that lags does not know the last one yet, and refuses this one.
    const isLearned = async () => (await readAllowance(service, allowance)) === amounts[at - 1] || undefined;
    if (at) await pollUntil(isLearned, { pause: 500, timeout: MAX_LEARNING_MS });
    const given = { token, spender, amount: amountOf(amount) };
    const request = { ...approval(allowance, amount), ...terms };
    hash = await callContract(service, chainId, request, { from, shownFee: feeLeft }, [given]);
    // Decided by now: only its fee is asked for.
    const { fee } = await service.waitFor({ hash: hash as Hex, chainId, from });
    feeLeft = feeLeft && restOfFee(feeLeft, fee);
  }
  return { hash, feeLeft };
}

/**
 * What is left of a shown fee for the next transaction, as decimal text in the chain's coin. Up to twice of a shown fee may be
 * spent, so half of what was spent is gone.
 */
const restOfFee = (shownFee: string, spent = "0") =>
  formatBigNumber(largest(toUnits(shownFee) - toUnits(spent) / 2n, 0n));

/**
 * The symbols of whatever else a market could draw now, by allowances of earlier times. Of the wallet's tokens those count that
 * the app knows.
 */
export async function findExposedTokens(
  service: IAppWallet,
  { chainId, wallet, route, from }: Pick<SwapOrder, "chainId" | "wallet" | "route" | "from">,
): Promise<string[]> {
  const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();
  const drawable = await findDrawable(service, chainId, wallet, contractsOf(route.type));
  // The paid token's own allowance is made to fit.
  const others = drawable.filter(
    ({ token, spender }) => !isSame(token, from.address) || !isSame(spender, spenderOf(route)),
  );
  return [...new Set(others.map(({ symbol }) => symbol.toUpperCase()))];
}
