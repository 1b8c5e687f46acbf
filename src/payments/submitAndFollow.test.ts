import { expect, test, vi } from "vitest";
import { storage } from "~/platform/storage";
import { endRun } from "~/platform/testing/keyval";
import { journal } from "~/store/journal";
import { addPendingTransaction } from "~/store/reactiveTransaction/actions";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { createTestStore } from "~/store/testStore";
import { checkLost, payOnce } from "./lostPayments";
import { memos } from "./memos";
import { Refusal } from "./refusal";
import { followAgain, restorePayments, stopFollowing, submitPayment } from "./submitAndFollow";
import type { Finding, OwnHistoryPage, PaymentBroadcaster } from "./types";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const scope = { wallet: "0xMe", chainId: -2 };
const payment = (id: string, memo?: string) => ({
  scope,
  memo,
  transaction: {
    id,
    hashes: [id],
    from: "Me",
    to: "You",
    value: "1",
    chainId: -2,
    status: "pending",
  } as TrackedTransaction,
});

/** The app as it starts: nobody follows anything, and the state is empty. */
async function openApp() {
  // The map of followed payments belongs to the module and outlasts the store. An entry left in it
  // would make `followAgain` return without doing anything.
  stopFollowing(-2);
  const { store } = await createTestStore({});
  const status = (id: string) => store.getState().reactiveTransaction.transactions["0xMe"]?.["-2"]?.[id]?.status;
  return { store, status };
}

/**
 * Takes every broadcast and never tells an end, so a payment stays pending until a test asks
 * another broadcaster.
 */
const silent = {
  broadcast: async () => {},
  findingOf: async () => "pending",
  findingOfLost: async () => "pending",
} satisfies PaymentBroadcaster;

/**
 * Looks for the quoted id in the stored text, whatever the kind of note: a lost payment counts as
 * noted too.
 */
const isNoted = async (id: string) => (await storage.get("journal"))?.includes(`"${id}"`) ?? false;

test("a payment is in storage before it leaves, and an unclear answer keeps it pending until the chain decides", async () => {
  const { status } = await openApp();
  const findings: Finding[] = ["pending", { status: "successful", fee: "0.1" }];
  const noted: boolean[] = [];
  const broadcaster: PaymentBroadcaster = {
    ...silent,
    async broadcast({ id }) {
      noted.push(await isNoted(id));
      // Not a `Refusal`, so it stays open whether the node has the payment: `submitPayment`
      // returns the id and follows it.
      throw new Error("internal error");
    },
    findingOf: async () => findings.shift() ?? "pending",
  };
  expect(await submitPayment(broadcaster, payment("a"))).toBe("a");
  expect([noted, status("a")]).toEqual([[true], "pending"]);
  await vi.waitFor(() => expect(status("a")).toBe("successful"));
  // The note goes only after the state has been saved, so this comes later than the new status.
  await vi.waitFor(async () => expect(await isNoted("a")).toBe(false));
});

test("the same transaction is not taken for a second payment", async () => {
  const { status } = await openApp();
  const broadcast = vi.fn();
  const broadcaster: PaymentBroadcaster = { ...silent, broadcast };
  await submitPayment(broadcaster, payment("twice"));
  // The pending record stops the second call before it writes or broadcasts anything.
  await expect(submitPayment(broadcaster, payment("twice"))).rejects.toThrow(Refusal);
  expect([broadcast.mock.calls.length, status("twice")]).toEqual([1, "pending"]);
});

test("only a refusal takes a payment back", async () => {
  const { status } = await openApp();
  const broadcaster: PaymentBroadcaster = {
    ...silent,
    broadcast: async () => {
      throw new Refusal("insufficient funds");
    },
  };
  await expect(submitPayment(broadcaster, payment("b"))).rejects.toThrow(Refusal);
  expect(status("b")).toBeUndefined();
  // The refusal has left a lost note with the same receiver and value as other tests use;
  // `payOnce` could take it for an equal payment and send it again.
  await journal.replace();
});

const page = (ids: string[], reachesBack = false): OwnHistoryPage => ({
  entries: ids.map((id) => ({ id, status: "successful" })),
  reachesBack,
});

// Only a history that reaches back past the transfer without listing it proves a failure. The
// pages x, y and then z, reaching back, give "failed"; x, y and then an empty page prove nothing,
// so the payment stays pending.
test.each<[string, (OwnHistoryPage | Error)[], string]>([
  ["lists it on a later page", [page(["x", "y"]), page(["z", "over"], true)], "successful"],
  ["lacks it, back to something older", [page(["x", "y"]), page(["z"], true)], "failed"],
  ["ends before anything older", [page(["x", "y"]), page([])], "pending"],
  ["is empty", [page([])], "pending"],
  ["cannot be read", [new Error("Too many requests"), new Error("Too many requests")], "pending"],
  ["breaks off in the middle", [page(["x"]), new Error("Too many requests")], "pending"],
  ["never comes to an end", [], "pending"],
])("of a transfer whose time is over, the account's history decides: one that %s", async (_, pages, expected) => {
  const { status } = await openApp();
  const readHistory = vi.fn(async (_transfer: unknown, number: number) => {
    // Page numbers start at 1, so number 2 reads `pages[1]`. An empty list plays a history without
    // end: every number gives a page that never reaches back.
    const found = pages.length ? pages[number - 1] : page(["x"]);
    if (!found || found instanceof Error) throw found;
    return found;
  });
  const broadcaster: PaymentBroadcaster = { ...silent, findingOf: async () => "expired", readHistory };
  await submitPayment(silent, payment("over"));
  // While the first broadcaster still follows the payment, `followAgain` would leave it alone.
  stopFollowing(-2);
  await followAgain(broadcaster, scope, "over");
  expect(status("over")).toBe(expected);
  // `followAgain` goes on polling an undecided payment in the background; without its entry that
  // loop ends.
  stopFollowing(-2);
});

test("the next start knows of a payment whose record was never written, and of its memo", async () => {
  await openApp();
  await submitPayment(silent, payment("c", "For the cake"));

  const { status } = await openApp();
  const createMemo = vi.fn();
  memos.service = { createMemo, getMemo: async () => null };
  expect(status("c")).toBeUndefined();
  await restorePayments();
  expect(status("c")).toBe("pending");
  // The payment is taken from its note rather than from the restored record, since only the note
  // carries the memo.
  await followAgain({ ...silent, findingOf: async () => ({ status: "successful" }) }, scope, "c");
  expect(status("c")).toBe("successful");
  // The chain id is below zero, so "Me" and "You" keep their letter case in the memo's key.
  expect(createMemo).toHaveBeenCalledExactlyOnceWith(-2, "c", "For the cake", "Me", "You");
});

test("wherever the app ends, it knows a lost payment that may still arrive, and knows it as one", async () => {
  const { status } = await openApp();
  const states: string[] = [];
  const store = storage.set;
  const storing = vi.spyOn(storage, "set").mockImplementation((key, text) => {
    const notes: { kind: string; id: string }[] = JSON.parse(text);
    // Keeps the kinds of the notes about these two payments at each write. Had one write held both
    // the old and the new note, it would show as two kinds joined by a comma.
    states.push(notes.flatMap(({ kind, id }) => (["first", "second"].includes(id) ? kind : [])).join());
    return store(key, text);
  });
  // In the order of the broadcasts: "first" is refused, then taken when sent again, and "second"
  // is refused.
  const answers = [new Refusal("busy"), undefined, new Refusal("busy")];
  const fate: Record<"sent" | "lost", Finding> = { sent: "pending", lost: "pending" };
  const broadcaster: PaymentBroadcaster = {
    async broadcast() {
      const answer = answers.shift();
      if (answer) throw answer;
    },
    findingOf: async () => fate.sent,
    findingOfLost: async () => fate.lost,
  };
  const isSettled = async (id: string) => {
    fate.sent = { status: "successful" };
    await vi.waitFor(async () => expect([status(id), await isNoted(id)]).toEqual(["successful", false]));
    // Back to pending, or the next payment that is followed would end at once.
    fate.sent = "pending";
  };
  const terms = { chainId: -2, to: "You", value: "1" };
  const pay = (id: string) => payOnce(broadcaster, scope.wallet, terms, {}, async () => payment(id).transaction);

  // Refused, then paid once more with the same bytes.
  await expect(pay("first")).rejects.toThrow("busy");
  // The lost payment has equal terms, so its bytes are used and `sign` is not called: the new id
  // never appears.
  expect(await pay("never signed")).toBe("first");
  await isSettled("first");
  // Refused, and there all the same.
  await expect(pay("second")).rejects.toThrow("busy");
  fate.lost = { status: "successful" };
  // The review finds that it has arrived, puts a payment note in place of the lost one and follows
  // it, before the error reaches the user.
  await expect(checkLost(broadcaster, scope.wallet, terms)).rejects.toThrow("has arrived");
  await isSettled("second");
  // Sent, refused, then sent again or found to have arrived, and settled with no note left. No
  // write in between lacks a note.
  const ways = ["payment", "refused", "payment", ""];
  expect(states).toEqual([...ways, ...ways]);
  storing.mockRestore();
});

test("a payment that was refused right before the app ended is not broadcast again at the next start", async () => {
  const { status } = await openApp();
  const broadcaster: PaymentBroadcaster = {
    ...silent,
    broadcast: async () => {
      throw new Refusal("busy");
    },
  };
  await expect(submitPayment(broadcaster, payment("late"))).rejects.toThrow("busy");
  // The stored state is a moment older than the journal.
  addPendingTransaction(scope, payment("late"));
  // The lost note still has the status "pending", which marks a payment refused at its broadcast:
  // the record is removed instead of shown as failed.
  await restorePayments();
  expect(status("late")).toBeUndefined();
});

test("wherever the app ends, a lost payment is not sent again, and has failed", async () => {
  const { store } = await openApp();
  await submitPayment(silent, payment("gone"));
  stopFollowing(-2);
  const journals: string[] = [];
  const write = storage.set;
  const storing = vi.spyOn(storage, "set").mockImplementation((key, text) => {
    journals.push(text);
    return write(key, text);
  });
  // The stored state never comes to know it.
  const { transactions } = store.getState().reactiveTransaction;
  // A failure without a block time counts as lost, so the payment note gives way to a lost one
  // with the status "failed".
  await followAgain({ ...silent, findingOf: async () => ({ status: "failed" }) }, scope, "gone");
  storing.mockRestore();
  // With no writes caught, the loop below would pass without checking anything.
  expect(journals).not.toEqual([]);
  for (const text of journals) {
    endRun();
    const [{ storage }, { createTestStore }, payments] = await Promise.all([
      import("~/platform/storage"),
      import("~/store/testStore"),
      import("./submitAndFollow"),
    ]);
    // Each round starts from one caught journal and the old state, in which the payment is still
    // pending, as if the app had ended right after that write.
    await storage.set("journal", text);
    const { store } = await createTestStore({ state: { reactiveTransaction: { transactions } } });
    await payments.restorePayments();
    expect(store.getState().reactiveTransaction.transactions["0xMe"]?.["-2"]?.gone?.status).toBe("failed");
  }
});
