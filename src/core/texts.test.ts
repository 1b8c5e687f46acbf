/*
 * Pins the results of small text, time, list and address helpers from several modules. Tables
 * drive the address cases, each row holding a title, an input and the expected answer; the other
 * tests map a list of inputs through one helper and compare the lists. No test leaves state behind
 * for the next.
 */
import { expect, test } from "vitest";
import { create_UUID, exportCoinAndTokenId } from "./ids";
import { createMultiDimensionArray } from "./lists";
import { getDefaultNameWallet } from "./nameRules";
import { parseAddressFromQR } from "./paymentRequest";
import { hexToAscii, searchText, truncateString } from "./texts";
import { formatDuration, formatsMinuteOptions, formatTimePlayer } from "./time";
import { getDappLogo, getHostName, isValidHttpUrl } from "./web";

const friend = "0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed";
const token = "0xdAC17F958D2ee523a2206206994597C13D831ec7";

// A text without a clear recipient has to come back whole, so the token contract is never given
// out as the payee.
test.each([
  ["a plain address", friend, friend],
  ["a payment request", `ethereum:${friend}@56?value=1e18`, friend],
  ["a payment request for any chain", `ethereum:${friend}?value=1e18`, friend],
  [
    "a token payment request pays the friend, not the contract",
    `ethereum:${token}@1/transfer?address=${friend}&uint256=1`,
    friend,
  ],
  [
    "a token payment request that names nobody",
    `ethereum:${token}@1/transfer?uint256=1`,
    `ethereum:${token}@1/transfer?uint256=1`,
  ],
  ...["approve?address=", "transferFrom?address="].map((call) => {
    // The address parameter counts only after transfer: the same parameter in these two calls must
    // leave the text as it was.
    const request = `ethereum:${token}@1/${call}${friend}&uint256=1`;
    return [`a request for ${call}`, request, request];
  }),
  ["a Celo request", `celo://wallet/pay?address=${friend}&amount=1`, friend],
  ["a Celo request without address", "celo://wallet/pay?amount=1", "celo://wallet/pay?amount=1"],
])("%s", (_, text, address) => {
  expect(parseAddressFromQR(text)).toBe(address);
});

test.each([
  ["tazmi.example/path?a=1#top", true],
  ["HTTPS://sub.tazmi.example:8080/", true],
  ["127.0.0.1:4800", true],
  ["localhost", false],
  ["https://localhost", false],
  ["what is gas", false],
  ["-a.example", false],
  ["a..example", false],
  [`${"a-".repeat(50000)}!`, false], // answers at once
])("%.40s is a web address: %s", (text, answer) => {
  expect(isValidHttpUrl(text)).toBe(answer);
});

test("a host is the one that the browser would go to", () => {
  const hosts = [
    "https://www.a.example:80/x",
    "https://awww.b.example",
    "https://bank.example@evil.example/",
    "no url",
  ];
  expect(hosts.map(getHostName)).toEqual(["a.example", "awww.b.example", "evil.example", "no url"]);
});

test("searching ignores scheme and case and wants every part", () => {
  const page = "http://Scam.example/login";
  // " ," splits into two empty parts, which occur in every text, so it matches; only a wholly
  // empty query is turned away.
  expect(["https://SCAM.example", "scam ,login", " ,"].map((query) => searchText(query, page))).toEqual([
    true,
    true,
    true,
  ]);
  expect(["", "scam ,shop"].map((query) => searchText(query, page))).toEqual([false, false]);
});

test("durations are read as on a clock", () => {
  // Minutes are padded to two digits but not cut or carried into hours: 6000 seconds are 100
  // minutes.
  expect([65, 6000].map(formatsMinuteOptions)).toEqual(["01:05", "100:00"]);
  expect([65.9, 3725, 36000].map(formatTimePlayer)).toEqual(["01:05", "01:02:05", "10:00:00"]);
  // 3725 seconds are 01:02:05 after midnight, so the default pattern silently drops the hour.
  expect([formatDuration(3725), formatDuration(3725, "HH:mm")]).toEqual(["02:05", "01:02"]);
});

test("small helpers keep to their rules", () => {
  expect(create_UUID()).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
  expect(exportCoinAndTokenId("c60_t0xAB")).toEqual({ coin: 60, token_id: "0xAB" });
  expect(exportCoinAndTokenId("c501")).toEqual({ coin: 501, token_id: "" });
  expect(createMultiDimensionArray([1, 2, 3, 4, 5], 2)).toEqual([[1, 2], [3, 4], [5]]);
  // Fifteen characters by default: twelve of the text and three dots.
  expect(truncateString("12345678901234567890")).toBe("123456789012...");
  expect(["vi", "fr"].map(getDefaultNameWallet)).toEqual(["Ví chính", "Main wallet"]);
  // Three bytes give two characters, as c3 ad is one letter in UTF-8.
  expect(hexToAscii("0x56c3ad")).toBe("Ví");
  expect(getDappLogo(["a.svg", "b.png", "apple-touch-icon.png"])).toBe("apple-touch-icon.png");
});
