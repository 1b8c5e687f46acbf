/*
 * Runs balanceWorkflow in a test store whose chain services are one shared mock. A question stays
 * pending until a test takes its resolver out of `open` and answers, so the test decides in which
 * order the nodes reply. openApp seeds the balances 7, 8 and 9; one that still stands at the end
 * was not written over. Questions go out while dispatch runs, but writes come later, so tests wait
 * before they look at balances.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import type { ChainReading } from "~/chains/catalogue/types";
import { sleeper } from "~/core/async";
import { held } from "~/wallet/controller";
import { getBalanceAllContract, getBalanceContract } from "../contract/actions";
import { unreachableChainsSelector } from "../dashboard/selectors";
import { createTestStore } from "../testStore";
import { chooseMainWallet } from "../wallet/actions";
import type { WalletInfo } from "../wallet/state";
import { getBalanceChain, getBalanceOnAllChain, getBalanceSolanaChain, getBalanceTronChain } from "./actions";
import { balanceWorkflow } from "./balanceWorkflow";

/**
 * An object is written if its wallet is still the main one, "unreachable" leads to a pause and
 * another question, "not-connected" ends the refresh without either.
 */
type Reading = ChainReading | "unreachable" | "not-connected";

const chains = CHAINS_SUPPORT_MAINET.filter(({ chainId }) => [1, 56, 137, -1, -2].includes(chainId));
const usdt = SMART_CONTRACTS_MAINET.find(({ chainId }) => chainId === 1) as (typeof SMART_CONTRACTS_MAINET)[0];
/**
 * Hidden chains are stored by node address, so this list holds an rpcUrl and not the id 137.
 */
const polygon = chains.filter(({ chainId }) => chainId === 137).map(({ rpcUrl }) => rpcUrl);
const mine = { address: "0x0000000000000000000000000000000000000001" } as WalletInfo;

/** Answers of the chain services that are still open, by chain id. */
const open = new Map<number, (reading: Reading) => void>();
/**
 * A second question about the same chain replaces the first one's resolver in `open`. A test that
 * wants to answer the first has to take it out before it asks again.
 */
const readBalances = vi.fn(
  (chainId: number, _tokens: string[]) => new Promise<Reading>((answer) => open.set(chainId, answer)),
);

const coin = (chainId: number, balance: string) => ({ balance, symbol: "", chainId, coin_id: "", token_id: "" });

const reading = (chainId: number, balance: string, tokens = {}): Reading => ({
  wallet: mine.address,
  coin: coin(chainId, balance),
  tokens,
});

async function openApp() {
  const state = {
    wallet: { info: mine },
    chain: { chains, balanceChains: { 1: coin(1, "7"), 56: coin(56, "8") } },
    contract: { smartContract: { [usdt.id]: usdt }, balanceContract: { [usdt.id]: { balance: "9" } } },
    settingAccount: { chainDisable: { [mine.address]: polygon } },
  };
  const { store } = await createTestStore({ state, workflows: [balanceWorkflow] });
  const balances = () => {
    const { chain, contract } = store.getState();
    return [
      chain.balanceChains[1]?.balance,
      chain.balanceChains[56]?.balance,
      contract.balanceContract[usdt.id]?.balance,
    ];
  };
  return { store, balances };
}

beforeEach(() => {
  open.clear();
  readBalances.mockClear();
  // This app has no service for Solana yet.
  Object.assign(held, { walletApp: { readBalances }, walletTron: { readBalances } });
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test("both refreshes ask every shown chain the same, and write what it says", async () => {
  const { store, balances } = await openApp();
  store.dispatch(getBalanceOnAllChain());
  store.dispatch(getBalanceAllContract());
  const questions = [
    [1, [usdt.id]],
    [56, []],
    [-1, []],
  ];
  // 137 is absent because the wallet hides it, -2 because `held` has no service for it.
  expect(readBalances.mock.calls).toEqual([...questions, ...questions]);

  let writes = 0;
  store.subscribe(() => writes++);
  open.get(1)?.(reading(1, "1", { [usdt.id]: { balance: "0" } }));
  await vi.waitFor(() => expect(balances()).toEqual(["1", "8", "0"]));
  // One write for the coin and one for the token. The second refresh cancelled the first, which
  // therefore adds none.
  expect(writes).toBe(2);
});

test("refreshing one chain disturbs no other, and the newest answer of a chain stays", async () => {
  const { store, balances } = await openApp();
  store.dispatch(getBalanceChain(1));
  const earlier = open.get(1);
  store.dispatch(getBalanceChain(56));
  store.dispatch(getBalanceContract(1, usdt.id));
  // A token that does not answer keeps its balance.
  open.get(1)?.(reading(1, "2"));
  open.get(56)?.(reading(56, "3"));
  await vi.waitFor(() => expect(balances()).toEqual(["2", "3", "9"]));
  // The token request for chain 1 cancelled this refresh, so its late answer is not written. The
  // request for chain 56 had left it running.
  earlier?.(reading(1, "1"));
  // Gives an unwanted write time to show up, which an immediate check would miss.
  await sleeper(10);
  expect(balances()).toEqual(["2", "3", "9"]);
});

test("a hidden chain is left alone, unless somebody looks at a token there", async () => {
  const { store } = await openApp();
  store.dispatch(getBalanceChain(137));
  expect(readBalances).not.toHaveBeenCalled();
  store.dispatch(getBalanceContract(137, "137_0x1"));
  expect(readBalances).toHaveBeenCalledOnce();
});

test("a family's own request asks its chain alone", async () => {
  const { store } = await openApp();
  store.dispatch(getBalanceTronChain());
  store.dispatch(getBalanceSolanaChain());
  expect(readBalances.mock.calls).toEqual([[-1, []]]);
});

test("what was read for another wallet is dropped", async () => {
  const { store, balances } = await openApp();
  store.dispatch(getBalanceOnAllChain());
  // The readings name the earlier wallet, which is no longer the main one when they arrive.
  store.dispatch(chooseMainWallet({ ...mine, address: "0x0000000000000000000000000000000000000002" }));
  open.get(1)?.(reading(1, "1"));
  open.get(56)?.("not-connected");
  await sleeper(10);
  expect(balances()).toEqual(["7", "8", "9"]);
});

test("a chain that is down is said to be, keeps its balances and is asked again until it answers", async () => {
  const { store, balances } = await openApp();
  // Comes after openApp, so that the store is set up on real timers.
  vi.useFakeTimers();
  store.dispatch(getBalanceOnAllChain());
  for (const pause of [5000, 10_000]) {
    readBalances.mockClear();
    open.get(1)?.("unreachable");
    // One millisecond before the pause ends nothing has been asked; the next one brings the
    // question. Chain 1 alone asks again, as the other chains' questions are still pending.
    await vi.advanceTimersByTimeAsync(pause - 1);
    expect([readBalances.mock.calls.length, ...unreachableChainsSelector(store.getState())]).toEqual([0, 1]);
    await vi.advanceTimersByTimeAsync(1);
    expect(readBalances).toHaveBeenCalledOnce();
  }
  expect(balances()).toEqual(["7", "8", "9"]);
  open.get(1)?.(reading(1, "1"));
  await vi.advanceTimersByTimeAsync(0);
  // The answer takes chain 1 off the unreachable list, so the spread adds nothing after the three
  // balances.
  expect([...balances(), ...unreachableChainsSelector(store.getState())]).toEqual(["1", "8", "9"]);
});
