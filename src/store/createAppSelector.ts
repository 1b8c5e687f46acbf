import { createSelectorCreator, lruMemoize } from "reselect";
import { deepEqual } from "./deepEqual";
import type { RootState } from "./types";

/**
 * Makes every selector of the app. A selector answers with the very same object for as long as what it reads has the
 * same content, so a screen redraws only when its own data has changed.
 */
export const createAppSelector = createSelectorCreator({
  memoize: lruMemoize,
  memoizeOptions: { maxSize: 10, equalityCheck: deepEqual, resultEqualityCheck: deepEqual },
  argsMemoize: lruMemoize,
  argsMemoizeOptions: { maxSize: 10, equalityCheck: deepEqual },
  devModeChecks: { identityFunctionCheck: "never", inputStabilityCheck: "always" },
});

/** A selector that answers with a part of the state as it is. */
export const createFieldSelector = <Field>(read: (state: RootState) => Field) =>
  createAppSelector([read], (field) => field);
