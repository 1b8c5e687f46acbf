import { useEffect, useState } from "react";
import { useSelector } from "react-redux";
import type { RootState } from "~/store/types";
import { VYNController } from "~/wallet/controller";

/** Registers every known token with the token service, which is a new one for each connected wallet. Tells when it is done. */
export function usePreparedContracts(isConnected: boolean): boolean {
  const defaults = useSelector((state: RootState) => state.contract.smartContract);
  const added = useSelector((state: RootState) => state.contract.newSmartContract);
  const [isPrepared, setIsPrepared] = useState(false);

  useEffect(() => {
    const service = isConnected ? VYNController.getContractController() : undefined;
    for (const token of Object.values({ ...defaults, ...added })) service?.initContract(token, token);
    setIsPrepared(Boolean(service));
  }, [isConnected, defaults, added]);

  return isPrepared;
}
