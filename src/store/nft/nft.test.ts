/*
 * Plays lists of actions through `nftReducer` and compares the resulting slice. The cases cover
 * how repeated finds are merged, how hiding and adding affect each other, and what a removal does
 * to a record that two wallets share.
 */
import { expect, test } from "vitest";
import { play } from "../testReducer";
import { addNFTSuccess, fetchNFTsSuccess, hideNFT, removeNFT, updateNFTQuantity } from "./actions";
import { nftReducer } from "./reducer";
import type { NFTRecord } from "./state";

const nft = (id: string, more: Partial<NFTRecord> = {}) => ({ id, quantity: "1", ...more }) as NFTRecord;

test("discovery appends, keeps what a record no longer says, and respects what was hidden", () => {
  const state = play(nftReducer, [
    fetchNFTsSuccess("0xA", [nft("b", { description: "old" }), nft("c")]),
    hideNFT("0xA", "b"),
    hideNFT("0xA", "b"),
    fetchNFTsSuccess("0xA", [nft("a"), nft("b", { name: "new" })]),
    updateNFTQuantity("b", "5"),
    updateNFTQuantity("nobody's", "5"),
  ]);
  // `b` keeps its place when it is found again; only `a` is new and goes to the end.
  expect(state.nftIds).toEqual({ "0xA": ["b", "c", "a"] });
  expect(state.hiddenNFTIds).toEqual({ "0xA": ["b"] });
  expect(state.nfts).toEqual({
    a: nft("a"),
    b: nft("b", { description: "old", name: "new", quantity: "5" }),
    c: nft("c"),
  });
  // Adding an NFT by hand shows it again, unlike finding it in a search.
  expect(play(nftReducer, [addNFTSuccess("0xA", nft("b"))], state).hiddenNFTIds).toEqual({ "0xA": [] });
});

test("a sent NFT leaves its wallet's list; its record is shared", () => {
  const state = play(nftReducer, [
    addNFTSuccess("0xA", nft("a")),
    addNFTSuccess("0xB", nft("a")),
    removeNFT("0xA", "a"),
  ]);
  expect([state.nftIds, state.nfts]).toEqual([{ "0xA": [], "0xB": ["a"] }, {}]);
});
