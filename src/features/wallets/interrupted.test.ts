import { beforeAll, expect, test, vi } from "vitest";
import { sleeper } from "~/core/async";
import * as disk from "~/platform/testing/keyval";

// A device on which the app can end at any instant: the next change of what it stores is the last thing that it wants to do.
const device = vi.hoisted(() => ({ run: 0, changes: 0, end: () => {} }));

vi.mock("idb-keyval", async () => {
  const keyval = await import("~/platform/testing/keyval");
  // Called by each start of the app anew. What an earlier one still does has no effect.
  function createStore(name: string): ReturnType<typeof keyval.createStore> {
    const database = keyval.createStore(name);
    const run = device.run;
    return (mode, ask) => {
      if (run === device.run && (mode === "readonly" || device.changes-- > 0)) return database(mode, ask);
      if (run === device.run) device.end();
      return new Promise<never>(() => {});
    };
  }
  return { ...keyval, createStore };
});
vi.mock("./storageWarnings", () => ({ warnUnsaved() {}, warnNotErased() {} }));

const secrets = disk.createStore("tazmi-secrets");
const texts = disk.createStore("tazmi-storage");
const content = () => Promise.all([secrets, texts].map((store) => store("readonly", (entries) => new Map(entries))));

async function putBack(kept: Awaited<ReturnType<typeof content>>) {
  for (const [at, store] of [secrets, texts].entries())
    await store("readwrite", (entries) => {
      entries.clear();
      for (const [key, value] of kept[at] ?? []) entries.set(key, value);
    });
}

/** The app's code as a start loads it, after that has looked through what the last run left. */
async function startApp() {
  device.run++;
  device.changes = Number.POSITIVE_INFINITY;
  vi.resetModules();
  const { store, persistor } = (await import("~/store/configureStore")).configureStoreVYN();
  await persistor.restored;
  const custody = await import("~/keys/keyJournal");
  await custody.finishInterrupted();
  const { dropUnfinishedWallet } = await import("./dropUnfinishedWallet");
  const wallet = () => store.getState().wallet;
  if (wallet().info && !wallet().isSetupPincode) expect(await dropUnfinishedWallet()).toBe(true);
  const names = () => wallet().listWallet.map(({ name }) => name);
  return { store, wallet, names, custody };
}

type App = Awaited<ReturnType<typeof startApp>>;

async function create({ store, wallet, custody }: App) {
  const created = await (await import("~/keys/createWallet")).createWallet();
  if (!created) throw new Error("Nothing was created");
  const { wallet: signer, mnemonic: _phrase, ...addresses } = created;
  const place = await (await import("./addWallet")).addWallet({ address: signer.address, ...addresses }, "");
  if (place !== "first") return;
  await custody.storePin("123456");
  store.dispatch((await import("~/store/wallet/actions")).setPinCodeWallet());
  await custody.finishMaking(wallet().listWallet.map(({ address }) => address));
}

const deleteAt = (at: number) => async (app: App) =>
  (await import("./deleteWallet")).deleteWallet(app.wallet().listWallet[at]?.address ?? "");

const wipe = async () => (await import("./wipe")).wipe();

/** What is stored and what is listed are the same wallets, and nothing is left to do. */
async function expectOrder({ wallet }: App) {
  const { info, listWallet, isSetupPincode } = wallet();
  const addresses = listWallet.map(({ address }) => address);
  if (addresses.length) expect(addresses).toContain(info?.address);
  else expect(info).toBeUndefined();
  expect(isSetupPincode).toBe(addresses.length > 0);
  await vi.waitFor(async () => {
    const [sealed, stored] = await content();
    const kept = [...(sealed?.keys() ?? [])].filter((name) => name !== "key");
    const pin = kept.filter((name) => name.startsWith("generic."));
    expect(kept.filter((name) => !pin.includes(name)).sort()).toEqual(addresses.map((one) => `internet.${one}`).sort());
    expect(pin).toHaveLength(addresses.length ? 1 : 0);
    // Wallets are never connected here, so nobody looks for their tokens.
    const notes: { kind: string }[] = JSON.parse(String(stored?.get("journal") ?? "[]"));
    expect(notes.filter(({ kind }) => kind !== "discovery")).toEqual([]);
  });
}

// The first loading takes seconds on a busy machine.
beforeAll(async () => void (await startApp()));

test.each<[string, wallets: number, (app: App) => Promise<unknown>, before: string[], after: string[]]>([
  ["the first wallet is made", 0, create, [], ["Main wallet"]],
  ["a further wallet is made", 1, create, ["Main wallet"], ["Main wallet", "Main wallet 2"]],
  ["a wallet is deleted", 2, deleteAt(0), ["Main wallet", "Main wallet 2"], ["Main wallet 2"]],
  ["the main wallet is deleted", 2, deleteAt(1), ["Main wallet", "Main wallet 2"], ["Main wallet"]],
  ["everything is wiped", 2, wipe, ["Main wallet", "Main wallet 2"], []],
])("the app ends at any instant while %s, and the next start is in order", async (_, wallets, act, before, after) => {
  let app = await startApp();
  await putBack([new Map(), new Map()]);
  app = await startApp();
  for (let made = 0; made < wallets; made++) await create(app);
  await expectOrder(app);
  const kept = await content();
  const outcomes: string[] = [];

  for (let changes = 0, isOver = false; !isOver; changes++) {
    await putBack(kept);
    app = await startApp();
    const ended = new Promise<boolean>((done) => {
      device.end = () => done(false);
    });
    device.changes = changes;
    isOver = await Promise.race([
      ended,
      act(app)
        .then(() => sleeper(50))
        .then(() => true),
    ]);

    app = await startApp();
    await expectOrder(app);
    expect([before, after]).toContainEqual(app.names());
    outcomes.push(app.names().join());
  }
  // From some instant on it is carried through.
  expect(outcomes.at(-1)).toBe(after.join());
});

test("a wallet that follows a deletion gets a name of its own", async () => {
  let app = await startApp();
  await putBack([new Map(), new Map()]);
  app = await startApp();
  for (let made = 0; made < 3; made++) await create(app);
  await deleteAt(1)(app);
  await create(app);
  await create(app);
  expect(app.names()).toEqual(["Main wallet", "Main wallet 3", "Main wallet 4", "Main wallet 5"]);
});
