import { byChainId } from "./all";
import type { ChainRecord } from "./types";

const transactionPaths = byChainId(({ transactionPath }) => transactionPath);

/** The explorer's page of a transaction; "" when there is none. One of several networks names its own behind a "?". */
export function transactionPage(chain: Pick<ChainRecord, "chainId" | "explorerUrl"> | undefined, hash: string) {
  if (!chain?.explorerUrl || !hash) return "";
  const [site, network] = chain.explorerUrl.split("?");
  return `${site}${transactionPaths[chain.chainId] ?? "tx/"}${hash}${network ? `?${network}` : ""}`;
}
