import type { Address, PublicClient } from "viem";
import { isChainError } from "~/chains/evm/nodes/errors";
import { abiERC20 } from "~/core/abis";
import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";

/** What a node has to know before it can tell anything about a swap. */
interface Funds {
  owner: string;
  /** Missing when coins are paid. */
  token?: string;
  /** Missing as long as nothing is approved. */
  spender?: string;
  amount: bigint;
}

/** How long a node may take to learn what others know. */
export const MAX_LEARNING_MS = 60_000;

/**
 * Asks a node about a swap. One that is behind refuses, with a misleading error, what it would take a little later. So it is asked
 * again until it knows the funds. Several nodes may stand behind one address: only three refusals by one that knows them count.
 *
 * `endsAt`: in milliseconds, the end of the swap's own time.
 */
export async function askUpToDate<Answer>(
  client: PublicClient,
  funds: Funds,
  endsAt: number,
  ask: () => Promise<Answer>,
  /** Errors after which it is asked again. */
  isPassing: (error: unknown) => boolean = isChainError,
): Promise<Answer> {
  const end = Math.min(Date.now() + MAX_LEARNING_MS, endsAt);
  let refusals = 0;
  for (let pause = 400; ; pause = Math.min(pause * 1.3, 3000)) {
    try {
      return await ask();
    } catch (error) {
      if (!isPassing(error)) throw error;
      if (await attempt(() => knows(client, funds))) refusals++;
      if (refusals === 3) throw error;
      // Then `withFailover` tries another one.
      if (Date.now() > end) throw new Error("The node is behind");
    }
    await sleeper(pause);
  }
}

async function knows(client: PublicClient, { owner, token, spender, amount }: Funds): Promise<boolean> {
  const account = owner as Address;
  if (!token) return (await client.getBalance({ address: account })) >= amount;
  const contract = { address: token as Address, abi: abiERC20 };
  const [held, allowed] = await Promise.all([
    client.readContract({ ...contract, functionName: "balanceOf", args: [account] }),
    spender
      ? client.readContract({ ...contract, functionName: "allowance", args: [account, spender as Address] })
      : amount,
  ]);
  return held >= amount && allowed >= amount;
}
