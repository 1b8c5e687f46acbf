import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "~/chains/catalogue/tokens";
import type { StoredState } from "./migrations";

type Names = Record<string, string[]> | undefined;

const renamed = (byWallet: Names = {}, nameNow: (name: string) => string) =>
  Object.fromEntries(Object.entries(byWallet).map(([wallet, names]) => [wallet, names.map(nameNow)]));

/** A wallet names the chains that it hides by their nodes, which an update changes with every new access key. */
function withCurrentNodes(state: StoredState): StoredState {
  const supported = state.config?.network === "testnet" ? CHAINS_SUPPORT_TESTNET : CHAINS_SUPPORT_MAINET;
  const nodeOf = (id: number) => supported.find(({ chainId }) => chainId === id)?.rpcUrl;
  const chains = state.chain?.chains ?? [];
  const moved = new Map(chains.map(({ chainId, rpcUrl }) => [rpcUrl, nodeOf(chainId) ?? rpcUrl]));
  if ([...moved].every(([earlier, now]) => earlier === now)) return state;
  const nameNow = (url: string) => moved.get(url) ?? url;
  return {
    ...state,
    chain: { ...state.chain, chains: chains.map((chain) => ({ ...chain, rpcUrl: nameNow(chain.rpcUrl) })) },
    settingAccount: { ...state.settingAccount, chainDisable: renamed(state.settingAccount?.chainDisable, nameNow) },
  };
}

/** Earlier versions have stored the ids of shown tokens in small letters, and only some readers find those. */
function withKnownTokenIds(state: StoredState): StoredState {
  const { smartContract, newSmartContract } = state.contract ?? {};
  const listed = [...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET].map(({ id }) => id);
  const known = new Set([...listed, ...Object.keys({ ...newSmartContract, ...smartContract })]);
  const spelling = new Map([...known].map((id) => [id.toLowerCase(), id]));
  const nameNow = (id: string) => (known.has(id) ? id : (spelling.get(id.toLowerCase()) ?? id));
  return {
    ...state,
    settingAccount: { ...state.settingAccount, tokens: renamed(state.settingAccount?.tokens, nameNow) },
  };
}

/** What wallets hide and show, by the names that this release has for it. */
export const withCurrentNames = (state: StoredState) => withKnownTokenIds(withCurrentNodes(state));
