import { constructTokenId } from "~/core/ids";

/**
 * The list of a chain's coin ("56") or of a token on it ("56_0x…"). The sender, the explorer's pages and the screens
 * write a token's address in different letter cases, and all of them mean one list.
 */
export const constructKey = (chainId: number, tokenAddress?: string) =>
  tokenAddress ? constructTokenId(chainId, tokenAddress) : String(chainId);
