import { readBrokenList } from "~/core/brokenJson";
import { figure, listOf, number, optional, readAs, record, type Shape, text } from "~/core/shapes";
import { storage } from "~/platform/storage";
import { nftShape, transferShape } from "./storedShapes";

/** Apart from the stored state, which is slow to write and may be damaged. */
const KEY = "journal";

/** A record in which none of these fields may be missing. */
const whole = (fields: Record<string, Shape<unknown>>) =>
  record<object>(fields as object, ...(Object.keys(fields) as never[]));

const payment = whole({ scope: whole({ wallet: text, chainId: number }), transaction: transferShape });
const asset = whole({ address: text });
const swap = whole({ wallet: text, chainId: number, from: asset, to: asset });
const revoked = whole({ owner: text, chainId: number, contract: text, spender: text });
const claimed = whole({ wallet: text, nonce: figure, amount: text });

/**
 * Every kind of note, with the fields that its readers rely on. A damaged note without them is left out: it would make the
 * reader throw, and the others would be lost.
 */
const contents = {
  payment,
  // Lost ones: see `LOST`.
  refused: payment,
  nft: whole({ wallet: text, nft: nftShape, transaction: transferShape }),
  nftSent: whole({ block: text, at: number }),
  evm: whole({ raw: text, from: text, chainId: number, nonce: number }),
  swap,
  "swap order": swap,
  bought: whole({ wallet: text, chainId: number, token: asset }),
  revocation: whole({ chainId: number, from: text, order: revoked }),
  referralClaim: whole({ chainId: number, from: text, order: claimed }),
  game: whole({ game: text, chainId: number, wallet: text, epoch: number, act: text, at: number }),
  dapp: whole({ hash: text }),
  answer: whole({ topic: text, request: number, expiry: number, message: text }),
  discovery: record<{ left?: number[] }>({ left: optional(listOf(number)) }),
  // Of these only the id is read.
  disconnect: whole({}),
  making: whole({}),
  erasing: whole({}),
};

/**
 * Something that is about to happen and must not be left half done, since the app can end between any two lines. The
 * next start finishes it or cleans it up. Each kind belongs to one module, which adds its own fields.
 */
export interface Note {
  kind: keyof typeof contents;
  /** A second note with the same kind and id replaces the first. */
  id: string;
}

const ids = record({ kind: text, id: text }, "kind", "id");

/** The note with its missing fields filled in, where they have a default. */
function readNote(stored: unknown): Note[] {
  const found = readAs(ids, stored);
  if (!found) return [];
  // Another release's kind, which nothing here reads, stays as it is.
  const shape = Object.hasOwn(contents, found.kind) ? contents[found.kind as Note["kind"]] : ids;
  const note = readAs<object>(shape, found);
  return note ? [note as Note] : [];
}

type Edit = (known: Note[]) => Note[];

let notes: Note[] | undefined;
/** Changes that hold until the app ends, made while storage could not be read. */
const waiting: Edit[] = [];
const apply = (edits: Edit[], known: Note[] = []) => edits.reduce((edited, edit) => edit(edited), known);
let turn: Promise<unknown> = Promise.resolve();

/** Undefined when storage does not answer: then nothing may be written over its contents. */
async function read(): Promise<Note[] | undefined> {
  if (notes) return notes;
  const stored = await storage.get(KEY);
  // Another call may have read it meanwhile, and changed it.
  if (notes || stored === undefined) return notes;
  // Of a damaged text, the complete notes are kept.
  notes = apply(waiting.splice(0), readBrokenList(stored ?? "").flatMap(readNote));
  return notes;
}

/**
 * Changes run one after the other. True: it is in storage. `isKept`: otherwise it still holds until the app ends.
 */
function change(edit: Edit, isKept = false): Promise<boolean> {
  const mine = turn.then(async () => {
    const known = await read();
    if (!known) {
      if (isKept) waiting.push(edit);
      return false;
    }
    const next = edit(known);
    const isStored = await storage.set(KEY, JSON.stringify(next));
    if (isStored || isKept) notes = next;
    return isStored;
  });
  // A failed write must not stop the next ones.
  turn = mine.catch(() => {});
  return mine;
}

const without = (known: Note[], changed: Note[]) =>
  known.filter(({ kind, id }) => !changed.some((note) => note.kind === kind && note.id === id));

export const journal = {
  /** Writes the notes in one step. False: storage refuses, and they are not added. */
  add: <N extends Note>(...added: N[]) => change((known) => [...without(known, added), ...added]),

  /** The same for what happens in any case, like a payment: when storage refuses to write, the notes are known until the app ends. */
  keep: <N extends Note>(...added: N[]) => change((known) => [...without(known, added), ...added], true),

  /** Like `keep`, and removes `old` in the same step: the next start finds these or those. */
  exchange: (old: Note[], ...added: Note[]) =>
    change((known) => [...without(known, [...old, ...added]), ...added], true),

  remove: (...removed: Note[]) => change((known) => without(known, removed), true),

  /** For a wipe: only these stay, since notes of payments and the like name the wallets. */
  replace: (...notes: Note[]) => change(() => notes),

  /** The notes of one kind, oldest first. Those of this run alone when storage does not answer: the next start asks again. */
  async all<N extends Note>(kind: N["kind"]): Promise<N[]> {
    await turn;
    return ((await read()) ?? apply(waiting)).filter((note) => note.kind === kind) as N[];
  },
};
