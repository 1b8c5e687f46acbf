/*
 * Follows keys into the secure store and back: creating a wallet, importing its phrase again, and
 * what happens when the phrase is invalid or the store refuses a write. Refusals are simulated
 * with spies on `secureStore`, which have to be undone before the next test. The PIN is checked
 * the same way.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { secureStore } from "~/platform/secureStore";
import { createTestStore } from "~/store/testStore";
import { createWallet, importWallet } from "./createWallet";
import { deriveAddresses } from "./deriveAddresses";
import { keychainStorage } from "./storedSecrets";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

beforeEach(async () => {
  vi.restoreAllMocks();
  // `createWallet` takes the network from the state, and the first test expects "mainet"
  // addresses.
  await createTestStore({});
});

test("a created wallet is stored, and its phrase leads to the same wallet anywhere", async () => {
  const created = await createWallet();
  if (!created) throw new Error("Nothing was created");
  const { wallet, mnemonic, ...addresses } = created;
  expect(mnemonic.split(" ")).toHaveLength(12);
  const derived = await deriveAddresses(mnemonic, "mainet");
  expect({ address: wallet.address, ...addresses }).toEqual({ ...derived, addressVYN: "" });

  const record = await keychainStorage.getWalletKeychain(wallet.address);
  expect(record).toEqual({
    mnemonic,
    privatekey: wallet.privateKey,
    seed: expect.stringMatching(/^[\da-f]{128}$/),
    seedVYN: expect.stringMatching(/^0x[\da-f]{64}$/),
    isCorrectSeedVYN: true,
  });

  // With the entry gone, the record read at the end can only come from `importWallet`.
  await keychainStorage.removeWalletKeychain(wallet.address);
  const { seed, seedVYN } = record ?? {};
  expect(await importWallet("pharse", mnemonic)).toEqual({ status: true, wallet, seed, seedVYN, mnemonic });
  expect(await keychainStorage.getWalletKeychain(wallet.address)).toEqual(record);
});

test("a phrase that is none is not stored; a refusing store means no wallet", async () => {
  const write = vi.spyOn(secureStore, "setInternetCredentials");
  // Tweve known words are not enough: the last one also carries the checksum, which "about"
  // satisfies here and "abandon" does not.
  expect(await importWallet("pharse", `${"abandon ".repeat(11)}abandon`)).toEqual({ status: false });
  expect(write).not.toHaveBeenCalled();

  write.mockResolvedValue(false);
  expect(await importWallet("pharse", `${"abandon ".repeat(11)}about`)).toEqual({ status: false });
  expect(await createWallet()).toBeNull();
});

test("a refused change of the PIN leaves the old one working", async () => {
  await keychainStorage.storagePinCode("123456");
  // Only the first write is refused.
  vi.spyOn(secureStore, "setGenericPassword").mockResolvedValueOnce(false);
  expect(await keychainStorage.storagePinCode("654321")).toBe(false);
  expect(await keychainStorage.getPinCode()).toBe("123456");
  await keychainStorage.removePinCode();
  expect(await keychainStorage.getPinCode()).toBeNull();
});
