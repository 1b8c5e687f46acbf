import type { ChainProviderConfig } from "~/chains/catalogue/types";
import type { TokenValue } from "~/core/tokenValue";

export interface AssetInfo {
  address: string;
  name: string;
  symbol: string;
  decimal: number | string;
  chainId: number;
}

/** Each family reads the fields that it needs. Amounts are decimal texts in whole coins or tokens; on Sui in base units. */
export interface SendEstimateRequest {
  from: string;
  to: string;
  value?: string;
  data?: string;
  gasPrice?: bigint;
  maxFeePerGas?: bigint;
  /** On Sui: everything. */
  max?: boolean;
}

/** A look-up that replaces the family's own. */
export type LookUp<Found = string | null> = (asked: string) => Promise<Found>;

/** What can be read of a chain, whatever its family. It holds no keys, and nothing is signed or sent. */
export interface ChainProvider<Watched, Outcome> {
  connect(config: ChainProviderConfig): unknown;
  resolveNameSerivce(name: string, lookUp?: LookUp): Promise<string | null>;
  resolveAddressService(address: string, lookUp?: LookUp): Promise<string | null>;
  /**
   * The balance in the chain's coin. Throws when it cannot be read, like all functions here that read money: unknown
   * must not count as 0.
   */
  getBalanceAddress(address: string): Promise<TokenValue>;
  getBalanceContract(owner: string, token: string): Promise<TokenValue>;
  /** `heard` is called once the chain has decided, unless that takes too long. */
  addListenerTransaction(watched: Watched, heard: (outcome: Outcome) => unknown, options?: object): unknown;
  getAssetInfo(token: string, lookUp?: LookUp<AssetInfo | undefined>): Promise<object | null | undefined>;
  /** The fee, in the chain's coin. */
  estimateSendTransaction(request: SendEstimateRequest): Promise<TokenValue>;
}
