/*
 * Collects swap quotes from several markets in parallel and ranks them with gas and token prices
 * read at the same time. `getRoutes` hands the request to the current instance, which `init`
 * replaces together with its keys. Each market's answer is held until the costs are read or their
 * time is up; then the list so far goes to `onRoutes`, and the promise gives the list after the
 * last market.
 */
import type { swapMarkets } from "~/chains/catalogue/swapMarkets";
import { timeoutPromise, withTimeout } from "~/core/async";
import { getNativeTokenDecimals } from "~/core/tokenValue";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { marketApi } from "~/services/marketApi";
import { getTopTokensByChain } from "./dormant/topTokens";
import { DuplicateToken, SlippageTooHigh, SlippageTooLow } from "./errors";
import { chaingefinance } from "./markets/chainge";
import { kyberswap } from "./markets/kyber";
import { getTicketPrice } from "./markets/market";
import { oneInch } from "./markets/oneInch";
import { paraswap } from "./markets/paraSwap";
import { zeroX } from "./markets/zeroX";
import { ChainPreventMEV, CoinTypeByChain } from "./networks";
import { type GasPrice, type Prices, rankQuotes } from "./rankQuotes";
import { MaxSlippage, MinSlippage } from "./slippage";
import { COSTS_TIMEOUT, FEE_TIMEOUT } from "./timeLimits";
import type { Market, SwapQuote, SwapQuoteFailure, SwapQuoteOptions, SwapRequest } from "./types";

export interface AggregatorKeys {
  key_zeroX: string;
  key_kyber: string;
  key_1inch: string;
  key_paraswap: string;
}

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
   * bounds, and for one token on both sides. Dollars and fees that come later than all markets are told to `onRoutes`.
   */
  static getRoutes = (...request: SwapRequest): Promise<SwapQuote[]> => AggregatorSwap.instance.aggregate(...request);

  /** The node that protects swaps on a chain; "" where there is none. */
  static getRPCProtecedMev = (chainName: string) => ChainPreventMEV[chainName] ?? "";

  /** How much of a chain's coin to keep for fees, in whole coins. */
  static getMinForGasByChain = async (chainName: string) => (chainName === "polygon" ? 0.01 : 0.001);

  setupKeyAggregator(keys: AggregatorKeys) {
    this.keys = keys;
  }

  async aggregate(...request: SwapRequest): Promise<SwapQuote[]> {
    const [chainName, fromAddress, toAddress, amountIn, options] = request;
    const slippage = Number(options.slippage);
    if (slippage > MaxSlippage) throw new SlippageTooHigh();
    // Written as a negation to catch NaN as well: for the text "abc" both `>` and `>=` are false,
    // so it passes the check above and ends here.
    if (!(slippage >= MinSlippage)) throw new SlippageTooLow();
    if (fromAddress === toAddress) throw new DuplicateToken();

    // Filled by the market's position, not by arrival, so there can be gaps while slower markets
    // are still being asked.
    const answers: (SwapQuote | SwapQuoteFailure)[] = [];
    let gas: GasPrice = { decimals: 18 };
    let prices: Prices = { coin: 0, from: 0, to: 0 };
    // Reads `gas` and `prices` at the time of the call, so a list made after a late read is ranked
    // with the new figures.
    const list = () => rankQuotes(answers, request, gas, prices);
    const tell = () => options.onRoutes?.(list());

    let isWaitOver = false;
    const reading = [
      async () => {
        // A price of 0n stands for a read that failed or took too long, while the starting value
        // of `gas` has no price at all.
        const silent: GasPrice = { price: 0n, decimals: 18 };
        const asking = attempt(() => readGasPrice(options), silent);
        gas = await withTimeout(FEE_TIMEOUT, asking, silent);
      },
      async () => {
        prices = await readPrices(chainName, fromAddress, toAddress);
      },
    ].map(async (read) => {
      await attempt(read);
      // Too late for the first list.
      if (isWaitOver) tell();
    });
    const wait = timeoutPromise(Promise.all(reading), COSTS_TIMEOUT).then(() => {
      isWaitOver = true;
    });

    // For a swap, five markets can mean five calls of `onRoutes`, plus one for each late read.
    const asking = this.marketsFor(options).map(async ({ market, apiKey }, at) => {
      // Stored before the wait, so that a list told by another market can include it already.
      answers[at] = await market.getQuote(chainName, fromAddress, toAddress, amountIn, { ...options, apiKey });
      await wait;
      tell();
    });
    // One rejection would reject the whole request, so a market has to return its failure as an
    // answer instead of throwing.
    await Promise.all(asking);
    return list();
  }

  private marketsFor({ type }: SwapQuoteOptions) {
    // The key type demands an entry for each market in `swapMarkets`, so a new one there does not
    // compile until it is added here.
    const markets: Record<keyof typeof swapMarkets, { market: Market; apiKey?: string }> = {
      kyber: { market: kyberswap },
      "0x": { market: zeroX, apiKey: this.keys.key_zeroX },
      "1inch": { market: oneInch, apiKey: this.keys.key_1inch },
      paraswap: { market: paraswap },
      "chainge-finance": { market: chaingefinance, apiKey: "" },
    };
    // Any type other than "swap" is quoted by `kyber` alone.
    return type === "swap" ? Object.values(markets) : [markets.kyber];
  }

  // Agreed names that nothing in the app calls

  static getTokensSupport = (chainId: number) => AggregatorSwap.instance.getTopTokensByChain(chainId);
  readonly getTopTokensByChain = getTopTokensByChain;
}

AggregatorSwap.init({
  key_zeroX: buildConfig.ZEROX_KEY,
  key_kyber: "",
  key_1inch: buildConfig.ONEINCH_KEY,
  key_paraswap: "",
});

async function readGasPrice({ client, readGasPrice: ask }: SwapQuoteOptions): Promise<GasPrice> {
  // A caller's own reader takes the place of the client, and its missing answer counts as 0n.
  if (ask) return { price: (await ask()) ?? 0n, decimals: 18 };
  const [fees, legacy, chainId] = await Promise.all([
    client.estimateFeesPerGas(),
    client.getGasPrice(),
    client.getChainId(),
  ]);
  // `||` also passes over a legacy price of 0n: with a maximum fee of 30n and a priority fee of
  // 2n, the price is then 32n.
  const price = legacy || (fees.maxFeePerGas ?? 0n) + (fees.maxPriorityFeePerGas ?? 0n);
  return { price, decimals: getNativeTokenDecimals(chainId) };
}

async function readPrices(chainName: string, fromAddress: string, toAddress: string): Promise<Prices> {
  const ids = {
    coin: CoinTypeByChain[chainName] ?? "",
    from: getTicketPrice(fromAddress, chainName),
    to: getTicketPrice(toAddress, chainName),
  };
  const { data } = await marketApi.getPriceAssests({ currency: "USD", assets: Object.values(ids) });
  // Matched by id in any letter case, so the order of the reply does not matter. The last of
  // several equal ids wins, and an id without a ticker is priced 0.
  const priceOf = (wanted: string) =>
    Number(data?.tickers?.findLast(({ id }) => id.toLowerCase() === wanted.toLowerCase())?.price ?? 0);
  return { coin: priceOf(ids.coin), from: priceOf(ids.from), to: priceOf(ids.to) };
}
