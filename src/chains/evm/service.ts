import type { EvmProvider } from "./nodes/provider";

/** What `IAppWallet` offers to the files that it imports itself. */
export interface EvmService {
  providers: Record<number, EvmProvider>;
  /** Asks the chain's node, and another one when that fails. */
  withFailover<Answer>(chainId: number, question: (provider: EvmProvider) => Promise<Answer>): Promise<Answer>;
  /** Empties the cache of balances. */
  clearBalanceCache(chainId: number): void;
  /** Replaces a lost transaction that keeps the account's later ones waiting. */
  fillGap(chainId: number, from: string): void;
}
