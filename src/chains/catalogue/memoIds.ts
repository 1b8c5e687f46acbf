import { byChainId } from "./all";

/** The number under which the VYN chain keeps a chain's transfer memos. Chains without one have no memos. */
export const MEMO_CHAIN_ID = byChainId(({ memoId }) => memoId);
