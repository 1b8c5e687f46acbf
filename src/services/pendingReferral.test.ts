/*
 * Stops the keeping of a second code after zero to four storage changes, and checks what is read
 * afterwards.
 */
import { expect, test, vi } from "vitest";
import { storage } from "~/platform/storage";
import { pendingReferral } from "./pendingReferral";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

test("wherever the app ends while a newer code comes, none is left beside the wallet of the other", async () => {
  // Taken before the spies are set, which would otherwise call themselves.
  const { set, remove } = storage;
  const found: unknown[] = [];
  for (let changes = 0; changes < 5; changes++) {
    await pendingReferral.keep("OLD", "0xA");
    let left = changes;
    vi.spyOn(storage, "set").mockImplementation(async (...entry) => left-- > 0 && set(...entry));
    vi.spyOn(storage, "remove").mockImplementation(async (key) => left-- > 0 && remove(key));
    await pendingReferral.keep("NEW", "0xB");
    vi.restoreAllMocks();
    found.push(await pendingReferral.read());
  }
  const [old, newer] = [
    { code: "OLD", wallet: "0xA" },
    { code: "NEW", wallet: "0xB" },
  ];
  // Keeping NEW takes three changes: the code goes, the wallet is written, the code is written.
  // After one or two no code is stored.
  expect(found).toEqual([old, undefined, undefined, newer, newer]);

  // What an earlier try has to say comes too late.
  await pendingReferral.forget("OLD", "0xA");
  expect(await pendingReferral.read()).toEqual(newer);
});
