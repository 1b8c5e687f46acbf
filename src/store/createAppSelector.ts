import { createSelectorCreator, lruMemoize } from "reselect";
import { deepEqual } from "./deepEqual";
import type { RootState } from "./types";

const compared = new WeakMap<object, WeakMap<object, boolean>>();

/**
 * Deep equality that compares two records once, however many selectors ask: after a change in a long history, sixty of
 * them would walk it ten times each. The state is never changed in place, so an answer stays true.
 */
function sameContent(a: unknown, b: unknown): boolean {
  if (a === b || typeof a !== "object" || typeof b !== "object" || !a || !b) return deepEqual(a, b);
  const answers = compared.get(a) ?? new WeakMap<object, boolean>();
  compared.set(a, answers);
  const answer = answers.get(b) ?? deepEqual(a, b);
  answers.set(b, answer);
  return answer;
}

/**
 * Makes every selector of the app. A selector answers with the very same object for as long as what it reads has the
 * same content, so a screen redraws only when its own data has changed.
 */
export const createAppSelector = createSelectorCreator({
  memoize: lruMemoize,
  memoizeOptions: { maxSize: 10, equalityCheck: sameContent, resultEqualityCheck: sameContent },
  argsMemoize: lruMemoize,
  // The state itself is compared by reference; what the selector reads from it is compared by content.
  argsMemoizeOptions: { maxSize: 10, equalityCheck: Object.is },
  devModeChecks: { identityFunctionCheck: "never", inputStabilityCheck: "always" },
});

/** A selector that answers with a part of the state as it is. */
export const createFieldSelector = <Field>(read: (state: RootState) => Field) =>
  createAppSelector([read], (field) => field);
