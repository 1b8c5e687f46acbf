/*
 * Runs the workflow in a test store under fake timers, first without the service and then with one
 * that answers at once.
 */
import { expect, test, vi } from "vitest";
import { held } from "~/wallet/controller";
import { createTestStore } from "../../testStore";
import { fetchTransactions } from "./actions";
import { evmCrosschainSagas } from "./workflow";

test("a long list of transfers between chains grows page by page, and without their service nothing happens", async () => {
  vi.useFakeTimers();
  const { store, actions } = await createTestStore({ workflows: [evmCrosschainSagas] });
  store.dispatch(fetchTransactions());
  // The request itself is the one action recorded: without a service not even the loading signal
  // follows.
  expect(actions).toHaveLength(1);

  const rows = (count: number) => Array.from({ length: count }, (_, id) => ({ id }));
  const answers = { getActiveTransactions: async () => rows(2), getHistoricalTransactions: async () => rows(4) };
  held.crosschain = { isReady: true, ...answers };
  store.dispatch(fetchTransactions());
  const seen: [number, boolean][] = [];
  for (let step = 0; step < 3; step++) {
    // The first step advances by nothing, which lets the answers' promises settle; the later ones
    // each pass one pause.
    await vi.advanceTimersByTimeAsync(step ? 5000 : 0);
    const { combinedTransactions, loading } = store.getState().evmCrosschain;
    seen.push([combinedTransactions.length, loading]);
  }
  expect(seen).toEqual([
    [5, true],
    [6, true],
    [6, false],
  ]);
  // This object is shared by the module, so the service is taken out again.
  held.crosschain = undefined;
  vi.useRealTimers();
});
