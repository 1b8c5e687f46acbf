import { spenderOn, swapMarkets } from "~/chains/catalogue/swapMarkets";
import { buildConfig } from "~/platform/config";
import { ChainNotSupportSwap, NoRoute } from "../errors";
import { altReferralAddress } from "../makersFee";
import { OneInchChainToId } from "../networks";
import { logoOf } from "./logos";
import { answerOf, api, marketOf, rate, tokenOrCoin } from "./market";

const approvalAddress = (chainName: string) => spenderOn("1inch", chainName);

export const oneInch = {
  name: swapMarkets["1inch"].name,
  token: "1INCH",
  referral: true,
  approvalAddress,

  ...marketOf("1inch", async (chainName, from, to, amountIn, options) => {
    const network = OneInchChainToId[chainName];
    const spender = approvalAddress(chainName);
    if (!network || !spender) throw new ChainNotSupportSwap();
    const { userAddress, slippage, apiKey = "", signal, fromToken, toToken } = options;
    const query = {
      src: tokenOrCoin(from),
      dst: tokenOrCoin(to),
      amount: amountIn,
      from: userAddress,
      slippage,
      referrer: altReferralAddress,
      disableEstimate: "true",
    };
    const headers = { Authorization: `Bearer ${apiKey}`, Accept: "application/json" };
    const url = `${buildConfig.ONEINCH_API}/swap/v6.0/${network}/swap`;
    const { dstAmount, tx } = await answerOf(api.get(url, query, { headers, signal }));
    if (!tx) throw new NoRoute();
    return {
      amountReturned: dstAmount,
      amountIn,
      estimatedGas: BigInt(tx.gas ?? 0),
      tokenApprovalAddress: spender,
      rawQuote: { from: tx.from, to: tx.to, data: tx.data, value: tx.value ?? "0" },
      ...rate(dstAmount, toToken.decimals, amountIn, fromToken.decimals),
      logo: logoOf("1inch"),
    };
  }),
};
