/*
 * Checks the account selectors against a real store: what a wallet without an entry gets, that
 * wallets do not mix, and that selectors are reused.
 */
import { expect, test } from "vitest";
import { createTestStore } from "../testStore";
import { revokeAllTrustedApplications, switchTransactionAuth, trustApplication } from "./actions";
import { transactionAuthSelector, trustedApplicationSelector } from "./selectors";
import type { TrustedApplication } from "./state";

const dapp = (hostname: string): TrustedApplication => ({
  metadata: { hostname, name: hostname, description: "", icons: [] },
  accounts: [],
  trustedTimestamp: 1,
});

test("a wallet confirms its sends until its owner says otherwise", async () => {
  const { store } = await createTestStore({});
  store.dispatch(switchTransactionAuth("0xA", false));
  const asks = (address: string) => transactionAuthSelector(address)(store.getState());
  // Only 0xA has switched the question off. 0xB has no entry and "" names no wallet, so both fall
  // back to asking.
  expect(["0xA", "0xB", ""].map(asks)).toEqual([false, true, true]);
  // Two calls with one address must give the very same selector, or its memoized result would be
  // lost on each call.
  expect(transactionAuthSelector("0xA")).toBe(transactionAuthSelector("0xA"));
  store.dispatch(switchTransactionAuth("0xA", true));
  expect(asks("0xA")).toBe(true);
});

test("each wallet has its own trusted dapps, in the order of trust", async () => {
  const { store } = await createTestStore({});
  const trusted = (address: string) =>
    trustedApplicationSelector(store.getState(), address).map(({ metadata }) => metadata.hostname);
  // Trusting z.app before a.app tells the order of trust apart from an alphabetical one.
  for (const hostname of ["z.app", "a.app"]) store.dispatch(trustApplication("0xA", dapp(hostname)));
  store.dispatch(trustApplication("0xB", dapp("b.app")));
  expect(["0xA", "0xB", "0xC", ""].map(trusted)).toEqual([["z.app", "a.app"], ["b.app"], [], []]);
  store.dispatch(revokeAllTrustedApplications("0xA"));
  expect(["0xA", "0xB"].map(trusted)).toEqual([[], ["b.app"]]);
});
