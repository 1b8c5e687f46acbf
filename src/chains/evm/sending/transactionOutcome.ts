import type { Hex, PublicClient } from "viem";
import { answersWithin, firstAnswer } from "~/core/async";
import type { Finding, Outcome, SentTransaction } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import { nodeAt, otherProviders } from "../nodes/chooseNode";
import type { EvmProvider } from "../nodes/provider";
import { askOthers, type Opinion, withoutStuck } from "../nodes/secondOpinions";
import type { EvmService } from "../service";
import { findSent, isTimeOver } from "./nonces";
import { lookUpTransaction } from "./receipt";
import { judgeUnmined } from "./unmined";

/** For so long, "pending" from a single node is believed without asking the others. */
const YOUNG_MS = 60_000;

/** A success waits no longer than this for another node to confirm it. Slow ones need that long for two questions. */
const CONFIRMING_MS = 6000;

/**
 * For so long, "pending" from a protected node is believed, which no other node can confirm. Swaps alone go through one
 * (`only` in their note).
 */
const PROTECTED_MS = 60 * 60_000;

/** What all nodes say of a pending transaction. May send it again, and may pay to close a gap before it. */
export async function askAboutPending(service: EvmService, transaction: SentTransaction): Promise<Finding> {
  const { id, chainId, from, createdTime } = transaction;
  const note = await findSent(id);
  const lookUp: LookUp = (client) => lookUpTransaction(client, id as Hex);

  const own = await askOwn(service, chainId, lookUp);
  // The app runs on the other network now.
  if (!own) return "pending";
  const { provider, answer: ownAnswer } = own;
  const protectedNode = note?.only ? nodeAt(chainId, note.only, true) : undefined;
  const protectedAnswer = await attempt(async () => protectedNode?.ask(lookUp));
  const first = [own, ...(protectedNode ? [{ provider: protectedNode, answer: protectedAnswer }] : [])];
  // Without a sign: the phone's clock may have been set back.
  const age = Math.abs(Date.now() - createdTime);
  if (first.some(({ answer }) => answer === "pending") && age < YOUNG_MS) return "pending";

  if (hasSucceeded(ownAnswer)) {
    // The protected node may be witness enough.
    const witnesses = hasSucceeded(protectedAnswer) ? [] : await askWitnesses(provider, lookUp);
    const confirmed = await findEndIn([...first, ...witnesses]);
    if (confirmed !== "unclear") return confirmed;
  }
  const others = await askAllOthers(provider, lookUp);
  const end = await findEndIn([...first, ...others]);
  if (end !== "pending" && end !== "unclear") return end;

  const asked = [own, ...others];
  const isPending =
    asked.some(({ answer }) => answer === "pending") || (protectedAnswer === "pending" && age < PROTECTED_MS);
  if (isPending) service.fillGap(chainId, from);
  const signedTransaction = transaction.signedTransaction ?? note?.raw;
  const found = await judgeUnmined(
    { ...transaction, signedTransaction },
    {
      providers: asked.map((one) => one.provider),
      unaware: asked.filter(({ answer }) => answer === "unknown").map((one) => one.provider),
      protectedNode,
      isPending,
      age,
      isTimeOver: note !== undefined && isTimeOver(note),
    },
  );
  // As long as the nodes contradict one another, the history may tell.
  return found === "pending" ? end : found;
}

/** What a node knows of a transaction; undefined when it does not answer. */
type Answer = Outcome | "pending" | "unknown" | undefined;
type LookUp = (client: PublicClient) => Promise<Answer>;

const hasSucceeded = (answer: Answer): answer is Outcome =>
  typeof answer === "object" && answer.status === "successful";

/**
 * Also tells which node has answered. Another question may switch it meanwhile: asked once more among the others, it would
 * confirm its own word.
 */
async function askOwn(service: EvmService, chainId: number, lookUp: LookUp): Promise<Opinion<Answer> | undefined> {
  let provider = service.providers[chainId];
  const answer = await attempt(() =>
    service.withFailover(chainId, async (asked) => {
      provider = asked;
      return lookUp(await asked.client());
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
async function askAllOthers(own: EvmProvider, lookUp: LookUp) {
  const asking = otherProviders(own).map((provider) =>
    attempt(async () => {
      const client = await provider.client();
      return { provider, answer: await attempt(() => lookUp(client)) };
    }),
  );
  return (await Promise.all(asking)).filter((other) => other !== undefined);
}

/**
 * How a transaction has ended in a block, if some node has it in one. Two that agree are believed. One alone may lie: it
 * counts only while nobody denies it. One that lags denies it, too, since the witness may name any block; but not one that is
 * stuck, or the transaction would stay pending for ever.
 */
async function findEndIn(opinions: Opinion<Answer>[]): Promise<Finding> {
  const [end, ...ends] = opinions.map(({ answer }) => answer).filter((answer) => typeof answer === "object");
  if (!end) return "pending";
  if (ends.length) return ends.every(({ status }) => status === end.status) ? end : "unclear";
  const heard = opinions.filter(({ answer }) => answer !== undefined);
  const isDenied = heard.length > 1 && (await withoutStuck(heard)).some(({ answer }) => typeof answer === "string");
  return isDenied ? "unclear" : { unconfirmed: end };
}
