import { type Chain, createPublicClient, http, type PublicClient } from "viem";
import { chains } from "~/chains/catalogue/all";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { NODE_TIMEOUT } from "./timeouts";

const MULTICALL = "0xcA11bde05977b3631167028862bE2a173976CA11";

// Without the library's own chain list, which is one file of all chains.
export function getViemChain(chainId: number): Chain {
  const { coin, multicall = MULTICALL, ensResolver } = chains.find(({ id }) => id === chainId) ?? {};
  const { name = "", symbol = "" } = coin ?? {};
  return {
    id: toNetworkId(chainId),
    name,
    nativeCurrency: { name, symbol, decimals: 18 },
    // Each client has a node of its own.
    rpcUrls: { default: { http: [] } },
    contracts: {
      multicall3: { address: multicall },
      // On other chains there is none, and looking a name up fails.
      ...(ensResolver && { ensUniversalResolver: { address: ensResolver } }),
    },
  };
}

const clients = new Map<string, PublicClient>();

/**
 * The client of a node. `together` batches simultaneous reads: "asked" in one HTTP request, "called" in one call
 * of the chain's multicall contract, which is for contracts that we do not trust.
 */
export function clientOf(chainId: number, url: string, together?: "asked" | "called"): PublicClient {
  const key = `${chainId} ${together} ${url}`;
  const isCalled = together === "called";
  const client =
    clients.get(key) ??
    createPublicClient({
      chain: getViemChain(chainId),
      batch: { multicall: isCalled && { batchSize: 16_384 } },
      // An unknown contract could make the client fetch the answer from any host.
      ccipRead: isCalled ? false : undefined,
      // No second try at the same node: `withFailover` switches to another one.
      transport: http(url, { batch: together === "asked", timeout: NODE_TIMEOUT, retryCount: 0 }),
    });
  clients.set(key, client);
  return client;
}
