/*
 * Files transfers by wallet and by chain or token in three maps: records by id, pending ids and
 * settled ids. An action on one list opens it with openList, works out the new records and ids and
 * hands them to close, which returns the next state. An id leaves the pending list once an outcome
 * or a loaded page settles it. One stateQuery serves all lists: a fetch notes in askedList whose
 * answer is awaited, and answers are compared with that.
 */
import { SET_NETWORK_IN_APP, type setNetworkAction } from "../config/actions";
import {
  ADD_PENDING_REACTIVE_TRANSACTIONS,
  FETCH_REACTIVE_TRANSACTIONS,
  FETCH_REACTIVE_TRANSACTIONS_FAILED,
  FETCH_REACTIVE_TRANSACTIONS_SUCCESS,
  REMOVE_PENDING_REACTIVE_TRANSACTION,
  RESET_STATE_QUERY,
  type ReactiveTransactionAction,
  type TrackedTransactionScope,
  UPDATE_PENDING_REACTIVE_TRANSACTION,
} from "./actions";
import { constructKey } from "./constructKey";
import { type ByList, initialState, type ReactiveTransactionState, type TrackedTransaction } from "./state";

/**
 * Text to compare lists by: wallet 0xMe on chain 56 without a token gives "0xMe 56". A request and
 * its answer must be named the same way, or loading would stay true.
 */
const nameOf = ({ wallet, chainId, tokenAddress }: TrackedTransactionScope) =>
  `${wallet} ${constructKey(chainId, tokenAddress)}`;

/** A late answer about another list says nothing of the one on the screen. */
const answered = (
  { askedList, stateQuery }: ReactiveTransactionState,
  list: TrackedTransactionScope | undefined,
  news: Partial<ReactiveTransactionState["stateQuery"]>,
) => (!list || askedList === nameOf(list) ? { ...stateQuery, ...news, loading: false } : stateQuery);

/**
 * A repeated id keeps its first place, so putting an id in front moves it there: a before [b, a]
 * gives [a, b].
 */
const unique = (ids: string[]) => [...new Set(ids)];

/** One list, taken out of the state and put back changed. */
function openList(state: ReactiveTransactionState, scope: TrackedTransactionScope) {
  const wallet = scope.wallet ?? "";
  const key = constructKey(scope.chainId, scope.tokenAddress);
  // Copies the two levels above the entry and shares the rest. Spreading an undefined wallet adds
  // nothing, so a new wallet's first entry needs no preparation.
  const put = <Entry>(lists: ByList<Entry>, entry: Entry): ByList<Entry> => ({
    ...lists,
    [wallet]: { ...lists[wallet], [key]: entry },
  });
  return {
    records: state.transactions[wallet]?.[key] ?? {},
    settled: state.transactionIds[wallet]?.[key] ?? [],
    pending: state.pendingTransactionIds[wallet]?.[key] ?? [],
    // Builds on the state that openList was given, so a second close would drop the first one's
    // changes. Without settled, the stored settled ids stay.
    close: (list: { records: Record<string, TrackedTransaction>; pending: string[]; settled?: string[] }) => ({
      ...state,
      transactions: put(state.transactions, list.records),
      pendingTransactionIds: put(state.pendingTransactionIds, list.pending),
      transactionIds: list.settled ? put(state.transactionIds, list.settled) : state.transactionIds,
    }),
  };
}

/** The other network's chains of the same ids have a history of their own. What is still on its way stays. */
function forgetSharedIds(state: ReactiveTransactionState): ReactiveTransactionState {
  // parseInt reads the number that a key begins with: "56" stays, while zero, negative numbers and
  // NaN fail the comparison and are dropped.
  const transactionIds = Object.entries(state.transactionIds).map(([wallet, lists]) => [
    wallet,
    Object.fromEntries(Object.entries(lists).filter(([key]) => Number.parseInt(key, 10) > 0)),
  ]);
  // The records stay too, but the selector starts from ids, so a record without one is not shown.
  return { ...state, transactionIds: Object.fromEntries(transactionIds) };
}

export function reactiveTransactionReducer(
  state = initialState,
  action: ReactiveTransactionAction | ReturnType<typeof setNetworkAction>,
): ReactiveTransactionState {
  switch (action.type) {
    case ADD_PENDING_REACTIVE_TRANSACTIONS: {
      const { transaction, ...scope } = action.payload.data;
      const { records, pending, close } = openList(state, scope);
      const { id } = transaction;
      return close({ records: { ...records, [id]: transaction }, pending: unique([id, ...pending]) });
    }
    case UPDATE_PENDING_REACTIVE_TRANSACTION: {
      const { id, status, blockTime, fee, ...scope } = action.payload.data;
      const { records, pending, settled, close } = openList(state, scope);
      // An outcome alone has no sender or amount, so for an unknown id nothing is stored.
      if (!records[id]) return state;
      const { signedTransaction: _done, ...record } = records[id];
      // With || a blockTime of 0 or an empty fee counts as unknown and leaves the stored value.
      return close({
        records: {
          ...records,
          [id]: { ...record, status, blockTime: blockTime || record.blockTime, fee: fee || record.fee },
        },
        pending: pending.filter((known) => known !== id),
        settled: unique([id, ...settled]),
      });
    }
    case REMOVE_PENDING_REACTIVE_TRANSACTION: {
      const { id, ...scope } = action.payload.data;
      const { records, pending, close } = openList(state, scope);
      if (!records[id]) return state;
      const { [id]: _removed, ...others } = records;
      return close({ records: others, pending: pending.filter((known) => known !== id) });
    }
    case FETCH_REACTIVE_TRANSACTIONS: {
      const { address: wallet, chainId, tokenAddress } = action.payload.data;
      const askedList = nameOf({ wallet, chainId, tokenAddress });
      return { ...state, stateQuery: { ...state.stateQuery, loading: true }, askedList };
    }
    case FETCH_REACTIVE_TRANSACTIONS_SUCCESS: {
      const { transactions: listed, isFirstFetch, canLoadMore, ...scope } = action.payload.data;
      const { records, pending, settled, close } = openList(state, scope);
      // An explorer may be wrong about a failure, and the user would pay again: whoever follows the payment decides.
      const transactions = listed.filter(({ id, status }) =>
        pending.includes(id) ? status === "successful" : status !== "failed" || records[id]?.status !== "successful",
      );
      // Built from what passed the filter, so a pending id whose reported failure was refused
      // stays pending below.
      const loaded = Object.fromEntries(transactions.map((transaction) => [transaction.id, transaction]));
      const ids = transactions.map(({ id }) => id);
      // A refresh puts its ids in front, a further page behind: settled [c, b] and page [b, a]
      // give [c, b, a].
      return {
        ...close({
          records: { ...records, ...loaded },
          pending: pending.filter((id) => !loaded[id]),
          settled: unique(isFirstFetch ? [...ids, ...settled] : [...settled, ...ids]),
        }),
        stateQuery: answered(state, scope, { errorAt: null, canLoadMore: Boolean(canLoadMore) }),
      };
    }
    case FETCH_REACTIVE_TRANSACTIONS_FAILED: {
      const { errorAt, list } = action.payload.data;
      return { ...state, stateQuery: answered(state, list, { errorAt }) };
    }
    case SET_NETWORK_IN_APP:
      return forgetSharedIds(state);
    case RESET_STATE_QUERY:
      return { ...state, stateQuery: initialState.stateQuery };
    default:
      return state;
  }
}
