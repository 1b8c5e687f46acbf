/*
 * Plays a row of actions through the reducer and checks how batches of approvals merge and how one
 * is removed.
 */
import { expect, test } from "vitest";
import { play } from "../testReducer";
import { clearAllowance, fetchAllowances, fetchAllowancesSuccess } from "./actions";
import { revokeReducer } from "./reducer";
import type { AllowanceRecord } from "./state";

/**
 * The differing amount shows which copy of an id was kept.
 */
const approval = (id: string, allowance = "1") => ({ id, allowance }) as AllowanceRecord;

test("an approval is listed once, as first found, until it is taken back", () => {
  const found = play(revokeReducer, [
    fetchAllowances(),
    fetchAllowancesSuccess("0xA", [approval("1"), approval("2"), approval("2", "9")]),
    fetchAllowancesSuccess("0xA", [approval("3"), approval("1", "9")]),
    fetchAllowancesSuccess("0xA", []),
  ]);
  // `toEqual` passes over undefined fields, so the unset `hasFailed` need not be named here.
  expect(found).toEqual({
    fetchAllowancesLoading: false,
    allowances: { "0xA": [approval("1"), approval("2"), approval("3")] },
  });
  expect(play(revokeReducer, [clearAllowance("0xA", "2")], found).allowances["0xA"]).toEqual([
    approval("1"),
    approval("3"),
  ]);
});
