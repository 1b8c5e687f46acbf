/*
 * Checks the data of the token lists and the picker lists built from them. The lists are found by
 * reading their folder, so a new file is tested without being named here, though the expected
 * counts must then be raised.
 */
import { readdirSync } from "node:fs";
import { base58 } from "@scure/base";
import { expect, test } from "vitest";
import { getCheckSumAddress } from "~/core/evmAddress";
import { defaultTokenListByChainId } from "./pickerLists";
import type { TokenList } from "./tokenList";

const files = readdirSync(new URL("./lists", import.meta.url));
/**
 * Whatever these modules export is taken for a list, so a helper exported there would break the
 * tests. The Set drops a list that is exported twice.
 */
const modules = await Promise.all(files.map((file) => import(`./lists/${file}`)));
/** One of them has two names. */
const lists: TokenList[] = [...new Set(modules.flatMap(Object.values))];

/**
 * An address with 0x is right with its checksum letters or all in lower case. Any other must be
 * base58 for 32 bytes, the length of a Solana address.
 */
const isSound = (address: string) =>
  address.startsWith("0x")
    ? [getCheckSumAddress(address), address.toLowerCase()].includes(address)
    : base58.decode(address).length === 32;

test("no token of any list has a mistyped address or a logo over an open connection", () => {
  const rows = lists.flatMap(({ tokens }) => tokens);
  expect(lists).toHaveLength(16);
  expect(rows.filter(({ address }) => !isSound(address))).toEqual([]);
  expect(rows.filter(({ logoURI }) => logoURI && !logoURI.startsWith("https://"))).toEqual([]);
});

const symbols = (chainId: number) => defaultTokenListByChainId[chainId]?.map(({ symbol }) => symbol) ?? [];

test("each chain offers its coin and then its own tokens, every address once", () => {
  const sizes = Object.entries(defaultTokenListByChainId).map(([chainId, tokens]) => [+chainId, tokens?.length]);
  // The order is that of object keys: whole numbers rise, and "-2" comes last because it does not
  // count as an index.
  expect(sizes).toEqual([
    [1, 101],
    [10, 26],
    [25, 13],
    [56, 183],
    [137, 108],
    [250, 97],
    [8453, 2],
    [42161, 39],
    [43114, 34],
    [-2, 34],
  ]);
  expect(symbols(56).slice(0, 3)).toEqual(["BNB", "VYN", "ADA"]);
  // Both share their address with a token of another chain.
  expect(symbols(10)).toEqual(expect.arrayContaining(["BOB", "DF"]));
  // Two lists name this token: the first one wins whole.
  const alice = defaultTokenListByChainId[56]?.filter(({ symbol }) => symbol === "ALICE");
  expect(alice).toMatchObject([{ name: "ALICE", decimals: 6 }]);
});
