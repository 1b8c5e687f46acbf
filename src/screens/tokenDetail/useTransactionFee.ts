import { useEffect, useState } from "react";
import { NonEVMChainId } from "~/core/chainIds";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { serviceOf } from "~/wallet/controller";

/** The fee of a transaction, in the chain's coin; undefined on the VYN chain, whose history lacks it. */
export function useTransactionFee(
  { chainId, fee, hashes, status, contractInfo }: TrackedTransaction,
  coin: string,
): string | undefined {
  const [hash = ""] = hashes;
  // The histories of tokens leave it out on some chains, whose nodes are asked then.
  const isMissing = Boolean(contractInfo) && status !== "pending" && (!fee || fee === "0");
  const [found, setFound] = useState<string>();

  useEffect(() => {
    if (!isMissing) return;
    let isOpen = true;
    const asking = serviceOf(chainId)?.findFee?.(hash);
    asking?.then((answer) => isOpen && setFound(answer));
    return () => {
      isOpen = false;
    };
  }, [isMissing, chainId, hash]);

  if (chainId === NonEVMChainId.VYC) return undefined;
  const isAsked = isMissing && serviceOf(chainId)?.findFee !== undefined;
  const known = isAsked ? found : fee;
  // What is on its way costs what the chain will say.
  return known === undefined || status === "pending" ? "–" : `${known} ${coin}`;
}
