import { timeoutPromise } from "~/core/async";
import { NativeTokenDecimal } from "~/core/tokenValue";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { marketApi } from "~/services/marketApi";
import { DuplicateToken, SlippageTooHigh, SlippageTooLow } from "./errors";
import { chaingefinance } from "./markets/chainge";
import { kyberswap } from "./markets/kyber";
import { getTicketPrice } from "./markets/market";
import { oneInch } from "./markets/oneInch";
import { paraswap } from "./markets/paraSwap";
import { zeroX } from "./markets/zeroX";
import { ChainPreventMEV, CoinTypeByChain, MaxSlippage, MinSlippage } from "./networks";
import { type GasPrice, type Prices, rankQuotes } from "./rankQuotes";
import { getTopTokensByChain } from "./topTokens";
import type { SwapQuote, SwapQuoteFailure, SwapQuoteOptions, SwapRequest } from "./types";

export interface AggregatorKeys {
  key_zeroX: string;
  key_kyber: string;
  key_1inch: string;
  key_paraswap: string;
}

/** Dollars say what a route is worth, not which one is best: nobody waits longer than this for them alone. */
const PRICES_PATIENCE = 1000;

/** Asks all markets at once what they would give for an amount of a token. */
export class AggregatorSwap {
  private keys: AggregatorKeys = { key_zeroX: "", key_kyber: "", key_1inch: "", key_paraswap: "" };
  private static instance = new AggregatorSwap();

  static init(keys: AggregatorKeys) {
    AggregatorSwap.instance = new AggregatorSwap();
    AggregatorSwap.instance.setupKeyAggregator(keys);
  }

  /**
   * The routes, best first: what each market that has one would give. An empty list: none has. Throws for a slippage out of
   * bounds, for one token on both sides, and while the chain does not answer.
   */
  static getRoutes = (...request: SwapRequest): Promise<SwapQuote[]> => AggregatorSwap.instance.aggregate(...request);

  /** The node that protects swaps on a chain; "" where there is none. */
  static getRPCProtecedMev = (chainName: string): string | undefined => ChainPreventMEV[chainName];

  static getTokensSupport = (chainId: number) => AggregatorSwap.instance.getTopTokensByChain(chainId);

  /** How much of a chain's coin to keep for fees, in whole coins. */
  static getMinForGasByChain = async (chainName: string) => (chainName === "polygon" ? 0.01 : 0.001);

  readonly getTopTokensByChain = getTopTokensByChain;

  setupKeyAggregator(keys: AggregatorKeys) {
    this.keys = keys;
  }

  async aggregate(...request: SwapRequest): Promise<SwapQuote[]> {
    const [chainName, fromAddress, toAddress, , options] = request;
    const slippage = Number(options.slippage);
    if (slippage > MaxSlippage) throw new SlippageTooHigh();
    if (!(slippage >= MinSlippage)) throw new SlippageTooLow();
    if (fromAddress === toAddress) throw new DuplicateToken();

    const costs = readGasPrice(options.client);
    let prices: Prices = { coin: 0, from: 0, to: 0 };
    const pricing = attempt(async () => {
      prices = await readPrices(chainName, fromAddress, toAddress);
    });
    let patience: Promise<void> | undefined;
    const answers: (SwapQuote | SwapQuoteFailure)[] = [];
    const list = async () => {
      const gas = await costs;
      patience ??= timeoutPromise(pricing, PRICES_PATIENCE);
      await patience;
      return rankQuotes(answers, request, gas, prices);
    };

    const markets = this.marketsFor(options).map(async ({ market, apiKey }, at) => {
      const [chain, from, to, amount] = request;
      answers[at] = await market.getQuote(chain, from, to, amount, { ...options, apiKey });
      options.onRoutes?.(await list());
    });
    await Promise.all([costs, ...markets]);
    return list();
  }

  private marketsFor({ type }: SwapQuoteOptions) {
    if (type !== "swap") return [{ market: kyberswap }];
    return [
      { market: kyberswap },
      { market: zeroX, apiKey: this.keys.key_zeroX },
      { market: oneInch, apiKey: this.keys.key_1inch },
      { market: paraswap },
      { market: chaingefinance, apiKey: "" },
    ];
  }
}

AggregatorSwap.init({
  key_zeroX: buildConfig.ZEROX_KEY,
  key_kyber: "",
  key_1inch: buildConfig.ONEINCH_KEY,
  key_paraswap: "",
});

async function readGasPrice(client: SwapQuoteOptions["client"]): Promise<GasPrice> {
  const [fees, legacy, chainId] = await Promise.all([
    client.estimateFeesPerGas(),
    client.getGasPrice(),
    client.getChainId(),
  ]);
  const price = legacy || (fees.maxFeePerGas ?? 0n) + (fees.maxPriorityFeePerGas ?? 0n);
  return { price, decimals: NativeTokenDecimal[chainId] ?? 18 };
}

async function readPrices(chainName: string, fromAddress: string, toAddress: string): Promise<Prices> {
  const ids = {
    coin: CoinTypeByChain[chainName] ?? "",
    from: getTicketPrice(fromAddress, chainName),
    to: getTicketPrice(toAddress, chainName),
  };
  const { data } = await marketApi.getPriceAssests({ currency: "USD", assets: Object.values(ids) });
  const priceOf = (wanted: string) =>
    Number(data?.tickers?.findLast(({ id }) => id.toLowerCase() === wanted.toLowerCase())?.price ?? 0);
  return { coin: priceOf(ids.coin), from: priceOf(ids.from), to: priceOf(ids.to) };
}
