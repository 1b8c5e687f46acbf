/*
 * Checks that a start of the app erases the keys and PIN that leftover notes name, unless they are
 * in use, taken up again or possibly needed by a damaged copy. Each test calls `startAfter` first,
 * which puts one note, a store and the wallet's keys in place and then imports the journal
 * functions. The tests run those functions and compare what remains, mostly through `left`.
 */
import { afterEach, expect, test, vi } from "vitest";
import { endRun } from "~/platform/testing/keyval";
import { STATE_KEY } from "~/store/stateKey";
import type { WalletInfo } from "~/store/wallet/state";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
afterEach(() => void vi.restoreAllMocks());

const address = "0x9858EfFD232B4033E47d90003D41EC34EcaEda94";
const copy = `${STATE_KEY}-damaged-1`;
const keys = '{"mnemonic":"words"}';

/** A start of the app that finds a note of an earlier one, over the wallet's keys. */
async function startAfter(kind: "making" | "erasing", { isListed = false, hasPin = true, isSetAside = false }) {
  endRun();
  const { storage } = await import("~/platform/storage");
  await storage.set("journal", JSON.stringify([{ kind, id: address }]));
  // The JSON is cut off on purpose: `finishInterrupted` only searches the text of such a copy for
  // the address, so it need not parse.
  if (isSetAside) await storage.set(copy, `{"wallet":{"info":{"address":"${address}"`);
  else await storage.remove(copy);
  const listWallet = isListed ? [{ address } as WalletInfo] : [];
  const { createTestStore } = await import("~/store/testStore");
  await createTestStore({ state: { wallet: { listWallet, info: listWallet[0], isSetupPincode: hasPin } } });
  const { keychainStorage } = await import("./storedSecrets");
  // Written directly, since `storeKeys` would mark the address as "kept" in this run and
  // `finishInterrupted` would then skip it.
  await keychainStorage.storageSensitiveWallet(address, keys);
  const custody = await import("./keyJournal");
  // Any remaining note counts, of either kind: the journal is compared as raw text with an empty
  // list.
  const left = async () => ({
    keys: (await keychainStorage.getWalletKeychain(address)) !== undefined,
    note: (await storage.get("journal")) !== "[]",
  });
  return { ...custody, left };
}

// Each row holds the title, the arguments of `startAfter`, and whether keys and note remain. In
// the third, the listed wallet is in use, so its keys stay; without a PIN its note is not removed
// either.
test.each<[string, Parameters<typeof startAfter>, keys: boolean, note: boolean]>([
  ["of a wallet that was never listed go", ["making", {}], false, false],
  ["of a wallet that was listed at last stay", ["making", { isListed: true }], true, false],
  [
    "of a first wallet without a PIN are another one's to judge",
    ["making", { isListed: true, hasPin: false }],
    true,
    true,
  ],
  ["of a deleted wallet go", ["erasing", {}], false, false],
  ["of a wallet that never left the list stay", ["erasing", { isListed: true }], true, false],
  ["that a damaged copy of the state may need stay", ["making", { isSetAside: true }], true, true],
])("after a start, the keys %s", async (_, run, keys, note) => {
  const { finishInterrupted, left } = await startAfter(...run);
  expect(await finishInterrupted()).toBe(true);
  expect(await left()).toEqual({ keys, note });
});

test.each([
  ["goes when nobody has set another one", false, null],
  ["stays when it has been set since", true, "123456"],
])("a PIN that a wipe could not erase %s", async (_, hasPin, pin) => {
  const { finishInterrupted } = await startAfter("erasing", { hasPin });
  const { keychainStorage } = await import("./storedSecrets");
  await keychainStorage.storagePinCode("123456");
  // Added directly, because `noteErasing` would record the PIN as decided in this run, and the
  // clean-up passes over such ids.
  await (await import("~/store/journal")).journal.add({ kind: "erasing", id: "pin" });
  expect(await finishInterrupted()).toBe(true);
  expect(await keychainStorage.getPinCode()).toBe(pin);
});

test("a start's clean-up touches no wallet that comes back at the same time", async () => {
  const { finishInterrupted, storeKeys, left } = await startAfter("erasing", {});
  const cleaning = finishInterrupted();
  // `storeKeys` marks the address as "kept" before its first await, while the clean-up is still
  // reading the journal. The note that remains includes its own, as `finishMaking` is not called.
  expect(await storeKeys(address, keys)).toBe(true);
  await cleaning;
  expect(await left()).toEqual({ keys: true, note: true });
});

test("a device that notes nothing makes and deletes no wallet", async () => {
  const { canNote, noteErasing, storeKeys } = await startAfter("making", {});
  vi.spyOn((await import("~/platform/storage")).storage, "set").mockResolvedValue(false);
  // Spied on only now, so that the write in `startAfter` is not counted.
  const write = vi.spyOn((await import("~/platform/secureStore")).secureStore, "setInternetCredentials");
  expect([await storeKeys(address, keys), await noteErasing([address]), await canNote()]).toEqual([
    false,
    false,
    false,
  ]);
  expect(write).not.toHaveBeenCalled();
});

test("what the secure store refuses to erase is tried again at each start, and never called erased", async () => {
  const { finishInterrupted, left } = await startAfter("erasing", {});
  const store = (await import("~/platform/secureStore")).secureStore;
  const refusal = vi.spyOn(store, "resetInternetCredentials").mockResolvedValue(false);
  expect(await finishInterrupted()).toBe(false);
  expect(await left()).toEqual({ keys: true, note: true });
  refusal.mockRestore();
  // Works within the same run because `erase` leaves the address undecided when the store refuses.
  expect(await finishInterrupted()).toBe(true);
  expect(await left()).toEqual({ keys: false, note: false });
});
