/*
 * Describes PancakeSwap as a market whose quotes come straight from its contracts. It turns the
 * chain's name into an id and a router, lets `tradeByPools` find the path and build the
 * transaction, and adds the rate, the logo and the router as the address to approve.
 */
import { dormantMarkets } from "~/chains/catalogue/dormant/markets";
import { NoRoute } from "../errors";
import { logoOf } from "../markets/logos";
import { marketOf, rate } from "../markets/market";
import { PancakeswapChainToId } from "./networks";
import { tradeByPools } from "./pools";

const QUOTER = "0xB048Bbc1Ee6b733FFfCFb9e9CeF7375518e25997";
const routers: Record<number, string | undefined> = {
  1: "0x13f4EA83D0bd40E75C8222255bc855a974568Dd4",
  56: "0x13f4EA83D0bd40E75C8222255bc855a974568Dd4",
  8453: "0x678Aa4bF4E210cf2166753e054d5b7c31cc7fa86",
  42161: "0x32226588378236Fd0c7c4053999F88aC0e5cAc77",
};

/** PancakeSwap's own pools. The markets in use know them as well. */
export const pancakeswap = {
  name: dormantMarkets.pancake.name,
  token: "Cake",
  isOutputAvailable: true,

  ...marketOf("pancake", async (chainName, from, to, amountIn, options) => {
    const { client, userAddress, slippage, fromToken, toToken } = options;
    const chainId = PancakeswapChainToId[chainName];
    // An unknown chain name and a chain without a router both end in `NoRoute` before anything is
    // asked.
    const router = chainId && routers[chainId];
    if (!router) throw new NoRoute();
    // 2500 millionths are 0.25 percent.
    const exchange = { quoter: QUOTER, router, fees: [100, 500, 2500, 10_000] };
    const found = await tradeByPools(client, exchange, { chainId, from, to, amountIn, userAddress, slippage });
    return {
      ...found,
      tokenApprovalAddress: router,
      ...rate(found.amountReturned, toToken.decimals, amountIn, fromToken.decimals),
      logo: logoOf("pancake"),
    };
  }),
};
