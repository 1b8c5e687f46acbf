import { toFiat } from "~/core/amounts";
import { isNonEVMChainId } from "~/core/chainIds";
import type { SentAsset } from "~/features/send/families/family";
import { assetEvent } from "~/features/tokens/assetEvent";

interface Payment {
  from: string;
  /** As it was entered: an address or a name. */
  to: string;
  amount: string;
  fee: string;
}

/** What usage analytics learn of a payment. */
export function paymentEvent(asset: SentAsset, { from, to, amount, fee }: Payment) {
  const named = (account: string) => (isNonEVMChainId(asset.chainId) ? account : account.toLowerCase());
  return {
    ...assetEvent(asset),
    from: named(from),
    to: named(to),
    amount,
    amountUsd: toFiat(amount, asset.price?.price),
    gasFee: fee,
  };
}
