/*
 * Damages a full stored state in many ways and checks that the app still starts, locked and with
 * both wallets. One entry with something in every slice is the model: tests replace each of its
 * fields in turn, add odd rows to it, or cut and overwrite its text. Each variant goes through a
 * real store start on memory storage, and the result is read with the selectors found in the slice
 * folders. Those selectors are collected once, before the tests, and the ones that fail even on
 * intact state are set aside.
 */
import { existsSync, readdirSync } from "node:fs";
import { join } from "node:path";
import { beforeAll, expect, test } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import { initChainsSupport } from "./chain/actions";
import { configureStoreVYN } from "./configureStore";
import { clearBalanceContract } from "./contract/actions";
import { SCHEMA_VERSION, type StoredState } from "./migrations";
import { STATE_KEY, WALLETS_KEY } from "./stateKey";
import { memoryStorage } from "./testStore";
import type { WalletInfo } from "./wallet/state";

const [first, second] = ["0x9858EfFD232B4033E47d90003D41EC34EcaEda94", "0x6Fac4D18c912343BF86fa7049364Dd4E424Ab9C0"];
const wallet = (address: string, name: string): WalletInfo => ({
  address,
  addressVYN: "5F3sa2TJAWMqDhXG6jhV4N8ko9SxwGy8TpaNS1repo5EYjQX",
  addressSolana: "GjJyeC1r2RgkuoCWMyPYkCWSGSGLcz266EaAkLA27AhL",
  addressCardano: "",
  addressTron: "TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH",
  addressPolkadot: "1",
  name,
  doneSafeWordPharse: true,
});
const wallets = [wallet(first, "Savings"), wallet(second, "Daily")];
/**
 * Only the first wallet gets an entry, and it is the wallet whose address the selectors are later
 * called with.
 */
const byWallet = <Entry>(entry: Entry) => ({ [first]: entry });
const page = { id: "1", url: "https://swap.example", date: 1, title: "Swap", icon: "https://swap.example/icon.png" };
const token = { ...SMART_CONTRACTS_MAINET[0], id: "1_0xadded" } as (typeof SMART_CONTRACTS_MAINET)[number];
const transfer = {
  id: "0x1",
  from: first,
  to: second,
  value: "1",
  fee: "0",
  hashes: ["0x1"],
  createdTime: 1,
  blockTime: 1,
  chainId: 1,
  status: "pending" as const,
  contractInfo: { address: token.address, symbol: token.symbol },
};

/** One entry of everything that an owner of two wallets has. */
const stored: StoredState = {
  security: { appLock: true, autoLock: 0, biometric: false, deviceSupportBiometric: false, showBalance: true },
  auth: { isAirdroped: false, isAppUnlocked: true },
  config: {
    firstUseApp: false,
    language: "vi",
    theme: "dark",
    network: "mainet",
    currency: "USD",
    logCrypto: { c60: "logo" },
    ac: { "1": { m: true, s: true, d: true, p: true, key: "1" } },
  },
  autobet: { settingAuto: byWallet({ status: true, numberBullTicket: 1, numberBearTicket: 1, autoClaim: true }) },
  wallet: {
    info: wallets[0],
    listWallet: wallets,
    isSetupPincode: true,
    contacts: [{ id: "1", name: "Mai", address: second }],
  },
  contract: {
    smartContract: { [token.id]: token },
    newSmartContract: { [token.id]: token },
    price: { c60: { id: "c60", price: 2000, change_24h: 1 } },
    priceCurrency: "USD",
    whitelistContracts: SMART_CONTRACTS_MAINET.slice(0, 2),
    balanceContract: { [token.id]: { balance: "2" } },
  },
  chain: {
    chains: CHAINS_SUPPORT_MAINET.slice(0, 2),
    balanceChains: { 1: { balance: "1", symbol: "ETH", chainId: 1, coin_id: "c60", token_id: "c60" } },
    seen: [1, 56],
  },
  reactiveTransaction: {
    transactions: byWallet({ "1": { "0x1": transfer } }),
    transactionIds: byWallet({ "1": ["0x1"] }),
    pendingTransactionIds: byWallet({ "1": ["0x1"] }),
    stateQuery: { errorAt: null, loading: false, canLoadMore: true },
  },
  vender: {
    default: "moonpay",
    info: { moonpay: { id: "moonpay", fiat: [], crypto: [{ code: "eth", type: "crypto" }] } },
  },
  settingAccount: {
    chainDisable: byWallet(["https://chain.example"]),
    tokens: byWallet([token.id]),
    avatar: byWallet("face"),
    trustedApplications: byWallet({
      "swap.example": {
        metadata: { hostname: "swap.example", name: "Swap", description: "", icons: ["icon"] },
        accounts: [first],
        trustedTimestamp: 1,
      },
    }),
    transactionAuth: byWallet(true),
  },
  browser: {
    dapps: [{ name: "Swap", logo: "", description: "", url: "https://swap.example", category: "DeFi" }],
    bookmarks: [page, { ...page, id: "2" }],
    history: [page],
    tabs: ["1"],
    detailTabs: { "1": page },
    activeTab: page,
    trusted_dapp: byWallet(["swap.example"]),
  },
  nft: {
    nftIds: byWallet(["1_0x2_3"]),
    hiddenNFTIds: byWallet([]),
    nfts: {
      "1_0x2_3": {
        id: "1_0x2_3",
        chainId: 1,
        contractAddress: "0x2",
        symbol: "ART",
        name: "Art",
        description: "",
        mediaUri: "",
        mediaType: "image",
        metadataUri: "",
        collectionId: "1_0x2",
        collectionContractAddress: "0x2",
        collectionName: "Art",
        quantity: "1",
        decimals: 0,
        tokenId: "3",
        standard: "ERC721",
      },
    },
  },
};
/**
 * The version lies beside the slices, so it is itself one of the fields that get damaged.
 */
const entry = { version: SCHEMA_VERSION, ...stored };

type Path = (string | number)[];

/**
 * Walks depth first and yields a parent before its parts: { a: { b: 1 } } gives ["a"], then ["a",
 * "b"]. The root has an empty path and is not yielded. Array places come as text, such as "0",
 * since Object.entries names them so.
 */
function* pathsIn(value: unknown, path: Path = []): Generator<Path> {
  if (path.length) yield path;
  if (typeof value !== "object" || value === null) return;
  for (const [name, part] of Object.entries(value)) yield* pathsIn(part, [...path, name]);
}

/**
 * Returns the entry's text with one value replaced. The JSON round trip makes a deep copy, so
 * damage from one round never reaches the next.
 */
function damagedAt(path: Path, value: unknown, version: number): string {
  const copy = JSON.parse(JSON.stringify({ ...entry, version }));
  // Stops one step before the end of the path, because the parent is needed to assign to the last
  // name.
  const place = path.slice(0, -1).reduce((part, name) => part[name], copy);
  place[path.at(-1) ?? ""] = value;
  // Here undefined turns into a missing field inside an object, but into null inside an array.
  return JSON.stringify(copy);
}

/**
 * Starts a store on the given text. The separate wallet list under its own key is intact in every
 * round; only the state text varies. The returned outcome is "found" or "damaged" in these tests.
 */
async function start(text: string) {
  const storage = memoryStorage({ [STATE_KEY]: text, [WALLETS_KEY]: JSON.stringify(wallets) });
  const { store, persistor } = configureStoreVYN({ storage });
  const found = await persistor.restored;
  return { store, found, storage };
}

type Select = (state: unknown, ...rest: unknown[]) => unknown;
/**
 * Filled by beforeAll; the tests depend on it, since an empty list would let every state pass.
 */
let selectors: [name: string, select: Select][] = [];

/** Reads the state in every way that the screens do. Some selectors want more than a wallet's address. */
const failing = (state: unknown) =>
  selectors.flatMap(([name, select]) => {
    // Some selectors answer with a function that wants the state, so that one is called too. A
    // throw becomes a line of text, and an empty array adds nothing to the flat list.
    try {
      const answer = select(state, first, 1);
      if (typeof answer === "function") answer(state);
      return [];
    } catch (error) {
      return [`${name}: ${error}`];
    }
  });

beforeAll(async () => {
  // Entries without a selectors.ts, plain files among them, add nothing. A new slice is covered as
  // soon as its folder has that file.
  for (const slice of readdirSync(import.meta.dirname)) {
    const file = join(import.meta.dirname, slice, "selectors.ts");
    const found: Record<string, Select> = existsSync(file) ? await import(file) : {};
    selectors.push(...Object.entries(found).filter(([, select]) => typeof select === "function"));
  }
  const { store, found } = await start(JSON.stringify(entry));
  expect(found).toBe("found");
  // A selector that throws on the intact state needs other arguments than these, so its fault
  // would say nothing about damage. The name is what stands before the first colon.
  const special = failing(store.getState()).map((fault) => fault.split(":")[0]);
  selectors = selectors.filter(([name]) => !special.includes(name));
  // Guards against a search or filter that leaves too few selectors for the tests to mean much.
  expect(selectors.length).toBeGreaterThan(60);
});

test("whatever field is damaged, every screen can read the state, and each wallet is there behind its lock", async () => {
  const faults: string[] = [];
  // Eight values under two versions make sixteen damages for each path. Version 10 is tried beside
  // the current one, so that damaged fields also meet the handling of older state.
  const damages = [undefined, null, "x", 7, [], {}, [null], { x: null }].flatMap((value) =>
    [10, SCHEMA_VERSION].map((version) => ({ value, version })),
  );
  for (const path of pathsIn(entry))
    for (const { value, version } of damages) {
      const { store } = await start(damagedAt(path, value, version));
      const state = store.getState();
      const { info, listWallet, isSetupPincode } = state.wallet;
      const known = listWallet.map(({ address }) => address).sort();
      // All three are needed: a PIN that is set up, the lock switched on, and a current wallet.
      const isSafe = isSetupPincode && state.security.appLock && info !== undefined;
      // Both sides are sorted, so the order in which wallets come back does not matter.
      const isThere = known.join() === [first, second].sort().join();
      const found = failing(state);
      // Selectors only read. These two actions also run the reducers over what was restored, where
      // a wrong shape could throw as well.
      try {
        store.dispatch(initChainsSupport(CHAINS_SUPPORT_MAINET));
        store.dispatch(clearBalanceContract());
      } catch (error) {
        found.push(String(error));
      }
      if (!isSafe) found.push("not locked");
      if (!isThere) found.push(`wallets: ${known}`);
      // Faults are gathered and compared once at the end, so one run names every bad path. Each
      // keeps just its first fault, as in "wallet.info = null: not locked".
      if (found.length) faults.push(`${path.join(".")} = ${JSON.stringify(value)}: ${found[0]}`);
    }
  expect(faults).toEqual([]);
});

test("odd rows in what services send again are dropped without a word, and those beside them stay", async () => {
  const { config, contract, vender, browser } = stored;
  const moonpay = vender?.info?.moonpay;
  // Each slice gets a bad row beside good ones: a flag that is text, a logo that is an object, a
  // null price, a crypto entry without a code and a dapp without an address. The bad vender and
  // dapp rows come first, so a reader that stops at the first bad row would lose the good ones.
  const odd = {
    ...entry,
    config: { ...config, ac: { ...config?.ac, "2": { m: "yes" } }, logCrypto: { ...config?.logCrypto, c1: {} } },
    contract: { ...contract, price: { ...contract?.price, c1: { id: "c1", price: 1, change_24h: {} }, c2: null } },
    vender: { ...vender, info: { moonpay: { ...moonpay, crypto: [{ type: "crypto" }, ...(moonpay?.crypto ?? [])] } } },
    browser: { ...browser, dapps: [{ name: "No address", url: null }, ...(browser?.dapps ?? [])] },
  };
  const { store, found, storage } = await start(JSON.stringify(odd));
  const state = store.getState();
  expect(found).toBe("found");
  // Rows that can be fetched again do not count as damage: no key with "damaged" in its name may
  // appear in storage.
  expect([...storage.entries.keys()].filter((key) => key.includes("damaged"))).toEqual([]);
  expect([state.config.ac, state.config.logCrypto, state.vender.info, state.browser.dapps]).toEqual([
    config?.ac,
    config?.logCrypto,
    vender?.info,
    browser?.dapps,
  ]);
  expect(state.contract.price.c60).toEqual(contract?.price?.c60);
});

test("of a text that breaks off anywhere, or has a hole, every wallet comes back", async () => {
  const text = JSON.stringify(entry);
  // Steps of 97 characters put the break inside names, values and brackets alike without trying
  // every position.
  for (let end = 0; end < text.length; end += 97) {
    // Neither variant can parse. The first lacks at least the closing brace; the second puts a raw
    // control character, which JSON forbids even inside strings, in place of up to 40 characters.
    for (const broken of [text.slice(0, end), `${text.slice(0, end)}\u0000${text.slice(end + 40)}`]) {
      const { store, found, storage } = await start(broken);
      const { info, listWallet, isSetupPincode } = store.getState().wallet;
      expect([found, info?.name, listWallet.length, isSetupPincode]).toEqual(["damaged", "Savings", 2, true]);
      // The unreadable text must still be kept under some key, whichever it is, and not be
      // overwritten by the fresh state.
      expect([...storage.entries.values()]).toContain(broken);
    }
  }
});
