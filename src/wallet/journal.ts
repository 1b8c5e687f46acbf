import { readBrokenJson } from "~/core/brokenJson";
import { number, readAs, record, type Shape, text } from "~/core/shapes";
import { storage } from "~/platform/storage";
import { nftShape, transferShape } from "~/store/storedShapes";

/**
 * What is about to happen. The app can end between any two lines: what must not be left half done is noted first, and
 * the next start carries it through or cleans it up. Each kind belongs to one module, which adds what it needs to know.
 */
export interface Note {
  kind: string;
  /** One note a kind and id: a second one takes the place of the first. */
  id: string;
}

/** Beside the stored state, which is heavy to write and may be damaged. */
const KEY = "journal";

const asset = record({ address: text }, "address");

/** What the readers of a kind rely on. Over a note without it they would break, and forget all the others. */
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

/** Undefined while storage does not answer: what it holds must not be written over. */
async function read(): Promise<Note[] | undefined> {
  if (notes) return notes;
  const stored = await storage.get(KEY);
  if (stored === undefined) return undefined;
  // Half a text still has whole notes in it.
  const { value } = readBrokenJson(`${stored} `);
  notes = Array.isArray(value) ? value.filter(isReadable) : [];
  return notes;
}

/** Changes follow one another, and each is in storage when its promise answers true. */
function change(edit: (known: Note[]) => Note[]): Promise<boolean> {
  const mine = turn.then(async () => {
    const known = await read();
    if (!known) return false;
    const next = edit(known);
    if (!(await storage.set(KEY, JSON.stringify(next)))) return false;
    notes = next;
    return true;
  });
  // One that cannot be written must not keep the next ones waiting for ever.
  turn = mine.catch(() => {});
  return mine;
}

const without = (known: Note[], changed: Note[]) =>
  known.filter(({ kind, id }) => !changed.some((note) => note.kind === kind && note.id === id));

export const journal = {
  /** Notes of one moment, written together. False: storage refused, and the next start will know nothing of them. */
  add: <N extends Note>(...added: N[]) => change((known) => [...without(known, added), ...added]),

  remove: (...removed: Note[]) => change((known) => without(known, removed)),

  /** For a wipe: nothing but these stay, since what is noted of payments and the like names the wallets. */
  replace: (...notes: Note[]) => change(() => notes),

  /** The notes of one kind, oldest first. None while storage does not answer: the next start asks again. */
  async all<N extends Note>(kind: N["kind"]): Promise<N[]> {
    await turn;
    return ((await read()) ?? []).filter((note) => note.kind === kind) as N[];
  },
};
