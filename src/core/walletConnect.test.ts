/*
 * Compares the link parser with the WalletConnect library's own, then checks that links come out
 * whole with their version, or with null for both.
 */
import { parseUri } from "@walletconnect/utils";
import { expect, test } from "vitest";
import { formatWcUri, parseWcUri } from "./walletConnect";

const TOPIC = "7f6e504bfad60b485450578e05678ed3e8e8c4751d3c6160be17160d63ec90f9";
const KEY = "587d5484ce2a2a6ee3ba1962fdd7e8588e06200c46823bd18fbd67def96ad303";
const first = `wc:8a5e5bdc-a0e4-4702-ba63-8f1a5655744f@1?bridge=https%3A%2F%2Fbridge.example&key=${KEY}`;
/**
 * The key stands last, as in the first link, because formatWcUri appends it there; the rows with a
 * split query compare the exact text.
 */
const second = `wc:${TOPIC}@2?relay-protocol=irn&symKey=${KEY}`;

test("a link's parts are those that the dapps' own library reads", () => {
  // Slashes after the scheme and unknown values such as an expiry must not change the parts that
  // are read.
  for (const uri of [second, second.replace("wc:", "wc://"), `${second}&expiryTimestamp=1`]) {
    const { topic, version, symKey, relay } = parseUri(uri);
    expect(parseWcUri(uri)).toMatchObject({ topic, version, symKey, relay: relay.protocol });
  }
});

// Without a relay, "irn" is appended after the key, hence the other order in that row. A missing
// key is appended as an empty value, which counts as absent, so neither version accepts the link.
test.each([
  ["a code of the first version", { uri: first }, first, 1],
  ["a code of the second", { uri: second }, second, 2],
  [
    "a code that names no relay",
    { uri: `wc:${TOPIC}@2?symKey=${KEY}` },
    `wc:${TOPIC}@2?symKey=${KEY}&relay-protocol=irn`,
    2,
  ],
  ["a link whose query was split", { params: { uri: first.replace(/&key.*/, ""), key: KEY } }, first, 1],
  ["the same in the second version", { params: { uri: `wc:${TOPIC}@2?relay-protocol=irn`, symKey: KEY } }, second, 2],
  ["a link without the key", { params: { uri: `wc:${TOPIC}@2` } }, null, null],
  ["an address", { uri: "0x9858EfFD232B4033E47d90003D41EC34EcaEda94" }, null, null],
  ["nothing", { params: {} }, null, null],
])("%s", (_, link, uri, version) => {
  expect(formatWcUri(link)).toEqual({ uri, version });
});
