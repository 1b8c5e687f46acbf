import type { SwapQuote } from "./types";

/** Who has to be let at the paid token. ParaSwap calls one contract, and another one draws the tokens for it. */
export const spenderOf = ({ type, tokenApprovalAddress, rawQuote }: SwapQuote): string =>
  (type === "paraswap" ? tokenApprovalAddress : rawQuote.to) ?? "";
