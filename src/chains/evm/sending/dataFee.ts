import {
  type Address,
  BaseError,
  ContractFunctionZeroDataError,
  concat,
  type Hex,
  type PublicClient,
  parseAbi,
  toHex,
} from "viem";

const abi = parseAbi(["function getL1Fee(bytes) view returns (uint256)"]);

/** Stands for the bytes that a signature adds to a transaction. All differ, since a signature cannot be compressed. */
const SIGNATURE = toHex(Uint8Array.from({ length: 68 }, (_, place) => 1 + ((place * 151) % 255)));

/** What a rollup charges for storing a transaction on Ethereum, plus a quarter: that price changes with every block. */
export async function readDataFee(client: PublicClient, contract: string, unsigned: Hex): Promise<bigint> {
  try {
    const args = [concat([unsigned, SIGNATURE])] as const;
    const fee = await client.readContract({ address: contract as Address, abi, functionName: "getL1Fee", args });
    return (fee * 5n) / 4n;
  } catch (error) {
    // Where the contract does not exist, nothing is charged.
    if (error instanceof BaseError && error.walk((cause) => cause instanceof ContractFunctionZeroDataError)) return 0n;
    throw error;
  }
}
