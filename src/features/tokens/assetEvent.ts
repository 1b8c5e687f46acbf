import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { isNonEVMChainId } from "~/core/chainIds";

interface Asset {
  chainId: number;
  symbol?: string;
  /** Empty for a chain's own coin, which the reports know by a short name. */
  address?: string;
}

/** The fields of a coin or token in usage analytics. */
export const assetEvent = ({ chainId, symbol = "", address }: Asset) => ({
  chainId,
  // On other than EVM chains letter case is part of an address.
  asset:
    (isNonEVMChainId(chainId) ? address : address?.toLowerCase()) ||
    (NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.address ?? ""),
  assetSymbol: symbol.toUpperCase(),
});
