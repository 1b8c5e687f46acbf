import { type Abi, decodeFunctionData, type Hex } from "viem";
import { abiERC20 } from "~/core/abis";
import { AGGREGATION_ROUTER_ABI, AGGREGATION_ROUTER_V2_ABI } from "~/core/routerAbis";

/** The functions that wallets call most. */
const known: Abi = [...AGGREGATION_ROUTER_ABI, ...AGGREGATION_ROUTER_V2_ABI, ...abiERC20];

/** The function that a transaction called, and its arguments; undefined for a plain payment or an unknown function. */
export function readCall(input: string): { method: string; args: unknown } | undefined {
  try {
    const { functionName, args = [] } = decodeFunctionData({ abi: known, data: input as Hex });
    const isRevoked = functionName === "approve" && args[1] === 0n;
    return { method: isRevoked ? "revoke" : functionName, args };
  } catch {
    return undefined;
  }
}
