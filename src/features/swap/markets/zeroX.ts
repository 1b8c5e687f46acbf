import { spenderOn, swapMarkets } from "~/chains/catalogue/swapMarkets";
import { readDecimal } from "~/core/amounts";
import { buildConfig } from "~/platform/config";
import { ChainNotSupportSwap } from "../errors";
import { ridedurizReferrerAddress } from "../makersFee";
import { ZeroXChainToId } from "../networks";
import { logoOf } from "./logos";
import { answerOf, api, isExactOutput, marketOf, tokenOrCoin } from "./market";

export const zeroX = {
  name: swapMarkets["0x"].name,
  token: "ZRX",
  isOutputAvailable: true,
  approvalAddress: (chainName: string) => spenderOn("0x", chainName),

  ...marketOf("0x", async (chainName, from, to, amountIn, options) => {
    const address = ZeroXChainToId[chainName];
    if (!address) throw new ChainNotSupportSwap();
    const { userAddress, amountOut, slippage, apiKey = "", signal } = options;
    const query = {
      buyToken: tokenOrCoin(to),
      ...(isExactOutput(amountOut) ? { buyAmount: amountOut } : { sellAmount: amountIn }),
      sellToken: tokenOrCoin(from),
      slippagePercentage: readDecimal(slippage)?.shiftedBy(-2).toFixed(),
      feeRecipient: ridedurizReferrerAddress,
      enableSlippageProtection: "false",
      intentOnFilling: "true",
      takerAddress: userAddress,
      skipValidation: "true",
      feeRecipientTradeSurplus: buildConfig.SWAP_SURPLUS_RECEIVER,
    };
    const headers = { "0x-api-key": apiKey };
    const answer = await answerOf(api.get(`${address}swap/v1/quote`, query, { headers, signal }));
    const price = Number(answer.price);
    return {
      amountReturned: answer.buyAmount ?? "0",
      amountIn: answer.sellAmount ?? "0",
      estimatedGas: BigInt(answer.gas ?? 0),
      tokenApprovalAddress: answer.to,
      rawQuote: { from: userAddress, to: answer.to, data: answer.data, value: answer.value ?? "0" },
      priceImpact: Number(answer.estimatedPriceImpact ?? 0),
      price,
      invertPrice: 1 / price,
      logo: logoOf("0x"),
    };
  }),
};
