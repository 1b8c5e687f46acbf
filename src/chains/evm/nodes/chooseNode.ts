import type { PublicClient } from "viem";
import { LIST_RPC_ROUND_ROBIN, nodesFor } from "~/chains/catalogue/nodes";
import { askInTurn, firstAnswer, sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { loadTools } from "../loadTools";
import { EvmProvider } from "./provider";
import { NODE_TIMEOUT } from "./timeouts";

interface RatedNode {
  status: boolean;
  /** Milliseconds; 0 when it failed. */
  duration: number;
  rpcUrl: string;
  provider: EvmProvider;
}

/** Whether the node serves its chain and answers in time. */
export async function isAnswering(provider: EvmProvider, ms: number): Promise<boolean> {
  try {
    // Before the clock starts: the time that our own code takes to load is not the node's.
    await loadTools();
    const asking = provider.ask((client) => client.getBlockNumber({ cacheTime: 0 }));
    return (await Promise.race([asking, sleeper(ms)])) !== undefined;
  } catch {
    return false;
  }
}

export async function rateNode(chainId: number, url: string): Promise<RatedNode> {
  const provider = new EvmProvider(chainId, url);
  const start = Date.now();
  const status = await isAnswering(provider, NODE_TIMEOUT);
  return { status, duration: status ? Date.now() - start : 0, rpcUrl: url, provider };
}

/** So long only the preferred nodes are asked. */
const PREFERRED_MS = 3000;

/**
 * The node that answers first. Of several groups the first one is preferred: the next is asked when none of it answers
 * soon. One that is stuck counts only when there is no other.
 */
export async function findFastest(chainId: number, ...groups: string[][]): Promise<RatedNode | undefined> {
  const stuck: RatedNode[] = [];
  const rate = async (url: string) => {
    const rated = await rateNode(chainId, url);
    if (!rated.status) return undefined;
    if (!(await rated.provider.isStuck())) return rated;
    stuck.push(rated);
    return undefined;
  };
  const questions = groups.map((urls) => () => firstAnswer(urls.map(rate)));
  return (await askInTurn(PREFERRED_MS, questions)) ?? stuck[0];
}

/** All the chain's nodes but the current one. Preferred are the private ones, or the public ones where there is no other. */
export function nodesToSwitchTo(chainId: number, current = ""): { preferred: string[]; rest: string[] } {
  const { privateRPC = [], publicRPC = [] } = LIST_RPC_ROUND_ROBIN[chainId] ?? {};
  const others = nodesFor(chainId).filter((url) => url !== current);
  const own = others.filter((url) => privateRPC.includes(url));
  const preferred = own.length ? own : others.filter((url) => publicRPC.includes(url));
  return { preferred, rest: others.filter((url) => !preferred.includes(url)) };
}

const known = new Map<string, EvmProvider>();

/** A node that is asked now and then. It remembers what was found out about it: see `EvmProvider`. */
export function nodeAt(chainId: number, url: string, isProtected = false): EvmProvider {
  const key = `${url} ${isProtected}`;
  const provider = known.get(key) ?? new EvmProvider(chainId, url, isProtected);
  known.set(key, provider);
  return provider;
}

/** All nodes of a chain but the given one. */
export const otherProviders = ({ chainId, url: own }: EvmProvider): EvmProvider[] =>
  nodesFor(chainId)
    .filter((url) => url !== own)
    .map((url) => nodeAt(chainId, url));

/** All nodes of a chain, the given one first. */
export const allProviders = (own: EvmProvider): EvmProvider[] => [own, ...otherProviders(own)];

/** So many other nodes are asked for a second opinion. */
export const MOST_OPINIONS = 3;

/**
 * For a second opinion on answers that involve several chains: each set has another node for every chain that has
 * one.
 */
export function otherSets(providers: Record<number, EvmProvider>): Record<number, EvmProvider>[] {
  const chains = Object.values(providers).map((own) => ({ own, others: otherProviders(own) }));
  return Array.from({ length: MOST_OPINIONS }, (_, at) =>
    Object.fromEntries(chains.map(({ own, others }) => [own.chainId, others[at % others.length] ?? own])),
  );
}

/** For a second opinion: the clients of all the chain's other nodes that answer. */
export async function otherClients(own: EvmProvider | undefined): Promise<PublicClient[]> {
  const clients = (own ? otherProviders(own) : []).map((provider) => attempt(() => provider.client()));
  return (await Promise.all(clients)).filter((client) => client !== undefined);
}
