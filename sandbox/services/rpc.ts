import { type Hex, parseGwei, parseTransaction, toHex } from "viem";
import type { Chain } from "../chain";
import { answerLate, answerStopped } from "../lag";
import { DEAR, hasGifts, LATE, STOPPED } from "../weather";

interface Question {
  id?: unknown;
  method?: string;
  params?: unknown[];
}

/** What public nodes answer. They hold no keys, and nobody can turn their clock. */
const isPublic = (method = "") =>
  /^(eth|net|web3)_/.test(method) && !/^eth_(accounts|coinbase|sign|sendTransaction|sendUnsigned)/.test(method);

/** Accounts whose coins or tokens are asked for: directly, through a token's `balanceOf` or through a multicall. */
function accountsIn({ method = "", params }: Question) {
  if (/^eth_get(Balance|TransactionCount)$/.test(method)) return [params?.[0] as Hex];
  if (method !== "eth_call") return [];
  const packed = JSON.stringify(params).matchAll(/(?:70a08231|4d2301cc)0{24}(\w{40})/g);
  return Array.from(packed, ([, account]): Hex => `0x${account}`);
}

/**
 * The node suggests what the last block's cheapest payment has paid, which on this quiet chain may be the only one. Then
 * a single hasty payer would make everybody else's dearer.
 */
async function priceGas(chain: Chain) {
  const [block] = await chain.ask(["eth_getBlockByNumber", "latest", false]);
  return BigInt(Object(block).baseFeePerGas) + parseGwei("1");
}

/** Nodes choose for themselves what a transaction has to offer. */
function refuseCheap(raw: Hex, least: bigint) {
  const { gasPrice = 0n, maxPriorityFeePerGas: tip = gasPrice } = parseTransaction(raw);
  if (tip >= least) return undefined;
  return { code: -32000, message: `transaction underpriced: gas tip cap ${tip}, minimum needed ${least}` };
}

/** JSON-RPC for every chain at its own address. A chain that is not simulated is a node that is down. */
export const rpc = (chains: Map<string, Chain>) => async (request: Request, path: string) => {
  const chain = chains.get(path.split(/[~/]/)[0] ?? "");
  if (!chain) return new Response("This chain is not simulated", { status: 503 });

  const body = await request.text();
  const questions: Question[] = [JSON.parse(body)].flat();
  const refused = questions.find(({ method }) => !isPublic(method));
  if (refused) {
    const error = { code: -32601, message: `The method ${refused.method} does not exist` };
    return Response.json({ jsonrpc: "2.0", id: refused.id, error });
  }
  if (hasGifts(request)) await Promise.all(questions.flatMap(accountsIn).map(chain.welcome));
  const late = Number(request.headers.get(LATE));
  if (late) return answerLate(chain, body, late);
  const stopped = Number(request.headers.get(STOPPED));
  if (stopped) return answerStopped(chain, body, path, stopped);
  const times = BigInt(request.headers.get(DEAR) ?? 1);
  const [{ id, method, params } = {}, ...others] = questions;
  if (method === "eth_gasPrice" && !others.length)
    return Response.json({ jsonrpc: "2.0", id, result: toHex((await priceGas(chain)) * times) });
  if (method === "eth_sendRawTransaction" && times > 1n) {
    const error = refuseCheap(params?.[0] as Hex, parseGwei("1") * times);
    if (error) return Response.json({ jsonrpc: "2.0", id, error });
  }
  return chain.forward(body);
};
