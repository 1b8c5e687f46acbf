import type { Hex, PublicClient } from "viem";
import { answersWithin, firstAnswer } from "~/core/async";
import { attempt } from "~/platform/attempt";
import type { Finding, Outcome, SentTransaction } from "~/wallet/paymentTypes";
import { endpointAt, otherProviders } from "./chooseEndpoint";
import { loadTools } from "./loadTools";
import { agreedCount, countMined } from "./minedCounts";
import { findSent, isTimeOver, minedBetween, nonceOf, noteUse } from "./nonces";
import type { EvmProvider } from "./provider";
import { askOthers, type Opinion, withoutStuck } from "./secondOpinions";
import type { EvmService } from "./service";
import { judgeReplaced } from "./usedNonce";

/** For so long, "pending" from a single node is believed without asking the others. */
const YOUNG_MS = 60_000;

/** A success waits no longer than this for another endpoint to confirm it. Slow ones need that long for two questions. */
const CONFIRMING_MS = 6000;

/** Nodes lag and forget: a transaction that all of them lack has failed only after this long. */
const GIVE_UP_MS = 3 * 60_000;

/**
 * From this age on, a transaction that no node knows is not sent again. Nobody expects it to leave any more, and some nodes
 * accept one and silently drop it, each time anew.
 */
const OLD_MS = 20 * 60_000;

/** The same as `GIVE_UP_MS`, for an old transaction. */
const GIVE_UP_OLD_MS = 30_000;

/**
 * For so long, "pending" from a protected node is believed, which no other node can confirm. Swaps alone go through one
 * (`only` in their note).
 */
const PROTECTED_MS = 60 * 60_000;

/** How a transaction has ended, according to the nodes. May send it again, and may pay to close a gap before it. */
export async function findEndOrResend(service: EvmService, transaction: SentTransaction): Promise<Finding> {
  const { id, chainId, from, createdTime } = transaction;
  const [note, { lookUpTransaction }] = await Promise.all([findSent(id), loadTools()]);
  const lookUp: LookUp = (client) => lookUpTransaction(client, id as Hex);

  const own = await askOwn(service, chainId, lookUp);
  // The app runs on the other network now.
  if (!own) return undefined;
  const { provider, answer: ownAnswer } = own;
  const protectedNode = note?.only ? endpointAt(chainId, note.only, true) : undefined;
  const protectedAnswer = await attempt(async () => protectedNode?.ask(lookUp));
  const first = [own, ...(protectedNode ? [{ provider: protectedNode, answer: protectedAnswer }] : [])];
  const age = msSince(createdTime);
  if (first.some(({ answer }) => answer === "pending") && age < YOUNG_MS) return undefined;

  if (hasSucceeded(ownAnswer)) {
    // The protected node may be witness enough.
    const witnesses = hasSucceeded(protectedAnswer) ? [] : await askWitnesses(provider, lookUp);
    const confirmed = await findEndIn([...first, ...witnesses]);
    if (confirmed !== "unclear") return confirmed;
  }
  const others = await askAllOthers(provider, lookUp);
  const end = await findEndIn([...first, ...others]);
  if (end && end !== "unclear") return end;

  const client = await attempt(() => provider.client());
  const asked = [...(client ? [{ client, answer: ownAnswer }] : []), ...others];
  const isPending =
    asked.some(({ answer }) => answer === "pending") || (protectedAnswer === "pending" && age < PROTECTED_MS);
  if (isPending) service.fillGap(chainId, from);
  const outcome = await judgeUnmined(
    { ...transaction, signedTransaction: transaction.signedTransaction ?? note?.raw },
    {
      clients: asked.map(({ client }) => client),
      unaware: asked.filter(({ answer }) => answer === "unknown").map(({ client }) => client),
      protectedNode,
      isPending,
      isOld: age > OLD_MS,
      isExpired: note !== undefined && isTimeOver(note),
    },
  );
  // As long as the endpoints contradict one another, the history may tell.
  return outcome ?? end;
}

/** What an endpoint knows of a transaction; undefined when it does not answer. */
type Answer = Outcome | "pending" | "unknown" | undefined;
type LookUp = (client: PublicClient) => Promise<Answer>;

const hasSucceeded = (answer: Answer): answer is Outcome =>
  typeof answer === "object" && answer.status === "successful";

/**
 * Also tells which endpoint has answered. Another question may switch it meanwhile: asked once more among the others, it would
 * confirm its own word.
 */
async function askOwn(service: EvmService, chainId: number, lookUp: LookUp): Promise<Opinion<Answer> | undefined> {
  let provider = service.providers[chainId];
  const answer = await attempt(() =>
    service.withFailover(chainId, async () => {
      provider = service.providers[chainId];
      return provider?.client().then(lookUp);
    }),
  );
  return provider && { provider, answer };
}

/** For a success a few are enough, and one that confirms it. */
function askWitnesses(own: EvmProvider, lookUp: LookUp) {
  const asking = askOthers(own, lookUp);
  const confirming = asking.map(async (witness) => hasSucceeded((await witness)?.answer) || undefined);
  return answersWithin(CONFIRMING_MS, asking, firstAnswer(confirming));
}

/** Nodes disagree, lag and forget: the only one that has a transaction may be the last. */
async function askAllOthers({ chainId, url }: EvmProvider, lookUp: LookUp) {
  const asking = otherProviders(chainId, url).map((provider) =>
    attempt(async () => {
      const client = await provider.client();
      return { provider, client, answer: await attempt(() => lookUp(client)) };
    }),
  );
  return (await Promise.all(asking)).filter((other) => other !== undefined);
}

/**
 * How a transaction has ended in a block, if some endpoint has it in one. Two that agree are believed. One alone may lie: it
 * counts only while nobody denies it. One that lags denies it, too, since the witness may name any block; but not one that is
 * stuck, or the transaction would stay open for ever.
 */
async function findEndIn(opinions: Opinion<Answer>[]): Promise<Finding> {
  const [end, ...ends] = opinions.map(({ answer }) => answer).filter((answer) => typeof answer === "object");
  if (!end) return undefined;
  if (ends.length) return ends.every(({ status }) => status === end.status) ? end : "unclear";
  const heard = opinions.filter(({ answer }) => answer !== undefined);
  const isDenied = heard.length > 1 && (await withoutStuck(heard)).some(({ answer }) => typeof answer === "string");
  return isDenied ? "unclear" : { unconfirmed: end };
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
  /** The time that its user has agreed to is over: it may still arrive, but is not sent again. */
  isExpired: boolean;
}

/** For a transaction that the endpoints do not agree to have in a block. */
async function judgeUnmined(sent: SentTransaction, knowledge: Knowledge): Promise<Finding> {
  const { id, from } = sent;
  const { clients, unaware, isPending, isOld } = knowledge;
  const [nonce, counts] = await Promise.all([nonceOf(sent), countMined(clients, from)]);
  const mined = agreedCount(counts);
  if (mined === undefined) return undefined;
  if (nonce !== undefined && mined > nonce) return judgeReplaced(clients, sent, nonce);
  await noteUse(id, undefined);

  // Some node has it, or none denies that.
  if (isPending || !unaware.length) {
    missingSince.delete(id);
    if (nonce !== undefined) await supportPending(sent, knowledge, mined, nonce);
    return undefined;
  }

  const isMissingTooLong = missingFor(id) > (isOld ? GIVE_UP_OLD_MS : GIVE_UP_MS);
  if (nonce === undefined) return isMissingTooLong ? "forgotten" : undefined;
  const answer = await sendAgain(sent, knowledge);
  // Only what all nodes refuse has failed.
  if (!isMissingTooLong || answer !== "refused") return undefined;
  // The only endpoint that counts more may be the only one that is up to date.
  if (Math.max(...counts) > nonce) return "unclear";
  missingSince.delete(id);
  return "dropped";
}

/** Some node has the transaction, but may not pass it on. Or it waits for an earlier one, whose block the chain has dropped. */
async function supportPending(
  { chainId, from, signedTransaction }: SentTransaction,
  { clients, unaware, protectedNode, isExpired }: Knowledge,
  mined: number,
  nonce: number,
) {
  const { rebroadcast } = await loadTools();
  if (signedTransaction && !protectedNode && !isExpired) await rebroadcast(unaware, signedTransaction as Hex);
  for (const earlier of await minedBetween(from, chainId, mined, nonce)) await rebroadcast(clients, earlier);
}

/** Sends a transaction that no node has to those that may have it. "refused": by all of them, or since it is too late. */
async function sendAgain({ signedTransaction }: SentTransaction, knowledge: Knowledge) {
  const { unaware, protectedNode, isOld, isExpired } = knowledge;
  if (isOld || isExpired) return "refused";
  if (!signedTransaction) return undefined;
  const { rebroadcast } = await loadTools();
  if (!protectedNode) return rebroadcast(unaware, signedTransaction as Hex);
  const client = await attempt(() => protectedNode.client());
  return rebroadcast(client ? [client] : [], signedTransaction as Hex, true);
}

/** Since when no endpoint has known a transaction, by id. */
const missingSince = new Map<string, number>();

/** For how many milliseconds that has been so. The first call starts the clock. */
function missingFor(id: string): number {
  const start = missingSince.get(id) ?? Date.now();
  missingSince.set(id, start);
  return msSince(start);
}

/** Without a sign: the phone's clock may have been set back. */
const msSince = (time: number) => Math.abs(Date.now() - time);
