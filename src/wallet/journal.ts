import { storage } from "~/platform/storage";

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

let notes: Note[] | undefined;
let turn: Promise<unknown> = Promise.resolve();

/** Undefined while storage does not answer: what it holds must not be written over. */
async function read(): Promise<Note[] | undefined> {
  if (notes) return notes;
  const text = await storage.get(KEY);
  if (text === undefined) return undefined;
  try {
    const stored = JSON.parse(text ?? "[]");
    notes = Array.isArray(stored) ? stored : [];
  } catch {
    notes = [];
  }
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
