import { encodeFunctionData, type Hex, parseAbi } from "viem";
import type { Chain } from "../chain";
import type { Call } from "../node";
import type { Service } from "../server";
import { tokensOf } from "../tokens";

const names: Record<string, number> = { eth: 1, bsc: 56 };
const abi = parseAbi(["function balanceOf(address owner) view returns (uint256)"]);

/** Which tokens an account holds, read from the chain, with a lure among them as on the real one. */
export const indexer =
  (chains: Map<string, Chain>): Service =>
  async (request, path) => {
    if (!request.headers.get("x-api-key")) return new Response("No key", { status: 401 });
    const [, account] = /^api\/v2\.2\/(0x[\da-f]{40})\/erc20$/i.exec(path) ?? [];
    if (!account) return new Response("Not found", { status: 404 });
    const chainId = names[new URL(request.url).searchParams.get("chain") ?? ""];
    const chain = chains.get(String(chainId));
    if (!chain || !chainId) return Response.json([]);

    const tokens = tokensOf(chainId);
    const data = encodeFunctionData({ abi, functionName: "balanceOf", args: [account as Hex] });
    const balances = await chain.ask(
      ...tokens.map(({ address }): Call => ["eth_call", { to: address, data }, "latest"]),
    );
    const held = tokens.flatMap(({ address, symbol, name, decimals }, at) =>
      Number(balances[at])
        ? [{ token_address: address.toLowerCase(), symbol, name, decimals, logo: null, possible_spam: false }]
        : [],
    );
    const lure = { token_address: `0x${"66".repeat(20)}`, symbol: "FREE-ETH.example", name: "Claim now", decimals: 18 };
    return Response.json([...held, { ...lure, logo: null, possible_spam: true }]);
  };
