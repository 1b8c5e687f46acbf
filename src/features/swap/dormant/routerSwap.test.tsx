/*
 * Runs the older swap hooks against a test chain, from the user's form to the balances afterwards.
 * One test wraps and unwraps a coin; the other takes a route through approval and swap. Hooks live
 * in a screen that draws nothing, and since their results arrive over time, the tests wait for a
 * state before they act. Balances are read from the chain itself, so a hash alone does not count
 * as success.
 */
import type { Hex } from "viem";
import { afterAll, expect, test, vi } from "vitest";
import { NATIVE_CURRENCY_BY_CHAIN_ID, WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { AGGREGATION_ROUTER_CONTRACT_ADDRESS } from "~/chains/catalogue/swapMarkets";
import type { CurrencyInfo } from "~/chains/catalogue/types";
import { abiERC20 } from "~/core/abis";
import { mount } from "~/platform/testing/mount";
import { openWallet } from "~/wallet/testWallet";
import type { SwapFormState } from "./routerForm";
import { useAllowance } from "./useAllowance";
import { SwapDerivedState, useSwapDerived } from "./useRouterRoute";
import { type BuildRouterCall, SwapState, useSwap } from "./useRouterSwap";
import { useWrapUnwrapNative, WrapType } from "./wrapping";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
// Agrees to every fee, as no one is there to answer.
vi.mock("~/features/fees/FeeQuestion", () => ({ askAboutFee: async () => "yes" }));

/**
 * Hoisted code runs before the imports above are evaluated, so the test chain is up before the
 * modules under test load.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);

const coin = NATIVE_CURRENCY_BY_CHAIN_ID[1] as CurrencyInfo;
const wrapped = WRAPPED_NATIVE_BY_CHAIN_ID[1] as CurrencyInfo;
/**
 * Takes the chain from the coin and overrides what differs. The six decimals matter: 320 tokens
 * are 320000000 units.
 */
const usdt = { ...coin, address: "0xdAC17F958D2ee523a2206206994597C13D831ec7", symbol: "USDT", decimals: 6 };

async function startSwapping() {
  const { info, wallet } = await openWallet(world);
  const client = await wallet.providers[1]?.client();
  const address = info.address as Hex;
  return {
    holds: (token: string) =>
      client?.readContract({ address: token as Hex, abi: abiERC20, functionName: "balanceOf", args: [address] }),
  };
}

/** A screen that uses a hook and draws nothing. */
function open<Value>(useValue: () => Value) {
  // Each draw replaces `value`. Read it through `screen` every time, because a copy kept in a
  // variable goes stale.
  const screen = {} as { value: Value; close: () => void };
  function Screen() {
    screen.value = useValue();
    return null;
  }
  screen.close = mount(<Screen />);
  return screen;
}

const eventually = (check: () => void) => vi.waitFor(check, { interval: 50 });

test("a coin is wrapped and unwrapped to the last digit", async () => {
  const { holds } = await startSwapping();
  // Eighteen digits after the point, the last one set. A JavaScript number would round this to 1
  // and lose the final unit.
  const amount = "1.000000000000000001";
  const act = async (form: SwapFormState, type: WrapType) => {
    const screen = open(() => useWrapUnwrapNative(1, form));
    await eventually(() => expect(screen.value.estimatedGas).toBeGreaterThan(20_000n));
    expect(screen.value.wrapType).toBe(type);
    const hash = await screen.value.callback();
    screen.close();
    return hash;
  };
  // A transaction hash is 0x and 64 digits, hence 66 characters.
  expect(await act({ from: coin, to: wrapped, inAmount: amount }, WrapType.WRAP)).toHaveLength(66);
  expect(await holds(wrapped.address)).toBe(10n ** 18n + 1n);
  // Spends exactly what the first step has wrapped, so the order of the two matters.
  expect(await act({ from: wrapped, to: coin, inAmount: amount }, WrapType.UNWRAP)).toHaveLength(66);
  expect(await holds(wrapped.address)).toBe(0n);

  // Nineteen digits are one more than the coin has. The callback answers with an empty text
  // instead of a hash.
  const tooFine = open(() => useWrapUnwrapNative(1, { from: coin, to: wrapped, inAmount: "0.0000000000000000001" }));
  await eventually(() => expect(tooFine.value).toBeDefined());
  expect(await tooFine.value.callback()).toBe("");
  tooFine.close();
});

test("a route becomes a swap through the router, once that may draw the token", async () => {
  const { holds } = await startSwapping();
  const form: SwapFormState = { from: usdt, to: wrapped, inAmount: "320", slippage: 0.5, expiry: 20 };
  // Stands in for the service that builds the router's call. Amount, recipient and minimum are
  // passed through from the hook, so the balances at the end test the hook's numbers.
  const build: BuildRouterCall = async ({ currencyInAddress, amountIn, currencyOutAddress, tradeConfig }) => [
    AGGREGATION_ROUTER_CONTRACT_ADDRESS,
    {
      srcToken: currencyInAddress,
      dstToken: currencyOutAddress,
      srcReceivers: [],
      srcAmounts: [],
      dstReceiver: tradeConfig.recipient,
      amount: amountIn,
      minReturnAmount: tradeConfig.minAmountOut,
      flags: 0,
      permit: "0x",
    },
    "0x",
  ];
  const screen = open(() => {
    const { swapDerived, state } = useSwapDerived(1, WrapType.NOT_APPLICABLE, form, false, 10n ** 18n);
    // The same 320 tokens as in the form, in base units; the two have to be changed together.
    const allowance = useAllowance(1, "320000000", AGGREGATION_ROUTER_CONTRACT_ADDRESS, usdt.address);
    return { swapDerived, state, allowance, swap: useSwap(1, form, swapDerived, build) };
  });
  await eventually(() => {
    expect([screen.value.state, screen.value.swap.state]).toEqual([SwapDerivedState.VALID, SwapState.VALID]);
    expect(screen.value.allowance.shouldApprove).toBe(true);
  });
  const { outAmount, minimumReceived, price } = screen.value.swapDerived ?? {};
  // The minimum is the output divided by 1.005, not the output less 0.5 percent: 99950000000000000
  // / 1.005 gives 99452736318407960 once the fraction is cut. The price is 0.09995 / 320.
  expect([outAmount, minimumReceived, price]).toEqual(["99950000000000000", "99452736318407960", "0.00031234375"]);

  // The swap state is already valid, yet without the approval the callback sends nothing and
  // returns an empty text. Only after the allowance has been seen to change does the same callback
  // yield a hash.
  expect(await screen.value.swap.callback()).toBe("");
  expect(await screen.value.allowance.callback()).toHaveLength(66);
  await eventually(() => expect(screen.value.allowance.shouldApprove).toBe(false));
  expect(await screen.value.swap.callback()).toHaveLength(66);
  // The 680 tokens left mean that the wallet began with 1000. What arrives is exactly the minimum,
  // not the quoted output.
  expect([await holds(usdt.address), await holds(wrapped.address)]).toEqual([
    680_000_000n,
    BigInt(minimumReceived ?? 0),
  ]);
  screen.close();
});
