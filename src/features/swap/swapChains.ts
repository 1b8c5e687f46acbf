import { inThisBuild, MAIN_EVM_CHAIN_IDS } from "~/chains/catalogue/chainLists";
import { ChainId } from "~/core/chainIds";

/** The chains of the swap screen, in the order in which it offers them. */
export const MAINNET_SUPPORTED_CHAIN_IDS: readonly number[] = inThisBuild([...MAIN_EVM_CHAIN_IDS, ChainId.BASE]);
export const MAINNET_SUPPORTED_CHAIN_IDS_V2 = [...MAINNET_SUPPORTED_CHAIN_IDS];
export const TESTNET_SUPPORTED_CHAIN_IDS: readonly number[] = [ChainId.MATIC];
