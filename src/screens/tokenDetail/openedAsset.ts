import type { ChainRecord } from "~/chains/catalogue/types";
import type { MarketTicker } from "~/store/contract/actions";
import type { CardAsset } from "../wallets/BalanceAccount";

/** The coin or token whose screen is open, as the token list and the send screen hand it over. */
export interface OpenedAsset extends CardAsset {
  name?: string;
  price?: Pick<MarketTicker, "price">;
  chain?: Pick<ChainRecord, "chainId" | "name" | "protocol" | "type">;
}
