import { encodeAbiParameters, encodeFunctionData, type Hex, parseAbi } from "viem";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { AGGREGATION_ROUTER_CONTRACT_ADDRESS, swapMarkets } from "~/chains/catalogue/swapMarkets";
import { dollars } from "./prices";
import { tokensOf } from "./tokens";

const { "0x": zeroX, paraswap } = swapMarkets;

/** The contracts of the swap markets, where the real ones stand. */
const addresses = {
  kyber: "0x6131B5fae19EA4f9D964eAc0408E4408b66337b5",
  oldKyber: AGGREGATION_ROUTER_CONTRACT_ADDRESS,
  zeroX: zeroX.spender,
  zeroXOptimism: zeroX.spenderOn.optimism,
  zeroXFantom: zeroX.spenderOn.fantom,
  oneInchZkSync: swapMarkets["1inch"].spenderOn.zksync,
  paraSwap: paraswap.spender,
  /** The earlier one only holds old allowances. */
  oneInch: "0x111111125421ca6dc452d289314280a0f8842a65",
  /** Draws the tokens through `paraSwap`. */
  augustus: "0xdef171fe48cf0115b1d80b88dc8eab59176fee57",
  chainge: "0x4800000000000000000000000000000000000003",
} as const;
export const routers = Object.values(addresses);
export type Router = keyof typeof addresses;

const COIN = "0xeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeee";
export const isCoin = (token: string) => token.toLowerCase() === COIN;

const abi = parseAbi([
  "struct Order { address srcToken; address dstToken; address[] srcReceivers; uint256[] srcAmounts; address dstReceiver; uint256 amount; uint256 minReturnAmount; uint256 flags; bytes permit; }",
  "function swap(address spender, Order order, bytes given) payable returns (uint256)",
]);

/** What somebody wants to swap. Tokens are addresses, and the amount is in base units. */
export interface Order {
  chainId: number;
  paid: string;
  bought: string;
  amount: bigint;
}

const describe = (chainId: number, address: string) =>
  isCoin(address)
    ? NATIVE_CURRENCY_BY_CHAIN_ID[chainId]
    : tokensOf(chainId).find((token) => token.address.toLowerCase() === address.toLowerCase());

/** Prices as whole numbers, so that all markets agree to the last digit. */
const priceOf = (symbol: string) => BigInt(Math.round((dollars[symbol.toUpperCase()] ?? 0) * 1e8));

/** A market's offer: what the market data's prices say, less `share` hundredths of a percent. Nothing for an unknown token. */
export function offer({ chainId, paid, bought, amount }: Order, share: bigint) {
  const [from, to] = [describe(chainId, paid), describe(chainId, bought)];
  if (!from || !to || !priceOf(from.symbol) || !priceOf(to.symbol) || !amount) return undefined;
  const value = amount * priceOf(from.symbol) * 10n ** BigInt(to.decimals);
  const given = (value * (10_000n - share)) / (priceOf(to.symbol) * 10n ** BigInt(from.decimals) * 10_000n);
  const dollarsOf = (units: bigint, token: typeof from) =>
    (Number(units) / 10 ** token.decimals) * Number(dollars[token.symbol.toUpperCase()]);
  return given ? { given, paidUsd: dollarsOf(amount, from), givenUsd: dollarsOf(given, to) } : undefined;
}

/** The transaction that trades at an offer. `slippage` in hundredths of a percent. */
export function trade(router: Router, order: Order, given: bigint, slippage: number, to: string, spender = router) {
  const least = (given * BigInt(10_000 - slippage)) / 10_000n;
  const data = encodeFunctionData({
    abi,
    args: [
      addresses[spender],
      {
        srcToken: order.paid as Hex,
        dstToken: order.bought as Hex,
        srcReceivers: [],
        srcAmounts: [],
        dstReceiver: to as Hex,
        amount: order.amount,
        minReturnAmount: least,
        flags: 0n,
        permit: "0x",
      },
      encodeAbiParameters([{ type: "uint256" }], [given]),
    ],
  });
  return { to: addresses[router], data, value: isCoin(order.paid) ? String(order.amount) : "0" };
}

export const addressOf = (router: Router) => addresses[router];
