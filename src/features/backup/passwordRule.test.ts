/*
 * Filters eight passwords, of which seven each break one part of the rule, down to the first.
 */
import { expect, test } from "vitest";
import { isBackupPassword } from "./passwordRule";

test("a backup password has eight characters of four kinds, and no others", () => {
  const passwords = ["aA1!aA1!", "aA1!aA1", "aaaa111!", "AAAA111!", "aAaAaAa!", "aA1aA1aA", "aA1!aA1 !", "aA1!aA1#"];
  expect(passwords.filter(isBackupPassword)).toEqual(["aA1!aA1!"]);
});
