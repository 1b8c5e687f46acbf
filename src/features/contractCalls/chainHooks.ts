import { useCallback, useEffect, useState, useSyncExternalStore } from "react";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { CurrencyInfo } from "~/chains/catalogue/types";
import type { EvmProvider } from "~/chains/evm/nodes/provider";
import type { EvmSigner } from "~/chains/evm/sending/signer";
import type { IAppWallet } from "~/chains/evm/wallet";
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
