import type { Address, PublicClient } from "viem";
import { attempt } from "~/platform/attempt";

/** The highest count that two endpoints reach, since one may lie or lag. One that answers alone is believed. */
export function agreedCount(counts: number[]): number | undefined {
  const [highest, second = highest] = [...counts].sort((a, b) => b - a);
  return second;
}

/** How many of an account's transactions stand in blocks, in the words of each endpoint that answers. */
export async function countMined(clients: PublicClient[], from: string): Promise<number[]> {
  const counts = clients.map((client) => attempt(() => client.getTransactionCount({ address: from as Address })));
  return (await Promise.all(counts)).filter((count) => count !== undefined);
}
