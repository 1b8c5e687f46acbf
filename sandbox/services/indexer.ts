/*
 * Tells what an account holds by asking the sandbox chain itself, so the lists follow whatever has
 * been transferred. A request passes the key check, the path pattern and the choice of chain, in
 * that order. NFT lists are then handed to listNfts, while token lists are built here from one
 * balance call for each known token. Nothing is kept between requests.
 */
import { encodeFunctionData, type Hex, parseAbi } from "viem";
import type { Chain } from "../chain";
import type { Call } from "../node";
import type { Service } from "../server";
import { tokensOf } from "../tokens";
import { listNfts } from "./nfts";

const names: Record<string, number> = { eth: 1, bsc: 56 };
const abi = parseAbi(["function balanceOf(address owner) view returns (uint256)"]);

/** Which tokens and NFTs an account holds, read from the chain, with a lure among the tokens as on the real one. */
export const indexer =
  (chains: Map<string, Chain>): Service =>
  async (request, path) => {
    if (!request.headers.get("x-api-key")) return new Response("No key", { status: 401 });
    const [, account, list] = /^api\/v2(?:\.2)?\/(0x[\da-f]{40})\/(erc20|nft)$/i.exec(path) ?? [];
    if (!account) return new Response("Not found", { status: 404 });
    const query = new URL(request.url).searchParams;
    const chainId = names[query.get("chain") ?? ""];
    const chain = chains.get(String(chainId));
    // A chain name that is not in the table is answered with an empty list in the shape asked for,
    // not with an error.
    if (!chain || !chainId) return Response.json(list === "nft" ? { cursor: null, result: [] } : []);
    if (list === "nft") return listNfts(chain, chainId, account as Hex, query);

    const tokens = tokensOf(chainId);
    const data = encodeFunctionData({ abi, functionName: "balanceOf", args: [account as Hex] });
    const balances = await chain.ask(
      ...tokens.map(({ address }): Call => ["eth_call", { to: address, data }, "latest"]),
    );
    // Answers are matched to tokens by position, so the calls must keep the order of `tokens`.
    // Number only tests for a balance: "0x0" gives 0 and drops the token.
    const held = tokens.flatMap(({ address, symbol, name, decimals }, at) =>
      Number(balances[at])
        ? [{ token_address: address.toLowerCase(), symbol, name, decimals, logo: null, possible_spam: false }]
        : [],
    );
    const lure = { token_address: `0x${"66".repeat(20)}`, symbol: "FREE-ETH.example", name: "Claim now", decimals: 18 };
    return Response.json([...held, { ...lure, logo: null, possible_spam: true }]);
  };
