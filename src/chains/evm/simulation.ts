import type { Address, PublicClient } from "viem";
import { abiERC20 } from "~/core/abis";
import { callOf } from "./transactions";
import type { EvmRequest } from "./types";

const abiCoinBalance = [
  {
    name: "getEthBalance",
    type: "function",
    stateMutability: "view",
    inputs: [{ type: "address", name: "addr" }],
    outputs: [{ type: "uint256" }],
  },
] as const;

/**
 * How much of a token, or of the chain's coin, an account would have more after a transaction, whatever its contract
 * promises. Nothing where the transaction would fail. Throws where the node cannot try things out.
 */
export async function findGain(
  client: PublicClient,
  from: string,
  request: EvmRequest,
  token?: string,
): Promise<bigint | undefined> {
  const owner = from as Address;
  const coins = client.chain?.contracts?.multicall3 as { address: Address };
  const held = token
    ? { to: token as Address, abi: abiERC20, functionName: "balanceOf", args: [owner] }
    : { to: coins.address, abi: abiCoinBalance, functionName: "getEthBalance", args: [owner] };
  const calls = [held, callOf(from, request), held];
  const [block] = await client.simulateBlocks({ blocks: [{ calls }] });
  const [before, act, after] = block?.calls ?? [];
  if (act?.status !== "success" || before?.status !== "success" || after?.status !== "success") return undefined;
  return BigInt(after.result as bigint) - BigInt(before.result as bigint);
}
