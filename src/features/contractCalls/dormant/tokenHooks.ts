// What the swap screen shows is read by `useHoldings.ts`.

import { useMemo } from "react";
import type { Hex } from "viem";
import { isNativeToken } from "~/chains/catalogue/lookups";
import type { EvmProvider } from "~/chains/evm/nodes/provider";
import type { EvmRequest } from "~/chains/evm/types";
import { abiERC20 } from "~/core/abis";
import { isChainId } from "~/core/chainIds";
import { useBlockNumber, useProvider, useSigner } from "../chainHooks";
import { useReading } from "../useReading";

/** What the wallet has of a chain's coin, in wei; 0 until the first answer. */
export function useBalance(chainId: number): bigint {
  const signer = useSigner(chainId);
  const block = useBlockNumber(chainId);
  const what = `${chainId} ${signer?.address}`;
  return useReading({ what, first: 0n, read: () => signer?.getBalance(), reason: block });
}

/** What the wallet has of a token, in base units; 0 until the first answer, and for the chain's coin. */
export function useTokenBalance(chainId: number, address = ""): bigint {
  const owner = useSigner(chainId)?.address;
  const contract = useTokenContract(chainId, address);
  const block = useBlockNumber(chainId);
  const read = () => (owner ? contract?.balanceOf(owner) : undefined);
  const what = `${chainId} ${owner} ${address}`;
  return useReading({ what, first: 0n, read, reason: `${block} ${contract === null}` });
}

/** An ERC-20 contract. What changes something there is a request for `callContract`. */
const tokenContract = (provider: EvmProvider, address: string) => {
  const contract = { address: address as Hex, abi: abiERC20 };
  return {
    address,
    balanceOf: async (owner: string) =>
      (await provider.client()).readContract({ ...contract, functionName: "balanceOf", args: [owner as Hex] }),
    allowance: async (owner: string, spender: string) =>
      (await provider.client()).readContract({
        ...contract,
        functionName: "allowance",
        args: [owner as Hex, spender as Hex],
      }),
    approve: (spender: string, amount: bigint): EvmRequest => ({
      to: address,
      call: { abi: abiERC20, functionName: "approve", args: [spender, amount] },
    }),
  };
};

/** Null for a chain's own coin, and while there is no node, or no wallet where one is wanted that signs. */
export function useTokenContract(chainId: number, address = "", withSigner = false) {
  const reader = useProvider(chainId);
  const signer = useSigner(chainId);
  const provider = withSigner ? signer?.provider : reader;
  return useMemo(
    () =>
      provider && isChainId(chainId) && !isNativeToken(address, chainId) ? tokenContract(provider, address) : null,
    [provider, chainId, address],
  );
}
