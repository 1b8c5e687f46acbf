import type { Reducer } from "redux";

function freeze<Data>(data: Data): Data {
  if (typeof data === "object" && data !== null && !Object.isFrozen(data)) {
    Object.freeze(data);
    Object.values(data).forEach(freeze);
  }
  return data;
}

/** For tests: runs the actions from the initial state on. A reducer that changes a state it was given fails at once. */
export const play = <State, Action extends { type: string }>(
  reducer: (state: State | undefined, action: Action) => State,
  actions: Action[],
  state?: State,
): State =>
  actions.reduce(
    (now, action) => freeze(reducer(now, action)),
    freeze(state ?? (reducer as Reducer)(undefined, { type: "" })),
  );
