import type { RootState } from "./types";

/** What outlives a restart. */
export const PERSISTED_SLICES = [
  "security",
  "auth",
  "config",
  "autobet",
  "wallet",
  "contract",
  "chain",
  "transaction",
  "reactiveTransaction",
  "vender",
  "evmSwap",
  "settingAccount",
  "browser",
  "nft",
] as const satisfies (keyof RootState)[];

/** Fields that live as long as the process: access tokens, and how things stand right now. */
export const MEMORY_ONLY: ReadonlySet<string> = new Set([
  "auth.tokenVYNScan",
  "auth.r7qToken",
  "config.useThirdView",
  "chain.unreachable",
  "reactiveTransaction.askedList",
  "autobet.playsFor",
  "autobet.terms",
  "autobet.bettingStatus",
  "autobet.claimStatus",
]);
