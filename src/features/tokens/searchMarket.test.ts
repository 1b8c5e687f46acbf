/*
 * Checks how the market search moves through pages, that each of the sampled coin types leads to a
 * known chain, and that a recovery phrase never reaches the network. Requests are caught by a
 * stubbed `fetch`.
 */
import { afterEach, expect, test, vi } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { configApi } from "~/services/http";
import { COIN_TYPE_SUPPORT, chainOfAsset, searchMarket } from "./searchMarket";

// Puts the real `fetch` back, so that one test's stub does not serve the next.
afterEach(() => vi.unstubAllGlobals());

/**
 * Its coin is not among the supported ones, so a page of these alone counts as having nothing to
 * use.
 */
const foreign = { coin: 99_999, token_id: "0x1", symbol: "X", name: "X" };
const usable = { coin: 60, token_id: "0x2", symbol: "\u202eX", name: "X" };

// Each case gives the pages, then the number found, the last page read and whether there may be
// more. In the second, five pages are read in vain and the usable one on the sixth is not reached.
test.each([
  ["pages without anything to use are passed over", [[foreign], [foreign], [foreign, usable], [usable]], [1, 3, true]],
  ["a few of them", [[foreign], [foreign], [foreign], [foreign], [foreign], [usable]], [0, 5, true]],
  ["and no more than there are", [[foreign], []], [0, 2, false]],
])("%s", async (_, pages, outcome) => {
  configApi();
  // Pages count from 1 and the array from 0, so page 3 is answered with `pages[2]`.
  vi.stubGlobal("fetch", async (url: string) =>
    Response.json({ data: pages[Number(new URL(url).searchParams.get("page")) - 1] }),
  );
  const answer = await searchMarket({ page: 1, size: 10, query: "x" }, () => true);
  expect([answer?.found.length, answer?.page, answer?.hasMore]).toEqual(outcome);
});

test("the wallet knows the chain of whatever is offered", () => {
  const chainIds = COIN_TYPE_SUPPORT.map((coin) => chainOfAsset({ ...usable, coin }, CHAINS_SUPPORT_MAINET)?.chainId);
  expect(chainIds.slice(0, 3)).toEqual([1, 56, 137]);
  expect(chainIds.at(-1)).toBe(8453);
});

// It would leave with every letter, and whoever knows nine of the words finds the rest.
test.each(["test test test test test test test test test test test junk", "legal winner thank year wave"])(
  "a phrase that was pasted or begun by mistake is asked of nobody: %s",
  async (query) => {
    const fetch = vi.fn();
    vi.stubGlobal("fetch", fetch);
    expect(await searchMarket({ page: 1, size: 10, query }, () => true)).toMatchObject({ found: [], hasMore: false });
    // The empty answer alone would not show that nothing was sent.
    expect(fetch).not.toHaveBeenCalled();
  },
);
