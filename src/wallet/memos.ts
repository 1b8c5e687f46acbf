/** Memos of transfers on any chain are kept on the VYN chain. */
export interface MemoService {
  createMemo(chainId: number, hash: string, memo: string, from: string, to: string): unknown;
  /** As it is stored: encrypted for the two addresses. */
  getMemo(chainId: number, hash: string): Promise<{ content: string } | null>;
}

/** Filled in when the chain services are made, so that no other chain has to know the VYN chain's. */
export const memos: { service?: MemoService } = {};
