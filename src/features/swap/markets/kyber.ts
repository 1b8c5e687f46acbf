import { swapMarkets } from "~/chains/catalogue/swapMarkets";
import { AddressZero } from "~/core/evmAddress";
import { buildConfig } from "~/platform/config";
import { DEFAULT_CHARGE_FEE_BY, FeeReceiver, SOURCE } from "../makersFee";
import { KyberChainToId } from "../networks";
import { logoOf } from "./logos";
import { answerOf, api, basisPoints, impactOf, marketOf, rate, tokenOrCoin } from "./market";

const headers = { "Accept-Version": "Latest" };

export const kyberswap = {
  name: swapMarkets.kyber.name,
  token: "KNC",
  approvalAddress: () => swapMarkets.kyber.spender,

  ...marketOf("kyber", async (chainName, from, to, amountIn, options) => {
    const { userAddress, signal, fromToken, toToken } = options;
    const address = `${buildConfig.KYBER_AGGREGATOR_API}/${KyberChainToId[chainName] ?? ""}/api/v1`;
    const slippageTolerance = basisPoints(options.slippage);
    const query = {
      tokenIn: tokenOrCoin(from).toLowerCase(),
      tokenOut: tokenOrCoin(to).toLowerCase(),
      amountIn,
      to: userAddress,
      saveGas: "1",
      gasInclude: "1",
      slippageTolerance,
      clientData: JSON.stringify({ source: SOURCE }),
      feeReceiver: FeeReceiver,
      chargeFeeBy: DEFAULT_CHARGE_FEE_BY,
      isInBps: "true",
      feeAmount: options.feeAmount,
    };
    const found = await answerOf(api.get(`${address}/routes`, query, { headers, signal }));
    const { routeSummary } = found.data;
    const order = {
      routeSummary,
      slippageTolerance: Number(slippageTolerance),
      sender: userAddress,
      recipient: userAddress,
      source: SOURCE,
    };
    const { data: built } = await answerOf(api.post(`${address}/route/build`, order, { headers, signal }));
    return {
      amountReturned: routeSummary.amountOut,
      amountIn,
      estimatedGas: BigInt(built.gas ?? 0),
      tokenApprovalAddress: built.routerAddress,
      rawQuote: {
        from: userAddress,
        to: built.routerAddress,
        data: built.data,
        value: from === AddressZero ? built.amountIn : (built.value ?? "0"),
      },
      priceImpact: impactOf(built.amountInUsd, built.amountOutUsd),
      ...rate(routeSummary.amountOut, toToken.decimals, amountIn, fromToken.decimals),
      logo: logoOf("kyber"),
    };
  }),
};
