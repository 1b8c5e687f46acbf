import { ChainId, NonEVMChainId } from "~/core/chainIds";

/** The number under which the VYN chain keeps a chain's transfer memos. Chains without one have no memos. */
export const MEMO_CHAIN_ID: Readonly<Record<number, number>> = {
  [ChainId.BSCTESTNET]: 97,
  [ChainId.BSCMAINNET]: 56,
  [ChainId.MATIC]: 137,
  [ChainId.ETH]: 1,
  [ChainId.FANTOM]: 250,
  [ChainId.AVAXMAINNET]: 43114,
  [ChainId.OPTIMISM]: 10,
  [ChainId.ARBITRUM]: 42161,
  [ChainId.CRONOS]: 25,
  [NonEVMChainId.VYC]: 0,
  [NonEVMChainId.TRON]: 65000,
  [NonEVMChainId.SOL]: 65001,
  [NonEVMChainId.ADA]: 65002,
  [NonEVMChainId.DOT]: 65003,
};
