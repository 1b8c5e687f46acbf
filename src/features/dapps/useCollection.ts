import { useEffect, useState } from "react";
import { loadTools } from "~/chains/evm/loadTools";
import { otherClients } from "~/chains/evm/nodes/chooseNode";
import { VYNController } from "~/wallet/controller";

/** After this long without an answer, a contract counts as a token until a node says otherwise. */
const TIMEOUT_MS = 1500;

const keyOf = (chainId: number, contract?: string) => `${chainId} ${contract}`;

/** The last answers of `askEverybody`. */
const answers = new Map<string, boolean>();

/** True as soon as one node reports a collection: another one that denies it may lie. */
export async function askEverybody(chainId: number, contract: string, tell = (_is: boolean) => {}) {
  const provider = VYNController.getWalletController()?.providers[chainId];
  const [own, others, { isCollection }] = [provider?.client(), otherClients(provider), await loadTools()];
  const said: boolean[] = [];
  const ask = async (client: Parameters<typeof isCollection>[0]) => {
    const is = await isCollection(client, contract);
    said.push(is);
    if (is) tell(true);
  };
  const askOthers = async () => Promise.allSettled((await others).map(ask));
  await Promise.allSettled([own?.then(ask), askOthers()]);
  const is = said.includes(true);
  // Silence is no answer.
  if (said.length) answers.set(keyOf(chainId, contract), is);
  tell(is);
}

/** Whether a contract is a collection of NFTs; undefined until that is known, or without a contract. */
export function useCollection(chainId: number, contract: string | undefined): boolean | undefined {
  const [known, setKnown] = useState<{ id: string; is: boolean }>();
  const id = keyOf(chainId, contract);
  const answer = answers.get(id);
  useEffect(() => {
    if (!contract || answer !== undefined) return;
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
  }, [chainId, contract, id, answer]);
  return answer ?? (known?.id === id ? known.is : undefined);
}

/** What collections have called themselves. */
const names = new Map<string, string>();

/** Asks a collection's contract for its name. Undefined when no node answers. */
export async function askCollectionName(chainId: number, contract: string): Promise<string | undefined> {
  const said = await VYNController.getNFTEvmController()?.nameCollection(chainId, contract);
  if (said) names.set(keyOf(chainId, contract), said.name);
  return said?.name;
}

/** What a collection's contract calls it; undefined until that is known, or without a contract. */
export function useCollectionName(chainId: number, contract: string | undefined): string | undefined {
  const [, setSaid] = useState<string>();
  const name = names.get(keyOf(chainId, contract));
  const isWanted = contract !== undefined && name === undefined;
  useEffect(() => {
    if (isWanted) askCollectionName(chainId, contract).then(setSaid);
  }, [chainId, contract, isWanted]);
  return name;
}
