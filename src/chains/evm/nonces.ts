import type { Address, PublicClient } from "viem";
import { journal, type Note } from "~/wallet/journal";
import type { Outcome } from "~/wallet/payments";
import type { SignedTransaction } from "./types";

/**
 * A transaction that this device has signed. It is in storage before it leaves, whoever asked for it, and holds its place
 * (its nonce) in the account's history until the chain has decided.
 */
export interface SentNote extends Note, Omit<SignedTransaction, "hash"> {
  kind: "evm";
  signedAt: number;
  /** The one endpoint that may hear of it before it is in a block. */
  only?: string;
  /** Nodes disagree for a while about what is in a block: the place stays taken until then. */
  minedAt?: number;
  /** Refused, or given up: its place is free for the next one, and must be filled. */
  isLost?: true;
}

const REMEMBERED = 10 * 60_000;

export const noteOf = ({ hash, ...signed }: SignedTransaction, only?: string): SentNote => ({
  kind: "evm",
  id: hash,
  signedAt: Date.now(),
  ...signed,
  ...(only && { only }),
});

const notes = () => journal.all<SentNote>("evm");

export const findSent = async (hash: string) => (await notes()).find(({ id }) => id === hash);

const isOpen = ({ minedAt, isLost }: SentNote) => !minedAt && !isLost;

/** What an account has sent, on any chain, and the chain has not decided yet. */
export const openOf = async (from: string) => (await notes()).filter((note) => note.from === from && isOpen(note));

/** Writes down how a transaction has ended: in a block, or lost on the way there. */
export async function settleNonce(hash: string, outcome: Outcome | "lost") {
  const end = outcome !== "lost" && outcome.blockTime ? "mined" : "lost";
  const note = await findSent(hash);
  if (!note || note.minedAt || (note.isLost && end === "lost")) return;
  const { isLost: _taken, ...open } = note;
  await journal.add({ ...open, ...(end === "mined" ? { minedAt: Date.now() } : { isLost: true as const }) });
}

/**
 * The nonce for an account's next transaction. `mined` and `pending` are what a node counts, and it may lag behind, or
 * not have heard of our own open ones. One that was lost is replaced first: only one of the two can ever arrive, and
 * nothing waits behind it for ever.
 */
export function nextNonce(mined: number, pending: number, sent: SentNote[]): number {
  const floor = Math.max(mined, ...sent.filter(({ minedAt }) => minedAt).map(({ nonce }) => nonce + 1));
  const open = new Set(sent.filter(isOpen).map(({ nonce }) => nonce));
  const free = sent.filter(({ isLost, nonce }) => isLost && nonce >= floor && !open.has(nonce));
  if (free.length) return Math.min(...free.map(({ nonce }) => nonce));
  let next = Math.max(floor, pending);
  while (open.has(next)) next++;
  return next;
}

/** The nonce of an account's next transaction. */
export async function suggestNonce(client: PublicClient, chainId: number, from: string): Promise<number> {
  const [mined, pending] = await Promise.all(
    (["latest", "pending"] as const).map((blockTag) =>
      client.getTransactionCount({ address: from as Address, blockTag }),
    ),
  );
  return nextNonce(mined ?? 0, pending ?? 0, await sentBy(from, chainId, mined ?? 0));
}

/** The notes that still say something about an account's next place. The others go. */
export async function sentBy(from: string, chainId: number, mined: number): Promise<SentNote[]> {
  const own = (await notes()).filter((note) => note.from === from && note.chainId === chainId);
  const isOver = ({ minedAt = Date.now(), isLost, nonce }: SentNote) =>
    Date.now() - minedAt > REMEMBERED || (isLost && nonce < mined);
  const over = own.filter(isOver);
  if (over.length) await journal.remove(...over);
  return own.filter((note) => !over.includes(note));
}
