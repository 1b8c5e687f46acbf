/*
 * Plays lists of actions through the contract and chain reducers and compares the resulting
 * states. The first test builds one filled token state and starts the clearing, the network change
 * and the wallet reset each from it. The second does likewise with chain balances.
 */
import { expect, test } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import { resetWallet } from "../auth/actions";
import { clearBalanceChains, initChainsSupport, updateBalaceAllChain, updateBalanceChain } from "../chain/actions";
import { chainReducer } from "../chain/reducer";
import { setNetworkAction } from "../config/actions";
import { play } from "../testReducer";
import {
  addNewSigleWhitelistSmartContract,
  addNewSmartContract,
  addWhiteListContract,
  clearBalanceContract,
  getPriceAllAssestSuccess,
  initSmartContractSupport,
  updateAllBalanceSmartContract,
  updateBalanceContract,
} from "./actions";
import { contractReducer } from "./reducer";

/**
 * The cast only tells the compiler that three entries exist; the catalogue must really hold that
 * many.
 */
const [usdt, busd, added] = SMART_CONTRACTS_MAINET as [
  (typeof SMART_CONTRACTS_MAINET)[0],
  (typeof SMART_CONTRACTS_MAINET)[0],
  (typeof SMART_CONTRACTS_MAINET)[0],
];
const [ethereum] = CHAINS_SUPPORT_MAINET as [(typeof CHAINS_SUPPORT_MAINET)[0]];
const balance = { balance: "2", symbol: "ETH", chainId: 1, coin_id: "c60", token_id: "" };

test("tokens keep their order and lose their balances when the wallet changes", () => {
  const known = play(contractReducer, [
    initSmartContractSupport({ [usdt.id]: { ...usdt, balance: "4" } }),
    addNewSigleWhitelistSmartContract(busd),
    addNewSmartContract(added),
    addWhiteListContract([usdt]),
    updateAllBalanceSmartContract({ [usdt.id]: { balance: "5" }, [busd.id]: { balance: "6" } }),
    updateBalanceContract({ ...usdt, balance: "7" }),
    getPriceAllAssestSuccess({ c60: { id: "c60", price: 1 } }, "usd"),
  ]);
  // The "4" in the token's own record never gets in here. For the first token the bulk update sets
  // "5" and the single one then "7", while the second keeps its "6".
  expect(known.balanceContract).toEqual({ [usdt.id]: { balance: "7" }, [busd.id]: { balance: "6" } });

  const cleared = play(contractReducer, [clearBalanceContract()], known);
  // The third token is absent because `addNewSmartContract` files it under `newSmartContract`.
  expect(Object.values(cleared.smartContract).map((token) => [token.id, token.balance])).toEqual([
    [usdt.id, "0"],
    [busd.id, "0"],
  ]);
  expect([cleared.balanceContract, cleared.whitelistContracts]).toEqual([{}, [usdt]]);

  // Prices outlive both actions. The added token survives the network change but not the reset,
  // hence the additional empty `newSmartContract` there.
  const empty = { smartContract: {}, whitelistContracts: [], balanceContract: {} };
  expect(play(contractReducer, [setNetworkAction("testnet")], known)).toEqual({ ...known, ...empty });
  expect(play(contractReducer, [resetWallet()], known)).toEqual({ ...known, ...empty, newSmartContract: {} });
});

test("balances belong to the chain list they were read for", () => {
  const read = play(chainReducer, [
    initChainsSupport([ethereum]),
    updateBalaceAllChain({ 1: balance, [-2]: { ...balance, chainId: -2 } }),
    updateBalanceChain({ ...ethereum, balance: { ...balance, balance: "3" } }),
    updateBalaceAllChain({}),
  ]);
  // The single update raises chain 1 from "2" to "3", and the empty bulk update at the end removes
  // neither entry.
  expect([read.balanceChains[1]?.balance, read.balanceChains[-2]?.balance]).toEqual(["3", "2"]);
  // Even an identical chain list empties the balances.
  expect(play(chainReducer, [initChainsSupport([ethereum])], read).balanceChains).toEqual({});
  // The network change drops the list alone; the balances go once the next list is set.
  expect(play(chainReducer, [setNetworkAction("testnet")], read)).toEqual({ ...read, chains: [] });
  const stored = { ...read, chains: [{ ...ethereum, balance }] };
  expect(play(chainReducer, [clearBalanceChains()], stored)).toMatchObject({ chains: [ethereum], balanceChains: {} });
});
