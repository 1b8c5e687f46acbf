/*
 * Checks that the journal survives damaged text and unreadable storage. Each test writes a text to
 * storage, then imports the journal afresh, because a module loaded earlier could still hold notes
 * from the previous case. The tests then look at which notes are read back, which are accepted,
 * and whether the code that relies on them keeps running.
 */
import { expect, test, vi } from "vitest";
import { storage } from "~/platform/storage";

// Vitest lifts this call above the imports, so the storage imported at the top uses the
// replacement as well.
vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const making = { kind: "making", id: "0xA" };
/**
 * The order of the fields matters: the case with a hole replaces the text where "raw" directly
 * follows "id".
 */
const sent = { kind: "evm", id: "0x1", raw: "0x02", from: "0xA", chainId: 1, nonce: 3 };

test.each([
  ["strange entries", JSON.stringify([null, "x", [], { kind: "payment", id: "0x1", scope: null }, making, 7, sent])],
  ["a note without its content", JSON.stringify([{ ...sent, id: "0x2", nonce: null }, making, sent])],
  ["a text that breaks off", `${JSON.stringify([making, sent]).slice(0, -1)},{"kind":"evm","id":"0x2","ra`],
  ["a hole in the middle", JSON.stringify([making, { ...sent, id: "0x2" }, sent]).replace('"0x2","raw"', "\0\0\0")],
])("%s: the notes that can be read count, and the next one is taken", async (_, text) => {
  vi.resetModules();
  await storage.set("journal", text);
  const { journal } = await import("./journal");
  expect([await journal.all("making"), await journal.all("payment"), await journal.all("evm")]).toEqual([
    [making],
    [],
    [sent],
  ]);
  expect(await journal.add({ kind: "making", id: "0xB" })).toBe(true);
  // Two readable notes and the new one make three: the damaged ones are gone from the stored text.
  expect(JSON.parse((await storage.get("journal")) ?? "")).toHaveLength(3);
});

// Their readers take these apart: an incomplete one would make them throw, a payment's before every payment.
test.each([
  "payment",
  "refused",
  "nft",
  "nftSent",
  "evm",
  "swap",
  "swap order",
  "bought",
  "dapp",
  "answer",
  "game",
  "revocation",
  "referralClaim",
] as const)("a '%s' note that breaks off after its id is left out", async (kind) => {
  vi.resetModules();
  await storage.set("journal", `[{"kind":"${kind}","id":"0x1","sco`);
  const { journal } = await import("./journal");
  expect(await journal.all(kind)).toEqual([]);
});

test("a lost payment whose note breaks off, wherever that is, holds up no other one", async () => {
  const transaction = { id: "0x1", from: "0xA", to: "0xB", value: "1", chainId: 1, signedTransaction: "0x02" };
  const note = { kind: "refused", id: "0x1", scope: { wallet: "0xA", chainId: 1 }, transaction };
  const text = JSON.stringify([{ ...note, transaction: { ...transaction, createdTime: Date.now() } }]);
  // Cuts the text at every length from one character to all but the last, so each field is broken
  // off at some point.
  for (let end = 1; end < text.length; end++) {
    vi.resetModules();
    await storage.set("journal", text.slice(0, end));
    const { checkLost } = await import("~/payments/lostPayments");
    const silent = async () => "pending" as const;
    const broadcaster = { broadcast: silent, findingOf: silent, findingOfLost: silent };
    // Nothing is compared here: the test fails if any of the cuts makes this call throw.
    await checkLost(broadcaster, "0xA", { chainId: 1, to: "0xB", value: "1" });
  }
});

test("what has to be known holds while storage cannot be read, and joins the rest once it can", async () => {
  vi.resetModules();
  await storage.set("journal", JSON.stringify([sent]));
  // After the reset the journal gets a new instance of the storage module, so the spy has to sit
  // on that one and not on the import at the top.
  const { storage: device } = await import("~/platform/storage");
  const { journal } = await import("./journal");
  const reading = vi.spyOn(device, "get").mockResolvedValue(undefined);
  const next = { ...sent, kind: "evm" as const, id: "0x2" };
  // False says that the note was not stored, yet it counts from now on, as the list below shows.
  expect(await journal.keep(next)).toBe(false);
  // Unlike the kept note, this one is refused outright and does not turn up later.
  expect(await journal.add({ kind: "making", id: "0xB" })).toBe(false);
  expect(await journal.all("evm")).toEqual([next]);
  reading.mockRestore();
  // With storage readable again, the stored note comes first and the kept one joins it.
  expect([await journal.all("evm"), await journal.all("making")]).toEqual([[sent, next], []]);
});
