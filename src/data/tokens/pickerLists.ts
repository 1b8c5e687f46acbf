/*
 * Merges the published lists into one list of tokens per chain, once, when the module is first
 * loaded. For each chain the native coin goes in front of the rows in sources, isOn drops what
 * belongs elsewhere, and removeDuplicates keeps the first token at an address.
 */
import { NATIVE_CURRENCY_BY_CHAIN_ID, VYN_TOKEN_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { ARBITRUM_TOKEN_LIST } from "./lists/arbitrum";
import { AVAX_MAINNET_TOKEN_LIST } from "./lists/avalanche";
import { BASE_MAINNET } from "./lists/base";
import { CRONOS_TOKEN_LIST } from "./lists/cronos";
import { MAINNET_TOKEN_LIST } from "./lists/ethereum";
import { FANTOM_MAINNET_TOKEN_LIST } from "./lists/fantom";
import { OPTIMISM_TOKEN_LIST } from "./lists/optimism";
import { PANCAKESWAP_EXTENDED_TOKEN_LIST } from "./lists/pancakeswapExtended";
import { PANCAKESWAP_TOP_100_TOKEN_LIST } from "./lists/pancakeswapTop100";
import { QUICKSWAP_TOKEN_LIST } from "./lists/polygon";
import { SOLANA_DEX_TOKEN_LIST } from "./lists/solana";
import { TAZMI_BSC_TOKEN_LIST } from "./lists/tazmiBsc";
import { removeDuplicates, type TokenListToken } from "./tokenList";

/**
 * The order ranks the rows: on BSC the VYN token and the top 100 win over later lists that name
 * the same address. An entry may be undefined, which isOn drops. The cut to 300 on Ethereum comes
 * before the filters, so fewer may remain.
 */
const sources: Record<number, readonly (TokenListToken | undefined)[]> = {
  [ChainId.ETH]: MAINNET_TOKEN_LIST.tokens.slice(0, 300),
  [ChainId.OPTIMISM]: OPTIMISM_TOKEN_LIST.tokens,
  [ChainId.CRONOS]: CRONOS_TOKEN_LIST.tokens,
  [ChainId.BSCMAINNET]: [
    VYN_TOKEN_BY_CHAIN_ID[ChainId.BSCMAINNET],
    ...PANCAKESWAP_TOP_100_TOKEN_LIST.tokens,
    ...PANCAKESWAP_EXTENDED_TOKEN_LIST.tokens,
    ...TAZMI_BSC_TOKEN_LIST.tokens,
  ],
  [ChainId.MATIC]: QUICKSWAP_TOKEN_LIST.tokens,
  [ChainId.FANTOM]: FANTOM_MAINNET_TOKEN_LIST.tokens,
  [ChainId.BASE]: BASE_MAINNET.tokens,
  [ChainId.ARBITRUM]: ARBITRUM_TOKEN_LIST.tokens,
  [ChainId.AVAXMAINNET]: AVAX_MAINNET_TOKEN_LIST.tokens,
  [NonEVMChainId.SOL]: SOLANA_DEX_TOKEN_LIST.tokens,
};

/**
 * A missing token has no chainId and fails the comparison too, so removeDuplicates can read an
 * address from whatever is left.
 */
const isOn =
  (chainId: number) =>
  (token?: TokenListToken): token is TokenListToken =>
    token?.chainId === chainId;

/** What the token pickers offer on each chain: its own coin, then its tokens. Reach it through load.ts. */
export const defaultTokenListByChainId: Readonly<Record<number, readonly TokenListToken[] | undefined>> =
  Object.fromEntries(
    Object.entries(sources).map(([key, tokens]) => {
      // Object.entries gives keys as text, and isOn compares strictly: "56" would match no token.
      const chainId = Number(key);
      // A published list may hold other chains' tokens too, some of them at the same address.
      return [chainId, removeDuplicates([NATIVE_CURRENCY_BY_CHAIN_ID[chainId], ...tokens].filter(isOn(chainId)))];
    }),
  );
