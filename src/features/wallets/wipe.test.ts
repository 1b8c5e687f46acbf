import { expect, test, vi } from "vitest";
import { storage } from "~/platform/storage";
import { configureStoreVYN } from "~/store/configureStore";
import { STATE_KEY } from "~/store/stateKey";
import { keychainStorage } from "~/wallet/keychain";
import { startOver, wipe } from "./wipe";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

test("a wipe takes damaged data along, with the keys of the wallets that only it remembers", async () => {
  const address = "0x9858EfFD232B4033E47d90003D41EC34EcaEda94";
  await keychainStorage.storageSensitiveWallet(address, '{"mnemonic":"words"}');
  await storage.set(STATE_KEY, `{"wallet":{"listWallet":[{"address":"${address}","na`);
  const { persistor } = configureStoreVYN();
  expect(await persistor.restored).toBe("damaged");
  await persistor.flush();

  const texts = async () => Promise.all(((await storage.keys()) ?? []).map(storage.get));
  expect((await texts()).join()).toContain(address);
  await startOver();
  expect(await keychainStorage.getWalletKeychain(address)).toBeDefined();
  await wipe();
  await vi.waitFor(async () => expect((await texts()).join()).not.toContain(address));
  expect(await keychainStorage.getWalletKeychain(address)).toBeUndefined();
});
