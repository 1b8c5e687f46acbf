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
import { getTypeError } from "~/core/errors";
import { attempt } from "~/platform/attempt";
import { clientOf } from "./client";
import type { Endpoint } from "./types";

const view = { type: "function", stateMutability: "view", outputs: [{ type: "uint256" }] } as const;
const multicallAbi = [
  { ...view, name: "getChainId", inputs: [] },
  { ...view, name: "getEthBalance", inputs: [{ type: "address" }] },
] as const;

interface TokenFacts {
  /** Empty where only the decimals were understood. */
  symbol: string;
  decimals: number;
}

/** In base units. A token whose contract did not answer is missing. */
interface Holdings {
  coin: bigint;
  tokens: Map<string, TokenFacts & { units: bigint }>;
}

/** Symbol and decimals do not change, so each token is asked once. */
const facts = new Map<string, TokenFacts>();
const without = new Set<string>();
const factsKey = (chainId: number, token: string) => `${chainId} ${token.toLowerCase()}`;

/** An account's coin and tokens on a chain, with a single request. */
export async function readHoldings(provider: Endpoint, owner: string, tokens: string[]): Promise<Holdings> {
  const { chainId, url } = provider;
  const keyOf = (token: string) => factsKey(chainId, token);
  const unknown = tokens.filter((token) => !facts.has(keyOf(token)));
  const calls: ContractFunctionParameters[] = [
    ...tokens.map((token) => ({
      address: token as Address,
      abi: abiERC20,
      functionName: "balanceOf",
      args: [owner],
    })),
    ...unknown.flatMap((token) =>
      ["decimals", "symbol"].map((functionName) => ({ address: token as Address, abi: abiERC20, functionName })),
    ),
  ];

  const { coin, answers } = without.has(url)
    ? await askOneByOne(provider, owner, calls)
    : await askTogether(provider, owner, calls);

  for (const [at, token] of unknown.entries()) {
    const [decimals, symbol] = answers.slice(tokens.length + 2 * at);
    if (typeof decimals === "number") facts.set(keyOf(token), { decimals, symbol: String(symbol ?? "") });
  }
  const held = tokens.flatMap((token, at) => {
    const [known, units] = [facts.get(keyOf(token)), answers[at]];
    return known && typeof units === "bigint" ? [[token, { ...known, units }] as const] : [];
  });
  return { coin, tokens: new Map(held) };
}

/** Through the chain's multicall contract. */
async function askTogether(provider: Endpoint, owner: string, calls: ContractFunctionParameters[]) {
  const client = await provider.uncheckedClient();
  const address = client.chain?.contracts?.multicall3?.address as Address;
  const contract = { address, abi: multicallAbi };
  const contracts: ContractFunctionParameters[] = [
    { ...contract, functionName: "getChainId" },
    { ...contract, functionName: "getEthBalance", args: [owner] },
    ...calls,
  ];
  const [chain, coin, ...others] = await client.multicall({ contracts, batchSize: 0 });
  if (typeof chain?.result === "bigint" && typeof coin?.result === "bigint") {
    provider.check(chain.result);
    return { coin: coin.result, answers: others.map(({ result }) => result) };
  }
  if (getTypeError(chain?.error).error_network) throw chain?.error;
  // The chain has no such contract, or it is too much for one call on this node.
  without.add(provider.url);
  return askOneByOne(provider, owner, calls);
}

/** One call for each token, batched in a single request. */
async function askOneByOne(provider: Endpoint, owner: string, calls: ContractFunctionParameters[]) {
  const client = clientOf(provider.chainId, provider.url, "asked");
  const [networkId, coin, ...others] = await Promise.all([
    client.getChainId(),
    client.getBalance({ address: owner as Address }),
    ...calls.map((call) => client.readContract(call).catch(() => undefined)),
  ]);
  provider.check(networkId);
  return { coin, answers: others };
}

const symbolCall = { abi: abiERC20, functionName: "symbol" } as const;

/** Some of the first tokens answer with 32 bytes, not with a text. */
const readSymbol = (data: Hex) =>
  size(data) === 32 ? hexToString(data, { size: 32 }) : decodeFunctionResult({ ...symbolCall, data });

/** A token's symbol and decimals. Throws when the contract does not give them. */
export async function readFacts(provider: Endpoint, token: string): Promise<TokenFacts> {
  const key = factsKey(provider.chainId, token);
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
 * other endpoints decide. Throws when those disagree, or when none answers. Where no list knows the token, nobody has to.
 */
export async function readSureDecimals(
  provider: Endpoint,
  token: string,
  listed: number | undefined,
  findOthers: () => Promise<PublicClient[]>,
): Promise<number> {
  const key = factsKey(provider.chainId, token);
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
    // Another endpoint may be asked next, and must not repeat this one's word.
    facts.delete(key);
    throw new Error("A token's decimals are uncertain");
  }
  facts.set(key, { ...known, decimals: agreed });
  return agreed;
}
