import { expect, test, vi } from "vitest";
import { keychainStorage } from "~/keys/storedSecrets";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { deleteWallet } from "./deleteWallet";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const wallets = ["0xA", "0xB", "0xC"].map((address) => ({ address, name: address }) as WalletInfo);

test.each([
  ["a wallet that is not the main one changes nothing else", "0xC", "0xA", undefined, ["0xB", "0xC"]],
  ["the next one takes the place of the main wallet", "0xB", "0xB", "0xC", ["0xA", "0xC"]],
  ["after the last one comes the first", "0xC", "0xC", "0xA", ["0xA", "0xB"]],
  ["an unknown wallet is no wallet", "0xA", "0xD", undefined, ["0xA", "0xB", "0xC"]],
])("%s", async (_, main, address, next, left) => {
  const info = wallets.find((wallet) => wallet.address === main);
  const { store } = await createTestStore({ state: { wallet: { info, listWallet: wallets, isSetupPincode: true } } });
  for (const wallet of wallets) await keychainStorage.storageSensitiveWallet(wallet.address, '{"mnemonic":"words"}');

  expect((await deleteWallet(address))?.address).toBe(next);
  expect(store.getState().wallet.listWallet.map((wallet) => wallet.address)).toEqual(left);
  await vi.waitFor(async () => {
    const kept = await Promise.all(wallets.map((wallet) => keychainStorage.getWalletKeychain(wallet.address)));
    expect(wallets.filter((_, at) => kept[at]).map((wallet) => wallet.address)).toEqual(left);
  });
});
