import { useMemo, useState } from "react";
import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { isNativeToken } from "~/chains/catalogue/lookups";
import type { EvmRequest } from "~/chains/evm/types";
import { toUnits } from "~/core/amounts";
import { abiWrappedCoin } from "~/core/routerAbis";
import { callContract } from "~/features/contractCalls/callContract";
import { useReading } from "~/features/contractCalls/useReading";
import { VYNController } from "~/wallet/controller";
import { useSigner } from "../../contractCalls/chainHooks";
import { isSameToken, type SwapFormState, useSettled } from "./routerForm";

export enum WrapType {
  NOT_APPLICABLE,
  WRAP,
  UNWRAP,
}

/** The contract that makes a chain's coin a token. Null for a chain without one, and while no wallet is connected. */
export function useWNativeContract(chainId: number) {
  const signer = useSigner(chainId);
  const address = WRAPPED_NATIVE_BY_CHAIN_ID[chainId]?.address;
  return useMemo(() => {
    if (!signer || !address) return null;
    const call = (functionName: string, ...args: bigint[]) => ({ abi: abiWrappedCoin, functionName, args });
    return {
      address,
      deposit: (value: bigint): EvmRequest => ({ to: address, value, call: call("deposit") }),
      withdraw: (amount: bigint): EvmRequest => ({ to: address, call: call("withdraw", amount) }),
    };
  }, [signer, address]);
}

type Contract = ReturnType<typeof useWNativeContract>;

function wrapTypeOf(chainId: number, contract: Contract, { from, to }: SwapFormState): WrapType {
  if (!contract || !from || !to || isSameToken(from, to)) return WrapType.NOT_APPLICABLE;
  if (isNativeToken(from.address, chainId) && isSameToken(to, contract)) return WrapType.WRAP;
  if (isNativeToken(to.address, chainId) && isSameToken(from, contract)) return WrapType.UNWRAP;
  return WrapType.NOT_APPLICABLE;
}

/** Wraps and unwraps a chain's coin. `callback` gives the hash once it is in a block, or "". */
export function useWrapUnwrapNative(chainId: number, form: SwapFormState) {
  const inAmount = useSettled(form.inAmount, 300);
  const from = useSettled(form.from, 200);
  const to = useSettled(form.to, 200);
  const signer = useSigner(chainId);
  const contract = useWNativeContract(chainId);
  const [loading, setLoading] = useState(false);
  const wrapType = wrapTypeOf(chainId, contract, { from, to });

  /** Undefined when there is nothing to do. Throws for more decimals than the coin has. */
  const request = () => {
    if (!contract || !inAmount || inAmount === "0" || wrapType === WrapType.NOT_APPLICABLE) return undefined;
    const units = toUnits(inAmount, from?.decimals);
    return wrapType === WrapType.WRAP ? contract.deposit(units) : contract.withdraw(units);
  };
  const estimate = async () => {
    const asked = request();
    return asked && signer ? signer.estimateGas(asked) : 0n;
  };
  const what = `${chainId} ${wrapType} ${inAmount}`;
  const estimatedGas = useReading({ what, first: 0n, read: estimate, reason: contract });

  const callback = async (): Promise<string> => {
    const service = VYNController.getWalletController();
    setLoading(true);
    try {
      const asked = request();
      if (!service || !signer || !asked) return "";
      return await callContract(service, chainId, asked, { from: signer.address, shownFee: undefined });
    } catch {
      return "";
    } finally {
      setLoading(false);
    }
  };
  return { wrapType, callback, estimatedGas, loading };
}
