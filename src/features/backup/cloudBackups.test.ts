/*
 * Runs the backup functions against the cloud module and the stored keys, first in the good case
 * and then with one step spoilt at a time. The wallet's keys are stored before each test, since
 * writeBackup encrypts what it finds there.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { keychainStorage } from "~/keys/storedSecrets";
import { recordOf } from "~/keys/walletRecord";
import { cloud } from "~/platform/cloud";
import { fileOf, listBackups, readBackup, writeBackup } from "./cloudBackups";

// Vitest lifts this call above the imports, so the storage modules already get the replacement
// when they load.
vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const wallet = {
  address: "0x9858EfFD232B4033E47d90003D41EC34EcaEda94",
  addressVYN: "",
  addressSolana: "",
  addressCardano: "",
  addressTron: "",
  addressPolkadot: "",
  name: "Savings",
};
/**
 * Eleven times "abandon" and then "about" make the well-known twelve-word test phrase.
 */
const key = JSON.stringify(await recordOf(`${"abandon ".repeat(11)}about`));
const password = "Passw0rd!";

beforeEach(() => keychainStorage.storageSensitiveWallet(wallet.address, key));
// Without this a spoilt cloud call would carry over into the next case.
afterEach(() => vi.restoreAllMocks());

test("a backup lies in the cloud under its name and is never written over", async () => {
  expect(await listBackups()).toEqual([]);
  const file = fileOf("  Savings ");
  expect(await writeBackup(file, password, wallet)).toBe("done");
  expect(await listBackups()).toEqual(["Savings.json"]);
  expect(await readBackup(file, password)).toEqual({ key, wallet });

  // Another password changes nothing: the name is taken, and the old file still opens with the
  // first one.
  expect(await writeBackup(file, "0ther!Password", wallet)).toBe("taken");
  expect(await readBackup(file, password)).toEqual({ key, wallet });
});

// Each row spoils one step of writeBackup. An undefined answer from exists means unknown, not
// free, and must not lead to a write.
test.each<[string, () => unknown]>([
  ["loses half of the file", () => vi.spyOn(cloud, "read").mockResolvedValue('{"id":"')],
  ["has nothing to read afterwards", () => vi.spyOn(cloud, "read").mockResolvedValue(undefined)],
  ["refuses the file", () => vi.spyOn(cloud, "write").mockResolvedValue(false)],
  ["does not answer whether the name is free", () => vi.spyOn(cloud, "exists").mockResolvedValue(undefined)],
  ["is asked for a wallet without keys", () => keychainStorage.removeWalletKeychain(wallet.address)],
])("nobody hears of success when the cloud %s", async (trouble, goWrong) => {
  await goWrong();
  // The file is named after the trouble, so one left by an earlier case cannot turn the answer
  // into "taken".
  expect(await writeBackup(`${trouble}.json`, password, wallet)).toBe("failed");
});
