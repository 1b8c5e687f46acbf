import type { Address, PublicClient } from "viem";
import { largest } from "~/core/amounts";
import { answersWithin, firstAnswer, sleeper } from "~/core/async";
import { loadTools } from "../loadTools";
import type { EvmProvider } from "../nodes/provider";
import { askOthers, type Opinion, withoutStuck } from "../nodes/secondOpinions";
import { MORE_OPINIONS_TIMEOUT, SECOND_OPINION_TIMEOUT } from "../nodes/timeouts";
import { isInPool } from "./lostOutcome";
import { agreedCount } from "./minedCounts";
import { forgetSettled, isFiller, markOutrun, nextNonce, recallNonces, type SentNote } from "./nonces";

/**
 * The nonce of an account's next transaction. With one that is too high the transaction would hang, and could still
 * arrive much later. So the count of a single node is used only when no other one answers.
 *
 * `leastPrice`: the lowest gas price, in wei, that replaces a lost transaction with the same nonce.
 */
export async function suggestNonce(
  provider: EvmProvider,
  from: string,
): Promise<{ nonce: number; leastPrice: bigint }> {
  const { chainId } = provider;
  const { sent, seen } = await recallNonces(from, chainId);
  const { mined, all } = await readCounts(provider, from, seen);
  await forgetSettled(from, chainId, mined);
  const nonce = nextNonce(mined, all, sent);
  const lost = sent.filter((note) => note.isLost && note.nonce === nonce);
  const isNonceTaken = nonce < all;
  if (lost.length && isNonceTaken && !(await isOneInPool(provider, lost))) {
    // No node shows one of ours, so what waits with this nonce is most likely another device's, and is not to be replaced.
    await markOutrun(lost);
    return suggestNonce(provider, from);
  }
  return { nonce, leastPrice: lost.length ? await priceAbove(provider, lost) : 0n };
}

async function isOneInPool(provider: EvmProvider, notes: SentNote[]): Promise<boolean> {
  return (await Promise.all(notes.map((note) => isInPool(provider, note)))).includes(true);
}

/** The `leastPrice` alone, for the fee that is shown before signing. */
export async function findLeastPrice(provider: EvmProvider, from: string): Promise<bigint> {
  const { sent } = await recallNonces(from, provider.chainId);
  return sent.some(({ isLost }) => isLost) ? (await suggestNonce(provider, from)).leastPrice : 0n;
}

/**
 * How many transactions an account has in blocks, and how many with the pending ones, as the nodes agree. `seen`: how many
 * this device has found in blocks.
 */
async function readCounts(provider: EvmProvider, from: string, seen: number) {
  // The own one first: a browser opens only a few connections at a time.
  const asking = provider.ask((client) => count(client, from));
  const others = askOthers(provider, (client) => count(client, from));
  const answer = await asking;
  const seconds = await answersWithin(SECOND_OPINION_TIMEOUT, others, soonAfterOneAgrees(answer, others));
  const isDisputed = seconds.some((second) => second.answer.mined !== answer.mined);
  const opinions = [{ provider, answer }, ...seconds];
  const counts = (isDisputed ? await withoutStuck(opinions) : opinions).map((opinion) => opinion.answer);
  const agree = (figures: number[]) => agreedCount(figures, seen) ?? 0;
  return { mined: agree(counts.map(({ mined }) => mined)), all: agree(counts.map(({ all }) => all)) };
}

type Count = Awaited<ReturnType<typeof count>>;

async function count(client: PublicClient, from: string) {
  const [mined, pending] = await Promise.all(
    (["latest", "pending"] as const).map((blockTag) =>
      client.getTransactionCount({ address: from as Address, blockTag }),
    ),
  );
  return { mined: mined ?? 0, all: Math.max(mined ?? 0, pending ?? 0) };
}

/** Resolves once one of the others has counted the same, and the rest have had a moment to contradict. */
async function soonAfterOneAgrees(own: Count, others: Promise<Opinion<Count> | undefined>[]) {
  const agreeing = others.map(async (other) => {
    const second = (await other)?.answer;
    // Undefined, not false: `firstAnswer` waits for the first that agrees.
    return (own.mined === second?.mined && own.all === second.all) || undefined;
  });
  await firstAnswer(agreeing);
  await sleeper(MORE_OPINIONS_TIMEOUT);
}

/**
 * A node may still have the lost transaction in its pool, unless the account could not have paid for it. Payments
 * of 0 that only use up a nonce do not count: otherwise each new one would cost more, and soon more than the user had agreed to.
 */
async function priceAbove(provider: EvmProvider, lost: SentNote[]): Promise<bigint> {
  const [client, { decodeSigned }] = await Promise.all([provider.client(), loadTools()]);
  const [{ from }] = lost as [SentNote];
  const balance = await client.getBalance({ address: from as Address });
  const prices = lost
    .map(({ raw }) => decodeSigned(raw))
    .filter((terms) => !isFiller(terms, from) && terms.gas * terms.price + terms.value <= balance)
    .map(({ price }) => raise(price));
  return largest(...prices);
}

/** Nodes replace a transaction only by one that offers a tenth more, some an eighth. */
const raise = (price: bigint) => price + price / 8n + 1n;
