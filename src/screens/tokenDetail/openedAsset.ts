import type { ChainRecord } from "~/chains/catalogue/types";
import type { CardAsset } from "~/features/balance/BalanceAccount";
import type { MarketTicker } from "~/store/contract/actions";

/** The coin or token whose screen is open, as the token list and the send screen hand it over. */
export interface OpenedAsset extends CardAsset {
  name?: string;
  price?: Pick<MarketTicker, "price">;
  chain?: Pick<ChainRecord, "chainId" | "name" | "protocol" | "type">;
}
