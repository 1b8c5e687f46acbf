import type { PublicClient } from "viem";
import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { journal } from "~/wallet/journal";
import { type Outcome, Refusal } from "~/wallet/payments";
import { otherClients } from "./chooseEndpoint";
import { readHistory } from "./history";
import { loadTools } from "./loadTools";
import { findSent, openOf, settleNonce } from "./nonces";
import { EvmProvider } from "./provider";
import type { SignedTransaction } from "./types";

/** What the service of all EVM chains offers to those that follow a transaction. */
export interface Endpoints {
  providers: Record<number, EvmProvider>;
  /** Asks the chain's endpoint, and another one when that does not answer. */
  ask<Answer>(chainId: number, question: () => Promise<Answer>): Promise<Answer>;
  /** After this the next reading asks the chain again. */
  forgetReadings(chainId: number): void;
}

/** The hash and its scope are enough for one that this device has signed: the rest is in storage. */
export type Sent = Pick<SignedTransaction, "hash" | "chainId" | "from"> & Partial<SignedTransaction>;

/** Hands a signed transaction to a chain. One that is refused gives its place to the next. */
export async function offer(provider: EvmProvider, { hash, raw }: Pick<SignedTransaction, "hash" | "raw">) {
  const tools = await loadTools();
  try {
    return await tools.offer(await provider.client(), raw);
  } catch (error) {
    if (error instanceof Refusal) await settleNonce(hash, "lost");
    throw error;
  }
}

/** For so long an endpoint is believed alone when it says that a transaction still waits. */
const YOUNG = 60_000;

/**
 * What has become of a transaction; nothing while that is open, or while no endpoint answers. Nodes of one chain disagree:
 * it has failed by its receipt, or when for minutes none of them has known it, and its place is used or all of them refuse
 * it. One that the network has merely forgotten is offered again.
 */
export async function findOutcome(service: Endpoints, sent: Sent): Promise<Outcome | undefined> {
  const { hash, chainId } = sent;
  const provider = service.providers[chainId];
  if (!provider) return undefined;
  const [note, { lookFor }] = await Promise.all([findSent(hash), loadTools()]);
  const client = () => (service.providers[chainId] ?? provider).client();
  const own = await attempt(() => service.ask(chainId, async () => lookFor(await client(), hash)));
  const guard = note?.only ? new EvmProvider(chainId, note.only, true) : undefined;
  const guarded = guard && typeof own !== "object" && (await attempt(async () => lookFor(await guard.client(), hash)));

  const isYoung = [own, guarded].includes("waiting") && Date.now() - (note?.signedAt ?? 0) < YOUNG;
  const others = typeof own === "object" || isYoung ? [] : await otherClients(chainId, provider.url);
  const answers = [own, guarded, ...(await Promise.all(others.map((other) => attempt(() => lookFor(other, hash)))))];

  let outcome = answers.find((answer) => typeof answer === "object");
  if (!outcome && answers.includes("unknown") && !answers.includes("waiting")) {
    // Whoever may not hear of it is not offered it again either.
    const takers = guard ? [await attempt(() => guard.client())] : [await attempt(client), ...others];
    const clients = takers.filter((one) => one !== undefined);
    const isGone = await isGivenUp(clients, { ...sent, raw: sent.raw ?? note?.raw });
    if (isGone) outcome = (await findListed(sent)) ?? { status: "failed" };
  } else missingSince.delete(hash);
  if (outcome) await settleNonce(hash, outcome.blockTime ? "mined" : "lost");
  return outcome;
}

/** Since when no endpoint has known a transaction, nor taken it again. */
const missingSince = new Map<string, number>();

/** Nodes lag, and forget. Only after this long is a transaction that nobody knows given up. */
const PATIENCE = 3 * 60_000;

async function isGivenUp(clients: PublicClient[], { hash, raw, from }: Sent): Promise<boolean> {
  const { isHopeless } = await loadTools();
  if (!raw || !(await isHopeless(clients, raw, from))) {
    missingSince.delete(hash);
    return false;
  }
  const since = missingSince.get(hash) ?? Date.now();
  missingSince.set(hash, since);
  return Date.now() - since > PATIENCE;
}

/** Nodes without old transactions know nothing of a payment that was made long ago. The explorer does. */
async function findListed({ hash, from: address, chainId }: Sent): Promise<Outcome | undefined> {
  const page = await attempt(() => readHistory({ address, chainId, page: 1, offset: 100, sort: "desc" }));
  const listed = page?.transactions.find(({ id }) => id === hash);
  return listed && { ...listed, status: listed.status === "failed" ? "failed" : "successful" };
}

/** By hash. Whoever asks later shares the answer. */
const watches = new Map<string, Promise<Outcome>>();

/** Waits until the chain has decided, however long that takes and whichever endpoints come and go. */
export function waitFor(service: Endpoints, sent: Sent): Promise<Outcome> {
  const running = watches.get(sent.hash) ?? watch(service, sent);
  watches.set(sent.hash, running);
  return running;
}

async function watch(service: Endpoints, sent: Sent): Promise<Outcome> {
  for (let pause = 1000; ; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    const outcome = await attempt(() => findOutcome(service, sent));
    if (!outcome) continue;
    service.forgetReadings(sent.chainId);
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
  for (const { id, ...note } of await openOf(from)) {
    if (!others.has(id) && service.providers[note.chainId]) waitFor(service, { ...note, hash: id as Sent["hash"] });
  }
}
