/*
 * Checks the figures that screens show, from dispatched balances and prices to finished rows and
 * totals. Every test starts from a fresh store with one wallet, three chains and four tokens,
 * whose gaps are deliberate: some have no price, some no balance, and one is switched on in
 * another spelling. Tests then dispatch one change and read the selectors again. Besides amounts
 * they compare object identity, since screens redraw when a selector answers with a new object.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import type { ChainBalance, SmartContractRecord } from "~/chains/catalogue/types";
import { clearBalanceChains, initChainsSupport, updateBalaceAllChain } from "../chain/actions";
import { setCurrencyApp, setTheme } from "../config/actions";
import { symbolSelector } from "../config/selectors";
import {
  addNewSmartContract,
  getPriceAllAssestSuccess,
  getPriceAssestSuccess,
  initSmartContractSupport,
  updateAllBalanceSmartContract,
} from "../contract/actions";
import { onStoreFault } from "../faults";
import { disableChain, enableListToken } from "../settingAccount/actions";
import { createTestStore } from "../testStore";
import { setInfoWallet } from "../wallet/actions";
import type { WalletInfo } from "../wallet/state";
import {
  allContractsEnableSelector,
  dashBoardInfoSelector,
  dashboardCellSelector,
  dashboardKeysSelector,
  infoCoinOrTokenSelector,
  isEnablePolkadotChainSelector,
  lacksTotalSelector,
  paramQueryPriceAssetsSelector,
} from "./selectors";

const wallet = { address: "0xMe", name: "Main" } as WalletInfo;
const chains = CHAINS_SUPPORT_MAINET.filter(({ chainId }) => [1, 56, 8453].includes(chainId));
/**
 * Chains are hidden by their node and not by their id, so this is what disableChain gets for chain
 * 8453.
 */
const baseUrl = chains.find(({ chainId }) => chainId === 8453)?.rpcUrl ?? "";

/**
 * Derives everything from the id: "56_A" gives address "A", symbol "A" and chain 56, because
 * parseInt stops at the underscore. The price id becomes "c9006_t56_A".
 */
const token = (id: string, more: Partial<SmartContractRecord> = {}): SmartContractRecord => ({
  id,
  address: id.slice(id.indexOf("_") + 1),
  symbol: id.slice(-1),
  name: id,
  description: "",
  url: "",
  chainId: Number.parseInt(id, 10),
  decimal: 6,
  token_id: `c9006_t${id}`,
  ...more,
});

const coin = (chainId: number, balance: string, coin_id: string): Record<number, ChainBalance> => ({
  [chainId]: { balance, symbol: "", chainId, coin_id, token_id: "" },
});

/**
 * Keys are in small letters because prices are looked up that way; the ticker inside keeps its id
 * as given.
 */
const tickers = (prices: Record<string, number | string>) =>
  Object.fromEntries(Object.entries(prices).map(([id, price]) => [id.toLowerCase(), { id, price }]));

/**
 * Tokens B and C have no price here, nor has c60. One price is text, since both forms have to be
 * read.
 */
const known = tickers({ c9006: 300, c614: 2000.5, c9006_t56_A: 2, c9006_t56_D: "1.00005" });

/**
 * The starting point of all the sums below. B's balance and that of chain 1 are never set, and A
 * is switched on as "56_a" while its record is "56_A". Prices can be replaced to test other
 * answers of the market.
 */
async function open(prices = getPriceAllAssestSuccess(known, "usd")) {
  const { store } = await createTestStore({});
  for (const action of [
    setInfoWallet(wallet),
    initChainsSupport(chains),
    initSmartContractSupport({ "56_A": token("56_A"), "56_B": token("56_B"), "56_C": token("56_C") }),
    addNewSmartContract(token("56_D")),
    enableListToken(wallet.address, ["56_a", "56_B", "56_C", "56_D"]),
    updateBalaceAllChain({ ...coin(56, "2", "c9006"), ...coin(8453, "0.5", "c614") }),
    updateAllBalanceSmartContract({
      "56_A": { balance: "1.23456" },
      "56_C": { balance: "7" },
      "56_D": { balance: "3" },
    }),
    prices,
  ])
    store.dispatch(action);
  return store;
}

let store: Awaited<ReturnType<typeof open>>;
beforeEach(async () => {
  store = await open();
});

/**
 * Makes each row one line of text. Only chain headings have chainRPC, which tells them from coins
 * and tokens.
 */
const dashboard = () => {
  const { balance, data } = dashBoardInfoSelector(store.getState());
  return {
    balance,
    rows: data.map((row) => ("chainRPC" in row ? `# ${row.protocol}` : `${row.symbol} ${row.balance} ${row.cash}`)),
  };
};

describe("the dashboard", () => {
  test("adds up exactly, chain by chain and by value", () => {
    // BNB is 2 × 300 and ETH 0.5 × 2000.5. D is 3 × 1.00005 = 3.00015, shown as 3.0002; A is
    // 1.23456 × 2 = 2.46912, shown as 2.4691. Tokens are sorted by value beneath their chain's
    // coin, while the chains keep their own order.
    expect(dashboard()).toEqual({
      balance: "1605.7193", // 600 + 1000.25 + 2.46912 + 3.00015
      rows: [
        "# ERC20",
        "ETH 0 0.0000",
        "# BEP20",
        "BNB 2.0000 600.0000",
        "D 3.0000 3.0002",
        "A 1.2346 2.4691",
        "B 0.0000 0.0000", // without a price the order stays
        "C 7.0000 0.0000",
        "# ERC20",
        "ETH 0.5000 1000.2500",
      ],
    });
  });

  test("leaves out hidden chains, and everything without a wallet", async () => {
    // Takes away 1000.25 and two of the ten rows, the chain's heading and its coin: 1605.71927 −
    // 1000.25 = 605.46927.
    store.dispatch(disableChain(wallet.address, baseUrl));
    expect(dashboard().balance).toBe("605.4693");
    expect(dashboard().rows).toHaveLength(8);
    const { store: empty } = await createTestStore({});
    expect(dashBoardInfoSelector(empty.getState())).toEqual({ balance: "0", data: [] });
  });

  test("reports a broken token once and shows the others", () => {
    const faults: string[] = [];
    // Has to be set before the first read, as a fault is reported only once.
    onStoreFault((message) => faults.push(message));
    store.dispatch(addNewSmartContract(token("56_C", { symbol: "" })));
    // Names B alone; A and D keep their balances, as the rows below show.
    store.dispatch(updateAllBalanceSmartContract({ "56_B": { balance: "plenty" } }));
    expect(dashboard().rows.filter((row) => /^[A-D] /.test(row))).toEqual(["D 3.0000 3.0002", "A 1.2346 2.4691"]);
    // A new coin balance makes the selectors work through the chain again, and still neither fault
    // may be told a second time.
    store.dispatch(updateBalaceAllChain(coin(56, "3", "c9006")));
    dashboard();
    // The first 33 characters end just after the token's id, so the wording of the reason stays
    // free to change.
    expect(faults.map((fault) => fault.slice(0, 33)).sort()).toEqual([
      "Contract-Selector-Error - 56_B: i",
      "Contract-Selector-Error - 56_C: i",
    ]);
  });

  test("one new balance changes one row, and an unrelated change none", () => {
    const read = () => {
      const state = store.getState();
      const keys = dashboardKeysSelector(state);
      return { keys, info: dashBoardInfoSelector(state), cells: keys.map((key) => dashboardCellSelector(state, key)) };
    };
    const before = read();
    store.dispatch(setTheme("dark"));
    const same = read();
    expect(same.info).toBe(before.info);
    expect(same.cells.every((cell, at) => cell === before.cells[at])).toBe(true);

    // A is now worth 2.6, still less than D's 3.0002, so the order holds and the list of keys must
    // be the very same array. With a value above D's, the keys would change too.
    store.dispatch(updateAllBalanceSmartContract({ "56_A": { balance: "1.3" } }));
    const after = read();
    expect(after.keys).toBe(before.keys);
    expect(after.keys.filter((_key, at) => after.cells[at] !== before.cells[at])).toEqual(["56_A"]);
  });
});

describe("prices", () => {
  test("are never mixed: a new currency counts from its first full answer on", () => {
    const symbol = () => symbolSelector(store.getState());
    store.dispatch(setCurrencyApp("eur"));
    // A partial answer in the new currency is left aside, or euro prices would be added to dollar
    // ones. Total and symbol stay in dollars together.
    store.dispatch(getPriceAssestSuccess(tickers({ c9006: 1 }), "eur"));
    expect([dashboard().balance, symbol()]).toEqual(["1605.7193", "$"]);
    // A full answer replaces all prices: 2 × 250 = 500, and ETH counts as nothing until it has a
    // euro price.
    store.dispatch(getPriceAllAssestSuccess(tickers({ c9006: 250 }), "eur"));
    expect([dashboard().balance, symbol()]).toEqual(["500.0000", "€"]);
    // Now the currency matches, whatever its letter case, so the partial answer is added: 500 +
    // 0.5 × 2 = 501.
    store.dispatch(getPriceAssestSuccess(tickers({ c614: 2 }), "EUR"));
    expect(dashboard().balance).toBe("501.0000");
  });

  test.each(["", "soon", "NaN", -5])("%j is no price and leaves the last one standing", (price) => {
    store.dispatch(getPriceAssestSuccess(tickers({ c9006: price }), "usd"));
    expect(dashboard().rows).toContain("BNB 2.0000 600.0000");
  });

  test("leave the total open while they could not be read", async () => {
    // The price ids of everything with a balance. B and c60 are not among them, and the first case
    // shows that assets whose balance is unread do not keep the total open.
    const held = ["c9006", "c614", "c9006_t56_A", "c9006_t56_C", "c9006_t56_D"];
    // An empty answer leaves all prices open. In the third case only c9006 has neither a ticker
    // nor a place in the list, and that one is enough.
    const cases: [ReturnType<typeof getPriceAllAssestSuccess>, boolean][] = [
      [getPriceAllAssestSuccess(known, "usd", held), false],
      [getPriceAllAssestSuccess({}, "usd"), true],
      [getPriceAllAssestSuccess(tickers({ c60: 1 }), "usd", held.slice(1)), true],
      // The market has answered, and knows none of it.
      [getPriceAllAssestSuccess(tickers({ c60: 1 }), "usd", held), false],
    ];
    for (const [prices, isOpen] of cases) expect(lacksTotalSelector((await open(prices)).getState())).toBe(isOpen);
  });

  test("say nothing of a total of which no chain has told a part", async () => {
    store.dispatch(clearBalanceChains());
    expect(lacksTotalSelector(store.getState())).toBe(true);
    store.dispatch(disableChain(wallet.address, baseUrl));
    // This balance belongs to a hidden chain, so it does not count as a part of the total.
    store.dispatch(updateBalaceAllChain(coin(8453, "0", "c614")));
    expect(lacksTotalSelector(store.getState())).toBe(true);
    // A read balance of 0 is an answer too. One shown chain is enough, although chain 1 is still
    // unread.
    store.dispatch(updateBalaceAllChain(coin(56, "0", "c9006")));
    expect(lacksTotalSelector(store.getState())).toBe(false);
  });

  test("are asked for once each, for hidden chains too", () => {
    store.dispatch(initChainsSupport([...chains, ...CHAINS_SUPPORT_TESTNET]));
    const { currency, assets } = paramQueryPriceAssetsSelector(store.getState());
    expect(currency).toBe("USD");
    expect(new Set(assets).size).toBe(assets.length);
    // Tokens come first, the default ones before the added D, then the coins in the order of the
    // chains. Tokens without a price are asked for as well.
    expect(assets.slice(0, 7)).toEqual([
      "c9006_t56_A",
      "c9006_t56_B",
      "c9006_t56_C",
      "c9006_t56_D",
      "c60",
      "c9006",
      "c614",
    ]);
    expect(assets.filter((id) => id.startsWith("cc"))).toEqual([]);
  });
});

test("the pickers offer what is shown under its exact id, by value over all chains", () => {
  const rows = allContractsEnableSelector(store.getState());
  // A is absent because it was switched on as "56_a", which is not its exact id. B and C have no
  // price, so their cash is undefined and they keep their order at the end. Chain 1's coin, with
  // its balance unread, has no row.
  expect(rows.map(({ symbol, cash, coin_id }) => [symbol, cash, coin_id])).toEqual([
    ["ETH", "1000.2500", "c614"],
    ["BNB", "600.0000", "c9006"],
    ["D", "3.0002", undefined],
    ["B", undefined, undefined],
    ["C", undefined, undefined],
  ]);
});

test("an opened asset keeps its figures current", () => {
  const info = <Asset extends { chainId: number }>(asset: Asset) => infoCoinOrTokenSelector(store.getState(), asset);
  // The balance is the text as read, without rounding to four decimals; only cash is rounded.
  expect(info({ chainId: 56, coin_id: "c9006" })).toMatchObject({ balance: "2", cash: "600.0000" });
  expect(info({ chainId: 56, id: "56_A" })).toMatchObject({ balance: "1.23456", cash: "2.4691" });
  // Without a price the cash that was passed in stays, while the balance is still filled in, as
  // "0" when none was read.
  expect(info({ chainId: 56, id: "56_B", cash: "9" })).toEqual({ chainId: 56, id: "56_B", cash: "9", balance: "0" });
  // The market does not know it: its balance is known all the same.
  expect(info({ chainId: 56, coin_id: "c1", cash: "9" })).toEqual({
    chainId: 56,
    coin_id: "c1",
    cash: "9",
    balance: "2",
  });
  // With neither a known token nor a read chain balance there is nothing to update, so the same
  // object comes back and not a copy.
  for (const unknown of [
    { chainId: 56, id: "56_Z" },
    { chainId: 1, coin_id: "c60" },
  ])
    expect(info(unknown)).toBe(unknown);
});

test("Polkadot counts as switched on for a wallet that does not hide it", async () => {
  const polkadot = CHAINS_SUPPORT_MAINET.find(({ type }) => type === "polkadot")?.rpcUrl ?? "";
  expect(isEnablePolkadotChainSelector(store.getState())).toBe(true);
  store.dispatch(disableChain(wallet.address, polkadot));
  expect(isEnablePolkadotChainSelector(store.getState())).toBe(false);
  // Without a wallet there is nobody for whom the chain could be switched on, so the answer is
  // false although nothing hides it.
  expect(isEnablePolkadotChainSelector((await createTestStore({})).store.getState())).toBe(false);
});
