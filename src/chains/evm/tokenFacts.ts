import {
  type Address,
  type ContractFunctionParameters,
  decodeFunctionResult,
  encodeFunctionData,
  type Hex,
  hexToString,
  type PublicClient,
  size,
} from "viem";
import { abiERC20 } from "~/core/abis";
import { attempt } from "~/platform/attempt";
import type { EvmNode } from "./types";

/** What a token says of itself. */
export interface TokenFacts {
  /** Empty where only the decimals were understood. */
  symbol: string;
  decimals: number;
}

/** They do not change, so each token is asked once. */
const facts = new Map<string, TokenFacts>();
const keyOf = (chainId: number, token: string) => `${chainId} ${token.toLowerCase()}`;

export const knownFacts = (chainId: number, token: string) => facts.get(keyOf(chainId, token));

/** The calls that ask for them, to go along with others. `keepFacts` takes both answers. */
export const factCalls = (token: string): ContractFunctionParameters[] =>
  ["decimals", "symbol"].map((functionName) => ({ address: token as Address, abi: abiERC20, functionName }));

export function keepFacts(chainId: number, token: string, [decimals, symbol]: unknown[]) {
  if (typeof decimals === "number") facts.set(keyOf(chainId, token), { decimals, symbol: String(symbol ?? "") });
}

const symbolCall = { abi: abiERC20, functionName: "symbol" } as const;

/** Some of the first tokens answer with 32 bytes, not with a text. */
const readSymbol = (data: Hex) =>
  size(data) === 32 ? hexToString(data, { size: 32 }) : decodeFunctionResult({ ...symbolCall, data });

/** A token's symbol and decimals. Throws when the contract does not give them. */
export async function readFacts(provider: EvmNode, token: string): Promise<TokenFacts> {
  const key = keyOf(provider.chainId, token);
  const known = facts.get(key);
  if (known?.symbol) return known;
  const client = await provider.client();
  const [{ data = "0x" }, decimals] = await Promise.all([
    client.call({ to: token as Address, data: encodeFunctionData(symbolCall) }),
    readDecimals(client, token),
  ]);
  const read = { symbol: readSymbol(data), decimals };
  facts.set(key, read);
  return read;
}

const readDecimals = (client: PublicClient, token: string): Promise<number> =>
  client.readContract({ address: token as Address, abi: abiERC20, functionName: "decimals" });

/**
 * A token's decimals, for a payment. The token list may be wrong, and so may a node: when they differ, the chain's
 * other nodes decide. Throws when those disagree, or when none answers. Where no list knows the token, nobody has to.
 */
export async function readSureDecimals(
  provider: EvmNode,
  token: string,
  listed: number | undefined,
  findOthers: () => Promise<PublicClient[]>,
): Promise<number> {
  const key = keyOf(provider.chainId, token);
  const known = facts.get(key) ?? { symbol: "", decimals: await readDecimals(await provider.client(), token) };
  facts.set(key, known);
  const { decimals } = known;
  if (listed === decimals) return decimals;
  const others = await findOthers();
  const answers = await Promise.all(others.map((client) => attempt(() => readDecimals(client, token))));
  const opinions = new Set(answers.filter((answer) => answer !== undefined));
  if (listed === undefined && !opinions.size) return decimals;
  const [agreed = -1] = opinions;
  if (opinions.size !== 1 || ![listed, decimals].includes(agreed)) {
    // Another node may be asked next, and must not repeat this one's word.
    facts.delete(key);
    throw new Error("A token's decimals are uncertain");
  }
  facts.set(key, { ...known, decimals: agreed });
  return agreed;
}
