import { type Hex, keccak256, toHex } from "viem";
import type { Chain } from "./chain";

interface Question {
  id?: unknown;
  method: string;
  params?: unknown[];
}
type Answer = { result?: { blockNumber?: Hex; timestamp?: Hex } | Hex | null; error?: unknown };

/** What a node knows that has lost touch with the others. */
interface Lag {
  /** Its newest block. */
  head: number;
  /** By how many seconds its blocks are older than the chain's. */
  age?: number;
  /** What it was given since, and keeps waiting for. Without, it forgets that. */
  pool?: Set<string>;
}

const HOUR = 3600;
const stopped = new Map<string, Promise<Lag>>();

/** A node that has stopped at a time, in milliseconds, and calls that an hour ago. `name`: each has a pool of its own. */
export async function answerStopped(chain: Chain, body: string, name: string, time: number): Promise<Response> {
  const key = `${name} ${time}`;
  const lag =
    stopped.get(key) ?? newestBefore(chain, time).then((head) => ({ head, age: HOUR, pool: new Set<string>() }));
  stopped.set(key, lag);
  return answerWith(chain, body, await lag);
}

async function newestBefore(chain: Chain, time: number): Promise<number> {
  const [newest] = await chain.ask(["eth_blockNumber"]);
  for (let head = Number(newest); ; head--) {
    const [block] = await chain.ask(["eth_getBlockByNumber", toHex(head), false]);
    if (!head || Number(Object(block).timestamp) * 1000 <= time) return head;
  }
}

/** A node that is so many blocks behind the others, as it happens behind one address. It has not heard of what came since. */
export async function answerLate(chain: Chain, body: string, blocks: number): Promise<Response> {
  const [newest] = await chain.ask(["eth_blockNumber"]);
  return answerWith(chain, body, { head: Math.max(Number(newest) - blocks, 0) });
}

async function answerWith(chain: Chain, body: string, { head, age = 0, pool }: Lag): Promise<Response> {
  const ask = async ({ id, method, params = [] }: Question) => {
    if (method === "eth_blockNumber") return { jsonrpc: "2.0", id, result: toHex(head) };
    const asked = params.map((value) => (value === "latest" || value === "pending" ? toHex(head) : value));
    if (method === "eth_estimateGas" && asked.length === 1) asked.push(toHex(head));
    const response = await chain.forward(JSON.stringify({ jsonrpc: "2.0", id, method, params: asked }));
    const answer: Answer = await response.json();
    const { result } = answer;
    if (method === "eth_sendRawTransaction") {
      const hash = keccak256(params[0] as Hex);
      pool?.add(hash);
      // What is in a block already is as good as new to it.
      return answer.error ? { jsonrpc: "2.0", id, result: hash } : answer;
    }
    if (typeof result !== "object" || !result) return answer;
    if (Number(result.blockNumber ?? 0) > head) {
      const isWaiting = method === "eth_getTransactionByHash" && pool?.has(String(params[0]));
      return { jsonrpc: "2.0", id, result: isWaiting ? { ...result, blockNumber: null, blockHash: null } : null };
    }
    return result.timestamp
      ? { ...answer, result: { ...result, timestamp: toHex(Number(result.timestamp) - age) } }
      : answer;
  };
  const questions: Question | Question[] = JSON.parse(body);
  return Response.json(Array.isArray(questions) ? await Promise.all(questions.map(ask)) : await ask(questions));
}
