import type { Hex } from "viem";
import { Refusal } from "~/payments/refusal";
import { isLostBy } from "~/payments/submitAndFollow";
import type { Outcome, SentTransaction } from "~/payments/types";
import { journal, type Note } from "~/store/journal";
import { loadTools } from "../loadTools";
import { isReplacementRefused } from "../nodes/errors";
import type { SignedTransaction } from "../types";

/**
 * A transaction that this device has signed, stored before it is broadcast. It keeps its nonce until the chain has
 * decided.
 */
export interface SentNote extends Note, Omit<SignedTransaction, "hash"> {
  kind: "evm";
  signedAt: number;
  /** The only node that it may be sent to before it is in a block. */
  only?: string;
  /** When it was found in a block. Nodes disagree about that for a while, so the nonce counts as used from here on. */
  minedAt?: number;
  /** Refused by a node, or in no block in time. Its nonce is free, and the next transaction must use it. */
  isLost?: true;
  /** Lost as well, but another device of the owner has used its nonce. The next transaction takes a higher one. */
  isOutrun?: true;
  /** Since when its nonce has been used, by the time of the chain's blocks, as long as it is found in none of them. */
  usedSince?: number;
}

const REMEMBERED = 10 * 60_000;

export const sentNoteOf = ({ hash, ...signed }: SignedTransaction, only?: string): SentNote => ({
  kind: "evm",
  id: hash,
  signedAt: Date.now(),
  ...signed,
  ...(only && { only }),
});

export const nonceOf = async ({ signedTransaction }: SentTransaction) =>
  signedTransaction ? (await loadTools()).decodeSigned(signedTransaction as Hex).nonce : undefined;

const notes = () => journal.all<SentNote>("evm");

const sentOn = async (from: string, chainId: number) =>
  (await notes()).filter((note) => note.from === from && note.chainId === chainId);

export const findSent = async (hash: string) => (await notes()).find(({ id }) => id === hash);

/** Whether it is too late to send a transaction, or to send it again. */
export const isTimeOver = ({ expiresAt = Number.POSITIVE_INFINITY }: { expiresAt?: number }) => Date.now() > expiresAt;

const isPending = ({ minedAt, isLost, isOutrun }: SentNote) => !minedAt && !isLost && !isOutrun;

/** An account's transactions, on all chains, that are neither mined nor lost. */
export const pendingTransactionsOf = async (from: string) =>
  (await notes()).filter((note) => note.from === from && isPending(note));

/** An account's transactions on a chain that are not lost, signed since a time of the last ten minutes. */
export const sentSince = async (time: number, from: string, chainId: number) =>
  (await sentOn(from, chainId)).filter(({ signedAt, isLost, isOutrun }) => signedAt > time && !isLost && !isOutrun);

/** A transaction's note as it is after its end. Empty when nothing changes. */
export async function changedNote(hash: string, end: Outcome | Refusal): Promise<SentNote[]> {
  const note = await findSent(hash);
  if (!note || note.minedAt) return [];
  // A lost one may be mined all the same.
  const { isLost, isOutrun, ...plain } = note;
  if (!isLostBy(end)) return [{ ...plain, minedAt: Date.now() }];
  if (isLost || isOutrun) return [];
  const sent = await sentOn(note.from, note.chainId);
  const hasOtherDeviceUsedNonce =
    end instanceof Refusal &&
    isReplacementRefused(end) &&
    !sent.some(({ id, nonce }) => id !== hash && nonce === note.nonce);
  return [{ ...plain, ...(hasOtherDeviceUsedNonce ? { isOutrun: true } : { isLost: true }) }];
}

/**
 * Notes that a transaction's nonce is used, or with undefined that it is free again. Returns since when it has been used;
 * undefined when this device knows nothing of the transaction.
 */
export async function noteUse(hash: string, now: number | undefined): Promise<number | undefined> {
  const note = await findSent(hash);
  if (!note) return undefined;
  const usedSince = now && (note.usedSince ?? now);
  if (usedSince !== note.usedSince) await journal.keep<SentNote>({ ...note, usedSince });
  return usedSince;
}

/** Notes that another device has used the nonce of these lost transactions. */
export const markOutrun = (lost: SentNote[]) =>
  journal.keep(...lost.map(({ isLost, ...note }): SentNote => ({ ...note, isOutrun: true })));

/**
 * The nonce for an account's next transaction. The nodes have counted `mined` in blocks and `all` with the pending
 * ones, but may lag, or lack our own pending transactions. The nonce of a lost one is used first: then only one of the two
 * can arrive, and later ones do not hang.
 */
export function nextNonce(mined: number, all: number, sent: SentNote[]): number {
  const used = sent.filter(({ minedAt, isOutrun }) => minedAt || isOutrun);
  const floor = Math.max(mined, ...used.map(({ nonce }) => nonce + 1));
  const pending = new Set(sent.filter(isPending).map(({ nonce }) => nonce));
  const free = sent.filter(({ isLost, nonce }) => isLost && nonce >= floor && !pending.has(nonce));
  let next = Math.max(floor, all);
  while (pending.has(next)) next++;
  // The lowest lost one, unless that is above `next`: then it had been signed with too high a nonce.
  return Math.min(next, ...free.map(({ nonce }) => nonce));
}

/** The signed bytes of an account's transactions that were in blocks once, with nonces from `first` to before `end`. */
export const minedBetween = async (from: string, chainId: number, first: number, end: number) =>
  (await sentOn(from, chainId))
    .filter(({ minedAt, nonce }) => minedAt && nonce >= first && nonce < end)
    .map(({ raw }) => raw);

/** The lost transactions with the lowest nonce that keeps later ones hanging. Empty when there is no such gap. */
export async function findGap(from: string, chainId: number): Promise<SentNote[]> {
  const own = await sentOn(from, chainId);
  // After some minutes the nonce of an `isOutrun` one counts as free again: what the other device had sent may be lost, too. If it
  // has been used after all, `signFiller` throws.
  const isFree = (note: SentNote) => note.isLost || (note.isOutrun && !isRemembered(note));
  const kept = own.filter((note) => !isFree(note)).map(({ nonce }) => nonce);
  const last = Math.max(...own.filter(isPending).map(({ nonce }) => nonce));
  const gaps = own.filter((note) => isFree(note) && note.nonce < last && !kept.includes(note.nonce));
  const lowest = Math.min(...gaps.map(({ nonce }) => nonce));
  return gaps.filter(({ nonce }) => nonce === lowest);
}

/** Whether a note still counts for the next nonce: a pending or lost one always does, another one for some minutes. */
const isRemembered = ({ minedAt, isOutrun, signedAt }: SentNote) => {
  if (!minedAt && !isOutrun) return true;
  return Math.abs(Date.now() - (minedAt ?? signedAt)) <= REMEMBERED;
};

/**
 * What this device knows of an account's nonces on a chain. `sent`: the transactions that matter for the next nonce.
 * `seen`: how many it has found in blocks, as one more opinion when nodes disagree.
 */
export async function recallNonces(from: string, chainId: number) {
  const own = await sentOn(from, chainId);
  const seen = Math.max(0, ...own.filter(({ minedAt }) => minedAt).map(({ nonce }) => nonce + 1));
  return { sent: own.filter(isRemembered), seen };
}

/**
 * Removes the notes that are not needed any more. `mined`: how many of the account's transactions are in blocks. The newest
 * mined one stays: it is this device's own opinion when nodes disagree.
 */
export async function forgetSettled(from: string, chainId: number, mined: number) {
  const own = await sentOn(from, chainId);
  const newest = Math.max(...own.filter(({ minedAt }) => minedAt).map(({ nonce }) => nonce));
  const over = own.filter((note) =>
    note.isLost || note.isOutrun ? note.nonce < mined : !isRemembered(note) && note.nonce < newest,
  );
  if (over.length) await journal.remove(...over);
}

/** See `fillGap.ts`. A payment of 0 with data is no filler, but a call that the user wants. */
export const isFiller = ({ to, value, data }: { to?: string | null; value: bigint; data?: string }, from: string) =>
  to?.toLowerCase() === from.toLowerCase() && value === 0n && !data;
