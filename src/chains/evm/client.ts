import { type Chain, createPublicClient, http, type PublicClient } from "viem";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { ChainId } from "~/core/chainIds";
import { TIME } from "~/core/time";

const MULTICALL = "0xcA11bde05977b3631167028862bE2a173976CA11";
const MULTICALL_ELSEWHERE: Record<number, typeof MULTICALL | `0x${string}`> = {
  [ChainId.ZKSYNC]: "0xF9cda624FBC7e059355ce98a31693d299FACd963",
  [ChainId.ZKSYNC_TESTNET]: "0xF9cda624FBC7e059355ce98a31693d299FACd963",
  [ChainId.ATLETA_TESTNET]: "0x1472ec6392180fb84F345d2455bCC75B26577115",
};

// Without the library's own chain list, which is one file of all chains.
function describe(chainId: number, url: string): Chain {
  const { name = "", symbol = "" } = NATIVE_CURRENCY_BY_CHAIN_ID[chainId] ?? {};
  return {
    id: toNetworkId(chainId),
    name,
    nativeCurrency: { name, symbol, decimals: 18 },
    rpcUrls: { default: { http: [url] } },
    contracts: {
      multicall3: { address: MULTICALL_ELSEWHERE[chainId] ?? MULTICALL },
      // Elsewhere there is none, and a look-up fails.
      ...(chainId === ChainId.ETH && {
        ensUniversalResolver: { address: "0xeeeeeeee14d718c2b47d9923deab1335e144eeee" },
      }),
    },
  };
}

const clients = new Map<string, PublicClient>();

/** The client of an endpoint. `batch`: questions of the same moment travel together. */
export function clientOf(chainId: number, url: string, batch = false): PublicClient {
  const key = `${chainId} ${batch} ${url}`;
  const client =
    clients.get(key) ??
    createPublicClient({
      chain: describe(chainId, url),
      // No second try at the same endpoint: whoever asks turns to another one.
      transport: http(url, { batch, timeout: TIME.TIMEOUT, retryCount: 0 }),
    });
  clients.set(key, client);
  return client;
}
