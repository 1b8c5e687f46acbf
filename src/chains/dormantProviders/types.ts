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

/** A look-up that takes the place of the family's own. */
export type LookUp<Found = string | null> = (asked: string) => Promise<Found>;

/** What can be read of a chain, whatever its family. It holds no keys, and nothing is signed or sent. */
export interface ChainProvider<Watched, Outcome> {
  connect(config: ChainProviderConfig): unknown;
  resolveNameSerivce(name: string, lookUp?: LookUp): Promise<string | null>;
  resolveAddressService(address: string, lookUp?: LookUp): Promise<string | null>;
  /** The chain's coin. Throws when nobody can tell, like all that reads money here: unknown is not nothing. */
  getBalanceAddress(address: string): Promise<TokenValue>;
  getBalanceContract(owner: string, token: string): Promise<TokenValue>;
  /** `heard` is called once the chain has decided, if it does so in time. */
  addListenerTransaction(watched: Watched, heard: (outcome: Outcome) => unknown, options?: object): unknown;
  getAssetInfo(token: string, lookUp?: LookUp<AssetInfo | undefined>): Promise<object | null | undefined>;
  /** The fee, in the chain's coin. */
  estimateSendTransaction(request: SendEstimateRequest): Promise<TokenValue>;
}
