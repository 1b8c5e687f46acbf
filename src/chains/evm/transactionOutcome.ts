import type { Address, PublicClient } from "viem";
import { answersWithin } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { findInHistory } from "~/wallet/payments";
import type { Outcome, OwnHistoryPage } from "~/wallet/paymentTypes";
import { otherClients, otherProviders } from "./chooseEndpoint";
import { readSent } from "./history";
import { loadTools } from "./loadTools";
import { agreedCount, countMined } from "./minedCounts";
import { findSent, isTimeOver, recallNonces, sentBetween } from "./nonces";
import { EvmProvider } from "./provider";
import type { SignedTransaction } from "./types";

/** What the service of all EVM chains offers to those that follow a transaction. */
export interface EvmService {
  providers: Record<number, EvmProvider>;
  /** Runs the question, and once more with another endpoint when the first one fails. */
  withFailover<Answer>(chainId: number, question: () => Promise<Answer>): Promise<Answer>;
  /** Empties the cache of balances. */
  clearBalanceCache(chainId: number): void;
  /** Replaces a lost transaction that keeps the account's later ones waiting. */
  fillGap(chainId: number, from: string): void;
}

/** For a transaction that this device has signed the hash, chain and sender are enough: the rest is in storage. */
export type Sent = Pick<SignedTransaction, "hash" | "chainId" | "from"> & Partial<SignedTransaction>;

/** For so long, "pending" from a single node is believed without asking the others. */
const YOUNG_MS = 60_000;

/** Nodes lag and forget: a transaction that all of them lack has failed only after this long. */
const GIVE_UP_MS = 3 * 60_000;

/** Some nodes accept a transaction and silently drop it, each time anew. From this age on it is given up all the same. */
const OLD_MS = 20 * 60_000;

/** The same as `GIVE_UP_MS`, for an old transaction. */
const GIVE_UP_OLD_MS = 30_000;

/**
 * For so long, "pending" from a protected node is believed, which no other node can confirm. Swaps alone go through one
 * (`only` in their note).
 */
const PROTECTED_MS = 60 * 60_000;

/**
 * May broadcast the transaction again, and may pay to close a gap before it. Returns how it has ended; undefined while that is
 * open, or while no endpoint answers. "ask history": its nonce is used, and no endpoint knows by what.
 */
export async function checkOrRebroadcast(
  service: EvmService,
  sent: Sent,
): Promise<Outcome | "ask history" | undefined> {
  const { hash, chainId, from } = sent;
  // The app runs on the other network now.
  if (!service.providers[chainId]) return undefined;
  const [note, { lookUpTransaction }] = await Promise.all([findSent(hash), loadTools()]);
  const connect = async () => service.providers[chainId]?.client();
  const lookUp = async (client?: PublicClient) => client && lookUpTransaction(client, hash);

  const ownAnswer = await attempt(() => service.withFailover(chainId, async () => lookUp(await connect())));
  if (hasSucceeded(ownAnswer)) return ownAnswer;
  const protectedNode = note?.only ? new EvmProvider(chainId, note.only, true) : undefined;
  const protectedAnswer = await attempt(async () => lookUp(await protectedNode?.client()));
  if (hasSucceeded(protectedAnswer)) return protectedAnswer;
  // One without a note counts as old.
  const age = msSince(note?.signedAt ?? 0);
  if ([ownAnswer, protectedAnswer].includes("pending") && age < YOUNG_MS) return undefined;

  // Nodes disagree, lag and forget, so all endpoints are asked.
  const own = await attempt(connect);
  const others = await otherClients(chainId, service.providers[chainId]?.url);
  const asked = await Promise.all(
    others.map(async (client) => ({ client, answer: await attempt(() => lookUp(client)) })),
  );
  if (own) asked.unshift({ client: own, answer: ownAnswer });
  const answers = asked.map(({ answer }) => answer);
  const outcome = findOutcome([protectedAnswer, ...answers]);
  if (outcome) return outcome;

  const isPending = answers.includes("pending") || (protectedAnswer === "pending" && age < PROTECTED_MS);
  if (isPending) service.fillGap(chainId, from);
  return judgeUnmined(
    { hash, chainId, from, raw: sent.raw ?? note?.raw },
    {
      clients: asked.map(({ client }) => client),
      unaware: asked.filter(({ answer }) => answer === "unknown").map(({ client }) => client),
      protectedNode,
      isPending,
      isOld: age > OLD_MS,
      isTooLate: note !== undefined && isTimeOver(note),
    },
  );
}

type Answer = Outcome | "pending" | "unknown" | undefined;

const hasSucceeded = (answer: Answer): answer is Outcome =>
  typeof answer === "object" && answer.status === "successful";

/**
 * What the endpoints have found in a block. A failure that others lack is not believed of a single one: the user would pay
 * again. Then nonce and history decide.
 */
function findOutcome(answers: Answer[]): Outcome | undefined {
  const outcomes = answers.filter((answer) => typeof answer === "object");
  const isDisputed = outcomes.length === 1 && answers.some((answer) => typeof answer === "string");
  return outcomes.find(hasSucceeded) ?? (isDisputed ? undefined : outcomes[0]);
}

interface Knowledge {
  /** Of all endpoints that answer. */
  clients: PublicClient[];
  /** Of those among them that do not know the transaction. */
  unaware: PublicClient[];
  /** The only endpoint that the transaction may be sent to. */
  protectedNode?: EvmProvider;
  /** Some node has it in its pool. */
  isPending: boolean;
  isOld: boolean;
  /** Its time is over: it may still arrive, but is not sent again. */
  isTooLate: boolean;
}

/** For a transaction that no endpoint has in a block. */
async function judgeUnmined(sent: Sent, knowledge: Knowledge): Promise<Outcome | "ask history" | undefined> {
  const { hash, from } = sent;
  const { clients, unaware, isPending, isOld } = knowledge;
  const [nonce, counts] = await Promise.all([nonceOf(sent), countMined(clients, from)]);
  const mined = agreedCount(counts);
  if (mined === undefined) return undefined;

  // Without a known nonce, only the account's history can tell.
  const isNonceUsed = nonce === undefined || mined > nonce;
  // Some node has it, or none denies that.
  if (!isNonceUsed && (isPending || !unaware.length)) {
    missingSince.delete(hash);
    await supportPending(sent, knowledge, mined, nonce);
    return undefined;
  }

  const isMissingTooLong = missingFor(hash) > (isOld ? GIVE_UP_OLD_MS : GIVE_UP_MS);
  if (isNonceUsed) return isMissingTooLong ? "ask history" : undefined;
  if (isMissingTooLong) return decideMissing(sent, knowledge, Math.max(...counts) > nonce);
  await sendAgain(sent, knowledge);
  return undefined;
}

/**
 * For a transaction that has been missing for too long: it has failed, unless something still speaks for it. A young one is
 * sent once more, and has failed only when all nodes refuse it. An old one is not sent again right before it is called failed.
 */
async function decideMissing(sent: Sent, knowledge: Knowledge, isNonceUsedForOne: boolean) {
  if (!knowledge.isOld && (await sendAgain(sent, knowledge)) !== "refused") return undefined;
  // The only endpoint that counts more may be the only one that is up to date.
  if (isNonceUsedForOne) return "ask history";
  missingSince.delete(sent.hash);
  // All of them may lag. Without an answer from the explorer, the unused nonce is proof enough.
  return (await attempt(() => findSentInHistory(sent))) ?? { status: "failed" as const };
}

/** Some node has the transaction, but may not pass it on. Or it waits for an earlier one, whose block the chain has dropped. */
async function supportPending(
  { chainId, from, raw }: Sent,
  { clients, unaware, protectedNode, isTooLate }: Knowledge,
  mined: number,
  nonce: number,
) {
  const { rebroadcast } = await loadTools();
  if (raw && !protectedNode && !isTooLate) await rebroadcast(unaware, raw);
  for (const earlier of await sentBetween(from, chainId, mined, nonce)) await rebroadcast(clients, earlier);
}

/** Sends a transaction that no node has to those that may have it. "refused": by all of them, or by its own time. */
async function sendAgain({ raw }: Sent, { unaware, protectedNode, isOld, isTooLate }: Knowledge) {
  if (isTooLate) return "refused";
  if (!raw) return undefined;
  const { rebroadcast } = await loadTools();
  if (!protectedNode) return rebroadcast(unaware, raw);
  const client = isOld ? undefined : await attempt(() => protectedNode.client());
  return rebroadcast(client ? [client] : [], raw, true);
}

/** Since when no endpoint has known a transaction, or its nonce has been used, by hash. */
const missingSince = new Map<string, number>();

/** For how many milliseconds that has been so. The first call starts the clock. */
function missingFor(hash: string): number {
  const start = missingSince.get(hash) ?? Date.now();
  missingSince.set(hash, start);
  return msSince(start);
}

/** Without a sign: the phone's clock may have been set back. */
const msSince = (time: number) => Math.abs(Date.now() - time);

const LOST_TIMEOUT_MS = 3000;

/** Asks all the chain's endpoints about a lost transaction. The next payment waits, so those that hang are left out. */
function askInTime<Answer>(service: EvmService, chainId: number, ask: (client: PublicClient) => Promise<Answer>) {
  const own = service.providers[chainId];
  const providers = [...(own ? [own] : []), ...otherProviders(chainId, own?.url)];
  const asked = providers.map((provider) => attempt(async () => ask(await provider.client())));
  return answersWithin(LOST_TIMEOUT_MS, asked);
}

/** What has become of a lost transaction. It is not sent again. */
export async function findLostOutcome(service: EvmService, sent: Sent): Promise<"arrived" | "open" | "over"> {
  const { hash, chainId, from } = sent;
  const [{ lookUpTransaction }, nonce, { seen }] = await Promise.all([
    loadTools(),
    nonceOf(sent),
    recallNonces(from, chainId),
  ]);
  const answers = await askInTime(service, chainId, async (client) => {
    // The count comes first, or a transaction that is mined between the two questions would count as over.
    const mined = await client.getTransactionCount({ address: from as Address });
    return { mined, found: await lookUpTransaction(client, hash) };
  });
  if (answers.some(({ found }) => hasSucceeded(found))) return "arrived";
  // The nonce decides, also when one endpoint says that it has failed in a block.
  const counts = answers.map(({ mined }) => mined);
  const mined = agreedCount(counts, seen);
  return nonce !== undefined && mined !== undefined && mined > nonce ? "over" : "open";
}

/** Whether some node keeps a transaction until its turn has come. */
export async function isInPool(service: EvmService, { hash, chainId }: Sent): Promise<boolean> {
  const { lookUpTransaction } = await loadTools();
  return (await askInTime(service, chainId, (client) => lookUpTransaction(client, hash))).includes("pending");
}

async function nonceOf({ raw, nonce }: Sent) {
  return raw ? (await loadTools()).decodeSigned(raw).nonce : nonce;
}

/** A page of the sender's history, for a transaction that no endpoint knows any more. */
export async function readHistoryOf(sent: Sent, page: number): Promise<OwnHistoryPage> {
  return readSent(sent.from, sent.chainId, await nonceOf(sent), page);
}

export const findSentInHistory = (sent: Sent) => findInHistory(sent.hash, (page) => readHistoryOf(sent, page));
