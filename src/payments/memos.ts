/** Still encrypted: `decryptMemo` reads it. */
export interface ChainMemo {
  content: string;
}

/** The memos of transfers on all chains are stored on the VYN chain, which `chains/vyn` does. */
export interface MemoService {
  /** Encrypts the plain text for the two addresses and stores it, unless the transfer has a memo already. */
  createMemo(chainId: number, hash: string, memo: string, from: string, to: string): unknown;
  getMemo(chainId: number, hash: string): Promise<ChainMemo | null>;
}

/** Set by `setupController.ts`, so that no other chain has to import the VYN chain's service. */
export const memos: { service?: MemoService } = {};
