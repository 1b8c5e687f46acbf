import { afterEach, expect, test, vi } from "vitest";
import { AddressZero } from "~/core/evmAddress";
import { addressOf } from "../../../sandbox/markets";
import { AggregatorSwap } from "./aggregator";
import { getTicketPrice } from "./markets/market";
import type { SwapQuoteOptions } from "./types";

const TOKEN = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
const STRANGER = "0x4800000000000000000000000000000000000666";
/** What each market calls. */
const routers: Record<string, string> = {
  kyber: addressOf("kyber"),
  zerox: addressOf("zeroX"),
  oneinch: addressOf("oneInch"),
  paraswap: addressOf("augustus"),
  chainge: STRANGER,
};
const client = {
  estimateFeesPerGas: async () => ({ maxFeePerGas: 9n, maxPriorityFeePerGas: 1n }),
  getGasPrice: async () => 2n,
  getChainId: async () => 1,
};
const options = {
  userAddress: "0x4800000000000000000000000000000000000077",
  slippage: "0.07",
  amountOut: "0",
  feeAmount: "0",
  fromToken: { decimals: 18 },
  toToken: { decimals: 6 },
  client,
  type: "swap",
} as unknown as SwapQuoteOptions;

afterEach(() => vi.unstubAllGlobals());

interface Terms {
  amount?: string;
  gas?: number;
  value?: string;
  /** What it calls, and what is to draw the tokens. */
  to?: string;
  spender?: string;
}

/** The markets as they answer, each on its own terms. Gives the questions that they have got. */
function openMarkets(terms: Record<string, Terms>) {
  const asked: Record<string, URLSearchParams & { body?: string }> = {};
  vi.stubGlobal("fetch", async (input: string, { body }: RequestInit = {}) => {
    const { pathname, searchParams } = new URL(input);
    const [, name = ""] = /swap\/(\w+)/.exec(pathname) ?? [];
    const step = pathname.split("/").findLast(Boolean) ?? "";
    asked[`${name} ${/^\d+$/.test(step) ? "transactions" : step}`] = Object.assign(searchParams, {
      body: String(body),
    });
    const { amount, gas = 1, value = "1000", to = routers[name], ...others } = terms[name] ?? {};
    if (!amount) return new Response("{}", { status: 404 });
    const transaction = { to, data: "0x01", value };
    const parts = {
      routeSummary: { amountOut: amount },
      routerAddress: to,
      amountIn: value,
      gas,
      ...transaction,
      outAmount: amount,
      gasFee: gas,
      aggregator: "Kyber",
    };
    const isWrapped = name === "kyber" || name === "chainge";
    return Response.json({
      ...transaction,
      buyAmount: amount,
      sellAmount: "1000",
      gas,
      price: "1",
      tx: { ...transaction, gas },
      dstAmount: amount,
      priceRoute: {
        srcAmount: "1000",
        destAmount: amount,
        gasCost: gas,
        tokenTransferProxy: others.spender ?? addressOf("paraSwap"),
      },
      ...(isWrapped && { code: 0, data: parts }),
    });
  });
  return asked;
}

const ask = (slippage = "0.07", to = TOKEN) =>
  AggregatorSwap.getRoutes("ethereum", AddressZero, to, "1000", { ...options, slippage });

test("every market hears the slippage in its own unit, exactly", async () => {
  const all = { kyber: { amount: "5" }, zerox: { amount: "5" }, oneinch: { amount: "5" } };
  const asked = openMarkets({ ...all, paraswap: { amount: "5" }, chainge: { amount: "5" } });
  expect(await ask()).toHaveLength(5);
  expect({
    kyber: [
      asked["kyber routes"]?.get("slippageTolerance"),
      JSON.parse(asked["kyber build"]?.body ?? "").slippageTolerance,
    ],
    zerox: asked["zerox quote"]?.get("slippagePercentage"),
    oneinch: asked["oneinch swap"]?.get("slippage"),
    paraswap: JSON.parse(asked["paraswap transactions"]?.body ?? "").slippage,
    chainge: asked["chainge getAggregateSwap"]?.get("slippage"),
  }).toEqual({ kyber: ["7", 7], zerox: "0.0007", oneinch: "0.07", paraswap: 7, chainge: "7" });
  expect(asked["chainge getAggregateSwap"]?.get("aggregator")).toBe("1inch");
});

test("more comes first, then what costs less, and what takes more coins than the amount is no route", async () => {
  openMarkets({
    kyber: { amount: "90071992547409930", gas: 0 },
    zerox: { amount: "90071992547409930", gas: 7 },
    oneinch: { amount: "90071992547409930", gas: 5 },
    paraswap: { amount: "90071992547409931", gas: 9 },
    chainge: { amount: "99999999999999999", value: "1001" },
  });
  const routes = await ask();
  expect(routes.map(({ type, estimatedGas }) => [type, estimatedGas])).toEqual([
    ["paraswap", 18n],
    ["1inch", 10n],
    ["0x", 14n],
    ["kyber", 0n],
  ]);
});

test("a market that names somebody else's contract is left out, unless the app knows none of its own", async () => {
  openMarkets({
    kyber: { amount: "5", to: STRANGER },
    zerox: { amount: "5", to: addressOf("kyber") },
    oneinch: { amount: "5" },
    paraswap: { amount: "5", spender: STRANGER },
    chainge: { amount: "5" },
  });
  expect((await ask()).map(({ type }) => type)).toEqual(["1inch", "chainge-finance"]);
});

test("a silent node and late prices hold no route up, and the costs follow when they are known", async () => {
  openMarkets({ kyber: { amount: "5", gas: 3 } });
  const markets = globalThis.fetch;
  let answer = () => {};
  const late = new Promise<void>((done) => {
    answer = done;
  });
  vi.stubGlobal("fetch", async (input: string, init?: RequestInit) => {
    if (!input.includes("tickers")) return markets(input, init);
    await late;
    return Response.json({ tickers: [{ id: "c60", price: "2000" }] });
  });
  const shown: unknown[][] = [];
  const routes = await AggregatorSwap.getRoutes("ethereum", AddressZero, TOKEN, "1000000000000000000", {
    ...options,
    readGasPrice: () => late.then(() => 7n),
    onRoutes: ([best]) => shown.push([best?.estimatedGas, best?.gasPrice, best?.amountInUsd]),
  });
  expect(routes[0]).toMatchObject({ estimatedGas: 0n, gasPrice: undefined, amountInUsd: "0.00" });
  answer();
  await vi.waitFor(() => expect(shown.at(-1)).toEqual([21n, 7n, "2000.00"]));
});

test("what makes no sense is refused with its reason, and without any market's answer there is no route", async () => {
  openMarkets({});
  await expect(ask("50.01")).rejects.toMatchObject({ code: "SlippageTooHigh" });
  await expect(ask("0.009")).rejects.toMatchObject({ code: "SlippageTooLow" });
  await expect(ask("1", AddressZero)).rejects.toMatchObject({ code: "Duplicate Token" });
  expect([await ask("50"), await ask("0.01")]).toEqual([[], []]);
});

test("the market data knows a token by its chain's coin", () => {
  expect([AddressZero, TOKEN.toLowerCase()].map((token) => getTicketPrice(token, "bsc"))).toEqual([
    "c9006",
    `c9006_t${TOKEN}`,
  ]);
  expect(getTicketPrice(TOKEN, "zksync")).toBe("");
});

test("a chain's most traded pools come with their tokens, from six pages at most", async () => {
  const urls: string[] = [];
  vi.stubGlobal("fetch", async (url: string) => {
    const at = urls.push(url);
    return Response.json({
      data: [{ id: `pool${at}`, relationships: { tokens: { data: [{ id: "a" }, { id: `b${at}` }] } } }],
      included: [{ id: "a", attributes: { symbol: "A" } }],
      links: { next: `https://pools.example/${at + 1}` },
    });
  });
  const [chainId, pools] = await AggregatorSwap.getTokensSupport(137);
  expect([chainId, pools.length, urls.length]).toEqual([137, 6, 6]);
  expect(urls[0]).toContain("/api/p1/polygon_pos/pools?include=dex%2Cdex.network");
  expect(pools[5]).toMatchObject({ id: "pool6", token0: { symbol: "A" }, token1: {} });
  expect(await AggregatorSwap.getTokensSupport(5)).toEqual([5, []]);
});
