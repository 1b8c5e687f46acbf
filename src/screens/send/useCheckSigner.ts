import { useCallback, useEffect, useState } from "react";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { isNonEVMChainId } from "~/core/chainIds";
import { VYNController } from "~/wallet/controller";

type Signer = { chainId: number; contract?: Pick<SmartContractRecord, "id" | "address"> };

/**
 * Makes sure that an EVM chain answers, once for each opening, and turns to another node when it does not. The other
 * families' services see to their own. `checked`: the check has begun. `signerReady` turns false when the node does not
 * answer.
 */
export function useCheckSigner({ chainId, contract }: Signer) {
  const [signerReady, setSignerReady] = useState(true);
  const [checked, setChecked] = useState(isNonEVMChainId(chainId));
  const [loadingConnect, setLoadingConnect] = useState(false);
  const { id, address } = contract ?? {};

  const reconnect = useCallback(async () => {
    const service = VYNController.getWalletController();
    if (!service) return;
    setLoadingConnect(true);
    // Some chains have no other node, and the one that was down may be back.
    const isConnected = (await service.connectToNewRpc(chainId)) || (await service.checkSignerWorking(chainId));
    // A payment in a token needs that. Doing it twice does no harm.
    if (id && address) VYNController.getContractController()?.initContract({ id, address }, { chainId });
    setSignerReady(isConnected);
    setLoadingConnect(false);
  }, [chainId, id, address]);

  const checkSigner = useCallback(async () => {
    const isWorking = (await VYNController.getWalletController()?.checkSignerWorking(chainId)) ?? true;
    setSignerReady(isWorking);
    if (!isWorking) await reconnect();
  }, [chainId, reconnect]);

  useEffect(() => {
    if (checked) return;
    setChecked(true);
    checkSigner();
  }, [checked, checkSigner]);

  return { signerReady, checked, loadingConnect, reconnect, checkSigner };
}
