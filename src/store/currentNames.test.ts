/*
 * Starts stores from older saved state and checks that what a wallet hides or shows survives a
 * change of names. The first test changes every chain's node, which is the key that hidden chains
 * are stored under; the second changes the letter case of a token id. Both read the result through
 * the dashboard selectors, so a name that no longer matches its chain or token shows up as a wrong
 * or absent row.
 */
import { expect, test } from "vitest";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import type { Network } from "~/chains/catalogue/types";
import { configureStoreVYN } from "./configureStore";
import { defaultTokens } from "./contract/defaultTokens";
import { allContractsEnableSelector, dashBoardInfoSelector } from "./dashboard/selectors";
import type { StoredState } from "./migrations";
import { disableToken } from "./settingAccount/actions";
import { STATE_KEY } from "./stateKey";
import { createTestStore, memoryStorage } from "./testStore";
import type { WalletInfo } from "./wallet/state";

const wallet = { address: "0xA", name: "Savings" } as WalletInfo;
const owned: StoredState = { wallet: { info: wallet, listWallet: [wallet], isSetupPincode: true } };

test.each<[Network, typeof CHAINS_SUPPORT_MAINET]>([
  ["mainet", CHAINS_SUPPORT_MAINET],
  ["testnet", CHAINS_SUPPORT_TESTNET],
])("%s: hidden chains stay hidden when their nodes change, and shown ones are shown", async (network, chains) => {
  const earlier = chains.map((chain) => ({ ...chain, rpcUrl: `${chain.rpcUrl}/old-key` }));
  // The first chain stays out of the hidden list; the rest are hidden under their old nodes.
  const [shown, ...hidden] = earlier.map(({ rpcUrl }) => rpcUrl);
  const state = {
    ...owned,
    config: { network },
    chain: { chains: earlier },
    settingAccount: { chainDisable: { "0xA": hidden } },
  };
  const { store } = await createTestStore({ state });
  expect(shown).toContain("old-key");
  // A shown chain gives two rows, its heading and its coin, hence the same id twice.
  expect(dashBoardInfoSelector(store.getState()).data.map(({ chainId }) => chainId)).toEqual([
    chains[0]?.chainId,
    chains[0]?.chainId,
  ]);
  expect(store.getState().chain.chains).toEqual(chains);
});

test.each([
  ["in this update", 24],
  ["by an earlier update", 25],
])("tokens whose ids were brought to small letters %s can be sent and switched off", async (_, version) => {
  // Only an id with a capital letter can reveal a lost spelling.
  const token = SMART_CONTRACTS_MAINET.find(({ id }) => id !== id.toLowerCase());
  const id = token?.id ?? "";
  // Version 24 holds the exact id, version 25 the one in small letters. The unknown id matches no
  // listed token, so it has to come through as it is.
  const state = {
    ...owned,
    chain: { chains: CHAINS_SUPPORT_MAINET },
    contract: { smartContract: defaultTokens(SMART_CONTRACTS_MAINET, CHAINS_SUPPORT_MAINET) },
    settingAccount: { tokens: { "0xA": ["1_0xunknown", version < 25 ? id : id.toLowerCase()] } },
  };
  const storage = memoryStorage({ [STATE_KEY]: JSON.stringify({ version, ...state }) });
  const { store, persistor } = configureStoreVYN({ storage });
  // Before this resolves, the selectors would not yet see the stored state.
  await persistor.restored;
  const isShown = () => dashBoardInfoSelector(store.getState()).data.some((row) => "id" in row && row.id === id);
  const isOffered = () => allContractsEnableSelector(store.getState()).some((row) => "id" in row && row.id === id);
  expect([isShown(), isOffered()]).toEqual([true, true]);
  store.dispatch(disableToken("0xA", id));
  expect([isShown(), isOffered()]).toEqual([false, false]);
  expect(store.getState().settingAccount.tokens["0xA"]).toContain("1_0xunknown");
});
