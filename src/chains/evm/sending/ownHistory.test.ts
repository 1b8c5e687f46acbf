import { expect, test, vi } from "vitest";
import { findInHistory } from "~/payments/decideEnd";
import { type ExplorerTransaction, evmHistoryApi } from "~/services/evmHistoryApi";
import { readOwnHistory } from "./ownHistory";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const entry = (hash: string, from: string, nonce: string) =>
  ({
    hash,
    from,
    nonce,
    input: "0x",
    gasUsed: "1",
    gasPrice: "1",
    timeStamp: "5",
    isError: "0",
  }) as ExplorerTransaction;

test("a payment is found in the history behind a hundred newer ones from others", async () => {
  const spam = Array.from({ length: 100 }, (_, at) => entry(`0x${at}`, "0xOther", `${at}`));
  const pages = [spam, [entry("0xPaid", "0xMe", "3"), entry("0xOlder", "0xMe", "2")]];
  vi.spyOn(evmHistoryApi, "fetchTransactionHistoryChainApi").mockImplementation(async ({ page }) => ({
    ok: true,
    data: { result: pages[page - 1] ?? [] },
  }));
  const payment = { id: "0xPaid", from: "0xMe", chainId: 1, createdTime: 0 };
  expect(await findInHistory({ readHistory: readOwnHistory }, payment)).toMatchObject({ status: "successful" });
});
