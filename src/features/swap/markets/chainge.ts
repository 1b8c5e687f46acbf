import { swapMarkets } from "~/chains/catalogue/swapMarkets";
import { buildConfig } from "~/platform/config";
import { ChainNotSupportSwap, NoRoute } from "../errors";
import { ChaingeFinanceChainId } from "../networks";
import { logoOf } from "./logos";
import { answerOf, api, basisPoints, marketOf, rate, tokenOrCoin } from "./market";

export const chaingefinance = {
  name: swapMarkets["chainge-finance"].name,

  ...marketOf("chainge-finance", async (chainName, from, to, amountIn, options) => {
    const chain = ChaingeFinanceChainId[chainName];
    if (!chain) throw new ChainNotSupportSwap();
    const { userAddress, slippage, fromToken, toToken, signal } = options;
    const paid = { fromAmount: amountIn, fromTokenAddress: tokenOrCoin(from), fromDecimal: fromToken.decimals };
    const bought = { toTokenAddress: tokenOrCoin(to), toDecimal: toToken.decimals };

    const url = `${buildConfig.CHAINGE_API}/v1`;
    const question = { ...paid, fromChain: chain, ...bought, toChain: chain };
    const { data: quote } = await answerOf(api.get(`${url}/getAggregateQuote`, question, { signal }));
    const order = {
      ...paid,
      chain,
      ...bought,
      sender: userAddress,
      recipient: userAddress,
      slippage: basisPoints(slippage),
      allowPartialFill: "true",
      // It quotes by this one, but does not swap by it.
      aggregator: /^kyber$/i.test(quote.aggregator) ? "1inch" : quote.aggregator,
      routeSummary: quote.routeSummary,
    };
    const { code, data: swap } = await answerOf(api.get(`${url}/getAggregateSwap`, order, { signal }));
    if (code !== 0) throw new NoRoute();
    return {
      amountReturned: quote.outAmount ?? "0",
      amountIn,
      estimatedGas: BigInt(quote.gasFee ?? 0),
      tokenApprovalAddress: swap.to,
      rawQuote: { from: userAddress, to: swap.to, data: swap.data, value: swap.value ?? "0" },
      priceImpact: Number(quote.priceImpact ?? 0),
      ...rate(quote.outAmount, toToken.decimals, amountIn, fromToken.decimals),
      logo: logoOf("chainge-finance"),
    };
  }),
};
