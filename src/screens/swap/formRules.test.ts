import { expect, test } from "vitest";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { judgeSlippage, roundSlippage } from "~/features/swap/slippage";
import { choosePair, findSwapFault, firstChain, largestSwap, payWith, receive } from "./formRules";

const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
const token = (address: string, decimals = 18, chainId = 1): TokenListToken => ({
  address,
  decimals,
  chainId,
  symbol: address,
  name: address,
});
const coin = (chainId: number) => NATIVE_CURRENCY_BY_CHAIN_ID[chainId] as TokenListToken;
const [a, b, c] = [token("0xaA"), token("0xBb"), token("0xCc")];
const listed = [coin(1), a, token(USDT, 6)];

test.each([
  [undefined, 56],
  [{ chainId: 1 }, 1],
  [{ chainId: -2, address: "Es9v" }, 56],
])("whoever comes from %o begins on chain %i", (opened, chainId) => {
  expect(firstChain(opened)).toBe(chainId);
});

test.each<[string, number, TokenListToken[], { chainId: number; address?: string } | undefined, string[]]>([
  ["the chain's usual pair", 1, listed, undefined, ["eth", USDT]],
  ["the first two where there is none", 8453, [coin(8453), b], undefined, [coin(8453).address, "0xBb"]],
  ["the asset and the usual dollar", 1, listed, { chainId: 1, address: "0xAA" }, ["0xaA", USDT]],
  ["the dollar itself and the first other token", 1, listed, { chainId: 1, address: USDT }, [USDT, "eth"]],
  ["the coin", 1, listed, { chainId: 1, address: "" }, ["eth", USDT]],
  ["the usual pair for an asset that no list has", 1, listed, { chainId: 1, address: "0xee" }, ["eth", USDT]],
  ["the usual pair for another chain's asset", 1, listed, { chainId: 56 }, ["eth", USDT]],
])("a chain begins with %s", (_, chainId, tokens, opened, [from, to]) => {
  const pair = choosePair(chainId, tokens, opened);
  expect([pair.from?.address.toLowerCase(), pair.to?.address.toLowerCase()]).toEqual([
    from?.toLowerCase(),
    to?.toLowerCase(),
  ]);
});

test("one token is never on both sides", () => {
  const pair = { from: a, to: b };
  expect(payWith(pair, c)).toEqual({ from: c, to: b });
  expect(payWith(pair, { ...b, address: "0xBB" })).toMatchObject({ to: a });
  expect(receive(pair, c)).toEqual({ from: a, to: c });
  expect(receive(pair, a)).toEqual({ from: b, to: a });
});

const reserve = 10n ** 15n;
const whole = 10n ** 18n;
const coins = { token: coin(1), coins: whole, reserve };
const tokens = { token: token(USDT, 6), balance: 5_000_000n, coins: whole, reserve };

test.each([
  ["0.999", coins, undefined],
  ["0.999000000000000001", coins, "funds"],
  ["", { ...coins, coins: reserve }, "noGas"],
  ["5", tokens, undefined],
  ["5.000001", tokens, "funds"],
  ["1.0000001", tokens, "decimals"],
  ["1", { ...tokens, coins: 0n }, "noGas"],
  ["1", { ...tokens, balance: undefined, coins: undefined }, undefined],
])("paying %j, case %#", (amount, funds, fault) => {
  expect(findSwapFault(amount, funds)).toBe(fault);
});

test("Max is a token's whole balance, and the coin's without the reserve", () => {
  expect(largestSwap({ ...tokens, token: a, balance: 123_456_789_012_345_678_901n })).toBe("123.456789012345678901");
  expect(largestSwap(coins)).toBe("0.999");
  expect(largestSwap({ ...coins, coins: 5n })).toBe("0");
});

test.each<[string, ReturnType<typeof judgeSlippage>, number?]>([
  ["", undefined, undefined],
  ["0", "invalid", 0],
  ["0.009", "invalid", 0],
  ["0.01", "low", 0.01],
  ["0.125", "low", 0.12],
  ["0.57", undefined, 0.57],
  ["1.", undefined, 1],
  ["7", "high", 7],
  ["50", "invalid", 50],
])("a slippage of %j is %s", (typed, verdict, saved) => {
  expect(judgeSlippage(typed)).toBe(verdict);
  expect(roundSlippage(typed)).toBe(saved);
});
