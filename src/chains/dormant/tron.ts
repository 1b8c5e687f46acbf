import type { ChainProviderConfig } from "~/chains/catalogue/types";
import { toUnits } from "~/core/amounts";
import { pollUntil } from "~/core/async";
import { ChainIds } from "~/core/chainIds";
import { getNativeTokenDecimals, TokenValue } from "~/core/tokenValue";
import { TronClient } from "../tron/client";
import { priceOfTransfer } from "../tron/fees";
import { describeToken } from "../tron/tokens";
import { MissingNetworkProvider } from "./errors";
import type { ChainProvider, SendEstimateRequest } from "./types";

const LISTENING = { pause: 3000, timeout: 120_000 };

interface Outcome {
  id: string;
  /** "SUCCESS", or the chain's name for the failure. */
  result: string;
}

/** Tron, for reading. */
export class TronProvider implements ChainProvider<string, Outcome> {
  readonly nativeDecimals = getNativeTokenDecimals(ChainIds.TRON);
  private known?: TronClient;

  connect({ rpcUrl, apiKeys }: ChainProviderConfig) {
    this.known = new TronClient(rpcUrl, apiKeys);
  }

  private get client(): TronClient {
    if (!this.known) throw new MissingNetworkProvider();
    return this.known;
  }

  // The chain has no names.
  resolveNameSerivce = async () => null;
  resolveAddressService = async () => null;

  getBalanceAddress = async (address: string) =>
    TokenValue.from((await this.client.accountOf(address))?.balance ?? 0, this.nativeDecimals);

  async getBalanceContract(owner: string, contract: string): Promise<TokenValue> {
    const [units, decimals] = await Promise.all([
      this.client.tokenBalanceOf(contract, owner),
      this.client.decimalsOf(contract),
    ]);
    return TokenValue.from(units, decimals);
  }

  async addListenerTransaction(id: string, heard: (outcome: Outcome) => unknown) {
    const result = await pollUntil(() => this.client.findResult(id), LISTENING);
    if (result) heard({ id, result });
  }

  getAssetInfo = (contract: string) => describeToken(this.client, contract, true);

  async estimateSendTransaction({ from, to, value = "0" }: SendEstimateRequest): Promise<TokenValue> {
    const building = this.client.buildTransfer(from, to, toUnits(value, this.nativeDecimals));
    const fee = await priceOfTransfer(this.client, from, to, building);
    return TokenValue.from(toUnits(fee, this.nativeDecimals), this.nativeDecimals);
  }
}
