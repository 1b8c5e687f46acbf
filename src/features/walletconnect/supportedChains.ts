import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { NonEVMChainId } from "~/core/chainIds";

/** What dapps may use, in the first version of the protocol. It is the same on both networks: to a dapp a chain is a chain. */
export const SUPPORTED_CHAIN_IDS = new Set(
  CHAINS_SUPPORT_MAINET.filter(({ type }) => type === "evm").map(({ chainId }) => chainId),
);
/** The same in the second version. */
export const SUPPORTED_CHAIN_IDS_V2 = new Set([NonEVMChainId.SOL, NonEVMChainId.DOT, ...SUPPORTED_CHAIN_IDS]);
