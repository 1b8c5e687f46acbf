import type { PublicClient } from "viem";
import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { journal } from "~/wallet/journal";
import { findInHistory, type Outcome, type OwnHistoryPage, Refusal } from "~/wallet/payments";
import { otherClients } from "./chooseEndpoint";
import { readSent } from "./history";
import { loadTools } from "./loadTools";
import { findSent, openTransactionsOf, sentBetween, settleNonce } from "./nonces";
import { EvmProvider } from "./provider";
import { agreedCount, countMined } from "./transactionCounts";
import type { SignedTransaction } from "./types";

/** What the service of all EVM chains offers to those that follow a transaction. */
export interface Endpoints {
  providers: Record<number, EvmProvider>;
  /** Asks the chain's endpoint, and another one when that does not answer. */
  withFailover<Answer>(chainId: number, question: () => Promise<Answer>): Promise<Answer>;
  /** After this the next reading asks the chain again. */
  forgetReadings(chainId: number): void;
  /** For an account's transaction that still waits: a lost one before it would keep it waiting for ever. */
  fillGap(chainId: number, from: string): void;
}

/** The hash and its scope are enough for one that this device has signed: the rest is in storage. */
export type Sent = Pick<SignedTransaction, "hash" | "chainId" | "from"> & Partial<SignedTransaction>;

/** Hands a signed transaction to a chain. One that is refused gives its place to the next. */
export async function broadcast(provider: EvmProvider, { hash, raw }: Pick<SignedTransaction, "hash" | "raw">) {
  const tools = await loadTools();
  try {
    return await tools.broadcast(await provider.client(), raw, provider.isProtected);
  } catch (error) {
    if (error instanceof Refusal) await settleNonce(hash, "lost");
    throw error;
  }
}

/** For so long an endpoint is believed alone when it says that a transaction still waits. */
const YOUNG_MS = 60_000;

/** Nodes lag, and forget. Only after this long is a transaction given up that nobody knows and all refuse. */
const GIVE_UP_MS = 3 * 60_000;

/** Some nodes take a transaction and drop it without a word. After this long it does not help that one takes it again. */
const OLD_MS = 20 * 60_000;

/** An old one has had its time: a second look is enough. */
const GIVE_UP_OLD_MS = 30_000;

/** What only one endpoint may know, it alone can call waiting. For longer than this it is not believed. */
const HIDDEN_MS = 60 * 60_000;

/** The phone's clock may have been turned back meanwhile, even by years. */
const since = (time: number) => Math.abs(Date.now() - time);

/** Since when no endpoint has known a transaction, by hash. */
const missingSince = new Map<string, number>();

function isMissingFor(ms: number, hash: string): boolean {
  const start = missingSince.get(hash) ?? Date.now();
  missingSince.set(hash, start);
  return since(start) > ms;
}

/**
 * What has become of a transaction; undefined while that is open, or while no endpoint answers. "over": another one has its
 * nonce, and the account's history decides. Nodes of one chain disagree, lag and forget, so all of them are asked.
 */
export async function findOutcome(service: Endpoints, sent: Sent): Promise<Outcome | "over" | undefined> {
  const { hash, chainId, from } = sent;
  // The app runs on the other network now.
  if (!service.providers[chainId]) return undefined;
  const [note, { lookUpTransaction }] = await Promise.all([findSent(hash), loadTools()]);
  const connect = async () => service.providers[chainId]?.client();
  const ask = async (client?: PublicClient) => client && lookUpTransaction(client, hash);

  const own = await attempt(() => service.withFailover(chainId, async () => ask(await connect())));
  if (typeof own === "object") return own;
  const guard = note?.only ? new EvmProvider(chainId, note.only, true) : undefined;
  const guarded = await attempt(async () => ask(await guard?.client()));
  if (typeof guarded === "object") return guarded;
  const age = since(note?.signedAt ?? 0);
  if ([own, guarded].includes("waiting") && age < YOUNG_MS) return undefined;

  const first = await attempt(connect);
  const others = await otherClients(chainId, service.providers[chainId]?.url);
  const words = [own, ...(await Promise.all(others.map((client) => attempt(() => ask(client)))))];
  const found = words.find((word) => typeof word === "object");
  if (found) return found;

  const isWaiting = words.includes("waiting") || (guarded === "waiting" && age < HIDDEN_MS);
  if (isWaiting) service.fillGap(chainId, from);
  const clients = [first, ...others];
  return judge(
    { hash, chainId, from, raw: sent.raw ?? note?.raw },
    {
      clients: clients.filter((client) => client !== undefined),
      unaware: clients.filter((client, at) => client !== undefined && words[at] === "unknown") as PublicClient[],
      guard,
      isWaiting,
      isOld: age > OLD_MS,
    },
  );
}

interface Knowledge {
  /** Of all endpoints that answer. */
  clients: PublicClient[];
  /** Of those among them that do not know the transaction. */
  unaware: PublicClient[];
  /** The one endpoint that may hear of it. */
  guard?: EvmProvider;
  isWaiting: boolean;
  isOld: boolean;
}

/**
 * For a transaction that nobody has seen in a block. While its nonce is free it cannot have arrived: it is offered again to
 * those that do not know it, and has failed when for minutes nobody has known it and all refuse it, or drop it again.
 */
async function judge(sent: Sent, { clients, unaware, guard, isWaiting, isOld }: Knowledge) {
  const { hash, chainId, from, raw } = sent;
  const { broadcastAgain } = await loadTools();
  const [nonce, counts] = await Promise.all([nonceOf(sent), countMined(clients, from)]);
  const mined = agreedCount(counts);
  if (mined === undefined) return undefined;
  const timeout = isOld ? GIVE_UP_OLD_MS : GIVE_UP_MS;
  if (nonce === undefined || mined > nonce) return isMissingFor(timeout, hash) ? "over" : undefined;

  if (isWaiting || !unaware.length) {
    missingSince.delete(hash);
    // Whoever has it may pass it on to nobody.
    if (raw && !guard) await broadcastAgain(unaware, raw);
    // It may wait for one whose block the chain has dropped.
    for (const earlier of await sentBetween(from, chainId, mined, nonce)) await broadcastAgain(clients, earlier);
    return undefined;
  }
  const isMissing = isMissingFor(timeout, hash);
  if (!guard || !isOld) {
    const takers = guard ? [await attempt(() => guard.client())].filter((client) => client !== undefined) : unaware;
    const isRefused = raw && (await broadcastAgain(takers, raw, Boolean(guard)));
    if (!isMissing || !(isRefused || isOld)) return undefined;
  }
  // A single endpoint that counts more may be the only one that is up to date.
  if (counts.some((count) => count > nonce)) return "over";
  missingSince.delete(hash);
  // All of them may lag. Where the explorer is silent, the free nonce is proof enough.
  return (await attempt(() => findSentInHistory(sent))) ?? ({ status: "failed" } as const);
}

/** What the endpoints know of a transaction that was refused or given up. Nobody is offered it. */
export async function findRefusedOutcome(service: Endpoints, sent: Sent): Promise<"arrived" | "open" | "over"> {
  const { hash, chainId, from } = sent;
  const [{ lookUpTransaction }, nonce, clients] = await Promise.all([
    loadTools(),
    nonceOf(sent),
    otherClients(chainId, service.providers[chainId]?.url),
  ]);
  const own = await attempt(async () => service.providers[chainId]?.client());
  if (own) clients.push(own);
  // First the count: what gets into a block meanwhile must not be missed.
  const mined = agreedCount(await countMined(clients, from)) ?? 0;
  const words = await Promise.all(clients.map((client) => attempt(() => lookUpTransaction(client, hash))));
  const found = words.find((word) => typeof word === "object");
  if (found) return found.status === "successful" ? "arrived" : "over";
  return mined > (nonce ?? mined) ? "over" : "open";
}

async function nonceOf({ raw, nonce }: Sent) {
  return raw ? (await loadTools()).decodeSigned(raw).nonce : nonce;
}

/** A page of the sender's history, as a witness of a transaction whose time is over. */
export async function readHistoryOf(sent: Sent, page: number): Promise<OwnHistoryPage> {
  return readSent(sent.from, sent.chainId, await nonceOf(sent), page);
}

const findSentInHistory = (sent: Sent) => findInHistory(sent.hash, (page) => readHistoryOf(sent, page));

/** By hash. Whoever asks later shares the answer. */
const watches = new Map<string, Promise<Outcome>>();

/** Waits until the chain has decided, however long that takes and whichever endpoints come and go. */
export function waitFor(service: Endpoints, sent: Sent): Promise<Outcome> {
  const running = watches.get(sent.hash) ?? watch(service, sent);
  watches.set(sent.hash, running);
  return running;
}

async function findEnd(service: Endpoints, sent: Sent) {
  const outcome = await findOutcome(service, sent);
  if (outcome !== "over") return outcome;
  const note = await findSent(sent.hash);
  return findSentInHistory({ ...note, ...sent });
}

async function watch(service: Endpoints, sent: Sent): Promise<Outcome> {
  for (let pause = 1000; ; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    const outcome = await attempt(() => findEnd(service, sent));
    if (!outcome) continue;
    await settleNonce(sent.hash, outcome);
    service.forgetReadings(sent.chainId);
    // The same bytes may be signed and sent once more.
    if (!outcome.blockTime) watches.delete(sent.hash);
    return outcome;
  }
}

/**
 * Goes on with what an account had under way when the app ended, or else a lost transaction would keep its place, and all
 * later ones would wait behind it. Payments and NFTs have notes of their own, and are followed by those.
 */
export async function watchOpen(service: Endpoints, from: string) {
  const transfers = [...(await journal.all("payment")), ...(await journal.all("nft"))];
  const others = new Set(transfers.map(({ id }) => id));
  for (const { id, ...note } of await openTransactionsOf(from)) {
    if (!others.has(id) && service.providers[note.chainId]) waitFor(service, { ...note, hash: id as Sent["hash"] });
  }
}
