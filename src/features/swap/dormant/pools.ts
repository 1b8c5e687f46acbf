/*
 * Finds the best trade through an exchange's pools by asking its quoter contract about the
 * possible paths, then encodes the router call for the winner. Paths are packed bytes of tokens
 * and fees, tried directly and through the wrapped coin. The zero address stands for the chain's
 * coin: it is quoted as the wrapped token, paid as the transaction's value and unwrapped again
 * when it is bought.
 */
import { BigNumber } from "bignumber.js";
import type { Hex, PublicClient } from "viem";
import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { loadTools } from "~/chains/evm/loadTools";
import { readDecimal } from "~/core/amounts";
import { AddressZero } from "~/core/evmAddress";
import { pay, record, view } from "~/core/writeAbi";
import { NoRoute } from "../errors";
import { DEFAULT_EXPIRY } from "../slippage";
import type { RawQuote } from "../types";

// Exchanges whose pools a wallet can ask by itself: a contract quotes a path of tokens and fees, and another one trades it.

const abi = [
  view(
    "quoteExactInput",
    ["bytes path", "uint256 amountIn"],
    "uint256 out",
    "uint160[] prices",
    "uint32[] ticks",
    "uint256 gas",
  ),
  pay("exactInput", [
    record("params", "bytes path", "address recipient", "uint256 amountIn", "uint256 amountOutMinimum"),
  ]),
  pay("unwrapWETH9", ["uint256 amountMinimum", "address recipient"]),
  pay("multicall", ["uint256 deadline", "bytes[] data"]),
] as const;

/** Leaves what was bought with the router, which then hands it on as coins. */
const ROUTER_ITSELF = "0x0000000000000000000000000000000000000002";

interface Exchange {
  quoter: string;
  router: string;
  /** Of its pools, in millionths. */
  fees: readonly number[];
}

interface Trade {
  chainId: number;
  from: string;
  to: string;
  amountIn: string;
  userAddress: string;
  /** In percent. */
  slippage: string;
}

/**
 * A fee takes exactly three bytes in a path: 2500 becomes 0009c4. Without the padding all bytes
 * after it would shift.
 */
const feeDigits = (fee: number) => fee.toString(16).padStart(6, "0");

/** Straight from one token to the other, and by way of the wrapped coin. */
function pathsOf(from: string, to: string, middle: string, fees: readonly number[]): Hex[] {
  const [start, end, between] = [from, to, middle].map((address) => address.slice(2).toLowerCase());
  const straight = fees.map((fee): Hex => `0x${start}${feeDigits(fee)}${end}`);
  // With the wrapped coin at one end, the way around would only pass through that same token
  // again.
  if (start === between || end === between) return straight;
  const around = fees.flatMap((first) =>
    fees.map((second): Hex => `0x${start}${feeDigits(first)}${between}${feeDigits(second)}${end}`),
  );
  // Four fees give 4 straight paths and 16 around, 20 in all.
  return [...straight, ...around];
}

/** The best path through an exchange's pools, asked in one request, and the transaction that trades it. */
export async function tradeByPools(client: PublicClient, exchange: Exchange, trade: Trade) {
  const { chainId, from, to, amountIn, userAddress } = trade;
  const wrapped = WRAPPED_NATIVE_BY_CHAIN_ID[chainId]?.address;
  if (!wrapped) throw new NoRoute();
  const tokenOf = (address: string) => (address === AddressZero ? wrapped : address);
  const paths = pathsOf(tokenOf(from), tokenOf(to), wrapped, exchange.fees);
  // A batch size of 0 keeps viem from splitting the calls. A path without a usable pool fails
  // alone and does not reject the others.
  const quotes = await client.multicall({
    batchSize: 0,
    contracts: paths.map((path) => ({
      address: exchange.quoter as Hex,
      abi,
      functionName: "quoteExactInput",
      args: [path, BigInt(amountIn)],
    })),
  });
  const offers = quotes.flatMap(({ status, result }, at) => {
    // A failed quote becomes an empty list, so `out` falls back to zero and the path is dropped.
    const [out = 0n, , , gas = 0n] = (status === "success" ? result : []) as bigint[];
    return out ? [{ path: paths[at], out, gas }] : [];
  });
  // Highest output first; gas is not weighed. The comparison avoids subtracting, since a sort
  // needs a number and not a bigint. On a tie the earlier path stays ahead, so a straight one
  // wins.
  const [best] = offers.sort((a, b) => Number(b.out > a.out) - Number(b.out < a.out));
  if (!best) throw new NoRoute();

  const { callOf } = await loadTools();
  const encode = (functionName: string, ...args: unknown[]) =>
    callOf(userAddress, { call: { abi, functionName, args } }).data;
  // Percent to hundredths of a percent, rounded up: 0.5 gives 50, and 0.505 gives 51.
  const points = BigInt(readDecimal(trade.slippage)?.times(100).toFixed(0, BigNumber.ROUND_UP) ?? 0);
  // With 50 points, 1000000 quoted units allow no less than 995000.
  const least = (best.out * (10_000n - points)) / 10_000n;
  const isForCoins = to === AddressZero;
  const order = {
    path: best.path,
    recipient: isForCoins ? ROUTER_ITSELF : userAddress,
    amountIn: BigInt(amountIn),
    amountOutMinimum: least,
  };
  // For coins the router first keeps the wrapped tokens, then unwraps them for the user. Both
  // steps share one multicall, so nothing stays behind between two transactions.
  const steps = [encode("exactInput", order), ...(isForCoins ? [encode("unwrapWETH9", least, userAddress)] : [])];
  // The contract compares seconds, while the expiry is in minutes.
  const deadline = BigInt(Math.floor(Date.now() / 1000) + DEFAULT_EXPIRY * 60);
  const rawQuote: RawQuote = {
    from: userAddress,
    to: exchange.router,
    data: encode("multicall", deadline, steps),
    value: from === AddressZero ? amountIn : "0",
  };
  return { amountReturned: String(best.out), amountIn, estimatedGas: best.gas, rawQuote };
}
