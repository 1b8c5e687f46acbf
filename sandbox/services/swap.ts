/*
 * Imitates several swap markets behind one service, and draws the pictures that go with them.
 * `swap` takes the market's name from the first part of the path and hands the rest to that
 * market's function. Each market turns its own parameters into a common order, asks `offer` what
 * the order would give, and lets `trade` make the transaction. What differs is how chains are
 * named, the unit of slippage, and the form of answers and refusals.
 */
import { ChaingeFinanceChainId, KyberChainToId, MapChainIdToNameChain } from "~/features/swap/networks";
import { addressOf, isCoin, type Order, offer, trade } from "../markets";
import type { Service } from "../server";
import { tokensOf } from "../tokens";

/** The chain that a market knows by a name or number of its own. */
function chainBy(names: Readonly<Record<string, string | undefined>>, wanted: string | null) {
  // Goes from the market's name through the app's own chain name to the id. An empty `wanted`
  // never matches, and without a match the result is NaN.
  const [id] = Object.entries(MapChainIdToNameChain).find(([, name = ""]) => wanted && names[name] === wanted) ?? [];
  return Number(id);
}

/**
 * Maps each chain name to itself, so that `chainBy` also serves a market that uses the app's own
 * names.
 */
const own = Object.fromEntries(Object.values(MapChainIdToNameChain).map((name = "") => [name, name]));

const refuse = (status: number, body: object) => Response.json(body, { status });

/**
 * Gives an empty string for a parameter that is absent, so callers can test it with `||` or `!`.
 */
type Query = (name: string) => string;
type Part = (query: Query, path: string, request: Request) => Response | Promise<Response>;

/**
 * Anything but plain digits counts as zero: "1.5", "-1" and an empty text would otherwise make
 * `BigInt` throw or pass as amounts.
 */
const units = (text: string) => (/^\d+$/.test(text) ? BigInt(text) : 0n);

/** KyberSwap finds a route first, and makes the transaction when it is shown that route. */
const kyber: Part = async (query, path, request) => {
  const [slug = "", ...rest] = path.split("/");
  const chainId = chainBy(KyberChainToId, slug);
  const what = rest.join("/");
  // Only tokens and amount are read from the summary. The offer is worked out anew, so `amountOut`
  // is what holds now and may differ from the amount shown with the route.
  if (what === "api/v1/route/build") {
    const { routeSummary, slippageTolerance, recipient } = await request.json();
    const order = {
      chainId,
      paid: routeSummary.tokenIn,
      bought: routeSummary.tokenOut,
      amount: units(routeSummary.amountIn),
    };
    const found = offer(order, 5n);
    if (!found) return refuse(400, { code: 4000, message: "bad request" });
    const { to, data, value } = trade("kyber", order, found.given, slippageTolerance, recipient);
    const amounts = { amountIn: routeSummary.amountIn, amountOut: String(found.given) };
    const worth = { amountInUsd: String(found.paidUsd), amountOutUsd: String(found.givenUsd) };
    return Response.json({ code: 0, data: { ...amounts, ...worth, gas: "190000", data, routerAddress: to, value } });
  }
  // Two forms of the same question: `route` gets a flat answer, the other a `routeSummary` that
  // the caller sends back to build the transaction.
  const isOld = what === "route";
  if (!isOld && what !== "api/v1/routes") return new Response("Not found", { status: 404 });
  const order = { chainId, paid: query("tokenIn"), bought: query("tokenOut"), amount: units(query("amountIn")) };
  const found = offer(order, 5n);
  if (!found) return refuse(400, { code: 4008, message: "route not found" });
  const worth = { amountInUsd: String(found.paidUsd), amountOutUsd: String(found.givenUsd) };
  if (isOld) {
    const costs = { totalGas: 190_000, gasPriceGwei: "1", gasUsd: 0.6 };
    const amounts = { inputAmount: query("amountIn"), outputAmount: String(found.given) };
    return Response.json({ ...amounts, ...worth, ...costs, swaps: [] });
  }
  const routeSummary = {
    tokenIn: order.paid,
    tokenOut: order.bought,
    amountIn: query("amountIn"),
    amountOut: String(found.given),
    ...worth,
    gas: "190000",
  };
  return Response.json({ code: 0, data: { routeSummary, routerAddress: addressOf("kyber") } });
};

/** An amount in whole coins or tokens. */
function whole(amount: bigint, chainId: number, address: string) {
  // Addresses are compared in lower case, as they may come with or without checksum capitals. A
  // token that is not known counts with 0 decimals, so its amount stays in base units.
  const token = tokensOf(chainId).find((known) => known.address.toLowerCase() === address.toLowerCase());
  return Number(amount) / 10 ** (isCoin(address) ? 18 : (token?.decimals ?? 0));
}

/** 0x names a fraction for the slippage, and takes an exact amount on either side. */
const zerox: Part = (query, path, request) => {
  const [name = "", ...rest] = path.split("/");
  if (rest.join("/") !== "swap/v1/quote") return new Response("Not found", { status: 404 });
  if (!request.headers.get("0x-api-key")) return refuse(401, { message: "No API key found in request" });
  const chainId = chainBy(own, name);
  const order = { chainId, paid: query("sellToken"), bought: query("buyToken"), amount: units(query("sellAmount")) };
  const found = offer(order, 20n);
  if (!found) return refuse(400, { code: 100, reason: "Validation Failed" });
  const router = name === "optimism" ? "zeroXOptimism" : name === "fantom" ? "zeroXFantom" : "zeroX";
  // `trade` gets hundredths of a percent: a fraction of 0.01 becomes 100.
  const slippage = Math.round(Number(query("slippagePercentage")) * 10_000);
  const transaction = trade(router, order, found.given, slippage, query("takerAddress"));
  // The price is what one whole sold token brings: 2 sold for 5 gives "2.5". The allowance goes to
  // the same contract that the transaction calls.
  return Response.json({
    chainId,
    price: String(whole(found.given, chainId, order.bought) / whole(order.amount, chainId, order.paid)),
    estimatedPriceImpact: "0.2",
    ...transaction,
    gas: "200000",
    allowanceTarget: transaction.to,
    buyTokenAddress: order.bought,
    buyAmount: String(found.given),
    sellTokenAddress: order.paid,
    sellAmount: String(order.amount),
  });
};

/**
 * Here the chain's id is part of the path, and the key comes as a bearer token. Path and key are
 * checked before an offer is sought.
 */
const oneinch: Part = (query, path, request) => {
  const [, id] = /^swap\/v6\.0\/(\d+)\/swap$/.exec(path) ?? [];
  if (!id) return new Response("Not found", { status: 404 });
  if (!/^Bearer \S/.test(request.headers.get("authorization") ?? "")) return refuse(401, { message: "Unauthorized" });
  const order = { chainId: Number(id), paid: query("src"), bought: query("dst"), amount: units(query("amount")) };
  const found = offer(order, 10n);
  if (!found) return refuse(400, { error: "Bad Request", description: "insufficient liquidity", statusCode: 400 });
  // The slippage comes in percent, so 1 becomes 100. Rounding is needed because 0.29 * 100 is
  // slightly below 29 in floating point.
  const slippage = Math.round(Number(query("slippage")) * 100);
  const transaction = trade("oneInch", order, found.given, slippage, query("from"));
  const tx = { from: query("from"), ...transaction, gas: 180_000, gasPrice: "1000000000" };
  return Response.json({ dstAmount: String(found.given), tx });
};

/** ParaSwap prices a route, and has a contract of its own that draws the tokens. */
const paraswap: Part = async (query, path, request) => {
  if (path === "prices/") {
    const paid = query("srcToken");
    const order = {
      chainId: Number(query("network")),
      paid,
      bought: query("destToken"),
      amount: units(query("amount")),
    };
    // Only orders with a fixed amount to sell are priced. For another side this is false, and the
    // same refusal covers both cases.
    const found = query("side") === "SELL" && offer(order, 15n);
    if (!found) return refuse(400, { error: "No routes found with enough liquidity" });
    // The caller sends this object back to get the transaction, which reads the tokens and both
    // amounts from it. `tokenTransferProxy` is the contract to approve, and it is not the one that
    // the transaction calls.
    const priceRoute = {
      network: order.chainId,
      side: "SELL",
      gasCost: "210000",
      tokenTransferProxy: addressOf("paraSwap"),
      srcToken: paid,
      srcDecimals: Number(query("srcDecimals")),
      srcAmount: query("amount"),
      destToken: order.bought,
      destDecimals: Number(query("destDecimals")),
      destAmount: String(found.given),
      srcUSD: found.paidUsd.toFixed(10),
      destUSD: found.givenUsd.toFixed(10),
    };
    return Response.json({ priceRoute });
  }
  const [, id] = /^transactions\/(\d+)$/.exec(path) ?? [];
  if (!id) return new Response("Not found", { status: 404 });
  const { priceRoute, srcAmount, slippage, userAddress } = await request.json();
  // The route was priced for one amount, and its `destAmount` would not fit another.
  if (srcAmount !== priceRoute.srcAmount) return refuse(400, { error: "The rate has changed" });
  const order = {
    chainId: Number(id),
    paid: priceRoute.srcToken,
    bought: priceRoute.destToken,
    amount: units(srcAmount),
  };
  // No new offer is made here: the trade uses the amount from the route as it was priced. The last
  // argument names the contract that draws the tokens.
  const { to, data, value } = trade("augustus", order, units(priceRoute.destAmount), slippage, userAddress, "paraSwap");
  return Response.json({ from: userAddress, to, data, value, chainId: order.chainId });
};

/**
 * Refusals come with HTTP status 200 and a `code` of 1, except for an unknown path. The offer is
 * made before the path is looked at, so a missing route is reported first. Quote and swap each
 * work out their own offer, and the amount inside `routeSummary` is not read again.
 */
const chainge: Part = (query, path) => {
  const chainId = chainBy(ChaingeFinanceChainId, query("fromChain") || query("chain"));
  const amount = units(query("fromAmount"));
  const order: Order = { chainId, paid: query("fromTokenAddress"), bought: query("toTokenAddress"), amount };
  const found = offer(order, 30n);
  if (!found) return Response.json({ code: 1, msg: "No route", data: null });
  if (path === "v1/getAggregateQuote") {
    const routeSummary = JSON.stringify({ outAmount: String(found.given) });
    const data = {
      aggregator: "Kyber",
      outAmount: String(found.given),
      gasFee: "220000",
      priceImpact: "0.3",
      routeSummary,
    };
    return Response.json({ code: 0, data });
  }
  if (path !== "v1/getAggregateSwap") return new Response("Not found", { status: 404 });
  if (!query("routeSummary") || query("aggregator") !== "1inch")
    return Response.json({ code: 1, msg: "Unknown route" });
  const transaction = trade("chainge", order, found.given, Number(query("slippage")), query("recipient"));
  return Response.json({ code: 0, data: transaction });
};

/** A disc with the market's first letter, under whatever name a picture is asked for. */
function logos(_query: Query, path: string) {
  // The sum depends on the path alone, so a name keeps its colour between requests: "a" gives 37 *
  // 97 = 3589, and a hue of 349.
  const hue = [...path].reduce((sum, letter) => sum + 37 * letter.charCodeAt(0), 0) % 360;
  const letter = `<text x="32" y="44" font-size="34" fill="#fff" text-anchor="middle" font-family="sans-serif">`;
  const disc = `<circle cx="32" cy="32" r="32" fill="hsl(${hue} 60% 42%)"/>${letter}${path[0]?.toUpperCase()}</text>`;
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">${disc}</svg>`;
  return new Response(picture, { headers: { "Content-Type": "image/svg+xml" } });
}

/**
 * The keys are the first part of the path under which each market is reached.
 */
const parts: Record<string, Part> = { kyber, zerox, oneinch, paraswap, chainge, logos };

/** The swap markets, each in its own form. Their transactions trade on the sandbox's chains at what they have offered. */
export const swap: Service = (request, path) => {
  const [name = "", ...rest] = path.split("/");
  const asked = new URL(request.url).searchParams;
  const part = parts[name];
  // An unknown name leaves `part` undefined, the optional call gives undefined, and the 404 steps
  // in.
  return part?.((key) => asked.get(key) ?? "", rest.join("/"), request) ?? new Response("Not found", { status: 404 });
};
