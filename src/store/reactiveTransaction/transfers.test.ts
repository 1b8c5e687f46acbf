/*
 * Plays lists of actions through the reactive transaction reducer and checks the result mostly
 * through the selectors, as a screen would read it. Small helpers build transfers, actions and a
 * root state with just the two branches that the selectors read. Many tests feed the state of one
 * play into the next as its starting point, so their steps depend on order. Covered are the way
 * from pending to settled, paging, refused failures, late answers and stored forms.
 */
import { describe, expect, test } from "vitest";
import { getCheckSumAddress } from "~/core/evmAddress";
import { play } from "../testReducer";
import type { RootState } from "../types";
import {
  addPendingTransactionAction,
  fetchTransactions,
  fetchTransactionsFailed,
  fetchTransactionsSuccess,
  removePendingTransaction,
  resetStateQuery,
  updatePendingTransaction,
} from "./actions";
import { reactiveTransactionReducer } from "./reducer";
import {
  reactivePendingTransactionIdsByKey,
  reactiveTransactionSelector,
  vynReactiveTransactionSelector,
} from "./selectors";
import type { ReactiveTransactionState, TrackedTransaction } from "./state";

/**
 * In lower case on purpose: a test below looks the same token up by its checksummed form.
 */
const usdt = "0x55d398326f99059ff775485246999027b3197955";
const bnb = { wallet: "0xMe", chainId: 56 };

/**
 * Pending with fee "0" unless told otherwise, so a test names just the fields that matter to it.
 */
const transfer = (id: string, more: Partial<TrackedTransaction> = {}): TrackedTransaction => ({
  id,
  from: "0xMe",
  to: "0xFriend",
  value: "1",
  fee: "0",
  hashes: [id],
  createdTime: 5,
  blockTime: 5,
  chainId: 56,
  status: "pending",
  ...more,
});

/**
 * The scope alone decides the list; the record inside says chain 56 whatever the scope is.
 */
const send = (id: string, scope: typeof bnb & { tokenAddress?: string } = bnb) =>
  addPendingTransactionAction(scope, { transaction: transfer(id) });

/**
 * Without ids this is the empty page at the end of a history: canLoadMore becomes false.
 */
const page = (isFirstFetch: boolean, ...ids: string[]) =>
  fetchTransactionsSuccess(bnb, {
    transactions: ids.map((id) => transfer(id, { status: "successful", fee: "0.1" })),
    isFirstFetch,
    canLoadMore: ids.length > 0,
  });

/**
 * The transfers here carry no network, so the selector takes them as belonging to the current one,
 * whatever its name.
 */
const stateOf = (reactiveTransaction: ReactiveTransactionState) =>
  ({ reactiveTransaction, config: { network: "mainet" } }) as RootState;
/**
 * Shortens each transfer to "id status", which lets one comparison check order and outcome
 * together.
 */
const list = (state: ReactiveTransactionState, chainId = 56, tokenAddress?: string, wallet = "0xMe") =>
  reactiveTransactionSelector(stateOf(state), wallet, chainId, tokenAddress).map(({ id, status }) => `${id} ${status}`);

describe("a transfer", () => {
  test("is pending, then settled; what the outcome does not say stays", () => {
    // Sending a again moves it to the front instead of listing it twice: [a], then [b, a], then
    // [a, b].
    const sent = play(reactiveTransactionReducer, [send("a"), send("b"), send("a")]);
    expect(list(sent)).toEqual(["a pending", "b pending"]);

    const settled = play(
      reactiveTransactionReducer,
      [
        updatePendingTransaction(bnb, { id: "b", status: "failed", blockTime: 9, fee: "0.2" }),
        updatePendingTransaction(bnb, { id: "a", status: "successful", blockTime: 0, fee: "" }),
        updatePendingTransaction(bnb, { id: "nobody's", status: "failed" }),
      ],
      sent,
    );
    // b was settled first and a after it, each put in front, hence a before b. The unknown id left
    // no trace.
    expect(list(settled)).toEqual(["a successful", "b failed"]);
    // a was given blockTime 0 and an empty fee, so its 5 and "0" stay; b takes over both new
    // values.
    expect(settled.transactions["0xMe"]?.["56"]).toMatchObject({
      a: { blockTime: 5, fee: "0" },
      b: { blockTime: 9, fee: "0.2" },
    });
  });

  test("is found under the chain's coin or the token, however the address is written", () => {
    const state = play(reactiveTransactionReducer, [
      send("coin"),
      send("token", { ...bnb, tokenAddress: usdt }),
      send("empty", { ...bnb, tokenAddress: "" }),
    ]);
    // An empty token address leads to the same list as none at all, and the later transfer stands
    // first.
    expect(list(state)).toEqual(["empty pending", "coin pending"]);
    expect(list(state, 56, getCheckSumAddress(usdt))).toEqual(["token pending"]);
    expect(list(state, 56, usdt)).toEqual(["token pending"]);
    // Without a wallet the selector gives an empty list instead of looking one up.
    expect(list(state, 56, undefined, "")).toEqual([]);
  });

  test("disappears when the chain's own history shows it instead", () => {
    const state = play(reactiveTransactionReducer, [send("a"), send("b"), removePendingTransaction(bnb, { id: "a" })]);
    expect(list(state)).toEqual(["b pending"]);
    expect(reactivePendingTransactionIdsByKey("0xMe")(stateOf(state))).toEqual([{ key: "56", ids: ["b"] }]);
    // The list's entry is now an empty array, which the selector must leave out: there is nothing
    // to resume.
    const empty = play(reactiveTransactionReducer, [removePendingTransaction(bnb, { id: "b" })], state);
    expect(reactivePendingTransactionIdsByKey("0xMe")(stateOf(empty))).toEqual([]);
    expect(reactivePendingTransactionIdsByKey("")(stateOf(state))).toEqual([]);
  });
});

test("loaded pages settle what they list, append at the end and come first when refreshed", () => {
  // b is on both pages, as happens when new entries shift a history between two requests; it keeps
  // its first place.
  const loaded = play(reactiveTransactionReducer, [send("new"), page(true, "c", "b"), page(false, "b", "a")]);
  expect(list(loaded)).toEqual(["new pending", "c successful", "b successful", "a successful"]);
  // new leaves the pending list because the page has it as successful. The page's [new, c] goes
  // before the stored [c, b, a], and the second c drops out.
  const refreshed = play(reactiveTransactionReducer, [page(true, "new", "c")], loaded);
  expect(list(refreshed)).toEqual(["new successful", "c successful", "b successful", "a successful"]);
});

test("an explorer's word alone makes no payment fail, pending or successful", () => {
  // Three cases of a reported failure: mine is pending, done is already successful, old is unknown
  // here. Just the last is believed.
  const transactions = ["mine", "done", "old"].map((id) => transfer(id, { status: "failed" }));
  const failures = fetchTransactionsSuccess(bnb, { transactions, isFirstFetch: true, canLoadMore: false });
  const done = updatePendingTransaction(bnb, { id: "done", status: "successful" });
  const state = play(reactiveTransactionReducer, [send("mine"), send("done"), done, failures]);
  // Sorted, since this test is about outcomes and not about order.
  expect(list(state).toSorted()).toEqual(["done successful", "mine pending", "old failed"]);
});

test("paging remembers the failed page until one arrives, or a new list begins", () => {
  const query = { page: 3, offset: 10, sort: "desc", address: "0xMe", chainId: 56 } as const;
  // This failure names no list, so it counts for the one asked for last.
  const failed = play(reactiveTransactionReducer, [fetchTransactions(query), fetchTransactionsFailed({ errorAt: 3 })]);
  expect(failed.stateQuery).toEqual({ errorAt: 3, loading: false, canLoadMore: true });
  // The page's scope matches the list asked for, so it clears errorAt; being empty, it also ends
  // the paging.
  const answered = play(reactiveTransactionReducer, [page(false)], failed);
  expect(answered.stateQuery).toEqual({ errorAt: null, loading: false, canLoadMore: false });
  const reset = play(reactiveTransactionReducer, [resetStateQuery()], failed);
  expect(reset.stateQuery).toEqual({ errorAt: null, loading: false, canLoadMore: true });

  // Answers about the list that was on the screen before.
  const late = [page(false), fetchTransactionsFailed({ errorAt: 1, list: bnb })];
  // Chain 1 is asked for now, so both answers about chain 56 must leave loading true and errorAt
  // null.
  const next = play(reactiveTransactionReducer, [fetchTransactions({ ...query, chainId: 1 }), ...late], reset);
  expect(next.stateQuery).toEqual({ errorAt: null, loading: true, canLoadMore: true });
});

test("big integers of a decoded call become text before they are stored", () => {
  const extraInfo = { method: "approve", args: [usdt, 2n ** 256n - 1n, { at: [1n] }] };
  const state = play(reactiveTransactionReducer, [
    fetchTransactionsSuccess(bnb, {
      transactions: [transfer("a", { extraInfo })],
      isFirstFetch: true,
      canLoadMore: true,
    }),
  ]);
  // JSON.stringify throws on a bigint, so one left at any depth fails here; the comparison then
  // shows that nothing is lost on the way through storage.
  expect(JSON.parse(JSON.stringify(state))).toEqual(state);
  expect(state.transactions["0xMe"]?.["56"]?.a?.extraInfo?.args).toEqual([
    usdt,
    (2n ** 256n - 1n).toString(),
    { at: ["1"] },
  ]);
});

test("another family's screen gets its own form", () => {
  const scope = { wallet: "0xMe", chainId: 0 };
  const state = play(reactiveTransactionReducer, [
    addPendingTransactionAction(scope, { transaction: transfer("0x1") }),
  ]);
  // Without contractInfo the type is "native", and the hash is the first of the transfer's hashes.
  expect(vynReactiveTransactionSelector(stateOf(state), "0xMe", 0)).toMatchObject([
    { type: "native", createdAt: { blockTime: 5 }, extrinsicHash: "0x1", status: "pending" },
  ]);
});
