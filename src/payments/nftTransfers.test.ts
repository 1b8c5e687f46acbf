/*
 * Lets the app end in the middle of an NFT transfer's last steps and checks that the next run
 * finishes them and tells the user once. The second run knows of the transfer only through the
 * note that the first has left in the journal.
 */
import { expect, test, vi } from "vitest";
import { testDevice } from "~/platform/testDevice";
import { endRun } from "~/platform/testing/keyval";
import type { NFTTransfer } from "./nftTransfers";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const castles = {
  wallet: "0xMe",
  nft: { id: "castles", name: "Castle", chainId: 1, quantity: "5", standard: "ERC1155" },
  transaction: { id: "0x1", hashes: ["0x1"], from: "0xMe", to: "0xYou", value: "1", chainId: 1, status: "pending" },
} as NFTTransfer;

/** A new run of the app. */
async function openApp(quantityOf: () => Promise<string>) {
  endRun();
  const [{ createTestStore }, transfers] = await Promise.all([import("~/store/testStore"), import("./nftTransfers")]);
  await createTestStore({});
  // The block matters: after a successful end, `follow` counts the rest only when it is known.
  const end = { status: "successful" as const, blockTime: 1, block: "7" };
  return { ...transfers, broadcaster: { broadcast: async () => {}, findingOf: async () => end, quantityOf } };
}

test("the end of a transfer is told once, although the app ends while a node still counts what is left", async () => {
  // Never settles, so the first run stays inside `follow`, before it notifies the user or removes
  // its note.
  const counting = vi.fn(() => new Promise<string>(() => {}));
  const first = await openApp(counting);
  await first.submitNFT(first.broadcaster, castles);
  await vi.waitFor(() => expect(counting).toHaveBeenCalled());

  const second = await openApp(async () => "4");
  await second.resumeNFTs("0xMe", () => second.broadcaster);
  // An empty list means that the note is gone, which `follow` does last.
  await vi.waitFor(async () => expect(await second.findLeavingNFTs("0xMe")).toEqual([]));
  const told = () => testDevice().inbox?.map(({ title }) => title);
  await vi.waitFor(() => expect(told()).toEqual(["Successful NFT transfer"]));
});
