import { byChainId } from "./all";
import type { ChainRecord } from "./types";

const transactionPaths = byChainId(({ transactionPath }) => transactionPath);

/** The explorer's page of a transaction; "" when there is none. */
export const transactionPage = (chain: Pick<ChainRecord, "chainId" | "explorerUrl"> | undefined, hash: string) =>
  chain?.explorerUrl && hash ? `${chain.explorerUrl}${transactionPaths[chain.chainId] ?? "tx/"}${hash}` : "";
