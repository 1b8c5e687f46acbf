/*
 * Reads Sui balances, names, coin facts and payment fees over JSON-RPC, and can ask a faucet for
 * test coins. A small client posts the questions, follows pages by their cursor and turns a reply
 * without a result into an error. Both fee estimates share one method: it lists the sender's coin
 * objects, has the node build a payment from them and simulates it, with nothing signed or
 * submitted. `connect` must come before any question to the node.
 */
import type { ChainProviderConfig } from "~/chains/catalogue/types";
import { pollUntil } from "~/core/async";
import { ChainIds } from "~/core/chainIds";
import { getNativeTokenDecimals, TokenValue } from "~/core/tokenValue";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";
import { MissingNetworkProvider } from "./errors";
import type { ChainProvider, LookUp, SendEstimateRequest } from "./types";

interface Coin {
  coinObjectId: string;
  balance: string;
}

interface Page<Item> {
  data: Item[];
  nextCursor?: string | null;
  hasNextPage: boolean;
}

interface CoinMetadata {
  decimals: number;
  name: string;
  symbol: string;
  description: string;
  iconUrl?: string | null;
  id?: string | null;
}

interface DryRun {
  effects: {
    status: { status: "success" | "failure" };
    gasUsed: { computationCost?: string; storageCost?: string; storageRebate?: string };
  };
}

/**
 * `price` compares coin types with this exact text, so the same type in another spelling would be
 * handled as a token.
 */
export const SUI = "0x2::sui::SUI";
const LISTENING = { pause: 2000, timeout: 120_000 };
/** In base units: more than any payment costs. Only the used part is charged. */
const BUDGET = "50000000";
/** A payment spends no more coin objects at once. */
const MOST_COINS = 250;

/** JSON-RPC with a Sui node. */
class SuiClient {
  /**
   * Counts up with each request, so that no two requests of a client share an id.
   */
  private last = 0;

  constructor(private readonly url: string) {}

  ask = async <Answer>(method: string, ...params: unknown[]): Promise<Answer> => {
    const { data } = await apiClient.post(this.url, { jsonrpc: "2.0", id: ++this.last, method, params });
    // Checks for undefined only, because null is a proper answer, such as for a coin without
    // metadata, and has to reach the caller.
    if (data?.result === undefined) throw new Error(data?.error?.message ?? "Sui does not answer");
    return data.result;
  };

  /** The items of all pages. */
  async askAll<Item>(method: string, ...params: unknown[]): Promise<Item[]> {
    const all: Item[] = [];
    // The null cursor asks for the first page. The loop has no condition of its own and ends by
    // the `return` inside.
    for (let cursor: string | null | undefined = null; ; ) {
      // The cursor goes last, so the given parameters must be exactly those that the method takes
      // before it.
      const page: Page<Item> = await this.ask(method, ...params, cursor);
      all.push(...page.data);
      // A cursor that comes back unchanged also ends the loop, which would otherwise ask for the
      // same page for ever.
      if (!page.hasNextPage || !page.nextCursor || page.nextCursor === cursor) return all;
      cursor = page.nextCursor;
    }
  }
}

/** Sui, for reading. */
export class SuiProvider implements ChainProvider<string, object> {
  readonly nativeDecimals = getNativeTokenDecimals(ChainIds.SUI);
  chainId = 0;
  private suiClient?: SuiClient;

  connect({ chainId, rpcUrl }: ChainProviderConfig) {
    this.chainId = chainId;
    this.suiClient = new SuiClient(rpcUrl);
  }

  getClient = () => this.suiClient;

  private get client(): SuiClient {
    if (!this.suiClient) throw new MissingNetworkProvider();
    return this.suiClient;
  }

  private native = (units: bigint | string) => TokenValue.from(units, this.nativeDecimals);

  resolveNameSerivce = (name: string, lookUp?: LookUp): Promise<string | null> =>
    lookUp ? lookUp(name) : this.client.ask("suix_resolveNameServiceAddress", name);

  resolveAddressService = async (address: string, lookUp?: LookUp): Promise<string | null> =>
    lookUp ? lookUp(address) : (await this.client.askAll<string>("suix_resolveNameServiceNames", address)).join(",");

  /**
   * The total stays a string on its way into `TokenValue`, so large balances lose no digits as a
   * JavaScript number.
   */
  private balanceOf = async (owner: string, coin: string) =>
    (await this.client.ask<{ totalBalance: string }>("suix_getBalance", owner, coin)).totalBalance;

  getBalanceAddress = async (owner: string) => this.native(await this.balanceOf(owner, SUI));

  /**
   * Given decimals save the request for metadata, and `??` accepts a given 0.
   */
  getBalanceContract = async (owner: string, coin: string, decimals?: number) =>
    TokenValue.from(await this.balanceOf(owner, coin), decimals ?? (await this.getAssetInfo(coin)).decimals);

  async getAssetInfo(coin: string): Promise<CoinMetadata> {
    const found = await this.client.ask<CoinMetadata | null>("suix_getCoinMetadata", coin);
    // Thrown instead of returning null, so `getBalanceContract` does not scale a balance with
    // unknown decimals.
    if (!found) throw new Error("No such coin");
    return found;
  }

  async addListenerTransaction(digest: string, heard: (transaction: object) => unknown) {
    // `showEffects` brings the status along. It is not looked at here, so `heard` also gets
    // transactions that failed and must check for itself.
    const find = () => this.client.ask<object>("sui_getTransactionBlock", digest, { showEffects: true });
    const found = await pollUntil(find, LISTENING);
    // Rejects when nothing was found in time, whereas the Solana provider stays silent.
    if (!found) throw new Error("Unexpected error while waiting for transaction block.");
    heard(found);
  }

  /** Lets the node build a payment and simulate it. */
  private async price(coin: string, { from, to, value = "0", max }: SendEstimateRequest): Promise<TokenValue> {
    const coins = (await this.client.askAll<Coin>("suix_getCoins", from, coin)).map(({ coinObjectId }) => coinObjectId);
    // Keeps the payment within the limit: of 300 coin objects, the first 250 are used.
    const spent = coins.slice(0, MOST_COINS);
    type Prepared = { txBytes: string };
    // The null lets the node choose a coin object for the gas, since the token's own objects
    // cannot pay it. The two SUI methods take gas from the spent objects themselves, and
    // `unsafe_payAllSui` needs no amount because it sends all that is left.
    const { txBytes } =
      coin !== SUI
        ? await this.client.ask<Prepared>("unsafe_pay", from, spent, [to], [value], null, BUDGET)
        : max
          ? await this.client.ask<Prepared>("unsafe_payAllSui", from, spent, to, BUDGET)
          : await this.client.ask<Prepared>("unsafe_paySui", from, spent, [to], [value], BUDGET);
    const { effects } = await this.client.ask<DryRun>("sui_dryRunTransactionBlock", txBytes);
    // A failed simulation reports used gas too, so without this check an impossible payment would
    // still get a price.
    if (effects.status.status === "failure") throw new Error("The payment would fail");
    // Missing parts count as 0; `BigInt` takes that number and the node's strings alike.
    const { computationCost = 0, storageCost = 0, storageRebate = 0 } = effects.gasUsed;
    // The rebate is for storage that the payment frees, as when it merges coin objects. If it
    // exceeds both costs, the result is negative.
    return this.native(BigInt(computationCost) + BigInt(storageCost) - BigInt(storageRebate));
  }

  estimateSendTransaction = (request: SendEstimateRequest) => this.price(SUI, request);

  /**
   * The contract address serves as the coin type. The fee still comes out in SUI, whatever coin is
   * paid.
   */
  estimateSendContractTransaction = ({
    contractAddress,
    ...request
  }: SendEstimateRequest & { contractAddress: string }) => this.price(contractAddress, request);

  /** Test coins. */
  async faucet(recipient: string) {
    const { ok } = await apiClient.post(buildConfig.SUI_FAUCET, { FixedAmountRequest: { recipient } });
    if (!ok) throw new Error("The faucet gives nothing");
  }
}
