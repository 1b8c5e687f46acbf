import type { ChainBalance, ChainRecord } from "~/chains/catalogue/types";
import type { resetWallet } from "../auth/actions";
import type { setNetworkAction } from "../config/actions";

export const INIT_CHAINS_SUPPORT = "INIT_CHAINS_SUPPORT";
export const GET_BALANCE_ALL_CHAIN = "GET_BALANCE_ALL_CHAIN";
export const UPDATE_BALANCE_ALL_CHAIN = "UPDATE_BALANCE_ALL_CHAIN";
export const GET_BALANCE_CHAIN = "GET_BALANCE_CHAIN";
export const GET_BALANCE_VYN_CHAIN = "GET_BALANCE_VYN_CHAIN";
export const GET_BALANCE_SOLANA_CHAIN = "GET_BALANCE_SOLANA_CHAIN";
export const GET_BALANCE_CARDANO_CHAIN = "GET_BALANCE_CARDANO_CHAIN";
export const GET_BALANCE_TRON_CHAIN = "GET_BALANCE_TRON_CHAIN";
export const GET_BALANCE_POLKADOT_CHAIN = "GET_BALANCE_POLKADOT_CHAIN";
export const UPDATE_BALANCE_CHAIN = "UPDATE_BALANCE_CHAIN";
export const CLEAR_BALANCE_ALL_CHAIN = "CLEAR_BALANCE_ALL_CHAIN";
export const CHAIN_UNREACHABLE = "CHAIN_UNREACHABLE";

/** A chain with the main wallet's balance on it, if one has been read. */
export type ChainWithBalance = ChainRecord & { balance?: ChainBalance };

/** Replaces the chain list. Balances go with the old one. */
export const initChainsSupport = (data: ChainRecord[]) => ({ type: INIT_CHAINS_SUPPORT, payload: { data } }) as const;

/** Asks the workflows for the main wallet's coins on every chain that it shows. */
export const getBalanceOnAllChain = () => ({ type: GET_BALANCE_ALL_CHAIN }) as const;

/** Balances by chain id. Chains that are not mentioned keep theirs. */
export const updateBalaceAllChain = (data: Record<number, ChainBalance>) =>
  ({ type: UPDATE_BALANCE_ALL_CHAIN, payload: { data } }) as const;

/** For one EVM chain; each other family has a request of its own below. */
export const getBalanceChain = (chainId: number) =>
  ({ type: GET_BALANCE_CHAIN, payload: { data: { chainId } } }) as const;

/** None of the chain's nodes answers. Its balances are as old as they are, until one of them arrives again. */
export const chainUnreachable = (chainId: number) =>
  ({ type: CHAIN_UNREACHABLE, payload: { data: { chainId } } }) as const;

/** Comes before another wallet becomes the main one. */
export const clearBalanceChains = () => ({ type: CLEAR_BALANCE_ALL_CHAIN }) as const;

export type ChainAction = ReturnType<
  | typeof initChainsSupport
  | typeof updateBalaceAllChain
  | typeof updateBalanceChain
  | typeof chainUnreachable
  | typeof clearBalanceChains
  | typeof setNetworkAction
  | typeof resetWallet
>;

// Agreed names that nothing in the app calls

export const getBalanceVYNChain = (chainRpc: string) =>
  ({ type: GET_BALANCE_VYN_CHAIN, payload: { data: { chainRpc } } }) as const;

export const getBalanceSolanaChain = () => ({ type: GET_BALANCE_SOLANA_CHAIN }) as const;
export const getBalanceCardanoChain = () => ({ type: GET_BALANCE_CARDANO_CHAIN }) as const;
export const getBalanceTronChain = () => ({ type: GET_BALANCE_TRON_CHAIN }) as const;
export const getBalancePolkadotChain = () => ({ type: GET_BALANCE_POLKADOT_CHAIN }) as const;

export const updateBalanceChain = (data: ChainRecord & { balance: ChainBalance }) =>
  ({ type: UPDATE_BALANCE_CHAIN, payload: { data } }) as const;
