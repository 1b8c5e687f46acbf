/*
 * Drives the wallet hub through its start, connecting, locking and wiping, with fake chain
 * services in place of the real ones. Each fake holds a connection open until the test releases
 * it, so the tests decide which wallet answers first and what happens in between. `startHub` loads
 * the hub anew on a test store, and `keys` then shows what the EVM, Solana and Polkadot services
 * hold.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { buildConfig } from "~/platform/config";
import type { WalletInfo } from "~/store/wallet/state";

/** A chain service that finds a wallet's key when the test lets it. */
class Service {
  /**
   * Shared by all instances, so one call can release every service. Resetting the modules does not
   * empty it, since the class belongs to this test file; `beforeEach` does.
   */
  static waiting: (() => void)[] = [];
  isStarted = false;
  key = "";
  /**
   * The address asked for last. Clearing it in `forgetKeys` keeps a connection that is still
   * waiting from storing its key afterwards.
   */
  private wanted = "";

  initProviders() {
    this.isStarted = true;
  }
  forgetKeys() {
    this.key = "";
    this.wanted = "";
  }
  async connectProviderNetwork({ address }: WalletInfo) {
    this.wanted = address;
    await new Promise<void>((done) => Service.waiting.push(done));
    // Thrown only after the wait, and without touching `key`: a key of the wallet before would
    // still be here unless the hub had called `forgetKeys`.
    if (address === "unreadable") throw new Error("No entry");
    // Asked for "a" and then "b", the late answer for "a" finds "b" wanted and changes nothing.
    if (this.wanted === address) this.key = address;
    return true;
  }
}

vi.mock("./families", () => {
  const load = async () => Service;
  return {
    // Cardano is not built yet, and Tron's code does not arrive.
    chainServices: {
      walletApp: load,
      walletVYN: load,
      walletSolana: load,
      walletTron: () => Promise.reject(new Error("Offline")),
      walletPolkadot: load,
    },
    walletServices: { contract: async () => class Contract {} },
  };
});

const wallet = (address: string) => ({ address, addressPolkadot: "1abc" }) as WalletInfo;

/** The hub as it is after the app has started. */
async function startHub({ enablePolkadot = true, hidden = [] as string[] } = {}) {
  // Imported here and not at the top, so that after `vi.resetModules` the store, the hub and
  // `held` are all fresh and belong together.
  const { createTestStore } = await import("~/store/testStore");
  const settingAccount = { chainDisable: { "0xmain": hidden } };
  await createTestStore({ state: { wallet: { info: wallet("0xmain") }, settingAccount } });
  const hub = await import("./setupController");
  const { held } = await import("./controller");
  const services = held as unknown as Partial<Record<keyof typeof held, Service>>;
  await hub.setupAppController("mainet", enablePolkadot, () => {});
  // A service that does not exist gives undefined here, one without a key gives "".
  const keys = () => [services.walletApp?.key, services.walletSolana?.key, services.walletPolkadot?.key];
  const letAllArrive = () => {
    // `splice(0)` empties the queue before anything is released, so connections begun later wait
    // for a release of their own.
    for (const arrive of Service.waiting.splice(0)) arrive();
  };
  return { ...hub, services, keys, letAllArrive };
}

// The first loading takes seconds on a busy machine, and each test loads the hub anew.
beforeAll(() => startHub());

beforeEach(() => {
  vi.resetModules();
  Service.waiting = [];
});

test("connects the services that exist, and none before they do", async () => {
  const { connectWalletToAppController: tooEarly } = await import("./setupController");
  expect(await tooEarly(wallet("a"))).toBe(false);

  const { connectWalletToAppController, services, keys, letAllArrive } = await startHub();
  // Not awaited yet, because the fakes answer only once released. The release on the next line
  // also requires that the hub has asked every service by the time this call returns.
  const answer = connectWalletToAppController(wallet("a"));
  letAllArrive();
  expect(await answer).toBe(true);
  expect(keys()).toEqual(["a", "a", "a"]);
  expect(services.walletVYN?.key).toBe("a");
  expect(services.walletTron).toBeUndefined();

  const { contract } = services;
  expect(contract).toBeDefined();
  // Even the same wallet gets new token services when it is connected again.
  const again = connectWalletToAppController(wallet("a"));
  letAllArrive();
  await again;
  expect(services.contract).not.toBe(contract);
});

test("the wallet asked for last is the connected one, whichever answers first", async () => {
  const { connectWalletToAppController, services, keys, letAllArrive } = await startHub();
  const first = connectWalletToAppController(wallet("a"));
  // Takes the waiting connections of "a" out of the queue, so that the next release lets only
  // those of "b" through.
  const slow = Service.waiting.splice(0);
  const second = connectWalletToAppController(wallet("b"));
  letAllArrive();
  expect(await second).toBe(true);
  const { contract } = services;

  // Now "a" answers last. Its caller still hears true, but neither the keys nor the contract
  // service of "b" may change.
  for (const arrive of slow) arrive();
  expect(await first).toBe(true);
  expect(keys()).toEqual(["b", "b", "b"]);
  expect(services.contract).toBe(contract);
});

test("a wallet without readable keys leaves none of the one before, and neither does a wipe", async () => {
  const { connectWalletToAppController, forgetKeys, services, keys, letAllArrive } = await startHub();
  const none = ["", "", ""];
  for (const address of ["a", "unreadable"]) {
    const answer = connectWalletToAppController(wallet(address));
    letAllArrive();
    expect(await answer).toBe(true);
  }
  expect(keys()).toEqual(none);

  const underWay = connectWalletToAppController(wallet("a"));
  // Comes while "a" is still on its way: the connection then reports false and leaves neither keys
  // nor token services.
  forgetKeys();
  letAllArrive();
  expect(await underWay).toBe(false);
  expect(keys()).toEqual(none);
  expect(services.contract).toBeUndefined();
});

test("the lock takes the keys once what was confirmed is signed, and every unlock brings them back", async () => {
  const hub = await startHub();
  const { whileKeyIsUsed } = await import("~/keys/keyUse");
  const letIn = async (connecting: Promise<unknown>) => {
    hub.letAllArrive();
    await connecting;
  };
  await letIn(hub.connectWalletToAppController(wallet("a")));
  const { contract } = hub.services;

  let sign = () => {};
  // Stands for a signature under way: it lasts until `sign` is called, and the lock has to wait
  // for that.
  const paying = whileKeyIsUsed(() => new Promise<void>((done) => (sign = done)));
  hub.lockKeys();
  // Gives a lock that does not wait the chance to drop the keys, which the next line would notice.
  await Promise.resolve();
  expect(hub.keys()).toEqual(["a", "a", "a"]);
  // Whoever is back before that finds them in place.
  expect(hub.unlockKeys()).toBe(false);
  const locking = hub.lockKeys();
  sign();
  await Promise.all([paying, locking]);
  expect(hub.keys()).toEqual(["", "", ""]);
  // The screen underneath goes on with the same tokens.
  expect(contract).toBeDefined();
  expect(hub.services.contract).toBe(contract);

  // What was begun before the lock does not bring them back behind it.
  await letIn(hub.connectWalletToAppController(wallet("b")));
  expect(hub.keys()).toEqual(["", "", ""]);
  // True tells the caller that the keys are gone and have to be connected again; false, as above,
  // that they never left.
  expect(hub.unlockKeys()).toBe(true);
  await letIn(hub.connectServices(wallet("a")));
  expect(hub.keys()).toEqual(["a", "a", "a"]);
});

test("Polkadot does not start where it is switched off, but signs; the VYN chain is there for everybody's memos", async () => {
  // `startHub` files the hidden chains under "0xmain", the address of the main wallet in its
  // state.
  const hub = await startHub({ enablePolkadot: false, hidden: [buildConfig.POLKADOT_CHAIN] });
  expect(hub.services.walletVYN?.isStarted).toBe(true);
  expect(hub.services.walletPolkadot?.isStarted).toBe(false);
  expect(hub.services.walletSolana?.isStarted).toBe(true);

  const answer = hub.connectWalletToAppController(wallet("0xmain"));
  hub.letAllArrive();
  await answer;
  expect(hub.keys()).toEqual(["0xmain", "0xmain", "0xmain"]);
});
