/*
 * Checks the backup file from both sides: what `encryptWallet` writes, and what `decryptWallet`
 * and `takeFromBackup` accept. The tests put a real key record into the secure store, encrypt it
 * and read it back, then try a foreign file, mismatched keys, excessive scrypt costs and altered
 * contents. They share one phrase and one wallet, whose entry is removed after each test. The last
 * test covers the memo cipher of `walletKeys`.
 */
import { afterEach, expect, test, vi } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { kdf } from "~/platform/kdf";
import { decryptWallet, encryptWallet, takeFromBackup } from "./backup";
import { deriveAddresses } from "./deriveAddresses";
import { keychainStorage } from "./storedSecrets";
import { recordOf, walletKeys } from "./walletRecord";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const phrase = `${"abandon ".repeat(11)}about`;
/**
 * `address` has to be the EVM address of `phrase`, because `decryptWallet` derives it again and
 * refuses a file where the two differ.
 */
const wallet = {
  address: "0x9858EfFD232B4033E47d90003D41EC34EcaEda94",
  addressVYN: "",
  addressSolana: "",
  addressCardano: "",
  addressTron: "",
  addressPolkadot: "13KVd4f2a4S5pLp4gTTFezyXdPWx27vQ9vS6xBXJ9yWVd7xo",
  name: "Ví chính",
};

// The test for a missing entry relies on this: an entry left by the test before it would let
// `encryptWallet` succeed.
afterEach(() => keychainStorage.removeWalletKeychain(wallet.address));

test("a backup holds the wallet's entry and opens with its password alone", async () => {
  const key = JSON.stringify(await recordOf(phrase));
  await keychainStorage.storageSensitiveWallet(wallet.address, key);
  const text = await encryptWallet(wallet.address, "Mật khẩu 1!", wallet, CHAINS_SUPPORT_MAINET);

  expect(JSON.parse(await decryptWallet(text, "Mật khẩu 1!"))).toEqual({ key, wallet });
  await expect(decryptWallet(text, "Mat khau 1!")).rejects.toThrow("Invalid passpharse");

  const file = JSON.parse(text);
  // Comparing the key list as an array also fixes the order, which is part of the file format.
  expect(Object.keys(file)).toEqual(["id", "version", "crypto", "activeAccounts"]);
  expect(file.crypto.kdfparams).toMatchObject({ n: 16384, dklen: 64, p: 1, r: 8 });
  // Decoded twice because the cipher text is Base64 already when `toBase64` wraps it again.
  expect(atob(atob(file.crypto.cipherText))).toMatch(/^Salted__/);
  expect(atob(file.crypto.kdfparams.salt)).toMatch(/^[\da-f-]{36}$/);
  expect(file.activeAccounts).toHaveLength(CHAINS_SUPPORT_MAINET.length);
  expect(file.activeAccounts).toContainEqual({
    coin: "60",
    derivationPath: "m/44'/60'/0'/0/0",
    address: wallet.address,
  });
  // There is no `derivationPath` here: `DerivePathByChain` has no entry for this chain's type, and
  // `JSON.stringify` drops undefined values.
  expect(file.activeAccounts).toContainEqual({ coin: "354", address: wallet.addressPolkadot });
});

test("there is no backup without a password or without an entry", async () => {
  await expect(encryptWallet(wallet.address, "", wallet, [])).rejects.toThrow("Password required");
  await expect(encryptWallet(wallet.address, "secret", wallet, [])).rejects.toThrow("Enrypt Wallet Error");
});

// Made with Python's scrypt and the command line of OpenSSL 3.
const foreign = {
  crypto: {
    cipherText:
      "VTJGc2RHVmtYMS9tVWNkMnBjRWpqSVRMeHhRNnZhRExLb2tua1hnQnFIUFFTNzNOTW53R2VkaFFRRktaL2lQWktHTElKbzl0Zm9BN29xNTEyQTFBRVRZNW9NZ3ZWMEppYU10QS9obnZ2VGl5OFliODdFQjd4N0hObTlqNGxHMlZUbGIvMGkrc0RDWnk3Rm5FeDlWL0pVTURZK1BRYVpGSFFUdVJlUjhpR1hTOVg0K3BGTzQvZlhLRkU3OHBnbW52NnFtWmRiUlhBUkFZVk5qREVtOEhjRHhBVDQvK3NLaW5mSWpjRmJRN0xnSXlrTml3dENXTUZBRmxtbDQ5UnpSNkVuZERMYmdUSVF4ekFSaHNTOFRPVzRVUDJMVjltTFdEMFBlRTRtMUJ4R1ZqcVFscmhPSkwyQVZKdmp0aTQ0YkpDb3hHRTNkaGVyR0JKVkdzTkdkaGY0NlBSNHV4bG8rdjZyejNYazRBNGtsWUE4bEMyU1pqb3dCSnlpa1hlL0w1SVJoZk5LejFkc0NLTzUwcW5PRTlGNitCUG5jY3JoN21wUGtuU0xEWTFLVT0=",
    kdfparams: { salt: "MGIwZTZjMWMtOGYzZS00YjVlLTlkMWEtM2Y2YzJhN2Q5ZTEw", n: 1024, dklen: 48, p: 2, r: 4 },
  },
};

test("a backup that other programs made is read with its own figures", async () => {
  const { key, wallet } = JSON.parse(await decryptWallet(JSON.stringify(foreign), "Mật khẩu 1!"));
  expect(JSON.parse(key).mnemonic).toBe(phrase);
  expect(wallet.name).toBe("Ví chính");
});

test("keys of another wallet, and figures that would use the device up, are refused", async () => {
  await keychainStorage.storageSensitiveWallet(wallet.address, JSON.stringify(await recordOf(phrase)));
  const other = { ...wallet, address: "0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266" };
  // `encryptWallet` takes the keys by its first argument and writes the third unchecked, so the
  // mismatch only shows on opening.
  const mixed = await encryptWallet(wallet.address, "secret", other, []);
  await expect(decryptWallet(mixed, "secret")).rejects.toThrow("Invalid passpharse");

  const { cipherText, kdfparams } = foreign.crypto;
  // 128 × 2^20 × 8 bytes is 1 GiB, four times `MAX_MEMORY`.
  const greedy = { crypto: { cipherText, kdfparams: { ...kdfparams, n: 2 ** 20, r: 8 } } };
  const scrypt = vi.spyOn(kdf, "scrypt");
  await expect(decryptWallet(JSON.stringify(greedy), "Mật khẩu 1!")).rejects.toThrow("Invalid passpharse");
  // The error text is the same for each failure, so only the spy proves that the refusal came
  // before the costly derivation.
  expect(scrypt).not.toHaveBeenCalled();
});

test("a copy that somebody has prepared brings no keys and no addresses but those of its phrase", async () => {
  const theirs = "0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266";
  const whole = await recordOf(phrase);
  // The derived record is spread over the stored one: both false seeds are replaced, while the
  // unknown field `later` survives.
  const key = JSON.stringify({ ...whole, seed: "00".repeat(64), seedVYN: `0x${"00".repeat(32)}`, later: 1 });
  const prepared = { ...wallet, addressSolana: theirs, addressTron: theirs, name: {} as string, dayLock: 7 };
  const taken = await takeFromBackup({ key, wallet: prepared }, "mainet");
  expect(JSON.parse(taken.record)).toEqual({ ...whole, later: 1 });
  expect(taken.wallet).toEqual({ ...(await deriveAddresses(phrase, "mainet")), name: "", dayLock: 7 });
});

test("memos come back whole, and only with their passphrase", () => {
  const { createKey, encryptMessage, decryptMessage } = walletKeys;
  const key = createKey("0xa", "0xb");
  for (const memo of ["", "Cảm ơn 🙏", "\ufeffwith a mark"])
    expect(decryptMessage(encryptMessage(memo, key), key)).toBe(memo);
  // Letter case and order of the addresses both change the key. The result is compared with the
  // memo and not with "", since a wrong key now and then yields nonsense.
  for (const other of [createKey("0xA", "0xB"), createKey("0xb", "0xa")])
    expect(decryptMessage(encryptMessage("memo", key), other)).not.toBe("memo");
  expect(encryptMessage("memo", key)).not.toBe(encryptMessage("memo", key));
  expect(decryptMessage("no cipher text", key)).toBe("");
});
