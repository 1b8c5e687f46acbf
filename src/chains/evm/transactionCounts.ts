import type { Address, PublicClient } from "viem";
import { attempt } from "~/platform/attempt";

/** The second highest count, since a single endpoint may lie. The only count, when just one endpoint answers. */
export function agreedCount(counts: number[]): number | undefined {
  const [highest, second = highest] = [...counts].sort((a, b) => b - a);
  return second;
}

/** How many of an account's transactions are in blocks, according to each endpoint that answers. */
export async function countMined(clients: PublicClient[], from: string): Promise<number[]> {
  const counts = clients.map((client) => attempt(() => client.getTransactionCount({ address: from as Address })));
  return (await Promise.all(counts)).filter((count) => count !== undefined);
}
