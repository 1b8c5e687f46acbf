/*
 * Runs the NFT workflows and selectors on a test store, with the EVM and Solana services replaced
 * by stubs that answer from `world`. A test fills the store through actions, sets what lists and
 * chains say, calls `search`, and reads the outcome through the selectors. Lists and ownership are
 * set apart from each other, because the cases are about which of the two wins when they disagree.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { held } from "~/wallet/controller";
import { createTestStore } from "../testStore";
import type { WalletInfo } from "../wallet/state";
import { fetchNFTs, fetchNFTsSuccess, hideNFT, removeNFT } from "./actions";
import { nftDashboardSelector, nftFromIdSelector, nftIdsSelector, nftsFromIdsSelector } from "./selectors";
import type { NFTRecord } from "./state";
import { nftSagas } from "./workflow";

const info = { address: "0xMe", addressSolana: "Me" } as WalletInfo;
const nft = (chainId: number, number: number, more: Partial<NFTRecord> = {}) =>
  ({
    id: `${chainId}_${number}`,
    chainId,
    contractAddress: `${number}`,
    collectionId: `${chainId}_c`,
    collectionName: "Castles",
    quantity: "1",
    standard: "ERC721",
    ...more,
  }) as NFTRecord;

/** What lists and chains say of each NFT. Whatever is not here cannot be asked. */
const world = { lists: {} as Record<number, NFTRecord[] | undefined>, holds: {} as Record<string, boolean>, units: "" };

let app: Awaited<ReturnType<typeof createTestStore>>;
const state = () => app.store.getState();
const ids = () => nftIdsSelector(state());

beforeEach(async () => {
  app = await createTestStore({ state: { wallet: { info, listWallet: [info] } }, workflows: [nftSagas] });
  // The stubs read `world` at the time of the call, so a test can change the answers between two
  // searches.
  held.nftEvm = {
    fetchNFTs: async (chainId: number, _address: string, onPage: (nfts: NFTRecord[]) => void) => {
      const found = world.lists[chainId];
      // A chain without an entry gives undefined, which means no answer; an empty array is an
      // answer that nothing was found.
      if (found) onPage(found);
      return found;
    },
    isNFTOwnerByWallet: async (_chainId: number, { id }: NFTRecord) => world.holds[id],
    fetchNFT: async (_chainId: number, _contract: string, tokenId: string) =>
      tokenId === "8" ? { nft: nft(1, 8, { id: "1_0xC_8" }), error: null } : { nft: null, error: "not_owner" },
    getERC1155Balance: async () => world.units || undefined,
  } as never;
  held.walletSolana = {
    fetchNFTs: async () => world.lists[-2],
    isNFTOwnerByWallet: async (_owner: string, mint: string) => world.holds[mint],
  } as never;
});
// Emptied in place, since the stubs hold on to this one object.
afterEach(() => Object.assign(world, { lists: {}, holds: {}, units: "" }));

async function search() {
  // The reducer sets `isLoading` during the dispatch, so the wait below cannot end before the
  // search has begun.
  app.store.dispatch(fetchNFTs());
  await vi.waitFor(() => expect(state().nft.stateQuery.isLoading).toBe(false));
}

test("only what the chain says is gone vanishes, and what a late list still has does not come back", async () => {
  const edition = nft(137, 5, { standard: "ERC1155", quantity: "7" });
  app.store.dispatch(fetchNFTsSuccess("0xMe", [nft(1, 1), nft(1, 2), nft(42161, 3), nft(-2, 4), edition]));
  await search();
  // Nothing has answered yet, so nothing may be removed, and the search counts as failed.
  expect(ids()).toEqual(["1_1", "1_2", "42161_3", "-2_4", "137_5"]);
  expect(state().nft.stateQuery.hasFailed).toBe(true);
  expect(nftFromIdSelector(state(), "137_5").quantity).toBe("7");

  // Lists and chain now disagree: `1_1` is missing from its list but still held, `1_2` is listed
  // but gone. The edition is missing from its list too, yet three units are left.
  Object.assign(world, { lists: { 1: [nft(1, 2)], 56: [], 137: [], [-2]: [] }, units: "3" });
  world.holds = { "1_1": true, "1_2": false, "42161_3": false, "4": false };
  await search();
  // Awaited by itself, because `search` waits only for `isLoading`.
  await vi.waitFor(() => expect(nftFromIdSelector(state(), "137_5").quantity).toBe("3"));
  expect(ids()).toEqual(["1_1", "137_5"]);
  // The list for chain 1 still names `1_2`, which must stay away on a further search.
  await search();
  expect(ids()).toEqual(["1_1", "137_5"]);
  expect(state().nft.stateQuery.hasFailed).toBeUndefined();
});

test("how many are left is the chain's word, whatever a list says", async () => {
  const edition = (quantity: string) => nft(137, 5, { standard: "ERC1155", quantity });
  app.store.dispatch(fetchNFTsSuccess("0xMe", [edition("3")]));
  const seen = new Set<string>();
  // Collects each quantity that the store ever shows, so that even a brief "5" from the list would
  // be noticed.
  app.store.subscribe(() => seen.add(nftFromIdSelector(state(), "137_5").quantity));
  Object.assign(world, { lists: { 137: [edition("5")] } });
  await search();
  // In the first search the chain gave no balance and the stored "3" stayed; now it says 4.
  Object.assign(world, { units: "4" });
  await search();
  await vi.waitFor(() => expect([...seen]).toEqual(["3", "4"]));
});

test("what another wallet has parted with is found again where this one still has some", async () => {
  const shared = ["8", "9"].map((number) => nft(1, Number(number), { id: `1_0xC_${number}` }));
  for (const wallet of ["0xMe", "0xYou"]) app.store.dispatch(fetchNFTsSuccess(wallet, shared));
  for (const { id } of shared) app.store.dispatch(removeNFT("0xYou", id));
  // Removing them for `0xYou` deleted the shared records. `0xMe` still lists both ids, but the
  // selector skips ids without a record.
  expect(ids()).toEqual([]);
  await search();
  // No list answers here: the record of token 8 comes from `fetchNFT`, which refuses token 9 as
  // not owned.
  expect(ids()).toEqual(["1_0xC_8"]);
});

test("the NFT tab shows collections by chain, two in a row, without what is hidden", () => {
  // Gives each NFT a collection of its own, so chain 56 has three collections and needs a second
  // row.
  const other = (number: number) => nft(56, number, { collectionId: `56_${number}` });
  const found = [nft(-2, 1), nft(137, 2), nft(56, 3), nft(56, 4), other(5), other(6), nft(1, 7)];
  app.store.dispatch(fetchNFTsSuccess("0xMe", found));
  app.store.dispatch(hideNFT("0xMe", "56_3"));
  const { sections } = nftDashboardSelector(state());
  const shown = sections.map(({ section, data }) => [
    section.chainId,
    data.map((row) => row.map(({ nftIds }) => nftIds.join())),
  ]);
  expect(shown).toEqual([
    [1, [["1_7"]]],
    [56, [["56_4", "56_5"], ["56_6"]]],
    [137, [["137_2"]]],
    [-2, [["-2_1"]]],
  ]);
  const asked = () => nftsFromIdsSelector(state(), ["56_4", "lost", "56_3"], { excludeHidden: true });
  expect(asked().map(({ id }) => id)).toEqual(["56_4"]);
  // Each call passes a new array and new options, yet must return the same object as long as the
  // content is equal.
  expect(asked()).toBe(asked());
});
