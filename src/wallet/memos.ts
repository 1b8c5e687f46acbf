/** Memos of transfers on any chain are kept on the VYN chain. */
export interface MemoService {
  /** Takes the plain text, encrypts it for the two addresses and stores it, unless the transfer has a memo already. */
  createMemo(chainId: number, hash: string, memo: string, from: string, to: string): unknown;
  /** Still encrypted. The caller decrypts it with `walletKeys.decryptMessage`. */
  getMemo(chainId: number, hash: string): Promise<{ content: string } | null>;
}

/** Filled in when the chain services are made, so that no other chain has to know the VYN chain's. */
export const memos: { service?: MemoService } = {};
