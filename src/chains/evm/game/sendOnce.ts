import type { Hex } from "viem";
import { withTimeout } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import type { BotKind } from "~/store/autobet/state";
import { journal, type Note } from "~/store/journal";
import type { Agreement } from "../sending/agreement";
import { findSent, sentNoteOf } from "../sending/nonces";
import type { EvmSigner } from "../sending/signer";
import type { EvmRequest } from "../types";
import type { IAppWallet } from "../wallet";
import type { OrderSide } from "./api";

/** A wallet's part in a round of one of the games. */
export interface Entry {
  game: BotKind;
  chainId: number;
  wallet: string;
  epoch: number;
}

/**
 * Something that a wallet does at most once: buy a side's tickets in a round, claim what that owes, approve the game. A
 * "result" is only waited for.
 */
interface GameAction extends Entry {
  act: OrderSide | "claim" | "approve" | "result";
}

/**
 * In storage before anything leaves, and until the round has ended for the wallet: neither a restart of the bot nor one of
 * the app orders twice, and no round is forgotten that still owes something.
 */
interface ActionNote extends Note, GameAction {
  kind: "game";
  at: number;
  /** The transaction that is to do it. */
  hash?: Hex;
  /** How often the contract has refused it in a block. */
  refusals?: number;
}

/** Each refusal has cost its fee, and a node that lies would call for the next one without end. */
const MOST_REFUSALS = 2;
/** After this the contract is asked again. */
const REFUSED_MS = 60 * 60_000;

const noteFor = (action: GameAction, hash?: ActionNote["hash"]): ActionNote => ({
  ...action,
  kind: "game",
  id: [action.game, action.chainId, action.wallet, action.epoch, action.act].join(" "),
  at: Date.now(),
  ...(hash && { hash }),
});

/** The longest wait for a receipt. A transaction that is still pending then stays noted, and is checked before the next one. */
const TIMEOUT_MS = 30_000;

async function waitForEnd(service: IAppWallet, note: ActionNote, hash: Hex) {
  const { chainId, wallet: from } = note;
  const ending = service.waitFor({ hash, chainId, from }).then(async ({ status, blockTime }) => {
    // Another one may be sent now.
    const { hash: _failed, refusals = 0, ...rest } = note;
    if (status === "failed" && blockTime) await journal.add<ActionNote>({ ...rest, refusals: refusals + 1 });
    else if (status === "failed") await journal.remove(note);
    return status;
  });
  return withTimeout(TIMEOUT_MS, ending, "pending" as const);
}

const findNote = async (action: GameAction) =>
  (await journal.all<ActionNote>("game")).find(({ id }) => id === noteFor(action).id);

/** How an earlier transaction for the same action has ended; undefined when there is none that could still count. */
async function findEarlier(service: IAppWallet, action: GameAction) {
  const note = await findNote(action);
  const sent = note?.hash && (await findSent(note.hash));
  // One that was lost can only arrive in place of the next. One that its account's history no longer remembers was
  // decided long ago: then the contract is asked.
  return sent && !sent.isLost ? waitForEnd(service, note, sent.id as Hex) : undefined;
}

/** The limits for the bot, which signs without asking the user. */
export type GameRequest = EvmRequest & { agreement: Agreement };

const running = new ShortCache<void>(0);

/**
 * Carries an action out, and returns once the chain has done it. Throws when that is refused, has failed or is still
 * pending. Simultaneous calls share one result.
 *
 * `isWanted` is asked again at the last moment, since a payment of the user's own may have been first in line.
 */
export function sendOnce(
  service: IAppWallet,
  signer: EvmSigner,
  action: GameAction,
  request: () => Promise<GameRequest>,
  isWanted: () => boolean,
): Promise<void> {
  return running.get(noteFor(action).id, () => carryOut(service, signer, action, request, isWanted));
}

async function carryOut(...[service, signer, action, request, isWanted]: Parameters<typeof sendOnce>) {
  let end = await findEarlier(service, action);
  if (!end || end === "failed") {
    const known = await findNote(action);
    const refusals = known && Date.now() - known.at < REFUSED_MS ? (known.refusals ?? 0) : 0;
    if (refusals >= MOST_REFUSALS) throw new Error(`The contract refuses ${action.act}`);
    let note = noteFor(action);
    const { agreement, ...asked } = await request();
    const hash = await signer.inTurn(async () => {
      const signed = await signer.signTransaction(asked, agreement);
      if (!isWanted()) throw new Error(`${action.act} is no longer wanted`);
      note = { ...noteFor(action, signed.hash), refusals };
      // Unlike a payment, this can wait until there is room for the note.
      if (!(await journal.add<Note>(sentNoteOf(signed), note))) throw new Error("Storage takes no notes");
      await signer.submit(signed, note);
      return signed.hash;
    });
    end = await waitForEnd(service, note, hash);
  }
  if (end !== "successful") throw new Error(`${action.act} is ${end}`);
}

/** For a round that the oracle owes its result: it is asked about again. */
export const awaitResult = (entry: Entry) => journal.add(noteFor({ ...entry, act: "result" }));

const isPartOf = (entry: Omit<Entry, "epoch">) => (note: ActionNote) =>
  note.game === entry.game && note.chainId === entry.chainId && note.wallet === entry.wallet && note.act !== "approve";

/** By then all claims are settled. */
const LIFETIME = 30 * 24 * 60 * 60_000;

/** The rounds that may still owe a wallet something, oldest first. */
export async function findOpenRounds(player: Omit<Entry, "epoch">): Promise<number[]> {
  const notes = (await journal.all<ActionNote>("game")).filter(isPartOf(player));
  const old = notes.filter(({ at }) => Date.now() - at > LIFETIME);
  if (old.length) await journal.remove(...old);
  return [...new Set(notes.filter((note) => !old.includes(note)).map(({ epoch }) => epoch))].sort((a, b) => a - b);
}

/** Removes the note of a round in which the wallet has nothing left to claim. */
export async function closeRound(entry: Entry) {
  const notes = (await journal.all<ActionNote>("game")).filter(isPartOf(entry));
  const over = notes.filter(({ epoch }) => epoch === entry.epoch);
  if (over.length) await journal.remove(...over);
}

/** An approval belongs to no round: once it is decided, another one may follow. */
export const forgetAction = (action: GameAction) => journal.remove(noteFor(action));
