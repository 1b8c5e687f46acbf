import { useCallback, useEffect, useState, useSyncExternalStore } from "react";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { CurrencyInfo } from "~/chains/catalogue/types";
import type { EvmProvider } from "~/chains/evm/nodes/provider";
import { readGasPrice } from "~/chains/evm/sending/gasPrice";
import type { EvmSigner } from "~/chains/evm/sending/signer";
import type { IAppWallet } from "~/chains/evm/wallet";
import { isChainId } from "~/core/chainIds";
import { VYNController } from "~/wallet/controller";

/** Follows what the EVM service holds: a node is replaced when it fails, a signer with every wallet. */
function useService<Held>(read: (service: IAppWallet) => Held): Held | undefined {
  const [service] = useState(VYNController.getWalletController);
  const subscribe = useCallback((listener: () => void) => service?.subscribe(listener) ?? (() => {}), [service]);
  const snapshot = () => service && read(service);
  return useSyncExternalStore(subscribe, snapshot, snapshot);
}

/** The node of a chain; none where the current network lacks the chain. */
export const useProvider = (chainId: number): EvmProvider | undefined =>
  useService((service) => service.providers[chainId]);

/** The connected wallet on a chain. */
export const useSigner = (chainId: number): EvmSigner | undefined =>
  useService((service) => service.walletWithProvider[chainId]);

export const useNativeToken = (chainId: number): CurrencyInfo | undefined => NATIVE_CURRENCY_BY_CHAIN_ID[chainId];

/** The chain's newest block, for as long as the screen is open. */
export function useBlockNumber(chainId: number): number | undefined {
  const provider = useProvider(chainId);
  const [newest, setNewest] = useState<{ chainId: number; block: number }>();

  useEffect(() => {
    let isOpen = true;
    let stop = () => {};
    // Unchecked, so that it goes on asking a node that is down at first.
    provider?.uncheckedClient().then(
      (client) => {
        if (!isOpen) return;
        const onBlockNumber = (block: bigint) => setNewest({ chainId, block: Number(block) });
        stop = client.watchBlockNumber({ onBlockNumber, emitOnBegin: true, poll: true, onError: () => {} });
      },
      () => {},
    );
    return () => {
      isOpen = false;
      stop();
    };
  }, [provider, chainId]);

  return newest?.chainId === chainId ? newest.block : undefined;
}

// Dormant: no screen uses these yet.

/** In wei, asked again with every block; "" until it is known. A failed read keeps the last price. */
export function useGasPrice(chainId: number): string {
  const provider = useProvider(chainId);
  const block = useBlockNumber(chainId);
  const [known, setKnown] = useState({ chainId, price: "" });

  // A new block is a reason to ask again.
  useEffect(() => {
    let isWanted = true;
    if (isChainId(chainId)) {
      const asking = provider && readGasPrice(provider);
      asking?.then(
        (price) => isWanted && setKnown({ chainId, price: String(price) }),
        () => {},
      );
    }
    return () => {
      isWanted = false;
    };
  }, [provider, chainId, block]);

  return known.chainId === chainId ? known.price : "";
}

/** What the given gas limits cost together, in wei; 0 until the price is known. */
export function useFee(chainId: number, gasLimits: readonly bigint[]): bigint {
  const price = BigInt(useGasPrice(chainId) || 0);
  return gasLimits.reduce((sum, limit) => sum + limit, 0n) * price;
}
