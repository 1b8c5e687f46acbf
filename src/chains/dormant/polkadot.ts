/*
 * Reads balance, transfer fee and existential deposit of Polkadot through a Substrate client.
 * Until `connect` has resolved, balance and fee readings reject, while the deposit falls back to a
 * constant. Names and tokens get fixed empty answers, so that the class fits the interface shared
 * by the chains. Transaction updates are not fetched here: the caller hands them in, and the final
 * one is passed on as an outcome.
 */
import type { ChainProviderConfig } from "~/chains/catalogue/types";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { ChainIds } from "~/core/chainIds";
import { getNativeTokenDecimals, TokenValue } from "~/core/tokenValue";
import { DEFAULT_POLKADOT_EXISTENTIAL_DEPOSIT } from "../polkadot/wallet";
import { SubstrateClient } from "../substrate/client";
import { feeOfCall, readGround } from "../substrate/fees";
import { type ChainEvent, hasError } from "../substrate/hasError";
import { MissingNetworkProvider } from "./errors";
import type { ChainProvider, SendEstimateRequest } from "./types";

/** One message about a transaction on its way. */
interface StatusUpdate {
  txHash: string;
  isFinalized: boolean;
  events?: ChainEvent[];
  dispatchError?: unknown;
  internalError?: unknown;
}

interface Outcome {
  txHash: string;
  hasError: boolean;
}

/** Polkadot, for reading. */
export class PolkadotProvider implements ChainProvider<StatusUpdate, Outcome> {
  readonly nativeDecimals = getNativeTokenDecimals(ChainIds.POLKADOT);
  private client?: SubstrateClient;

  /** Resolves once the chain answers. */
  async connect({ rpcUrl }: ChainProviderConfig) {
    // Stays local until the chain has answered, so a failed connect leaves the former client, or
    // none, in place.
    const client = new SubstrateClient(() => rpcUrl);
    await client.genesisHash();
    this.client = client;
  }

  getApi = () => this.client;

  private get api(): SubstrateClient {
    if (!this.client) throw new MissingNetworkProvider();
    return this.client;
  }

  private native = (units: bigint) => TokenValue.from(units, this.nativeDecimals);

  // The chain has neither names nor tokens.
  resolveNameSerivce = async () => null;
  resolveAddressService = async () => null;
  getAssetInfo = async () => null;
  getBalanceContract = async () => TokenValue.from("0", 0);

  /**
   * Takes the `free` part of the holdings alone.
   */
  getBalanceAddress = async (address: string) => this.native((await this.api.holdingsOf(address)).free);

  hasError = hasError;

  /** Calls back only with the final one of a transaction's updates. */
  addListenerTransaction(
    { txHash, isFinalized, events = [], dispatchError, internalError }: StatusUpdate,
    heard: (outcome: Outcome) => unknown,
  ) {
    // Earlier updates are dropped, with any errors they carry. Missing events count as an empty
    // list.
    if (isFinalized) heard({ txHash, hasError: hasError(events, dispatchError, internalError) });
  }

  /** The receiver makes no difference to the fee. */
  async estimateSendTransaction({ from, value = "0" }: Pick<SendEstimateRequest, "from" | "value">) {
    const ground = await readGround(this.api, from);
    // The sender stands in as the receiver, so callers need not know one yet. The same `ground`
    // builds the call and prices it.
    const call = ground.runtime.transfer(from, toUnits(value, this.nativeDecimals));
    return this.native(await feeOfCall(this.api, from, ground, call));
  }

  /** In DOT. */
  async getExistentialDeposit(): Promise<string> {
    if (!this.client) return DEFAULT_POLKADOT_EXISTENTIAL_DEPOSIT;
    return formatBigNumber(await this.client.minimumBalance(), this.nativeDecimals);
  }
}
