/*
 * Checks that keys and the notes about them stay in step when the app ends halfway or a store
 * refuses. The table plays an interrupted start: it puts keys, a note and a wallet state in place,
 * runs the cleanup and looks at what is left. The other tests make the storage or the secure store
 * refuse.
 */
import { afterEach, expect, test, vi } from "vitest";
import { secureStore } from "~/platform/secureStore";
import { storage } from "~/platform/storage";
import { STATE_KEY } from "~/store/stateKey";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { eraseAll, finishWhatWasBegun, removeWallet, storeKeys } from "./custody";
import { journal } from "./journal";
import { keychainStorage } from "./keychain";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
afterEach(() => void vi.restoreAllMocks());

/**
 * A full address of 40 hex digits, since the search through damaged copies recognises nothing
 * shorter.
 */
const address = "0x9858EfFD232B4033E47d90003D41EC34EcaEda94";
const hasKeys = async () => (await keychainStorage.getWalletKeychain(address)) !== undefined;
const isNoted = async (kind: string) => (await journal.all(kind)).length > 0;
const listed = { listWallet: [{ address } as WalletInfo], info: { address } as WalletInfo };

// The first four values after the name set the scene; the last two say whether the keys and the
// note are still there afterwards.
test.each<
  [string, "making" | "erasing", isListed: boolean, hasPin: boolean, isSetAside: boolean, keys: boolean, note: boolean]
>([
  ["while a wallet was being made: its keys go", "making", false, true, false, false, false],
  ["right after it was listed: it stays", "making", true, true, false, true, false],
  ["before the first wallet had its PIN: the splash decides", "making", true, false, false, true, true],
  ["while a wallet was being deleted: its keys go", "erasing", false, true, false, false, false],
  ["before the deleted one had left the list: it stays", "erasing", true, true, false, true, false],
  ["and only a damaged copy names the wallet: it stays", "making", false, false, true, true, true],
])("the app ended %s", async (_, kind, isListed, isSetupPincode, isSetAside, keys, note) => {
  await keychainStorage.storageSensitiveWallet(address, '{"mnemonic":"words"}');
  // Without a `run`, the note differs from the current one and so counts as left by an earlier
  // start.
  await journal.add({ kind, id: address });
  const copy = `${STATE_KEY}-damaged-1`;
  // Cut off in the middle on purpose: the address is found by pattern, so the copy need not parse
  // as JSON.
  if (isSetAside) await storage.set(copy, `{"wallet":{"info":{"address":"${address}"`);
  await createTestStore({ state: { wallet: { ...(isListed && listed), isSetupPincode } } });

  await finishWhatWasBegun();
  expect([await hasKeys(), await isNoted(kind)]).toEqual([keys, note]);
  // Rows share one storage, and a copy left behind would protect the wallet in the next row too.
  await storage.remove(copy);
  await journal.remove({ kind, id: address });
});

test("a device that notes nothing makes and deletes no wallet", async () => {
  await createTestStore({ state: { wallet: listed } });
  vi.spyOn(storage, "set").mockResolvedValue(false);
  const write = vi.spyOn(secureStore, "setInternetCredentials");
  expect(await storeKeys(address, "{}")).toBe(false);
  expect(write).not.toHaveBeenCalled();
  const unlist = vi.fn();
  expect(await removeWallet(address, unlist)).toBe(false);
  expect(unlist).not.toHaveBeenCalled();
});

test("a secure store that refuses to erase is asked again at the next start", async () => {
  await keychainStorage.storageSensitiveWallet(address, '{"mnemonic":"words"}');
  await createTestStore({});
  const refusal = vi.spyOn(secureStore, "resetInternetCredentials").mockResolvedValue(false);
  expect(await eraseAll([address], async () => {})).toBe(false);
  refusal.mockRestore();
  expect(await hasKeys()).toBe(true);
  // Notes of the current run are skipped by the cleanup. A `run` of 0 makes these look like those
  // of an earlier start.
  for (const note of await journal.all("erasing")) await journal.add({ ...note, run: 0 } as typeof note);
  await finishWhatWasBegun();
  expect([await hasKeys(), await isNoted("erasing")]).toEqual([false, false]);
});
