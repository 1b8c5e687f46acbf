/*
 * Builds the pair that a swap starts from on each chain: the chain's own coin and one token to buy
 * with it. A table holds the tokens without their chain, and the exported map is derived from it
 * once, when the module loads.
 */
import { NATIVE_CURRENCY_BY_CHAIN_ID, VYN_TOKEN_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { CurrencyInfo } from "~/chains/catalogue/types";
import { ChainId, NonEVMChainId } from "~/core/chainIds";

/** The dollar token that a chain's coin is swapped for by default. */
const dollars: Partial<Record<number, Omit<CurrencyInfo, "chainId">>> = {
  [ChainId.BSCMAINNET]: {
    name: "Binance-Peg BSC-USD",
    symbol: "USDT",
    address: "0x55d398326f99059ff775485246999027b3197955",
    decimals: 18,
  },
  [ChainId.BSCTESTNET]: VYN_TOKEN_BY_CHAIN_ID[ChainId.BSCTESTNET],
  [ChainId.ETH]: tether("0xdac17f958d2ee523a2206206994597c13d831ec7"),
  [ChainId.MATIC]: tether("0xc2132d05d31c914a87c6611c10748aeb04b58e8f"),
  [ChainId.ARBITRUM]: tether("0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9"),
  [ChainId.OPTIMISM]: tether("0x94b008aA00579c1307B0EF2c499aD98a8ce58e58"),
  [ChainId.CRONOS]: tether("0x66e428c3f67a68878562e79A0234c1F83c208770", "USDT", "USDT"),
  [ChainId.FANTOM]: tether("0x049d68029688eAbF473097a2fC38ef61633A3C7A", "fUSDT", "Frapped USDT"),
  [ChainId.AVAXMAINNET]: tether("0xc7198437980c041c805A1EDcbA50c1Ce5db95118", "USDT.e"),
  [NonEVMChainId.SOL]: tether("Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB", "USDT", "USDT"),
};

/**
 * A function declaration is hoisted, so the table above can call it while the module loads. It
 * fixes six decimals, which is why the token with 18 is written out in full.
 */
function tether(address: string, symbol = "USDT", name = "Tether USD") {
  return { name, symbol, address, decimals: 6 };
}

/** What the swap screen begins with on a chain. */
export const DEFAULT_SWAP_TOKENS_BY_CHAIN_ID: Readonly<
  Partial<Record<number, { from: CurrencyInfo; to: CurrencyInfo }>>
> = Object.fromEntries(
  Object.entries(dollars).flatMap(([id, dollar]) => {
    // Object keys are text, hence the conversion. A chain that lacks either half is left out, so a
    // lookup can yield undefined.
    const from = NATIVE_CURRENCY_BY_CHAIN_ID[Number(id)];
    return from && dollar ? [[id, { from, to: { ...dollar, chainId: Number(id) } }]] : [];
  }),
);
