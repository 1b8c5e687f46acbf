import { useEffect } from "react";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { startSwap } from "./pendingSwaps";
import type { SwapOrder } from "./types";
import { useSwapSending } from "./useSwapSending";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
vi.mock("~/features/pin/useProof", () => ({ useProof: () => ({}) }));
vi.mock("~/features/pin/proofForPayments", () => ({}));

test("the form hears only of the end of swaps on its own chain", async () => {
  const address = `0x${"1".repeat(40)}`;
  const { store } = await createTestStore({ state: { wallet: { info: { address } as WalletInfo } } });
  const heard: number[] = [];
  const listening = vi.fn();
  function Screen() {
    useSwapSending(56, ({ chainId }) => heard.push(chainId));
    useEffect(listening, []);
    return null;
  }
  const close = mount(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  await vi.waitFor(() => expect(listening).toHaveBeenCalled());
  const token = { symbol: "USDT" };
  const order = { wallet: address, from: token, to: token, route: {} };
  // Without a connected wallet they end at once.
  for (const chainId of [1, 56]) await startSwap({ ...order, chainId } as SwapOrder);
  expect(heard).toEqual([56]);
  close();
});
