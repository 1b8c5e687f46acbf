import { vi } from "vitest";
import { anyFee, anything } from "~/chains/evm/testWorld";
import type { EvmRequest } from "~/chains/evm/types";
import { endRun } from "~/platform/testing/keyval";
import type { WalletInfo } from "~/store/wallet/state";

/** Sets all clocks of the device ahead, or with a negative number its date back. `vi.useRealTimers()` ends that for the date. */
export function later(minutes: number) {
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + minutes * 60_000 });
  const { now } = performance;
  if (minutes > 0) performance.now = () => now.call(performance) + minutes * 60_000;
}

let kill = () => {};

/**
 * A new run of the app, which finds what the last one has stored, but for the state: that was not written any more.
 * `load` brings the workflow that goes on with its payments.
 */
export async function startApp(info: WalletInfo, load: () => Promise<{ historyWorkflow: () => Generator }>) {
  kill();
  endRun();
  const [{ createTestStore }, { IAppWallet }, { historyWorkflow }, { held }, { cleanAllPendingTransactions }] =
    await Promise.all([
      import("~/store/testStore"),
      import("~/chains/evm/wallet"),
      load(),
      import("./controller"),
      import("~/store/reactiveTransaction/actions"),
    ]);
  const { store } = await createTestStore({ state: { wallet: { info } }, workflows: [historyWorkflow] });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  held.walletApp = wallet;
  await wallet.connectProviderNetwork(info);
  store.dispatch(cleanAllPendingTransactions({ wallet: info.address }));
  kill = () => {
    wallet.providers = {};
    wallet.forgetKeys();
  };
  const statuses = () => {
    const { transactions } = store.getState().reactiveTransaction;
    return Object.values(transactions[info.address]?.["1"] ?? {}).map(({ value, status }) => `${value} ${status}`);
  };
  return {
    wallet,
    statuses,
    pay: (to: string, amount: string) => wallet.sendTransaction(1, to, amount, anyFee(info.address)),
    send: (request: EvmRequest) => wallet.execute(1, request, anything(info.address)),
  };
}
