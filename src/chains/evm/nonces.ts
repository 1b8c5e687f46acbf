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

export const sentNoteOf = ({ hash, ...signed }: SignedTransaction, only?: string): SentNote => ({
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
export const openTransactionsOf = async (from: string) =>
  (await notes()).filter((note) => note.from === from && isOpen(note));

/** Writes down how a transaction has ended: in a block, or lost on the way there. */
export async function settleNonce(hash: string, outcome: Outcome | "lost") {
  const end = outcome !== "lost" && outcome.blockTime ? "mined" : "lost";
  const note = await findSent(hash);
  if (!note || note.minedAt || (note.isLost && end === "lost")) return;
  const { isLost: _taken, ...open } = note;
  await journal.add({ ...open, ...(end === "mined" ? { minedAt: Date.now() } : { isLost: true as const }) });
}

/**
 * The nonce for an account's next transaction. `mined` and `pending` are what the endpoints count: they may lag behind, or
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

const sentOn = async (chainId: number, from: string) =>
  (await notes()).filter((note) => note.from === from && note.chainId === chainId);

/** The bytes of what an account has sent with the nonces from `first` on and before `end`, and what anybody may hear of. */
export async function sentBetween(from: string, chainId: number, first: number, end: number) {
  const isMeant = ({ nonce, isLost, only, minedAt }: SentNote) =>
    nonce >= first && nonce < end && !isLost && (!only || minedAt);
  return (await sentOn(chainId, from)).filter(isMeant).map(({ raw }) => raw);
}

/** What was lost at the lowest place before which others of the account wait. Empty when nothing does. */
export async function findGap(from: string, chainId: number): Promise<SentNote[]> {
  const own = await sentOn(chainId, from);
  const kept = own.filter(({ isLost }) => !isLost).map(({ nonce }) => nonce);
  const last = Math.max(...own.filter(isOpen).map(({ nonce }) => nonce));
  const gaps = own.filter(({ isLost, nonce }) => isLost && nonce < last && !kept.includes(nonce));
  const lowest = Math.min(...gaps.map(({ nonce }) => nonce));
  return gaps.filter(({ nonce }) => nonce === lowest);
}

const isRecent = ({ minedAt = Date.now() }: SentNote) => Math.abs(Date.now() - minedAt) <= REMEMBERED;

/**
 * What this device knows of an account's nonces on a chain. `sent` says something about its next place. `mined` counts what
 * it has seen in blocks, however long ago: one voice more when endpoints disagree.
 */
export async function recallNonces(from: string, chainId: number) {
  const own = await sentOn(chainId, from);
  const mined = Math.max(0, ...own.filter(({ minedAt }) => minedAt).map(({ nonce }) => nonce + 1));
  return { sent: own.filter(isRecent), mined };
}

/** Removes the notes that say nothing any more: `mined` transactions of the account stand in blocks. */
export async function forgetSettled(from: string, chainId: number, mined: number) {
  const own = await sentOn(chainId, from);
  const last = Math.max(...own.filter(({ minedAt }) => minedAt).map(({ nonce }) => nonce));
  const over = own.filter((note) => (note.isLost ? note.nonce < mined : !isRecent(note) && note.nonce < last));
  if (over.length) await journal.remove(...over);
}
