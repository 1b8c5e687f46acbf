/*
 * Checks that selectors recompute by content rather than by identity, how many answers they keep,
 * and the comparison `deepEqual` itself.
 */
import { expect, test } from "vitest";
import { createAppSelector } from "./createAppSelector";
import { deepEqual } from "./deepEqual";

type State = { tokens: string[]; other?: number };

const countingSelector = () => {
  // Gains an entry each time the answer is really computed, so its length reveals whether a call
  // was served from memory.
  const runs: string[][] = [];
  const select = createAppSelector([(state: State) => state.tokens], (tokens) => {
    runs.push(tokens);
    return { list: tokens };
  });
  return { select, runs };
};

test("the answer stays the same object while what is read has the same content", () => {
  const { select, runs } = countingSelector();
  const first = select({ tokens: ["a"], other: 1 });
  // The array is a new one with equal content, and `other` is not among the inputs.
  expect(select({ tokens: ["a"], other: 2 })).toBe(first);
  expect(runs).toHaveLength(1);

  expect(select({ tokens: ["b"] })).toEqual({ list: ["b"] });
  // The answer for "a" outlived the one for "b", hence two runs and not three.
  expect(select({ tokens: ["a"] })).toBe(first);
  expect(runs).toHaveLength(2);
});

test("ten answers are remembered, the one used longest ago goes first", () => {
  const { select, runs } = countingSelector();
  const states = Array.from({ length: 11 }, (_, i) => ({ tokens: [`t${i}`] }));
  for (const state of states) select(state);
  // With ten places, the eleventh state, t10, has pushed out t0.
  expect(runs).toHaveLength(11);
  // t1 is still remembered and adds no run, while t0 below has to be computed again as the
  // twelfth.
  select(states[1] as State);
  expect(runs).toHaveLength(11);
  select(states[0] as State);
  expect(runs).toHaveLength(12);
});

test.each([
  [{ a: [1, { b: "x" }] }, { a: [1, { b: "x" }] }, true],
  [{ a: 1, b: 2 }, { b: 2, a: 1 }, true],
  [Number.NaN, Number.NaN, true],
  [{ a: undefined }, {}, false],
  [{ a: undefined }, { b: undefined }, false],
  [[], {}, false],
  [[1], [1, 2], false],
  [null, undefined, false],
  ["1", 1, false],
])("%j and %j have the same content: %s", (a, b, same) => {
  // Tested both ways round, since a key or element that only one side has must count from either
  // side.
  expect(deepEqual(a, b)).toBe(same);
  expect(deepEqual(b, a)).toBe(same);
});
