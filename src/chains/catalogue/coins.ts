import { buildConfig } from "~/platform/config";
import { byChainId } from "./all";
import type { CurrencyInfo } from "./types";

/** Each chain's own coin. Its address is a short name ("eth") that stands where a token has its contract. */
export const NATIVE_CURRENCY_BY_CHAIN_ID = byChainId<CurrencyInfo>(({ id, coin }) => coin && { ...coin, chainId: id });

/** The token that stands for a chain's coin in swaps. */
export const WRAPPED_NATIVE_BY_CHAIN_ID = byChainId<CurrencyInfo>(
  ({ id, wrappedCoin }) => wrappedCoin && { ...wrappedCoin, chainId: id },
);

/** The maker's token, where this build knows its contract. */
export const VYN_TOKEN_BY_CHAIN_ID = byChainId<CurrencyInfo>(({ id, makersToken }) =>
  makersToken
    ? {
        name: "VYN Network",
        symbol: "VYN",
        address: makersToken,
        chainId: id,
        decimals: 18,
        logoURI: buildConfig.VYN_TOKEN_LOGO_URL,
      }
    : undefined,
);
