/*
 * Keeps the approvals found for each wallet, together with the progress of the search. Results are
 * merged into what is already listed, and an entry leaves the list only when it is cleared by its
 * id.
 */
import { CLEAR_ALLOWANCE, FETCH_ALLOWANCES, FETCH_ALLOWANCES_SUCCESS, type RevokeAction } from "./actions";
import { initialState, type RevokeState } from "./state";

export function revokeReducer(state = initialState, action: RevokeAction): RevokeState {
  switch (action.type) {
    case FETCH_ALLOWANCES:
      return { ...state, fetchAllowancesLoading: true };
    case FETCH_ALLOWANCES_SUCCESS: {
      const { wallet = "", allowances = [], hasFailed } = action.payload.data;
      const known = state.allowances[wallet] ?? [];
      const ids = new Set(known.map(({ id }) => id));
      // `add` returns the set, which is truthy, so the filter also drops repeats within one batch:
      // with 1 known, a batch of 1, 2, 2 adds a single 2.
      const added = allowances.filter(({ id }) => !ids.has(id) && ids.add(id));
      return {
        ...state,
        fetchAllowancesLoading: false,
        hasFailed,
        allowances: { ...state.allowances, [wallet]: [...known, ...added] },
      };
    }
    case CLEAR_ALLOWANCE: {
      const { wallet = "", id = "" } = action.payload.data;
      const others = (state.allowances[wallet] ?? []).filter((allowance) => allowance.id !== id);
      return { ...state, allowances: { ...state.allowances, [wallet]: others } };
    }
    default:
      return state;
  }
}
