import { expect, test } from "vitest";
import { findCountFault } from "./countRules";

test.each([
  ["", undefined],
  ["5", undefined],
  ["00", "required"],
  ["2.0", "invalid"],
  ["-", "invalid"],
  ["6", "insufficientQuantity"],
  ["123456789012345678901234567890", "insufficientQuantity"],
])("of five, '%s' is %s", (amount, fault) => {
  expect(findCountFault(amount, "5")).toBe(fault);
});
