import { useEffect, useState } from "react";
import { formatBigNumber } from "~/core/amounts";
import { useGasPrice, useSigner } from "~/features/evm/hooks";
import { VYNController } from "~/wallet/controller";

interface Transferred {
  chainId: number;
  /** Empty for the chain's own coin. */
  id: string;
  balance: string;
}

/** What a transfer on an EVM chain costs, in the chain's coin, and at which price; no fee until the chain has said it. */
export function useTransferFee({ chainId, id, balance }: Transferred, isReady: boolean) {
  const address = useSigner(chainId)?.address;
  const gasPrice = useGasPrice(chainId);
  const [gas, setGas] = useState<bigint>();
  const [tries, setTries] = useState(0);

  useEffect(() => {
    if (!address || !isReady) return;
    let isWanted = true;
    let again: ReturnType<typeof setTimeout> | undefined;
    // Who will be paid, and how much, is open yet: a transfer to oneself takes about the same.
    const asking = id
      ? VYNController.getContractController()?.estimateGasTransaction(id, address, balance)
      : VYNController.getWalletController()?.estimateGasTrasaction(chainId, address, "0");
    asking?.then(
      (answer) => isWanted && setGas(answer),
      () => {
        if (isWanted) again = setTimeout(() => setTries(tries + 1), 3000);
      },
    );
    return () => {
      isWanted = false;
      clearTimeout(again);
    };
  }, [chainId, id, balance, address, isReady, tries]);

  const fee = gas === undefined || !gasPrice ? undefined : formatBigNumber(gas * BigInt(gasPrice));
  return { fee, gasPrice };
}
