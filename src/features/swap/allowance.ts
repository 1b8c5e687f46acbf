import { type Allowance, approval, readAllowance, UNLIMITED } from "~/chains/evm/allowance";
import { isChainsWord } from "~/chains/evm/nodeErrors";
import type { IAppWallet } from "~/chains/evm/wallet";
import { callContract } from "~/features/evm/callContract";
import type { SwapQuote } from "./types";

/** Who has to be let at the paid token. ParaSwap calls one contract, and another one draws the tokens for it. */
export const spenderOf = ({ type, tokenApprovalAddress, rawQuote }: SwapQuote): string =>
  (type === "paraswap" ? tokenApprovalAddress : rawQuote.to) ?? "";

/**
 * Lets somebody at a token and waits for the chain's word. Gives the hash, and throws when there is no new allowance. Some
 * tokens refuse one while an old one stands: that is taken back first.
 */
export async function approve(
  service: IAppWallet,
  allowance: Allowance,
  amount = UNLIMITED,
  shownFee = 0n,
): Promise<string> {
  const { chainId, owner } = allowance;
  const send = (value: bigint) => callContract(service, chainId, approval(allowance, value), owner, shownFee);
  try {
    return await send(amount);
  } catch (error) {
    if (!isChainsWord(error) || !(await readAllowance(service, allowance))) throw error;
    await send(0n);
    return send(amount);
  }
}
