import type { Address } from "viem";
import { attempt } from "~/platform/attempt";
import type { EvmProvider } from "../nodes/provider";

/**
 * The second highest count, since a single node may lie; the only one, when no other node answers. `seen`: how many
 * this device has found in blocks. That is one more opinion, which counts as far as some node confirms it.
 */
export function agreedCount(counts: number[], seen = 0): number | undefined {
  const [highest, second = highest] = [...counts].sort((a, b) => b - a);
  return highest === undefined || second === undefined ? undefined : Math.max(second, Math.min(seen, highest));
}

/** How many of an account's transactions are in blocks, according to each node that answers. */
export async function countMined(providers: EvmProvider[], from: string): Promise<number[]> {
  const count = (provider: EvmProvider) =>
    provider.ask((client) => client.getTransactionCount({ address: from as Address }));
  const counts = providers.map((provider) => attempt(() => count(provider)));
  return (await Promise.all(counts)).filter((count) => count !== undefined);
}
