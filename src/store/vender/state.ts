/** An entry of the vendor's currency list, kept whole. */
type VenderCurrency = Record<string, unknown> & { code: string; type: string };

export interface VenderInfo {
  id: string;
  fiat: VenderCurrency[];
  crypto: VenderCurrency[];
}

export interface VenderState {
  /** The vendor that the app buys from. */
  default: string;
  info: Record<string, VenderInfo>;
}

export const initialState: VenderState = { default: "moonpay", info: {} };
