/** An instruction as a node decodes it. Only the common programs are decoded; the others stay bytes. */
export interface ParsedInstruction {
  program?: string;
  programId: string;
  parsed?: {
    type: string;
    info: {
      source?: string;
      destination?: string;
      lamports?: number;
      mint?: string;
      /** The amount of a plain transfer, in base units. */
      amount?: string;
      tokenAmount?: { amount: string };
      authority?: string;
    };
  };
}

interface TokenBalance {
  accountIndex: number;
  mint: string;
  owner?: string;
  uiTokenAmount: { amount: string; decimals: number };
}

/** A transaction as a node returns it. Amounts are in lamports. */
export interface ParsedTransaction {
  /** Seconds. */
  blockTime?: number | null;
  meta: {
    err: unknown;
    fee: number;
    /** Of each account. */
    preBalances: number[];
    postBalances: number[];
    innerInstructions?: { instructions: ParsedInstruction[] }[] | null;
    preTokenBalances?: TokenBalance[] | null;
    postTokenBalances?: TokenBalance[] | null;
  } | null;
  transaction: {
    signatures: string[];
    message: { accountKeys: { pubkey: string; signer: boolean }[]; instructions: ParsedInstruction[] };
  };
}
