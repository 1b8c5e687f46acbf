import type { Address, ContractFunctionParameters } from "viem";
import { abiERC20 } from "~/core/abis";
import { getTypeError } from "~/core/errors";
import { view } from "~/core/writeAbi";
import { clientOf } from "./nodes/client";
import { factCalls, keepFacts, knownFacts, type TokenFacts } from "./tokenFacts";
import type { EvmNode } from "./types";

const multicallAbi = [view("getChainId", [], "uint256"), view("getEthBalance", ["address"], "uint256")] as const;

/** In base units. A token whose contract did not answer is missing. */
interface Holdings {
  coin: bigint;
  tokens: Map<string, TokenFacts & { units: bigint }>;
}

/** Nodes without a multicall contract that answers. */
const without = new Set<string>();

/** An account's coin and tokens on a chain, with a single request. */
export async function readHoldings(provider: EvmNode, owner: string, tokens: string[]): Promise<Holdings> {
  const { chainId, url } = provider;
  const unknown = tokens.filter((token) => !knownFacts(chainId, token));
  const calls: ContractFunctionParameters[] = [
    ...tokens.map((token) => ({
      address: token as Address,
      abi: abiERC20,
      functionName: "balanceOf",
      args: [owner],
    })),
    ...unknown.flatMap(factCalls),
  ];

  const { coin, answers } = without.has(url)
    ? await askOneByOne(provider, owner, calls)
    : await askTogether(provider, owner, calls);

  for (const [at, token] of unknown.entries()) {
    keepFacts(chainId, token, answers.slice(tokens.length + 2 * at));
  }
  const held = tokens.flatMap((token, at) => {
    const [known, units] = [knownFacts(chainId, token), answers[at]];
    return known && typeof units === "bigint" ? [[token, { ...known, units }] as const] : [];
  });
  return { coin, tokens: new Map(held) };
}

/** Through the chain's multicall contract. */
async function askTogether(provider: EvmNode, owner: string, calls: ContractFunctionParameters[]) {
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
async function askOneByOne(provider: EvmNode, owner: string, calls: ContractFunctionParameters[]) {
  const client = clientOf(provider.chainId, provider.url, "asked");
  const [networkId, coin, ...others] = await Promise.all([
    client.getChainId(),
    client.getBalance({ address: owner as Address }),
    ...calls.map((call) => client.readContract(call).catch(() => undefined)),
  ]);
  provider.check(networkId);
  return { coin, answers: others };
}
