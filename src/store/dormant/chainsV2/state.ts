import { ChainsMainetSupport, ChainsTestnetSupport } from "~/chains/catalogue/dormant/providers";
import type { ChainRecordV2 } from "~/chains/catalogue/types";

export interface ChainsV2State {
  listChain: ChainRecordV2[];
  /** By the wallet's EVM address: the chains of the tokens that it has added. */
  chainManagement: Record<string, { ids: number[] }>;
}

export const initialState: ChainsV2State = {
  listChain: [...ChainsMainetSupport, ...ChainsTestnetSupport],
  chainManagement: {},
};
