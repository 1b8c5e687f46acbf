export interface AssetBalance {
  /** Decimal text in whole coins or tokens. */
  balance: string;
  symbol: string;
  chainId: number;
  /** The asset's price id. */
  id: string;
  isNative: boolean;
}

export interface WalletAssets {
  ids: string[];
  details: Record<string, AssetBalance>;
}

export interface BalanceV2State {
  /** By the wallet's EVM address. */
  assest: Record<string, WalletAssets>;
  price: Record<string, never>;
}

export const initialState: BalanceV2State = { assest: {}, price: {} };
