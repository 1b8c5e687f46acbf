/*
 * Plays several starts of the app through newChains and the real chain reducer, so that each start
 * is judged by the state that the earlier ones left.
 */
import { expect, test } from "vitest";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { setNetworkAction } from "../config/actions";
import { initChainsSupport } from "./actions";
import { newChains } from "./newChains";
import { chainReducer } from "./reducer";
import { initialState } from "./state";

test("an update of the app brings new chains, a switch of the network none", () => {
  const added = ["Polygon Main Network", "Scroll Mainnet"];
  // A chain whose node has moved is not a new one.
  const older = CHAINS_SUPPORT_MAINET.filter(({ name }) => !added.includes(name));
  let state = { ...initialState, chains: older.map((chain) => ({ ...chain, rpcUrl: `${chain.rpcUrl}/old` })) };

  // newChains has to look before initChainsSupport replaces the list, or every supported chain
  // would already be known.
  const open = (network: "mainet" | "testnet") => {
    const found = newChains(state, network).map(({ name }) => name);
    const supported = network === "mainet" ? CHAINS_SUPPORT_MAINET : CHAINS_SUPPORT_TESTNET;
    state = chainReducer(state, initChainsSupport(supported));
    return found;
  };
  expect(open("mainet").sort()).toEqual(added);
  for (const network of ["testnet", "mainet", "testnet"] as const) {
    // Empties the chain list, so newChains falls back on `seen`. The first testnet start finds no
    // testnet-only chain there and reports none.
    state = chainReducer(state, setNetworkAction(network) as never);
    expect(open(network)).toEqual([]);
  }
});
