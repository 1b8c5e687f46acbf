import type { PublicClient } from "viem";
import { LIST_RPC_ROUND_ROBIN, nodesFor } from "~/chains/catalogue/endpoints";
import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { loadTools } from "./loadTools";
import { NODE_TIMEOUT } from "./nodeTimeout";
import { EvmProvider } from "./provider";

interface RatedEndpoint {
  status: boolean;
  /** Milliseconds; 0 when it failed. */
  duration: number;
  rpcUrl: string;
  provider: EvmProvider;
}

/** Whether the endpoint serves its chain and answers in time. */
export async function isAnswering(provider: EvmProvider, ms: number): Promise<boolean> {
  try {
    // Before the clock starts: the time that our own code takes to load is not the endpoint's.
    await loadTools();
    const asking = provider.client().then((client) => client.getBlockNumber({ cacheTime: 0 }));
    return (await Promise.race([asking, sleeper(ms)])) !== undefined;
  } catch {
    return false;
  }
}

export async function rateEndpoint(chainId: number, url: string): Promise<RatedEndpoint> {
  const provider = new EvmProvider(chainId, url);
  const start = Date.now();
  const status = await isAnswering(provider, NODE_TIMEOUT);
  return { status, duration: status ? Date.now() - start : 0, rpcUrl: url, provider };
}

/** The one that answers first. */
export async function findFastest(chainId: number, urls: string[]): Promise<RatedEndpoint | undefined> {
  const rated = await Promise.all(urls.map((url) => rateEndpoint(chainId, url)));
  return rated.filter(({ status }) => status).sort((a, b) => a.duration - b.duration)[0];
}

/** Public ones only when there is no other private one. */
export function endpointsToSwitchTo(chainId: number, current = ""): string[] {
  const { privateRPC = [], publicRPC = [] } = LIST_RPC_ROUND_ROBIN[chainId] ?? {};
  const others = privateRPC.filter((url) => url !== current);
  return others.length ? others : publicRPC.filter((url) => url !== current);
}

const known = new Map<string, EvmProvider>();

/** All the chain's endpoints but the current one. */
export function otherProviders(chainId: number, current = ""): EvmProvider[] {
  return nodesFor(chainId).flatMap((url) => {
    if (url === current) return [];
    const provider = known.get(url) ?? new EvmProvider(chainId, url);
    known.set(url, provider);
    return provider;
  });
}

const MOST_OPINIONS = 3;

/**
 * For a second opinion on answers that involve several chains: each set has another endpoint for every chain that has
 * one.
 */
export function otherSets(providers: Record<number, EvmProvider>): Record<number, EvmProvider>[] {
  const chains = Object.values(providers).map((own) => ({ own, others: otherProviders(own.chainId, own.url) }));
  return Array.from({ length: MOST_OPINIONS }, (_, at) =>
    Object.fromEntries(chains.map(({ own, others }) => [own.chainId, others[at % others.length] ?? own])),
  );
}

/** For a second opinion: the clients of all the chain's other endpoints that answer. */
export async function otherClients(chainId: number, current = ""): Promise<PublicClient[]> {
  const clients = otherProviders(chainId, current).map((provider) => attempt(() => provider.client()));
  return (await Promise.all(clients)).filter((client) => client !== undefined);
}
