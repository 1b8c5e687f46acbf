/*
 * Reads the approvals and the connected sites of the main wallet out of the state. Both are looked
 * up by that wallet's address, so they change with the main wallet. The sites are joined from
 * WalletConnect's records and the built-in browser's, with the browsing history supplying titles
 * and icons for the latter.
 */
import { createAppSelector, createFieldSelector } from "../createAppSelector";
import { trustedApplicationSelector } from "../settingAccount/selectors";
import type { RootState } from "../types";
import type { AllowanceRecord } from "./state";

const mainAddress = (state: RootState) => state.wallet.info?.address ?? "";
/**
 * One shared array, so that a wallet without approvals gets the same reference each time and its
 * readers see no change.
 */
const none: AllowanceRecord[] = [];

export const isFetchingAllowancesSelector = createFieldSelector((state) => state.revoke.fetchAllowancesLoading);
export const failedAllowancesSelector = createFieldSelector((state) => Boolean(state.revoke.hasFailed));

/** The main wallet's approvals. */
export const allowancesSelector = createFieldSelector((state) => state.revoke.allowances[mainAddress(state)] ?? none);

/** A site that knows the wallet, through WalletConnect, the wallet's own browser, or both. */
export interface ConnectedApp {
  host: string;
  name: string;
  icons: string[];
}

/**
 * `new URL` throws on a malformed address, and one such history entry would break the whole list.
 */
const hostOf = (url: string) => (URL.canParse(url) ? new URL(url).hostname : "");

/** The sites that the main wallet is connected to, each once. */
export const connectedAppsSelector = createAppSelector(
  [
    (state: RootState) => trustedApplicationSelector(state, mainAddress(state)),
    (state: RootState) => state.browser.trusted_dapp[mainAddress(state)],
    (state: RootState) => state.browser.history,
  ],
  (trusted, pages = [], history): ConnectedApp[] => {
    const outside = trusted.map(({ metadata: { hostname, name, icons } }) => ({ host: hostname, name, icons }));
    // A site known both ways keeps its WalletConnect entry: with a.org outside and a.org and b.org
    // inside, only b.org is added here.
    const inside = pages
      .filter((host) => !outside.some((app) => app.host === host))
      .map((host) => {
        // A host that is no longer in the history is still listed, with an empty name and no
        // icons.
        const { title = "", icon, logo } = history.findLast(({ url }) => hostOf(url) === host) ?? {};
        return { host, name: title, icons: [icon, logo].filter((uri) => uri !== undefined) };
      });
    return [...outside, ...inside];
  },
);
