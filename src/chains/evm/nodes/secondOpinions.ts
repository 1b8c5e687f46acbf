import type { PublicClient } from "viem";
import { answersWithin, askInTurn } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { MOST_OPINIONS, otherProviders } from "./chooseNode";
import { type EvmProvider, UnfitNode } from "./provider";

// Who else is asked where the word of the wallet's own node is not enough. What could call a payment failed or lost is asked of
// all nodes instead: see `transactionOutcome.ts`.

/** What a node has answered. */
export interface Opinion<Answer> {
  provider: EvmProvider;
  answer: Answer;
}

const CHECKING_MS = 3000;

/** A node that takes longer counts as silent: another one is asked as well. Its answer still counts when it comes first. */
const SILENT_MS = 800;

/**
 * Asks three other nodes of the chain, and the next one for each that fails, is silent or is stuck. Every promise is
 * one opinion; undefined when no node is left for it.
 */
export function askOthers<Answer>(
  own: EvmProvider,
  question: (client: PublicClient) => Promise<Answer>,
): Promise<Opinion<Answer> | undefined>[] {
  const next = otherProviders(own);
  const askNext = async (): Promise<Opinion<Answer> | undefined> => {
    const provider = next.shift();
    if (!provider) return undefined;
    const asking = attempt(async () => ({ provider, answer: await provider.ask(question) }));
    const [opinion, isOld] = await Promise.all([asking, provider.isStuck()]);
    // When the own one seems to be stuck, too, the device's clock may be wrong: `withoutStuck` decides.
    return isOld && (await own.isStuck()) === false ? undefined : opinion;
  };
  return Array.from({ length: MOST_OPINIONS }, () =>
    askInTurn(
      SILENT_MS,
      next.map(() => askNext),
    ),
  );
}

/**
 * Leaves out what stuck nodes say: it is out of date. When none is known to be up to date, the device's clock is wrong, or
 * the chain has stopped: then all count.
 */
export async function withoutStuck<Asked extends { provider: EvmProvider }>(opinions: Asked[]): Promise<Asked[]> {
  const areStuck = await Promise.all(opinions.map(({ provider }) => provider.isStuck()));
  return areStuck.includes(false) ? opinions.filter((_, at) => !areStuck[at]) : opinions;
}

async function checkUpToDate(provider: EvmProvider) {
  // No other node does what a protected one does.
  if (provider.isProtected || !(await provider.isStuck())) return;
  const others = await answersWithin(
    CHECKING_MS,
    // A real question, or one that is down would take a seat.
    askOthers(provider, (client) => client.getBlockNumber({ cacheTime: 0 })),
  );
  const upToDate = await withoutStuck([{ provider }, ...others]);
  if (!upToDate.some((one) => one.provider === provider)) throw new UnfitNode("The node is stuck");
}

/**
 * What `asking` finds out at this node. Throws when it is stuck: it would judge a payment by an old balance, and keep it
 * to itself.
 */
export function unlessStuck<Answer>(provider: EvmProvider, asking: Promise<Answer>): Promise<Answer> {
  const checking = checkUpToDate(provider);
  checking.catch(() => {});
  return asking.finally(() => checking);
}
