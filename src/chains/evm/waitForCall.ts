import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { journal } from "~/wallet/journal";
import type { Outcome } from "~/wallet/paymentTypes";
import { findSent, openTransactionsOf, settleNonce } from "./nonces";
import { checkOrRebroadcast, type EvmService, findSentInHistory, type Sent } from "./transactionOutcome";

// For everything that is no payment: swaps, approvals, claims, what dapps ask for. Payments are followed by
// `wallet/payments.ts`.

/** By hash, so that several callers share one wait. */
const waits = new Map<string, Promise<Outcome>>();

/** Waits until the chain has decided, however long that takes. */
export function waitForCall(service: EvmService, sent: Sent): Promise<Outcome> {
  const running = waits.get(sent.hash) ?? pollOutcome(service, sent);
  waits.set(sent.hash, running);
  return running;
}

async function pollOutcome(service: EvmService, sent: Sent): Promise<Outcome> {
  for (let pause = 1000; ; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    const outcome = await attempt(() => findEnd(service, sent));
    if (!outcome) continue;
    await settleNonce(sent.hash, outcome);
    service.clearBalanceCache(sent.chainId);
    // It never got into a block: the same bytes may be signed and sent once more.
    if (!outcome.blockTime) waits.delete(sent.hash);
    return outcome;
  }
}

async function findEnd(service: EvmService, sent: Sent) {
  const outcome = await checkOrRebroadcast(service, sent);
  if (outcome !== "ask history") return outcome;
  const note = await findSent(sent.hash);
  return findSentInHistory({ ...note, ...sent });
}

/**
 * After a restart: waits again for the account's open transactions, or a lost one would keep its nonce and block all later
 * ones. Payments and NFTs have notes of their own, and are followed by those.
 */
export async function resumeOpen(service: EvmService, from: string) {
  const transfers = [...(await journal.all("payment")), ...(await journal.all("nft"))];
  const followed = new Set(transfers.map(({ id }) => id));
  for (const { id, ...note } of await openTransactionsOf(from)) {
    if (!followed.has(id) && service.providers[note.chainId])
      waitForCall(service, { ...note, hash: id as Sent["hash"] });
  }
}
