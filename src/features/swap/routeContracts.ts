import { contractsOf, hasSeparateSpender } from "~/chains/catalogue/swapMarkets";
import type { SwapQuote } from "./types";

/** The address that needs the approval: the called contract, unless the market draws tokens through another one. */
export const spenderOf = ({ type, tokenApprovalAddress, rawQuote }: SwapQuote): string =>
  (hasSeparateSpender(type) ? tokenApprovalAddress : rawQuote.to) ?? "";

/** Whether the route's contracts, the called one and the one that draws the tokens, are known as those of its market. */
export const isKnownRoute = (route: SwapQuote) =>
  [route.rawQuote.to ?? "", spenderOf(route)].every((address) =>
    contractsOf(route.type).includes(address.toLowerCase()),
  );

/**
 * Whether a market whose contracts are known names another one. A simulation does not protect from that: the contract could pay
 * in it, and keep the money in the block.
 */
export const isForeignRoute = (route: SwapQuote) => contractsOf(route.type).length > 0 && !isKnownRoute(route);
