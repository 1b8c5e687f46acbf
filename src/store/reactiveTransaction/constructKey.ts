import { constructTokenId } from "~/core/ids";
import type { TrackedTransactionScope } from "./actions";

/**
 * The list of a chain's coin ("56") or of a token on it ("56_0x…"). The sender, the explorer's pages and the screens
 * write a token's address in different letter cases, and all of them mean one list.
 */
export const constructKey = (chainId: number, tokenAddress?: string) =>
  tokenAddress ? constructTokenId(chainId, tokenAddress) : String(chainId);

/** The same list, of one wallet. */
export const nameList = ({ wallet, chainId, tokenAddress }: TrackedTransactionScope) =>
  `${wallet} ${constructKey(chainId, tokenAddress)}`;
