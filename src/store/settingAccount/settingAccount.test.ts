/*
 * Plays lists of actions through the account reducer and compares the state that results. The
 * cases cover repeated, unknown and misplaced actions as well as the plain ones, since the reducer
 * has to tell a real change from one that does nothing.
 */
import { expect, test } from "vitest";
import { resetWallet } from "../auth/actions";
import { play } from "../testReducer";
import {
  disableChain,
  disableToken,
  enableChain,
  enableListToken,
  enableToken,
  revokeAllTrustedApplications,
  revokeTrustedApplication,
  switchTransactionAuth,
  trustApplication,
  updateTrustedApplicationMeta,
} from "./actions";
import { settingAccountReducer } from "./reducer";
import { initialState, type TrustedApplication } from "./state";

/**
 * The timestamp and name can be varied, so a test can see which of two records for one host was
 * kept.
 */
const dapp = (hostname: string, trustedTimestamp = 1, name = "Dapp"): TrustedApplication => ({
  metadata: { hostname, name, description: "", icons: [] },
  accounts: ["0xMe"],
  trustedTimestamp,
});

test("each wallet hides its own chains and shows its own tokens", () => {
  const state = play(settingAccountReducer, [
    disableChain("0xA", "rpc"),
    disableChain("0xA", "rpc"),
    disableChain("0xA", "other"),
    disableChain("0xB", "rpc"),
    enableChain("0xA", "rpc"),
    enableListToken("0xA", ["1", "2"]),
    enableToken("0xA", "3"),
    disableToken("0xA", "2"),
    disableToken("0xB", "2"),
  ]);
  // 0xA hid "rpc" twice, and enabling it once removed both copies. 0xB's own entry is untouched by
  // that.
  expect(state.chainDisable).toEqual({ "0xA": ["other"], "0xB": ["rpc"] });
  // Disabling a token for 0xB, which never showed one, leaves an empty list and not a missing
  // entry.
  expect(state.tokens).toEqual({ "0xA": ["1", "3"], "0xB": [] });
  expect(play(settingAccountReducer, [resetWallet()], state)).toEqual(initialState);
});

test("trust is given once, can be refreshed and taken back, and never arises by itself", () => {
  const trusted = play(settingAccountReducer, [
    trustApplication("0xA", dapp("a.example")),
    trustApplication("0xA", dapp("a.example", 2, "Impostor")),
    trustApplication("0xA", dapp("b.example")),
    updateTrustedApplicationMeta("0xA", dapp("b.example", 3, "Renamed").metadata),
    updateTrustedApplicationMeta("0xA", dapp("constructor").metadata),
    updateTrustedApplicationMeta("0xB", dapp("a.example").metadata),
    revokeTrustedApplication("0xB", "a.example"),
  ]);
  // The second trust, with timestamp 2 and another name, is ignored. The refresh renames b.example
  // but keeps timestamp 1, as only metadata is passed. Neither "constructor" nor 0xB gains an
  // entry.
  expect(trusted.trustedApplications).toEqual({
    "0xA": { "a.example": dapp("a.example"), "b.example": dapp("b.example", 1, "Renamed") },
  });
  const revoked = play(settingAccountReducer, [revokeTrustedApplication("0xA", "a.example")], trusted);
  expect(Object.keys(revoked.trustedApplications["0xA"] ?? {})).toEqual(["b.example"]);
  expect(play(settingAccountReducer, [revokeAllTrustedApplications("0xA")], revoked).trustedApplications).toEqual({
    "0xA": {},
  });
});

test("an action that changes nothing leaves the same state", () => {
  const state = play(settingAccountReducer, [switchTransactionAuth("0xA", false)]);
  // toBe compares identity, so an equal copy would fail here. The cast lets an action of unknown
  // type reach the default case.
  expect(play(settingAccountReducer, [switchTransactionAuth("0xA", false), { type: "?" } as never], state)).toBe(state);
});
