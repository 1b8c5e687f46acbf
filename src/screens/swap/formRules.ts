import { isNativeToken } from "~/chains/catalogue/lookups";
import { formatBigNumber, toUnits } from "~/core/amounts";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { DEFAULT_SWAP_TOKENS_BY_CHAIN_ID } from "~/features/swap/defaultPair";
import { MAINNET_SUPPORTED_CHAIN_IDS_V2 } from "~/features/swap/swapChains";

/** The asset from whose screen the swap was opened. */
export interface OpenedAsset {
  chainId: number;
  /** Missing or empty for the chain's own coin. */
  address?: string;
}

export interface Pair {
  from?: TokenListToken;
  to?: TokenListToken;
}

const isSame = (one: TokenListToken | undefined, other: TokenListToken | undefined) =>
  one !== undefined && one.address.toLowerCase() === other?.address.toLowerCase();

export const isCoin = (token: TokenListToken) => isNativeToken(token.address, token.chainId);

const isSwapChain = (asset?: OpenedAsset): asset is OpenedAsset =>
  asset !== undefined && MAINNET_SUPPORTED_CHAIN_IDS_V2.includes(asset.chainId);

export const firstChain = (opened?: OpenedAsset) =>
  isSwapChain(opened) ? opened.chainId : (MAINNET_SUPPORTED_CHAIN_IDS_V2[0] as number);

/** The initial pair on a chain: the asset from whose screen the swap was opened, and one to swap it for. */
export function choosePair(chainId: number, tokens: TokenListToken[], opened?: OpenedAsset): Pair {
  const usual = DEFAULT_SWAP_TOKENS_BY_CHAIN_ID[chainId];
  const wanted = opened?.address?.toLowerCase();
  const from =
    isSwapChain(opened) && opened.chainId === chainId
      ? tokens.find((token) => (wanted ? token.address.toLowerCase() === wanted : isCoin(token)))
      : undefined;
  if (!from) return usual ?? { from: tokens[0], to: tokens[1] };
  const to = usual && !isSame(usual.to, from) ? usual.to : tokens.find((token) => !isSame(token, from));
  return { from, to };
}

/** When the same token is chosen on both sides, the two sides are exchanged. */
export const payWith = ({ from, to }: Pair, token: TokenListToken): Pair => ({
  from: token,
  to: isSame(token, to) ? from : to,
});
export const receive = ({ from, to }: Pair, token: TokenListToken): Pair => ({
  from: isSame(token, from) ? to : from,
  to: token,
});
export const turnRound = ({ from, to }: Pair): Pair => ({ from: to, to: from });

/** The balances that pay for a swap, in base units. Missing until they are read. */
export interface Funds {
  token: TokenListToken;
  balance?: bigint;
  /** Of the chain's coin, which pays for the gas. */
  coins?: bigint;
  /** How much of that stays behind for it. */
  reserve: bigint;
}

/** The amount in base units; undefined when it has more digits than the token. */
export function unitsOf(amount: string, { decimals }: TokenListToken): bigint | undefined {
  try {
    return toUnits(amount || "0", decimals);
  } catch {
    return undefined;
  }
}

/** What is wrong with the amount. */
export function findSwapFault(amount: string, { token, balance, coins, reserve }: Funds) {
  if (coins !== undefined && coins <= reserve) return "noGas";
  const units = unitsOf(amount, token);
  if (units === undefined) return "decimals";
  const most = isCoin(token) ? coins && coins - reserve : balance;
  return most !== undefined && units > most ? "funds" : undefined;
}

/** All of a token, or what the chain's coin has beyond the reserve, to the last digit. */
export function largestSwap({ token, balance = 0n, coins = 0n, reserve }: Funds): string {
  if (!isCoin(token)) return formatBigNumber(balance, token.decimals);
  return coins > reserve ? formatBigNumber(coins - reserve, token.decimals) : "0";
}
