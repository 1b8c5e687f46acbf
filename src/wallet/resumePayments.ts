import { serviceOf } from "./controller";

/** Pending payments of one coin or token: the key of its history, and their ids. */
export interface PendingList {
  key: string;
  ids: string[];
}

/** Goes on with these payments of a wallet, as far as nobody follows them yet. */
export async function resumePayments(wallet: string, { key, ids }: PendingList): Promise<void> {
  const [chainId, tokenAddress] = key.split("_");
  const scope = { wallet, chainId: Number(chainId), tokenAddress };
  const service = serviceOf(scope.chainId);
  // Side by side: one node that hangs must not keep the others waiting.
  await Promise.all(ids.map((id) => service?.resumePayment(scope, id)));
}
