import { lruMemoize } from "reselect";
import { createAppSelector, createFieldSelector } from "../createAppSelector";
import type { RootState } from "../types";

export const settingAccountSelector = createFieldSelector((state) => state.settingAccount);

/** The dapps that a wallet trusts, in the order in which it came to trust them. */
export const trustedApplicationSelector = createAppSelector(
  [(state: RootState, address: string) => (address ? state.settingAccount?.trustedApplications?.[address] : undefined)],
  (applications) => Object.values(applications ?? {}),
);

/**
 * Must this wallet's sends be confirmed? Yes, unless its owner has switched that off. Called with an address, it
 * gives the selector for that wallet, the same one each time.
 */
export const transactionAuthSelector = lruMemoize(
  (address: string) =>
    createFieldSelector((state) => !address || (state.settingAccount.transactionAuth?.[address] ?? true)),
  { maxSize: 10 },
);

// Agreed names that nothing in the app calls

export const trustedApplicationMapSelector = createFieldSelector(
  (state) => state.settingAccount.trustedApplications ?? {},
);
