/*
 * Reads payments on the VYN chain from the gateway, either as pages of history or in search of one
 * hash. Both ways go through `readEntries`, which sees to the login before it asks and throws on a
 * failed answer, so that an outage never looks like an empty history.
 */
import { formatBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import { logIn } from "~/keys/login";
import type { Outcome } from "~/payments/types";
import { fetchTransactionVYNChainApi, type VYNEntry } from "~/services/gatewayApi";
import { readState, staticDispatch } from "~/store/access";
import { fetchTokenVYNScanSuccess } from "~/store/auth/actions";
import { tokenVYNByAddressSelector } from "~/store/auth/selectors";
import type { HistoryPage, HistoryQuery } from "~/store/reactiveTransaction/paging";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { WalletInfo } from "~/store/wallet/state";
import { readPage } from "../substrate/pages";

/** The gateway needs the wallet's login, which may still be in progress. */
async function mustBeLoggedIn(wallet: WalletInfo) {
  if (tokenVYNByAddressSelector(wallet.address)(readState())) return;
  const token = await logIn(wallet);
  // Without a token the request still goes out, and a refusal then surfaces as the error of
  // `readEntries`.
  if (token) staticDispatch(fetchTokenVYNScanSuccess(token, wallet.address));
}

async function readEntries(wallet: WalletInfo, page: number, size: number): Promise<VYNEntry[]> {
  await mustBeLoggedIn(wallet);
  const { ok, status, data } = await fetchTransactionVYNChainApi({ page, size, sort_fields: "-createdAt.blockTime" });
  if (!ok || !Array.isArray(data?.data)) throw new Error(`The gateway does not tell: ${status}`);
  return data.data;
}

/**
 * `balance` is in base units: with 3 decimals, "1500" is 1.5 coins. An entry without a receiver or
 * balance gets "" or "0".
 */
const readEntry = (decimals: number, { extrinsicHash, from, to = "", balance = "0", createdAt }: VYNEntry) =>
  ({
    id: extrinsicHash,
    hashes: [extrinsicHash],
    from,
    to,
    value: formatBigNumber(balance, decimals),
    fee: "0",
    createdTime: createdAt.blockTime,
    blockTime: createdAt.blockTime,
    chainId: NonEVMChainId.VYC,
    status: "successful",
  }) satisfies TrackedTransaction;

/** A page of the connected wallet's history, newest first. Throws when the gateway does not answer. */
export async function readHistory(wallet: WalletInfo, decimals: number, query: HistoryQuery): Promise<HistoryPage> {
  // The gateway counts pages from 1, as `lookUp` does, hence `part + 1`.
  const entries = await readPage(query, (part, size) => readEntries(wallet, part + 1, size));
  return { transactions: entries.map((entry) => readEntry(decimals, entry)), found: entries.length };
}

/** The gateway cannot look up a hash: search so many of the newest payments, which are all successful. */
const PAGES = 5;

/**
 * Undefined means not among the newest 500 (5 pages of 100), so an older payment gives it too. The
 * hash must match exactly, including case.
 */
export async function lookUp(wallet: WalletInfo, hash: string): Promise<Outcome | undefined> {
  for (let page = 1; page <= PAGES; page++) {
    const entries = await readEntries(wallet, page, 100);
    const found = entries.find(({ extrinsicHash }) => extrinsicHash === hash);
    if (found) return { status: "successful", blockTime: found.createdAt.blockTime };
    // With 130 payments, page 3 is the first empty one and ends the search.
    if (!entries.length) return undefined;
  }
}
