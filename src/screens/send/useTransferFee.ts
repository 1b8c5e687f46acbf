import { useEffect, useState } from "react";
import { formatBigNumber } from "~/core/amounts";
import { useGasPrice, useSigner } from "~/features/evm/hooks";
import { VYNController } from "~/wallet/controller";

interface Transferred {
  chainId: number;
  /** Empty for the chain's own coin. */
  id: string;
}

/** The exact price of one transfer: what the confirm sheet shows, and the most that is signed. */
export interface Quote {
  fee: string;
  gas: bigint;
  gasPrice: string;
}

export interface QuotedTransfer extends Transferred {
  decimals: number;
  to: string;
  amount: string;
}

/** Asks the chain what this very transfer takes. Throws when it would not carry it out, or does not answer. */
export async function quoteTransfer({ chainId, id, to, amount, decimals }: QuotedTransfer): Promise<Quote> {
  const [wallet, tokens] = [VYNController.getWalletController(), VYNController.getContractController()];
  const [gas, price] = await Promise.all([
    id ? tokens?.estimateGasTransaction(id, to, amount, decimals) : wallet?.estimateGasTrasaction(chainId, to, amount),
    wallet?.getFeeChain(chainId),
  ]);
  if (gas === undefined || price === undefined) throw new Error("The fee is not known");
  return { fee: formatBigNumber(gas * price), gas, gasPrice: String(price) };
}

/**
 * What a transfer on an EVM chain costs about, in the chain's coin: while the form is filled in nobody knows the receiver
 * yet. Nothing until the chain has said it.
 */
export function useTransferFee({ chainId, id, balance }: Transferred & { balance: string }, isReady: boolean) {
  const address = useSigner(chainId)?.address;
  const gasPrice = useGasPrice(chainId);
  const [gas, setGas] = useState<bigint>();
  const [tries, setTries] = useState(0);

  useEffect(() => {
    if (!address || !isReady) return;
    let isWanted = true;
    let again: ReturnType<typeof setTimeout> | undefined;
    // A transfer to oneself takes about the same. Some tokens refuse it, and can be sent to others all the same.
    const asking = id
      ? VYNController.getContractController()?.estimateGasTransaction(id, address, balance)
      : VYNController.getWalletController()?.estimateGasTrasaction(chainId, address, "0");
    asking?.then(
      (answer) => isWanted && setGas(answer),
      () => {
        if (isWanted) again = setTimeout(() => setTries(tries + 1), 3000 * (tries + 1));
      },
    );
    return () => {
      isWanted = false;
      clearTimeout(again);
    };
  }, [chainId, id, balance, address, isReady, tries]);

  const fee = gas === undefined || !gasPrice ? undefined : formatBigNumber(gas * BigInt(gasPrice));
  return fee;
}
