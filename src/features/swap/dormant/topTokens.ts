// The tokens that a swap offers are in `features/tokens/tokensOfChain.ts`.

import { buildConfig } from "~/platform/config";
import { createClient } from "~/services/http";
import { GeckoTerminalChainsMap } from "./networks";

interface Related {
  id: string;
  attributes?: Record<string, unknown>;
}
export interface Pool {
  relationships?: { tokens?: { data?: { id: string }[] } };
}
interface Page {
  data: Pool[];
  included: Related[];
  links?: { next?: string | null };
}
export type TopPool = Pool & Record<"token0" | "token1", Record<string, unknown>>;

const api = createClient();
const MORE_PAGES = 5;
const PARTS = "dex,dex.network,dex.network.network_metric,tokens";

async function read(url: string, query?: object): Promise<Page> {
  const { ok, data } = await api.get<Page>(url, { ...query });
  if (!ok || !data) throw new Error("The list of pools does not answer");
  return data;
}

/** A chain's most traded pools and their tokens; none for a chain that the list does not know, or while it is silent. */
export async function getTopTokensByChain(chainId: number): Promise<[number, TopPool[]]> {
  const network = GeckoTerminalChainsMap[chainId];
  if (!network) return [chainId, []];
  try {
    const query = { include: PARTS, page: 1, include_network_metrics: true };
    let page = await read(`${buildConfig.GECKOTERMINAL_API}/api/p1/${network}/pools`, query);
    const pages = [page];
    while (page.links?.next && pages.length <= MORE_PAGES) {
      page = await read(page.links.next);
      pages.push(page);
    }
    const related = new Map(pages.flatMap(({ included }) => included.map(({ id, attributes }) => [id, attributes])));
    const tokenOf = (pool: Pool, at: number) => related.get(pool.relationships?.tokens?.data?.[at]?.id ?? "") ?? {};
    const pools = pages.flatMap(({ data }) => data);
    return [chainId, pools.map((pool) => ({ ...pool, token0: tokenOf(pool, 0), token1: tokenOf(pool, 1) }))];
  } catch {
    return [chainId, []];
  }
}
