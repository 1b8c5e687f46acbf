/*
 * Checks the text shown for rewards and volumes: a dash for unknown values, and extra decimals cut
 * off, so 99.999 reads 99.99.
 */
import { expect, test } from "vitest";
import { claimableOf, claimableText, volumeText } from "./claimable";

// The last reward is rounded at the 18th decimal: its ending 7895 becomes 790, and the final zero
// is dropped.
test.each([
  [undefined, undefined, "–"],
  ["0.0000009", "0", "0"],
  ["0.005", "0.005", "<0.01"],
  ["12345.678", "12345.678", "12,345.67"],
  ["1234567.891", "1234567.891", "1,234,56..."],
  ["1.2345678901234567895", "1.23456789012345679", "1.23"],
])("of a reward of %s, %s can be claimed, which reads %s", (reward, claimable, text) => {
  expect(claimableOf(reward)).toBe(claimable);
  expect(claimableText(claimable)).toBe(text);
});

test.each([
  [undefined, "–"],
  ["99.999", "99.99"],
  ["12345678.9", "12,345,678.9"],
  ["12345678.91", "12,345,678...."],
])("a volume of %s reads %s", (volume, text) => {
  expect(volumeText(volume)).toBe(text);
});
