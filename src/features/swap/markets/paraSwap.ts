import { swapMarkets } from "~/chains/catalogue/swapMarkets";
import { AddressZero } from "~/core/evmAddress";
import { buildConfig } from "~/platform/config";
import { ChainNotSupportSwap, NoRoute } from "../errors";
import { ridedurizReferrerAddress, SOURCE } from "../makersFee";
import { ParaSwapChainToId } from "../networks";
import type { RawQuote } from "../types";
import { logoOf } from "./logos";
import { answerOf, api, basisPoints, impactOf, isExactOutput, marketOf, rate, tokenOrCoin } from "./market";

export const paraswap = {
  name: swapMarkets.paraswap.name,
  token: "PSP",
  partner: SOURCE,
  isOutputAvailable: true,
  approvalAddress: () => swapMarkets.paraswap.spender,

  ...marketOf("paraswap", async (chainName, from, to, amountIn, options) => {
    const network = ParaSwapChainToId[chainName];
    if (!network) throw new ChainNotSupportSwap();
    const { userAddress, amountOut, slippage, fromToken, toToken, signal } = options;
    const side = isExactOutput(amountOut) ? "BUY" : "SELL";
    const query = {
      srcToken: tokenOrCoin(from),
      destToken: tokenOrCoin(to),
      amount: side === "BUY" ? amountOut : amountIn,
      srcDecimals: fromToken.decimals,
      destDecimals: toToken.decimals,
      partner: SOURCE,
      side,
      network,
      excludeDEXS: "ParaSwapPool,ParaSwapLimitOrders",
    };
    const { priceRoute } = await answerOf(api.get(`${buildConfig.PARASWAP_API}/prices/`, query, { signal }));
    const { srcToken, srcDecimals, srcAmount, destToken, destDecimals, destAmount } = priceRoute;

    const build = async (): Promise<RawQuote> => {
      const order = {
        srcToken,
        srcDecimals,
        destToken,
        destDecimals,
        slippage: Number(basisPoints(slippage)),
        userAddress,
        partner: SOURCE,
        partnerAddress: ridedurizReferrerAddress,
        positiveSlippageToUser: false,
        priceRoute,
        ...(side === "BUY" ? { destAmount } : { srcAmount }),
      };
      const url = `${buildConfig.PARASWAP_API}/transactions/${network}?ignoreChecks=true`;
      const built = await answerOf(api.post(url, order, { signal }));
      if (!built.to) throw new NoRoute();
      return { from: built.from, to: built.to, data: built.data, value: built.value ?? "0" };
    };

    return {
      amountReturned: destAmount,
      amountIn: srcAmount ?? 0,
      estimatedGas: BigInt(priceRoute.gasCost ?? 0),
      // Not the contract that is called: that one draws the tokens through this one.
      tokenApprovalAddress: priceRoute.tokenTransferProxy,
      rawQuote: userAddress === AddressZero ? { value: "0" } : await build(),
      priceImpact: impactOf(priceRoute.srcUSD, priceRoute.destUSD),
      ...rate(destAmount ?? 0, toToken.decimals, srcAmount ?? 1, fromToken.decimals),
      logo: logoOf("paraswap"),
    };
  }),
};
