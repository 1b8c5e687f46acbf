/*
 * Plays pages of history through the reducer and checks the order of the hashes, the separation of
 * chain and token entries, and the paging state.
 */
import { expect, test } from "vitest";
import { BASE_QUERY } from "../../reactiveTransaction/paging";
import { play } from "../../testReducer";
import {
  fetchTransactionChain,
  fetchTransactionChainFail,
  fetchTransactionChainSuccess,
  fetchTransactionContractSuccess,
} from "./actions";
import { transactionReducer } from "./reducer";

const query = (page: number) => ({ ...BASE_QUERY, address: "0xMe", chainId: 56, page });
const detail = (...hashs: string[]) => Object.fromEntries(hashs.map((hash) => [hash, { hash, gasFee: "0" }]));
/**
 * A page without hashes says that no more can be loaded, as the workflow does.
 */
const page = (number: number, ...hashs: string[]) =>
  fetchTransactionChainSuccess("0xMe", 56, hashs, detail(...hashs), {
    ...query(number),
    canLoadMore: hashs.length > 0,
  });

test("pages of a chain and of a token are kept apart, a refresh comes first, nothing twice", () => {
  const state = play(transactionReducer, [
    page(1, "c", "b"),
    page(2, "b", "a"),
    fetchTransactionContractSuccess("0xMe", "0xToken", ["t"], detail("t"), query(1)),
    page(1, "d", "c"),
  ]);
  // Pages 1 and 2 give c, b, a, with the shared "b" kept once. The later page 1 goes in front, and
  // its "c" absorbs the older one: d, c, b, a.
  expect(state.indexing).toEqual({ "0xMe": { 56: ["d", "c", "b", "a"], "0xToken": ["t"] } });
  expect([Object.keys(state.detailTransaction).sort().join(""), Object.keys(state.detailTokenTransaction)]).toEqual([
    "abcd",
    ["t"],
  ]);
});

test("a failed page is remembered until that page succeeds, and an empty one ends the list", () => {
  const failed = play(transactionReducer, [
    fetchTransactionChain(query(3)),
    fetchTransactionChainFail(query(3)),
    page(2, "a"),
  ]);
  // Page 2 succeeds after page 3 has failed, so the error stays at 3.
  expect(failed.stateQuery).toEqual({ loading: false, canLoadMore: true, pageError: 3 });
  // Page 3 now succeeds and clears the error; toEqual disregards the key left undefined.
  expect(play(transactionReducer, [page(3)], failed).stateQuery).toEqual({ loading: false, canLoadMore: false });
});
