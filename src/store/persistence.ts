import type { Store } from "redux";
import { sleeper } from "~/core/async";
import { appState } from "~/platform/appState";
import type { Storage } from "~/platform/storage/api";
import { createEncoder } from "./encoder";
import { SCHEMA_VERSION, type StoredState } from "./migrations";
import { MEMORY_ONLY, PERSISTED_SLICES } from "./persistedSlices";
import { keepWallets, readStoredState, readWalletCopy } from "./repairState";
import { type PersistedState, restoreState } from "./restore";
import { WALLETS_KEY } from "./stateKey";
import type { RootState } from "./types";

/**
 * What was found in storage. "damaged": a part makes no sense; a copy of all is kept under a key of its own and that part
 * starts afresh. "unreadable": storage does not answer; the app starts afresh and writes nothing, so that the next start may
 * still find everything.
 */
type StoredEntry = "found" | "none" | "damaged" | "unreadable";

interface Persistor {
  /** Resolves once the stored state is loaded. */
  restored: Promise<StoredEntry>;
  /** Brings the latest state to storage now; false when that failed. */
  flush(): Promise<boolean>;
  /** Comes when storage refuses something for the first time. Each later change is another try. */
  refused: Promise<void>;
  /**
   * For an app that breaks over its state at every start: the next one finds the wallets and contacts behind their lock, and
   * nothing else. False: storage refuses, and all is as it was.
   */
  beginAnew(): Promise<boolean>;
}

/** Changes that follow each other this quickly are written together. */
const BATCH_MS = 200;

/**
 * A write holds the whole state, which is heavy beside a long history. Balances and prices alone therefore wait for
 * more of their kind, or for something that the user does: a crash loses nothing that a refresh does not bring back.
 */
const REFRESH_BATCH_MS = 5000;
const REFRESHED: readonly string[] = ["chain", "contract", "transaction", "vender"];
const OWN_SLICES = PERSISTED_SLICES.filter((slice) => !REFRESHED.includes(slice));

async function readEntry(storage: Storage, key: string) {
  for (let tries = 0; tries < 3; tries++) {
    const text = await storage.get(key);
    if (text !== undefined) return text;
    await sleeper(300);
  }
}

/** Restores the state from one entry of the storage, and keeps that entry up to date from then on. */
export function persistStore(store: Store<PersistedState>, storage: Storage, key: string): Persistor {
  const encode = createEncoder(MEMORY_ONLY);
  let mayWrite = false;
  let damaged: string | undefined;
  let saved: PersistedState | undefined;
  let writing: Promise<boolean> | undefined;
  let soon: ReturnType<typeof setTimeout> | undefined;
  let later: ReturnType<typeof setTimeout> | undefined;

  let refuse = () => {};
  const refused = new Promise<void>((done) => {
    refuse = done;
  });
  async function put(entry: string, text: string) {
    const isKept = await storage.set(entry, text);
    if (!isKept) refuse();
    return isKept;
  }

  const isSaved = (state: PersistedState, slices: readonly (keyof RootState)[] = PERSISTED_SLICES) =>
    slices.every((slice) => state[slice] === saved?.[slice]);

  async function write() {
    const state = store.getState();
    if (!mayWrite || isSaved(state)) return mayWrite;

    // It may be all that is left of someone's wallets: nothing is written over it before it has a copy.
    if (damaged !== undefined) {
      if (!(await put(`${key}-damaged-${Date.now()}`, damaged))) return false;
      damaged = undefined;
    }
    const slices = Object.fromEntries(PERSISTED_SLICES.map((slice) => [slice, state[slice]]));
    if (!(await put(key, encode(SCHEMA_VERSION, slices)))) return false;
    saved = state;
    return true;
  }

  // One write follows the other, and each takes the state as it is when its turn comes. When none is under way it
  // begins before this returns: a page that is being closed has no later.
  function flush() {
    clearTimeout(soon);
    clearTimeout(later);
    soon = later = undefined;
    const turn: Promise<boolean> = (writing ? writing.then(write) : write()).finally(() => {
      if (writing === turn) writing = undefined;
    });
    writing = turn;
    return turn;
  }

  async function beginAnew() {
    if (!mayWrite) return false;
    // From here on the state in memory is the old one.
    mayWrite = false;
    await writing;
    const old = await storage.get(key);
    const anew = JSON.stringify({ version: SCHEMA_VERSION, ...keepWallets(store.getState()) });
    const isDone =
      typeof old === "string" && (await put(`${key}-damaged-${Date.now()}`, old)) && (await put(key, anew));
    mayWrite = !isDone;
    return isDone;
  }

  async function restore(): Promise<StoredEntry> {
    const text = await readEntry(storage, key);
    let stored: StoredState = {};
    if (typeof text === "string") {
      try {
        const found = await readStoredState(text, async () => readWalletCopy((await storage.get(WALLETS_KEY)) ?? ""));
        stored = found.stored;
        if (!found.isWhole) damaged = text;
      } catch {
        damaged = text;
      }
    }
    store.dispatch(restoreState(stored));
    if (text === undefined) return "unreadable";

    mayWrite = true;
    flush();
    store.subscribe(() => {
      const state = store.getState();
      if (!isSaved(state, OWN_SLICES)) soon ??= setTimeout(flush, BATCH_MS);
      else if (!isSaved(state)) later ??= setTimeout(flush, REFRESH_BATCH_MS);
    });
    // A phone may end the app without a word once it is out of sight, and a closed page never comes back.
    appState.listen((now) => {
      if (now !== "active") flush();
    });
    if (damaged !== undefined) return "damaged";
    return text === null ? "none" : "found";
  }

  return { restored: restore(), flush, refused, beginAnew };
}
