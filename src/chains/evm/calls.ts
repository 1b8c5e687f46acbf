import { type Abi, decodeFunctionData, type Hex, parseAbi } from "viem";
import { abiERC20 } from "~/core/abis";

const SWAP = "(address,address,address[],uint256[],address,uint256,uint256,uint256,bytes)";

/** What wallets call most. Of the two routers the second one takes a further argument. */
const known: Abi = [
  ...parseAbi([
    `function swap(address, ${SWAP}, bytes)`,
    `function swapSimpleMode(address, ${SWAP}, bytes)`,
    `function swap(address, ${SWAP}, bytes, bytes)`,
    `function swapSimpleMode(address, ${SWAP}, bytes, bytes)`,
    "function WETH()",
    "function owner()",
    "function renounceOwnership()",
    "function rescueFunds(address, uint256)",
    "function transferOwnership(address)",
  ]),
  ...abiERC20,
];

/** Which function a transaction called, and with what; nothing for a plain payment or an unknown function. */
export function readCall(input: string): { method: string; args: unknown } | undefined {
  try {
    const { functionName, args = [] } = decodeFunctionData({ abi: known, data: input as Hex });
    const isRevoked = functionName === "approve" && args[1] === 0n;
    return { method: isRevoked ? "revoke" : functionName, args };
  } catch {
    return undefined;
  }
}
