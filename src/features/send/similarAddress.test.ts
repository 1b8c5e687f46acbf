/*
 * Checks that a look-alike is found by its ends, and that an exact match in any letter case rules
 * it out.
 */
import { expect, test } from "vitest";
import { findLookAlike } from "./similarAddress";

/**
 * Without "0x", both begin with 4838 and end with 5f97 in lower case.
 */
const friend = "0x4838B106FCe9647Bdf1E7877BF73cE8B0BAD5f97";
const thief = "0x48385A1d2f6Cc0Fd5Bb23dB4bA5cD3d2E1A75F97";

test.each([
  [thief, [friend], friend],
  [friend, [friend], undefined],
  [friend.toLowerCase(), [thief, friend], undefined],
  ["0x1111111111111111111111111111111111111111", [friend], undefined],
  ["TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf", ["TXYZopqqqqqqqqqqqqqqqqqqqqqqqqAeBf"], "TXYZopqqqqqqqqqqqqqqqqqqqqqqqqAeBf"],
])("%s is taken for %j: %s", (address, known, taken) => {
  expect(findLookAlike(address, known)).toBe(taken);
});
