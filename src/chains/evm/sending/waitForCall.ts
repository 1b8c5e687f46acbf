import type { Hex } from "viem";
import { sleeper } from "~/core/async";
import { waitForOutcome } from "~/payments/submitAndFollow";
import type { Outcome } from "~/payments/types";
import { journal } from "~/store/journal";
import type { EvmService } from "../service";
import type { SignedTransaction } from "../types";
import { broadcasterOf } from "./broadcaster";
import { changedNote, findSent, pendingTransactionsOf } from "./nonces";

// For everything that is no payment: swaps, approvals, claims, what dapps ask for. Payments are followed by
// `payments/submitAndFollow.ts`.

/** What this device has signed is in its notes: of that, hash, chain and sender are enough. */
export type Sent = Pick<SignedTransaction, "hash" | "chainId" | "from">;

/** By hash, so that several callers share one wait. */
const waits = new Map<string, Promise<Outcome | undefined>>();

const ASKING_AGAIN_MS = 60_000;

/** Waits until the chain has decided, however long that takes. */
export async function waitForCall(service: EvmService, sent: Sent): Promise<Outcome> {
  const outcome = await waitWhilePending(service, sent);
  if (outcome) return outcome;
  // The account's history may tell it later.
  await sleeper(ASKING_AGAIN_MS);
  return waitForCall(service, sent);
}

/**
 * The same for what the user may want again. Undefined once it cannot arrive any more, and nobody tells whether it has: then it
 * holds nothing up.
 */
export function waitWhilePending(service: EvmService, sent: Sent): Promise<Outcome | undefined> {
  const running = waits.get(sent.hash) ?? pollOutcome(service, sent);
  waits.set(sent.hash, running);
  return running;
}

async function pollOutcome(service: EvmService, { hash: id, chainId, from }: Sent): Promise<Outcome | undefined> {
  const broadcaster = broadcasterOf(service);
  const note = await findSent(id);
  // One without a note counts as old.
  const transaction = { id, chainId, from, signedTransaction: note?.raw, createdTime: note?.signedAt ?? 0 };
  const outcome = await waitForOutcome(broadcaster, transaction, (found) => found !== "forgotten");
  await journal.keep(...(await changedNote(id, outcome ?? { status: "failed" })));
  if (outcome) broadcaster.onSettled?.(transaction);
  // It never got into a block: the same bytes may be signed and sent once more.
  if (!outcome?.blockTime) waits.delete(id);
  return outcome;
}

/**
 * After a restart: waits again for the account's pending transactions, or a lost one would keep its nonce and block all later
 * ones. Payments and NFTs have notes of their own, and are followed by those.
 */
export async function resumePending(service: EvmService, from: string) {
  const transfers = [...(await journal.all("payment")), ...(await journal.all("nft"))];
  const followed = new Set(transfers.map(({ id }) => id));
  for (const { id, ...note } of await pendingTransactionsOf(from)) {
    if (!followed.has(id) && service.providers[note.chainId]) waitWhilePending(service, { ...note, hash: id as Hex });
  }
}
