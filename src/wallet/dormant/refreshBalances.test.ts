/*
 * Refreshes coin and token balances through a fake EVM service whose readings always belong to
 * wallet "0x1". The same refresh runs twice, first with another main wallet and then with that
 * one, and the store shows which readings were accepted.
 */
import { afterEach, expect, test } from "vitest";
import type { ChainReading } from "~/chains/catalogue/types";
import { createTestStore } from "~/store/testStore";
import { chooseMainWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { held } from "../controller";
import { getAllBalanceContractParallel, getParallelBalanceChain } from "./refreshBalances";

const mine = { address: "0x1" } as WalletInfo;
const coin = (chainId: number, balance: string) => ({ balance, symbol: "", chainId, coin_id: "", token_id: "" });

// `held` is shared by the whole module, so the fake is taken out again.
afterEach(() => {
  held.walletApp = undefined;
});

test("balances are stored side by side, and neither a failed read nor one for another wallet changes any", async () => {
  const readBalances = async (chainId: number, ids: string[]): Promise<ChainReading | "unreachable"> => {
    // Chain 56 fails for coins and tokens alike, so its stored 7 and 9 must survive both
    // refreshes.
    if (chainId === 56) return "unreachable";
    const tokens = Object.fromEntries(ids.map((id) => [id, { balance: "2", symbol: "SAND" }]));
    return { wallet: mine.address, coin: coin(chainId, "1"), tokens };
  };
  Object.assign(held, { walletApp: { readBalances } });
  const known = { "1_a": { balance: "8" }, "56_a": { balance: "9" } };
  const { store } = await createTestStore({
    state: {
      wallet: { info: mine },
      chain: { balanceChains: { 56: coin(56, "7") } },
      contract: { balanceContract: known },
    },
  });
  const refresh = async () => {
    await getParallelBalanceChain([1, 10, 56].map((chainId) => ({ chainId })));
    await getAllBalanceContractParallel([1, 56].map((chainId) => ({ chainId, id: `${chainId}_a` })));
    const { chain, contract } = store.getState();
    return [chain.balanceChains, contract.balanceContract];
  };

  // The readings still name "0x1", so with "0x2" as the main wallet none may be stored.
  store.dispatch(chooseMainWallet({ ...mine, address: "0x2" }));
  expect(await refresh()).toEqual([{ 56: coin(56, "7") }, known]);
  store.dispatch(chooseMainWallet(mine));
  const coins = { 1: coin(1, "1"), 10: coin(10, "1"), 56: coin(56, "7") };
  // Only "1_a" goes from 8 to 2, and chains 1 and 10 are added beside 56.
  expect(await refresh()).toEqual([coins, { ...known, "1_a": { balance: "2" } }]);
});
