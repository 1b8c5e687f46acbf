/*
 * Numbers must come back as the text they were written in, digits inside strings untouched.
 */
import { expect, test } from "vitest";
import { exactJson } from "./exactJson";

// In the third row the 5 gets quoted, parsing fails, and the unquoted input returns.
test.each([
  ['{"amount":12.345678901234567891}', { amount: "12.345678901234567891" }],
  ['[1e-7, -3, true, null, "a 5 \\" 6"]', ["1e-7", "-3", true, null, 'a 5 " 6']],
  ["reward balance too low 5", "reward balance too low 5"],
  ['"not found code"', "not found code"],
])("%s keeps every digit", (text, body) => {
  expect(exactJson(text)).toEqual(body);
});
