import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import { ChainId } from "~/core/chainIds";
import type { RootState } from "./types";

/** The state as an earlier release saved it: any slice, field or entry may be missing. */
export type StoredState = { [Slice in keyof RootState]?: Partial<RootState[Slice]> };

/** A wallet whose set-up never reached the PIN is dropped. When that is unknown, the secure store is asked later. */
function dropHalfMadeWallet(state: StoredState): StoredState {
  const wallet = { ...state.wallet, tmpWallet: undefined };
  return {
    ...state,
    wallet: wallet.isSetupPincode === false ? { ...wallet, info: undefined, listWallet: [] } : wallet,
  };
}

/** Blast, Linea and Atleta come to every wallet switched off, and Blast's stable token switched on. */
function addBlastLineaAtleta(state: StoredState): StoredState {
  const added = [ChainId.BLAST, ChainId.LINEA, ChainId.ATLETA_TESTNET];
  const chains = added.flatMap((id) => CHAINS_SUPPORT_MAINET.filter(({ chainId }) => chainId === id));
  const chainUrls = chains.map(({ rpcUrl }) => rpcUrl);
  const stableTokens = SMART_CONTRACTS_MAINET.filter(
    ({ chainId, symbol }) => chainId === ChainId.BLAST && symbol === "USDB",
  ).map((token) => ({ ...token, token_id: `c342_t${token.address}` }));
  const stableTokenIds = stableTokens.map(({ id }) => id);

  const wallets = (state.wallet?.listWallet ?? []).map(({ address }) => address);
  const { tokens, chainDisable } = state.settingAccount ?? {};
  const forEachWallet = (list: (address: string) => string[]) =>
    Object.fromEntries(wallets.map((address) => [address, list(address)]));

  return {
    ...state,
    settingAccount: {
      ...state.settingAccount,
      tokens: forEachWallet((address) => [
        ...(tokens?.[address] ?? []).map((id) => id.toLowerCase()),
        ...stableTokenIds,
      ]),
      chainDisable: forEachWallet((address) => [...(chainDisable?.[address] ?? []), ...chainUrls]),
    },
    contract: {
      ...state.contract,
      smartContract: {
        ...state.contract?.smartContract,
        ...Object.fromEntries(stableTokens.map((token) => [token.id, token])),
      },
    },
    chain: {
      ...state.chain,
      chains: [
        ...(state.chain?.chains ?? []).filter(({ chainId }) => !added.includes(chainId)),
        // Saved with Linea's coin number for Atleta, which has none of its own.
        ...chains.map((chain) => (chain.chainId === ChainId.ATLETA_TESTNET ? { ...chain, coin_type: "59144" } : chain)),
      ],
    },
  };
}

/** Each entry brings a state of any earlier version to the version it is listed under. Never change a released one. */
const migrations: [version: number, migrate: (state: StoredState) => StoredState][] = [
  [11, dropHalfMadeWallet],
  [25, addBlastLineaAtleta],
];

/** The version that a state is saved under: the newest one above. */
export const SCHEMA_VERSION = Math.max(...migrations.map(([version]) => version));

export const migrateState = (stored: StoredState, storedVersion: number) =>
  migrations.reduce((state, [version, migrate]) => (version > storedVersion ? migrate(state) : state), stored);
