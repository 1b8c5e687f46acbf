import { expect, test } from "vitest";
import { calculateEtherGasMargin, calculateEtherGasMarginForBetting } from "./gasLimit";

test("a gas limit grows by its share, and by 20000 at least", () => {
  expect([21000n, 80000n, 100000n].map(calculateEtherGasMargin)).toEqual([41000n, 100000n, 125000n]);
  expect(calculateEtherGasMarginForBetting(200000n)).toBe(240000n);
});
