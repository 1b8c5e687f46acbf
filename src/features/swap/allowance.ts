import { hasSeparateSpender, isSwapRouter } from "~/chains/catalogue/swapMarkets";
import { type Allowance, approval, readAllowance, UNLIMITED } from "~/chains/evm/allowance";
import { isChainError } from "~/chains/evm/nodeErrors";
import { amountOf } from "~/chains/evm/tokenCalls";
import type { IAppWallet } from "~/chains/evm/wallet";
import { callContract } from "~/features/evm/callContract";
import { FeeHasRisen } from "~/wallet/agreement";
import type { SwapQuote } from "./types";

/** Who has to be let at the paid token: the contract that is called, unless the market draws tokens through another one. */
export const spenderOf = ({ type, tokenApprovalAddress, rawQuote }: SwapQuote): string =>
  (hasSeparateSpender(type) ? tokenApprovalAddress : rawQuote.to) ?? "";

/** Whether the app itself knows the contracts of a route: whom it calls, and who draws the tokens. */
export const isKnownRoute = (route: SwapQuote) =>
  isSwapRouter(route.rawQuote.to ?? "") && isSwapRouter(spenderOf(route));

/**
 * How much of the paid token a route's contract is let at. Whom only a market knows gets what is paid now and nothing later,
 * and so does everybody while no node tells what the market's call would do.
 */
export const grantFor = (route: SwapQuote, units: bigint, isTriedOut: boolean) =>
  isTriedOut && isKnownRoute(route) ? UNLIMITED : units;

/** Whether an allowance that stands will do. One that is higher than it should be has to be lowered. */
export const suffices = (standing: bigint, grant: bigint, units: bigint) =>
  grant === UNLIMITED ? standing >= units : standing === units;

/**
 * Lets somebody at a token and waits for the chain's word. Gives the hash, and throws when there is no new allowance. Some
 * tokens refuse one while an old one stands: that is taken back first.
 */
export async function approve(
  service: IAppWallet,
  allowance: Allowance,
  amount = UNLIMITED,
  shownFee?: string,
): Promise<string> {
  const { chainId, owner: from, token, spender } = allowance;
  const send = (value: bigint) => {
    const given = { token, spender, amount: amountOf(value) };
    return callContract(service, chainId, approval(allowance, value), { from, shownFee }, [given]);
  };
  try {
    return await send(amount);
  } catch (error) {
    if (error instanceof FeeHasRisen || !isChainError(error) || !(await readAllowance(service, allowance))) throw error;
    await send(0n);
    return send(amount);
  }
}
