/*
 * Checks how the store comes back from storage and how its changes get there, with storage in
 * memory and the clock under the tests' control. `start` builds a store over a storage and lets
 * the restore and its first write finish; a second `start` over the same storage plays a restart.
 * The live state is then compared with the JSON under the state key. Several tests replace a
 * storage method, so that it refuses, stays silent or takes its time.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { appState } from "~/platform/appState";
import {
  fetchR7QTokenSuccess,
  fetchTokenVYNScanSuccess,
  requestAirdropSuccess,
  setIsAppUnlocked,
} from "./auth/actions";
import { fetchListDappSuccess } from "./browser/actions";
import type { Dapp } from "./browser/state";
import { fetchAcSuccess, setLanguageAction, setTheme, setUseThirdView } from "./config/actions";
import { initialState as initialConfig } from "./config/state";
import { configureStoreVYN } from "./configureStore";
import { updateAllBalanceSmartContract } from "./contract/actions";
import { STATE_KEY } from "./stateKey";
import { memoryStorage } from "./testStore";
import { addNewContact, setPinCodeWallet } from "./wallet/actions";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * The restore's promise is taken first but awaited last: its pauses between tries run on the fake
 * clock, so awaiting it before the timers run could hang. `saved` parses anew at each call and
 * gives null while there is no entry.
 */
async function start(storage = memoryStorage()) {
  const made = configureStoreVYN({ storage });
  const restored = made.persistor.restored;
  await vi.runAllTimersAsync();
  return { ...made, storage, entry: await restored, saved: () => JSON.parse(storage.entries.get(STATE_KEY) ?? "null") };
}

test("what was set is there after a restart, except what lives in memory only", async () => {
  const first = await start();
  expect(first.entry).toBe("none");
  expect(first.saved()).toMatchObject({ version: 25, wallet: { listWallet: [] } });

  for (const action of [
    setLanguageAction("vi"),
    setUseThirdView(true),
    requestAirdropSuccess(true),
    fetchTokenVYNScanSuccess("secret", "0xA"),
    fetchR7QTokenSuccess("secret", "0xA"),
  ])
    first.store.dispatch(action);
  await vi.runAllTimersAsync();
  expect(JSON.stringify([...first.storage.entries])).not.toContain("secret");

  const second = await start(first.storage);
  expect(second.entry).toBe("found");
  const { auth, config } = second.store.getState();
  expect(config).toEqual({ ...initialConfig, language: "vi" });
  expect(auth).toEqual({ tokenVYNScan: {}, r7qToken: {}, isAirdroped: true, isAppUnlocked: true });
});

test("what the app learns before the restore survives it; anything else gives way to what was stored", async () => {
  const old = { m: false, s: false, d: false, p: false, key: "1" };
  const stored = {
    version: 25,
    auth: { isAppUnlocked: true },
    config: { theme: "dark", ac: { "1": old } },
    browser: { dapps: [{ name: "old" }] },
  };
  const storage = memoryStorage({ [STATE_KEY]: JSON.stringify(stored) });
  // The store is built without `start`, because the dispatches below have to come before the
  // restore, which waits for at least one asynchronous read.
  const { store, persistor } = configureStoreVYN({ storage });
  const dapp = { name: "new" } as Dapp;
  const marks: boolean[] = [];
  store.dispatch(setIsAppUnlocked(false));
  // Notes the value after each later dispatch, the restore's included, so that even a brief return
  // of the stored true would show.
  store.subscribe(() => marks.push(store.getState().auth.isAppUnlocked));
  store.dispatch(fetchAcSuccess({ ...old, s: true, key: "2" }));
  store.dispatch(fetchListDappSuccess([dapp]));
  store.dispatch(setTheme("light"));
  store.dispatch(setPinCodeWallet());
  await persistor.restored;

  const { auth, config, browser, wallet } = store.getState();
  expect(auth.isAppUnlocked).toBe(false);
  expect(marks).not.toContain(true);
  // Here both sides are merged by key, whereas the list of dapps is taken whole from the new side.
  expect(config.ac).toEqual({ "1": old, "2": { ...old, s: true, key: "2" } });
  expect(browser.dapps).toEqual([dapp]);
  expect(config.theme).toBe("dark");
  // The stored state says nothing of the PIN.
  expect(wallet.isSetupPincode).toBe(true);
});

// Each text has to count as damaged. The empty one is still a string, and only a null from storage
// means that there is no entry.
test.each([
  ["cut off", '{"version":25,"wallet":{"listWallet":[{"addr'],
  ["empty", ""],
  ["no record", "null"],
  ["without a version", '{"wallet":{}}'],
  ["beyond migration", '{"version":24,"chain":{"chains":[null]}}'],
])("a damaged entry (%s) gets a copy before anything is written over it", async (_, text) => {
  const storage = memoryStorage({ [STATE_KEY]: text });
  // The first write is the copy, so that is what gets refused. The state must then not be written
  // either, or the only original would be lost.
  const write = vi.spyOn(storage, "set").mockResolvedValueOnce(false);
  const { store, entry, saved, persistor } = await start(storage);
  await persistor.refused;
  expect(entry).toBe("damaged");
  expect(store.getState().config).toEqual(initialConfig);
  expect(storage.entries).toEqual(new Map([[STATE_KEY, text]]));

  store.dispatch(setTheme("dark"));
  await vi.runAllTimersAsync();
  // Copies have the time at the end of their key. Without those digits, the refused key gives the
  // prefix that a later copy shares.
  const copyKey = write.mock.calls[0]?.[0].replace(/\d+$/, "") ?? "";
  const copies = [...storage.entries].filter(([key]) => key.startsWith(copyKey));
  expect(copies.map(([, copy]) => copy)).toEqual([text]);
  expect(saved().config.theme).toBe("dark");
});

test.each([
  ["no list", { listWallet: null }, []],
  ["no list, before a migration", { listWallet: 7 }, []],
  ["a list with a hole", { listWallet: [null, { address: "0xA" }] }, [{ address: "0xA" }]],
  ["a main wallet without address", { info: {}, listWallet: [{ address: "0xA" }] }, [{ address: "0xA" }]],
])("of a state with %s only that begins anew, and the rest has a copy", async (name, wallet, listWallet) => {
  const version = name.includes("migration") ? 24 : 25;
  const text = JSON.stringify({
    version,
    wallet: { ...wallet, isSetupPincode: true },
    config: { theme: "dark" },
    nft: 1,
  });
  const { store, entry, storage } = await start(memoryStorage({ [STATE_KEY]: text }));
  expect(entry).toBe("damaged");
  const state = store.getState();
  // The first wallet of the repaired list becomes the main one; with an empty list `info` has to
  // be undefined.
  expect(state.wallet).toMatchObject({ info: listWallet[0], listWallet, isSetupPincode: true });
  expect(state.config.theme).toBe("dark");
  expect([...storage.entries.values()]).toContain(text);
});

test("storage that does not answer is asked again, and never written to when it stays silent", async () => {
  const text = JSON.stringify({ version: 25, config: { theme: "dark" } });
  const storage = memoryStorage({ [STATE_KEY]: text });
  // Undefined stands for no answer, null for no entry. One miss is made up for by the second of
  // three tries.
  vi.spyOn(storage, "get").mockResolvedValueOnce(undefined);
  expect((await start(storage)).store.getState().config.theme).toBe("dark");

  const before = new Map(storage.entries);
  // Now all three tries fail, so writing stays barred for this store, and not even an explicit
  // flush reaches the storage.
  vi.spyOn(storage, "get").mockResolvedValue(undefined);
  const { store, entry, persistor } = await start(storage);
  expect(entry).toBe("unreadable");
  store.dispatch(setTheme("darkVaduz"));
  await vi.runAllTimersAsync();
  expect(await persistor.flush()).toBe(false);
  expect(storage.entries).toEqual(before);
});

test("changes are written in batches, one write at a time, and the last one arrives", async () => {
  const { store, storage, saved } = await start();
  let running = 0;
  const plainSet = storage.set;
  const write = vi.spyOn(storage, "set").mockImplementation(async (key, text) => {
    expect(++running).toBe(1);
    await new Promise((done) => setTimeout(done, 1000));
    running--;
    return plainSet(key, text);
  });

  for (const language of ["vi", "cn", "en", "vi"] as const) store.dispatch(setLanguageAction(language));
  await vi.advanceTimersByTimeAsync(500);
  expect(write).toHaveBeenCalledTimes(1);
  store.dispatch(setTheme("dark"));
  await vi.advanceTimersByTimeAsync(300);
  // The first write runs from 200 to 1200 ms. The changes at 500 and 800 ms ask for flushes at 700
  // and 1000 ms, and both wait for it. The next write takes the state as it is at 1200 ms,
  // darkVaduz included, and the last flush finds nothing left to save.
  store.dispatch(setTheme("darkVaduz"));
  await vi.runAllTimersAsync();
  expect(saved().config).toMatchObject({ language: "vi", theme: "darkVaduz" });
  expect(write.mock.calls.length).toBeLessThanOrEqual(3);

  write.mockClear();
  // Slices are compared by identity, so a reducer that answered with an equal but new object would
  // cause a write here.
  store.dispatch({ type: "nothing changes" });
  store.dispatch({ type: "FETCH_CODE_REFERRAL" });
  await vi.runAllTimersAsync();
  expect(write).not.toHaveBeenCalled();
});

test("balances alone wait for company, and go with whatever the person does", async () => {
  const { store, storage, saved } = await start();
  const write = vi.spyOn(storage, "set");
  const hold = (balance: string) => store.dispatch(updateAllBalanceSmartContract({ usdt: { balance } }));
  // The first balance sets the timer of 5 s and the later ones do not move it, so after 4 s it has
  // one more to go.
  for (let second = 1; second <= 4; second++) {
    hold(`${second}`);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(write).not.toHaveBeenCalled();
  store.dispatch(addNewContact({ id: "1", name: "小明 🦊", address: "0x1" }));
  // A contact belongs to the wallet slice, which waits only 200 ms. That flush takes the balances
  // along and cancels their timer, which keeps the count below at two.
  await vi.advanceTimersByTimeAsync(300);
  expect(saved()).toMatchObject({
    contract: { balanceContract: { usdt: { balance: "4" } } },
    wallet: { contacts: [{ name: "小明 🦊" }] },
  });
  hold("5");
  await vi.advanceTimersByTimeAsync(5000);
  expect(saved().contract.balanceContract.usdt.balance).toBe("5");
  expect(write).toHaveBeenCalledTimes(2);
});

test("a failed write is made up for by the next change", async () => {
  const { store, storage, saved } = await start();
  vi.spyOn(storage, "set").mockResolvedValueOnce(false);
  store.dispatch(setLanguageAction("vi"));
  await vi.runAllTimersAsync();
  expect(saved().config.language).toBe("en");
  // A refused write does not count as saved, so this change in another slice brings the language
  // along.
  store.dispatch(setPinCodeWallet());
  await vi.runAllTimersAsync();
  expect(saved()).toMatchObject({ config: { language: "vi" }, wallet: { isSetupPincode: true } });
});

test("leaving the app writes at once", async () => {
  const listen = vi.spyOn(appState, "listen");
  const { store, saved } = await start();
  store.dispatch(setLanguageAction("vi"));
  listen.mock.lastCall?.[0]("background");
  // No time passes here, so the batch timer of 200 ms cannot have done the write; only pending
  // promises get to finish.
  await vi.advanceTimersByTimeAsync(0);
  expect(saved().config.language).toBe("vi");
});
