import { type Address, BaseError, ContractFunctionZeroDataError, type PublicClient, parseAbi, toHex } from "viem";

const abi = parseAbi(["function getL1Fee(bytes) view returns (uint256)"]);

/** The length of a payment before it is signed, in coins and in tokens. */
const LENGTH = { coin: 50, token: 120 };

/** Bytes that cannot be pressed together: a payment of this length costs no more. */
const sampleOf = (length: number) => toHex(Uint8Array.from({ length }, (_, place) => 1 + ((place * 151) % 255)));

/** What a rollup takes for keeping a payment on Ethereum, with a quarter more: the price there changes by the block. */
export async function readDataFee(client: PublicClient, contract: string, kind: keyof typeof LENGTH): Promise<bigint> {
  try {
    const args = [sampleOf(LENGTH[kind])] as const;
    const fee = await client.readContract({ address: contract as Address, abi, functionName: "getL1Fee", args });
    return (fee * 5n) / 4n;
  } catch (error) {
    // Where the contract does not exist, nothing is charged.
    if (error instanceof BaseError && error.walk((cause) => cause instanceof ContractFunctionZeroDataError)) return 0n;
    throw error;
  }
}
