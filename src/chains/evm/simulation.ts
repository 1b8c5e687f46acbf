import { type Address, encodeFunctionData, type Hex, type Log, type PublicClient, size, slice } from "viem";
import { abiERC20 } from "~/core/abis";
import { view } from "~/core/writeAbi";
import { Reverted } from "./nodes/errors";
import { callOf } from "./sending/buildTransaction";
import { listAt } from "./tokenCallData";
import type { EvmRequest } from "./types";

const abiCoinBalance = [view("getEthBalance", ["address addr"], "uint256")] as const;

/** Stands for the chain's coin in a list of tokens. */
export const COIN = "coin";

/** In lower case. NFTs count as tokens here. */
export interface Approval {
  token: string;
  spender: string;
  /** How much the spender may draw by it, in base units. */
  amount: bigint;
  /** The one NFT that it is for. */
  id?: bigint;
}

/**
 * What some transactions of an account would change for it. Amounts are in base units, by the token's address in lower case,
 * by that and the NFT's number, or by `COIN`.
 */
export interface Trial {
  changes: Map<string, bigint>;
  /** What is taken, according to the events. Part of it may come back, and perhaps only in a simulation. */
  taken: Map<string, bigint>;
  /** The approvals that would remain. */
  allowed: Approval[];
}

/** Enough for any token. One that wastes more must not end the simulation. */
const READING_GAS = 500_000n;

interface Question {
  /** What the account has sent before and is in no block yet. It may fail, and what it changes does not count. */
  earlier?: EvmRequest[];
  /** The last one must succeed. The others may fail: some tokens refuse to revoke an approval that does not exist. */
  steps: EvmRequest[];
  /** Tokens whose balances are read as well: their events may lie. */
  tokens: string[];
  /** Allowances that are read as well, for the same reason. */
  allowances: { token: string; spender: string }[];
}

/**
 * Simulates transactions, one after the other, on top of the newest block. Throws when the last one would fail, and
 * when the node cannot simulate: see `cannotSimulate`.
 */
export async function simulate(client: PublicClient, from: string, question: Question): Promise<Trial> {
  const { earlier = [], steps, allowances } = question;
  const owner = from.toLowerCase();
  const coins = client.chain?.contracts?.multicall3 as { address: Address };
  const tokens = [...new Set(question.tokens.map((token) => token.toLowerCase()))];
  /** Whoever writes an address in mixed letters may get its checksum wrong. */
  const read = (contract: string, functionName: string, ...accounts: string[]) => {
    const [to, ...args] = [contract, ...accounts].map((address) => address.toLowerCase());
    const data = encodeFunctionData({ abi: [...abiERC20, ...abiCoinBalance], functionName, args } as never);
    return { to, data, gas: READING_GAS };
  };
  const reads = [
    read(coins.address, "getEthBalance", owner),
    ...tokens.map((token) => read(token, "balanceOf", owner)),
    ...allowances.map(({ token, spender }) => read(token, "allowance", owner, spender)),
  ];
  const callsOf = (requests: EvmRequest[]) => requests.map((request) => callOf(from, request));
  const calls = [...callsOf(earlier), ...reads, ...callsOf(steps), ...reads];
  const [block] = await client.simulateBlocks({ blocks: [{ calls: calls as never }] });
  const answers = (block?.calls ?? []) as { status: string; data: Hex; logs?: Log[] }[];
  const results = answers.slice(earlier.length);
  const [before, after] = [results.slice(0, reads.length), results.slice(-reads.length)].map((read) =>
    read.map(({ status, data }) => (status === "success" && size(data) >= 32 ? BigInt(slice(data, 0, 32)) : undefined)),
  );
  const acts = results.slice(reads.length, -reads.length);
  if (acts.length !== steps.length || acts.at(-1)?.status !== "success") throw new Reverted("It would fail");

  /** Undefined for a contract that is no token. */
  const changeOf = (at: number) => {
    const [old, now] = [before?.[at], after?.[at]];
    return old === undefined || now === undefined ? undefined : now - old;
  };
  const { changes, taken, approvals } = readEvents(
    acts.flatMap(({ status, logs = [] }) => (status === "success" ? logs : [])),
    owner,
  );
  // What was read counts more than what the events say.
  for (const [at, token] of [COIN, ...tokens].entries()) {
    const change = changeOf(at);
    if (change !== undefined) changes.set(token, change);
    else if (token === COIN) throw new Error("The node does not tell what the account has");
  }
  for (const [index, allowance] of allowances.entries()) {
    const at = 1 + tokens.length + index;
    const change = changeOf(at);
    if (change === undefined) continue;
    const [token, spender] = [allowance.token.toLowerCase(), allowance.spender.toLowerCase()];
    // Many tokens report the rest of an old approval whenever some of it is drawn.
    if (change > 0n) approvals.set(`${token} ${spender}`, { token, spender, amount: after?.[at] ?? 0n });
    else approvals.delete(`${token} ${spender}`);
  }
  const allowed = [...approvals.values()].filter(({ amount }) => amount > 0n);
  return { changes, taken, allowed };
}

// The transfer and approval events of tokens and NFTs of all standards.
const TRANSFER = "0xddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef";
const APPROVAL = "0x8c5be1e5ebec7d5bd14f71427d1e84f3dd0314c0f7b2291e5b200ac8c7c3b925";
const APPROVAL_FOR_ALL = "0x17307eab39ab6107e8899845ad3d59bd9653f200f220920489ca2b5937696c31";
const TRANSFER_SINGLE = "0xc3d58168c5ae7397731d063d5bbf3d657854427343f4c083240f7aacaa2d0f62";
const TRANSFER_BATCH = "0x4a39dc06d4c0dbc64b70af90fd698a233a518aa5d07e595d983b8c0526c8f7fb";

const ALL = 2n ** 256n - 1n;

/** Contracts differ in which arguments are topics, so topics and data are read as one. */
function wordsOf({ topics, data }: Log): bigint[] {
  const rest = Array.from({ length: Math.floor((data.length - 2) / 64) }, (_, at) =>
    slice(data, at * 32, at * 32 + 32),
  );
  return [...(topics.slice(1) as Hex[]), ...rest].map(BigInt);
}

function readEvents(logs: Log[], owner: string) {
  const account = BigInt(owner);
  const [changes, taken] = [new Map<string, bigint>(), new Map<string, bigint>()];
  const approvals = new Map<string, Approval>();
  const add = (sums: typeof changes, key: string, amount: bigint) => sums.set(key, (sums.get(key) ?? 0n) + amount);
  const move = (key: string, from = 0n, to = 0n, amount = 0n) => {
    if (from === to || !amount) return;
    if (to === account) add(changes, key, amount);
    if (from !== account) return;
    add(changes, key, -amount);
    add(taken, key, amount);
  };
  const allow = (token: string, from = 0n, to = 0n, amount = 0n, id?: bigint) => {
    const spender = `0x${to.toString(16).padStart(40, "0")}`;
    // An NFT has one spender at a time.
    if (from === account) approvals.set(`${token} ${id ?? spender}`, { token, spender, amount, id });
  };
  for (const log of logs) {
    const token = log.address.toLowerCase();
    const [kind] = log.topics;
    const words = wordsOf(log);
    const [first, second, third] = words;
    // Each NFT counts by itself: another one of the same collection does not make up for it.
    const isNFT = log.topics.length === 4;
    if (kind === TRANSFER) isNFT ? move(`${token} ${third}`, first, second, 1n) : move(token, first, second, third);
    if (kind === TRANSFER_SINGLE) move(`${token} ${words[3]}`, second, third, words[4]);
    if (kind === TRANSFER_BATCH) {
      const lists = words.slice(3);
      const amounts = listAt(lists, lists[1]);
      for (const [at, id] of listAt(lists, lists[0]).entries()) move(`${token} ${id}`, second, third, amounts[at]);
    }
    // Approving the zero address revokes an NFT's approval.
    if (kind === APPROVAL && isNFT) allow(token, first, second, second && 1n, third);
    else if (kind === APPROVAL) allow(token, first, second, third);
    if (kind === APPROVAL_FOR_ALL) allow(token, first, second, third && ALL);
  }
  return { changes, taken, approvals };
}

/** JSON-RPC's and HTTP's words for "not now". */
const BUSY = new Set([-32005, 408, 429]);

/**
 * Whether an error means that the node has no simulation. Nodes report that in many ways, so every error counts but a
 * lost connection and a node that is busy or down.
 */
export function cannotSimulate(error: unknown): boolean {
  for (let part = error; part; part = (part as { cause?: unknown }).cause) {
    const { name, code = 0, status = 0 } = Object(part) as { name?: string; code?: number; status?: number };
    if (BUSY.has(code) || BUSY.has(status)) return false;
    if (name === "RpcRequestError" || (status >= 400 && status < 500) || status === 501) return true;
  }
  return false;
}
