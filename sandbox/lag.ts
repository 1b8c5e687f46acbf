import { type Hex, keccak256, toHex } from "viem";
import type { Chain } from "./chain";

interface Question {
  id?: unknown;
  method: string;
  params?: unknown[];
}
type Answer = { result?: { blockNumber?: Hex } | Hex | null; error?: unknown };

/** A node that is so many blocks behind the others, as it happens behind one address. It has not heard of what came since. */
export async function answerLate(chain: Chain, body: string, blocks: number): Promise<Response> {
  const [newest] = await chain.ask(["eth_blockNumber"]);
  const head = Math.max(Number(newest) - blocks, 0);
  const ask = async ({ id, method, params = [] }: Question) => {
    if (method === "eth_blockNumber") return { jsonrpc: "2.0", id, result: toHex(head) };
    const asked = params.map((value) => (value === "latest" || value === "pending" ? toHex(head) : value));
    const response = await chain.forward(JSON.stringify({ jsonrpc: "2.0", id, method, params: asked }));
    const answer: Answer = await response.json();
    const { result } = answer;
    const isNews = typeof result === "object" && Number(result?.blockNumber ?? 0) > head;
    if (isNews) return { jsonrpc: "2.0", id, result: null };
    // What is in a block already is as good as new to it.
    if (method === "eth_sendRawTransaction" && answer.error)
      return { jsonrpc: "2.0", id, result: keccak256(params[0] as Hex) };
    return answer;
  };
  const questions: Question | Question[] = JSON.parse(body);
  return Response.json(Array.isArray(questions) ? await Promise.all(questions.map(ask)) : await ask(questions));
}
