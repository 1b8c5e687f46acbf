import { useEffect, useState } from "react";
import { otherClients } from "~/chains/evm/chooseEndpoint";
import { loadTools } from "~/chains/evm/loadTools";
import { VYNController } from "~/wallet/controller";

/** After this long without an answer, a contract counts as a token until an endpoint says otherwise. */
const TIMEOUT_MS = 1500;

/** True as soon as one endpoint reports a collection: another one that denies it may lie. */
async function askEverybody(chainId: number, contract: string, tell: (is: boolean) => void) {
  const provider = VYNController.getWalletController()?.providers[chainId];
  const [own, others, { isCollection }] = [provider?.client(), otherClients(chainId, provider?.url), await loadTools()];
  const ask = async (client: Parameters<typeof isCollection>[0]) => {
    if (await isCollection(client, contract)) tell(true);
  };
  const askOthers = async () => Promise.allSettled((await others).map(ask));
  await Promise.allSettled([own?.then(ask), askOthers()]);
  tell(false);
}

/** Whether a contract is a collection of NFTs; undefined until that is known, or without a contract. */
export function useCollection(chainId: number, contract: string | undefined): boolean | undefined {
  const [known, setKnown] = useState<{ id: string; is: boolean }>();
  const id = `${chainId} ${contract}`;
  useEffect(() => {
    if (!contract) return;
    let isWanted = true;
    const tell = (is: boolean) => {
      if (isWanted) setKnown((last) => ({ id, is: is || (last?.id === id && last.is) }));
    };
    const timer = setTimeout(tell, TIMEOUT_MS, false);
    askEverybody(chainId, contract, tell).catch(() => tell(false));
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [chainId, contract, id]);
  return known?.id === id ? known.is : undefined;
}
