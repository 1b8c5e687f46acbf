import { beforeEach, expect, test, vi } from "vitest";
import { keychainStorage } from "~/keys/storedSecrets";
import { secureStore } from "~/platform/secureStore";
import { storage } from "~/platform/storage";
import { pendingReferral } from "~/services/pendingReferral";
import { configureStoreVYN } from "~/store/configureStore";
import { journal } from "~/store/journal";
import { SCHEMA_VERSION } from "~/store/migrations";
import { STATE_KEY } from "~/store/stateKey";
import type { WalletInfo } from "~/store/wallet/state";
import { warnNotErased } from "./storageWarnings";
import { startOver, wipe } from "./wipe";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
vi.mock("./storageWarnings", () => ({ warnUnsaved: vi.fn(), warnNotErased: vi.fn() }));

const address = "0x9858EfFD232B4033E47d90003D41EC34EcaEda94";
const addressSolana = "GjJyeC1r2RgkuoCWMyPYkCWSGSGLcz266EaAkLA27AhL";
const wallet = { address, addressSolana, name: "Savings" } as WalletInfo;

beforeEach(async () => {
  vi.restoreAllMocks();
  vi.mocked(warnNotErased).mockClear();
  await journal.replace();
  await keychainStorage.storageSensitiveWallet(address, '{"mnemonic":"words"}');
});

async function everyText() {
  const keys = (await storage.keys()) ?? [];
  return [...keys, ...(await Promise.all(keys.map(storage.get)))].join("\n").toLowerCase();
}
const hasKeys = async () => Boolean(await keychainStorage.getWalletKeychain(address));

/** A wallet that has been used in every way that leaves a trace. */
async function openUsedApp() {
  const byWallet = <Entry>(entry: Entry) => ({ [address]: entry });
  const transfer = { id: "0x1", from: address, to: "0x2", chainId: 1, status: "pending", signedTransaction: "0x02f8" };
  const page = { id: "1", url: `https://explorer.example/address/${address}`, date: 1 };
  const state = {
    config: { theme: "dark", language: "vi", firstUseApp: false },
    wallet: { info: wallet, listWallet: [wallet], isSetupPincode: true, contacts: [{ id: "1", name: "Me", address }] },
    settingAccount: { tokens: byWallet(["1"]) },
    reactiveTransaction: { transactions: byWallet({ "1": { "0x1": transfer } }) },
    transaction: { indexing: byWallet({ "1": ["0x1"] }) },
    browser: { history: [page], dapps: [{ name: "Swap" }], trusted_dapp: byWallet(["swap.example"]) },
    nft: { nftIds: byWallet(["1"]) },
  };
  await storage.set(STATE_KEY, JSON.stringify({ version: SCHEMA_VERSION, ...state }));
  await storage.set(`1_${address}`, '{"domain":"savings.eth"}');
  await storage.set("1_savings.eth", JSON.stringify({ address: address.toLowerCase() }));
  await journal.add({ kind: "payment", id: "0x1", transaction: transfer } as never);
  await pendingReferral.keep("FRIEND", address);
  const { store, persistor } = configureStoreVYN();
  expect(await persistor.restored).toBe("found");
  return store;
}

test("after a wipe nothing names a wallet, while language, theme and what was fetched stay", async () => {
  const store = await openUsedApp();
  await Promise.all([wipe(), wipe()]);
  await vi.waitFor(async () => expect(await everyText()).not.toContain(address.toLowerCase()));
  const texts = await everyText();
  for (const trace of [addressSolana.toLowerCase(), "savings", "0x02f8", "friend"]) expect(texts).not.toContain(trace);
  expect([await hasKeys(), await storage.get("journal")]).toEqual([false, "[]"]);
  expect(store.getState()).toMatchObject({
    config: { theme: "dark", language: "vi" },
    browser: { dapps: [{ name: "Swap" }] },
    // What waits for an unlock waits until the next wallet has its PIN.
    auth: { isAppUnlocked: false },
  });
  expect(warnNotErased).not.toHaveBeenCalled();
});

test("a secure store that refuses is told, and noted for the next start", async () => {
  const store = await openUsedApp();
  vi.spyOn(secureStore, "resetInternetCredentials").mockResolvedValue(false);
  await wipe();
  expect(warnNotErased).toHaveBeenCalledOnce();
  expect(store.getState().wallet.listWallet).toEqual([]);
  expect((await journal.all("erasing")).map(({ id }) => id)).toContain(address);
});

test("a full device keeps nobody from wiping", async () => {
  await openUsedApp();
  vi.spyOn(storage, "set").mockResolvedValue(false);
  await wipe();
  expect([await hasKeys(), await storage.get(STATE_KEY)]).toEqual([false, null]);
});

test("a wipe takes damaged data along, with the keys of the wallets that only it remembers", async () => {
  await storage.set(STATE_KEY, `{"wallet":{"listWallet":[{"na\u0000,"address":"${address}","na`);
  const { persistor } = configureStoreVYN();
  expect(await persistor.restored).toBe("damaged");
  await persistor.flush();

  expect(await everyText()).toContain(address.toLowerCase());
  await startOver();
  expect(await hasKeys()).toBe(true);
  await wipe();
  await vi.waitFor(async () => expect(await everyText()).not.toContain(address.toLowerCase()));
  expect(await hasKeys()).toBe(false);
});
