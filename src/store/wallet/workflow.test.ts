/*
 * Runs the wallet workflow in a restored store and waits until the addresses it derives show up in
 * the state. The wallet record with the secrets is put into the keychain storage beforehand, since
 * the workflow gives up on a wallet without one. Expected addresses come from `deriveAddresses`,
 * so the tests compare two ways of deriving rather than fixed texts.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { deriveAddresses } from "~/keys/deriveAddresses";
import { keychainStorage } from "~/keys/storedSecrets";
import { recordOf, type SensitiveWalletRecord } from "~/keys/walletRecord";
import { createTestStore } from "../testStore";
import { migrationWallet, setInfoWallet, updateInfoWallet, updateListWallet } from "./actions";
import type { WalletInfo } from "./state";
import { walletWorkflow } from "./workflow";

// Vitest hoists this call above the imports, so the storage modules already load the replacement.
vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * Each repeat ends in a space, so eleven of them and the last word make twelve words.
 */
const phrase = `${"abandon ".repeat(11)}about`;
const whole = { ...(await deriveAddresses(phrase, "mainet")), name: "Main wallet" } as WalletInfo;
const record = (await recordOf(phrase)) as SensitiveWalletRecord;

/**
 * Overwrites the stored record. A field changed to `undefined` vanishes in `JSON.stringify`, which
 * is how a record without a seed is made.
 */
const keepRecord = (change: Partial<SensitiveWalletRecord>) =>
  keychainStorage.storageSensitiveWallet(whole.address, JSON.stringify({ ...record, ...change }));

const start = (wallet?: WalletInfo, network: "mainet" | "testnet" = "mainet") =>
  createTestStore({
    state: { wallet: { info: wallet, listWallet: wallet ? [wallet] : [], isSetupPincode: true }, config: { network } },
    workflows: [walletWorkflow],
  });

// An earlier test may have left an altered record behind.
beforeEach(() => keepRecord({}));

test("fills in what is missing, whatever release wrote the record", async () => {
  // The first one has no seed yet, the second one a Substrate secret of an earlier rule.
  for (const old of [{ seed: undefined }, { seedVYN: "0x00", isCorrectSeedVYN: false }]) {
    await keepRecord(old);
    const { store } = await start({
      ...whole,
      addressVYN: "",
      addressSolana: "",
      addressTron: "",
      addressPolkadot: "",
    });
    store.dispatch(migrationWallet());
    // The workflow puts each address separately, so the state is polled until main copy and list
    // entry are both complete.
    await vi.waitFor(() => expect(store.getState().wallet).toMatchObject({ info: whole, listWallet: [whole] }));
  }
});

test("a new wallet gets its VYN address at once", async () => {
  const { store } = await start();
  // No migration is requested here: setting the wallet starts the workflow by itself.
  store.dispatch(setInfoWallet({ ...whole, addressVYN: "" }));
  await vi.waitFor(() => expect(store.getState().wallet.info).toEqual(whole));
});

test("addresses of the other network are replaced, those of every wallet", async () => {
  const otherPhrase = "legal winner thank year wave sausage worth useful legal winner thank yellow";
  const other = { ...(await deriveAddresses(otherPhrase, "mainet")), name: "Savings" } as WalletInfo;
  // Without this record the second wallet would be skipped and keep its old addresses.
  await keychainStorage.storageSensitiveWallet(other.address, JSON.stringify(await recordOf(otherPhrase)));
  const { store } = await start(whole, "testnet");
  // The main wallet comes second in the list, which shows that filling it first does not reorder
  // the list.
  store.dispatch(updateListWallet([other, whole]));
  store.dispatch(migrationWallet());
  const [mine, others] = [await deriveAddresses(phrase, "testnet"), await deriveAddresses(otherPhrase, "testnet")];
  await vi.waitFor(() =>
    expect(store.getState().wallet).toMatchObject({
      info: { ...mine, name: whole.name },
      listWallet: [
        { ...others, name: "Savings" },
        { ...mine, name: whole.name },
      ],
    }),
  );
});

test("a change made meanwhile stays", async () => {
  const { store } = await start({ ...whole, addressTron: "" });
  store.dispatch(migrationWallet());
  // Sent while the workflow still waits for the derivation module. It reads the wallet again
  // before each write, so the new name survives and the Tron address is added to it.
  store.dispatch(updateInfoWallet({ ...whole, addressTron: "", name: "Savings" }));
  await vi.waitFor(() => expect(store.getState().wallet.info).toEqual({ ...whole, name: "Savings" }));
});
