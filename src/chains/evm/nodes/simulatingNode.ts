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
  const ask = async (provider?: EvmProvider) => {
    if (!provider) throw new Error("This network lacks the chain");
    const [client, { cannotSimulate }] = await Promise.all([provider.client(), loadTools()]);
    return question(client).catch((error) => {
      if (cannotSimulate(error)) return undefined;
      throw error;
    });
  };
  if (protectedNode) return ask(protectedNode);
  const answer = await service.withFailover(chainId, () => ask(service.providers[chainId]));
  if (answer !== undefined) return answer;
  const own = service.providers[chainId];
  const others = own ? otherProviders(own) : [];
  return withTimeout(MAX_WAIT_MS, firstAnswer(others.map((other) => attempt(() => ask(other)))), undefined);
}
