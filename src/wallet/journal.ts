import { readBrokenList } from "~/core/brokenJson";
import { number, readAs, record, type Shape, text } from "~/core/shapes";
import { storage } from "~/platform/storage";
import { nftShape, transferShape } from "~/store/storedShapes";

/**
 * Something that is about to happen and must not be left half done, since the app can end between any two lines. The
 * next start finishes it or cleans it up. Each kind belongs to one module, which adds its own fields.
 */
export interface Note {
  kind: string;
  /** A second note with the same kind and id replaces the first. */
  id: string;
}

/** Apart from the stored state, which is slow to write and may be damaged. */
const KEY = "journal";

const asset = record({ address: text }, "address");

/**
 * The fields that the readers of each kind rely on. A note without them would make the reader throw, and the others
 * would be lost.
 */
const contents: Record<string, Shape<object>> = {
  payment: record(
    { scope: record({ wallet: text, chainId: number }, "wallet", "chainId"), transaction: transferShape },
    "scope",
    "transaction",
  ),
  nft: record({ wallet: text, nft: nftShape, transaction: transferShape }, "wallet", "nft", "transaction"),
  evm: record({ raw: text, from: text, chainId: number, nonce: number }, "raw", "from", "chainId", "nonce"),
  swap: record({ wallet: text, chainId: number, from: asset, to: asset }, "wallet", "chainId", "from", "to"),
  dapp: record({ hash: text }, "hash"),
};

const ids = record<Note>({ kind: text, id: text }, "kind", "id");

const isReadable = (note: unknown): note is Note => {
  const found = readAs(ids, note);
  return found !== undefined && readAs(contents[found.kind] ?? ids, found) !== undefined;
};

let notes: Note[] | undefined;
let turn: Promise<unknown> = Promise.resolve();

/** Undefined when storage does not answer: then nothing may be written over its contents. */
async function read(): Promise<Note[] | undefined> {
  if (notes) return notes;
  const stored = await storage.get(KEY);
  if (stored === undefined) return undefined;
  // Of a damaged text, the complete notes are kept.
  notes = readBrokenList(stored ?? "").filter(isReadable);
  return notes;
}

/**
 * Changes run one after the other. True: it is in storage. `isKept`: otherwise it still holds until the app ends.
 */
function change(edit: (known: Note[]) => Note[], isKept = false): Promise<boolean> {
  const mine = turn.then(async () => {
    const known = await read();
    if (!known) return false;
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

  /** The same for what happens in any case, like a payment: when storage refuses, the notes are known until the app ends. */
  keep: <N extends Note>(...added: N[]) => change((known) => [...without(known, added), ...added], true),

  remove: (...removed: Note[]) => change((known) => without(known, removed), true),

  /** For a wipe: only these stay, since notes of payments and the like name the wallets. */
  replace: (...notes: Note[]) => change(() => notes),

  /** The notes of one kind, oldest first. Empty when storage does not answer: the next start asks again. */
  async all<N extends Note>(kind: N["kind"]): Promise<N[]> {
    await turn;
    return ((await read()) ?? []).filter((note) => note.kind === kind) as N[];
  },
};
