import type { PublicClient } from "viem";
import { firstAnswer, withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { loadTools } from "../loadTools";
import type { EvmService } from "../service";
import { otherProviders } from "./chooseNode";
import type { EvmProvider } from "./provider";

/** For the nodes that may have what the chain's first one lacks. */
const MAX_WAIT_MS = 3000;

/**
 * Asks a node that can simulate: the chain's own, or else another one. Undefined when none can. With a protected node only
 * that one is asked: another one that hears of the transaction could trade ahead of it.
 */
export async function askSimulatingNode<Answer>(
  service: EvmService,
  chainId: number,
  protectedNode: EvmProvider | null,
  question: (client: PublicClient) => Promise<Answer>,
): Promise<Answer | undefined> {
  const ask = async (provider: EvmProvider) => {
    const [client, { cannotSimulate }] = await Promise.all([provider.client(), loadTools()]);
    return question(client).catch((error) => {
      if (cannotSimulate(error)) return undefined;
      throw error;
    });
  };
  if (protectedNode) return ask(protectedNode);
  const { own, answer } = await service.withFailover(chainId, async (own) => ({ own, answer: await ask(own) }));
  if (answer !== undefined) return answer;
  const others = otherProviders(own).map((other) => attempt(() => ask(other)));
  return withTimeout(MAX_WAIT_MS, firstAnswer(others), undefined);
}
