/*
 * Checks `readTickets` by rows: the text typed, the text held before, and the text that must
 * result.
 */
import { expect, test } from "vitest";
import { readTickets } from "./ticketLimit";

test.each([
  ["12", "1", "12"],
  ["250", "25", "100"],
  ["05", "0", "5"],
  ["", "5", ""],
  ["1.5", "1", "1"],
  ["-3", "", ""],
  ["1e1", "1", "1"],
])("somebody who types %j after %j finds %j", (typed, before, after) => {
  expect(readTickets(typed, before)).toBe(after);
});
