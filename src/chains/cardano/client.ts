import type { Network } from "~/chains/catalogue/types";
import { ShortCache } from "~/core/shortCache";
import { drawKey } from "~/core/texts";
import { Refusal } from "~/payments/refusal";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";
import { CARDANO_CONSTANTS } from "./constants";
import type { ProtocolParameters } from "./outputs";
import type { CardanoAssetAmount } from "./values";

/** An unspent output as the ledger's REST interface returns it. */
export interface Utxo {
  tx_hash: string;
  output_index: number;
  amount: CardanoAssetAmount[];
}

export interface AdaTransaction {
  hash: string;
  /** In lovelace. */
  fees: string;
  /** Seconds since 1970. */
  block_time: number;
}

interface Moved {
  address: string;
  amount: CardanoAssetAmount[];
}

const PAGE = 100;

/** The errors after which a transaction can never be accepted. */
const NAMED =
  /FeeTooSmall|ValueNotConserved|OutputTooSmall|OutputTooBig|OutsideValidityInterval|MaxTxSize|InvalidWitnesses|MissingVKeyWitnesses|WrongNetwork|InputSetEmpty|Deserialise|DecoderError/i;
/** The inputs are spent, perhaps by this very transaction. Then the sums do not match either. */
const SPENT = /BadInputs|inputs are spent/i;

/** Cardano's ledger over a REST interface. Every method throws when there is no answer. */
export class CardanoClient {
  private readonly headers: Record<string, string>;
  private readonly protocolParameters = new ShortCache<ProtocolParameters>(3_600_000);
  private readonly balances = new ShortCache<string>();
  private readonly cacheUtxos = new ShortCache<Utxo[]>(60_000);

  constructor(
    private readonly blockforstAPIUrl: string,
    apiKeys: string[],
    private readonly timeout?: number,
  ) {
    const blockfrostAPIKey = drawKey(apiKeys);
    this.headers = { project_id: blockfrostAPIKey };
  }

  /** Undefined when the ledger has no such entry. */
  private async find<Answer>(path: string, query?: Record<string, unknown>): Promise<Answer | undefined> {
    const { headers, timeout } = this;
    const { ok, status, data } = await apiClient.get(`${this.blockforstAPIUrl}${path}`, query, { headers, timeout });
    if (status === 404) return undefined;
    if (!ok || typeof data !== "object" || data === null) throw new Error(`Cardano does not answer: ${status}`);
    return data;
  }

  private async get<Answer>(path: string, query?: Record<string, unknown>): Promise<Answer> {
    const answer = await this.find<Answer>(path, query);
    if (!answer) throw new Error(`Cardano has no ${path}`);
    return answer;
  }

  /** In lovelace. */
  balanceOf = (address: string): Promise<string> => this.balances.get(address, () => this.readBalance(address));

  /** The unspent outputs of an address, cached for a minute. */
  utxosOf = (address: string): Promise<Utxo[]> => this.cacheUtxos.get(address, () => this.readUtxos(address));

  /** Empties the cache of balances. */
  forget = () => {
    this.balances.forget();
    this.cacheUtxos.forget();
  };

  /** An address that was never used holds nothing. */
  private async readBalance(address: string): Promise<string> {
    const account = await this.find<{ amount: CardanoAssetAmount[] }>(`/addresses/${address}`);
    if (!account) return "0";
    const held = account.amount.find(({ unit }) => unit === CARDANO_CONSTANTS.LOVELACE);
    if (!held) throw new Error("Cardano does not tell a balance");
    return held.quantity;
  }

  private async readUtxos(address: string): Promise<Utxo[]> {
    const all: Utxo[] = [];
    for (let page = 1; all.length === (page - 1) * PAGE; page++)
      all.push(...((await this.find<Utxo[]>(`/addresses/${address}/utxos`, { page, count: PAGE })) ?? []));
    return all;
  }

  /** The newest block. Its slot is the ledger's clock. */
  latestBlock = () => this.get<{ slot: number; height: number }>("/blocks/latest");

  fetchProtocolParameters = (): Promise<ProtocolParameters> =>
    this.protocolParameters.get("", async () => {
      const read = await this.get<Record<string, string | number>>("/epochs/latest/parameters");
      // Throws for a figure that is missing.
      const figure = (name: string) => BigInt(read[name] as string | number);
      return {
        minFeeA: figure("min_fee_a"),
        minFeeB: figure("min_fee_b"),
        coinsPerUtxoSize: figure("coins_per_utxo_size"),
        maxTxSize: Number(figure("max_tx_size")),
      };
    });

  /** Throws a `Refusal` when the ledger names a reason. Otherwise it may have the transaction, whatever it says. */
  async submitTx(signed: Uint8Array) {
    const headers = { ...this.headers, "Content-Type": "application/cbor" };
    const answer = await apiClient.post(`${this.blockforstAPIUrl}/tx/submit`, signed, { headers });
    const reason = answer.status === 400 ? JSON.stringify(answer.data) : "";
    if (NAMED.test(reason) && !SPENT.test(reason)) throw new Refusal(reason.slice(0, 300));
    if (!answer.ok) throw new Error(`Cardano does not take it: ${answer.status} ${reason.slice(0, 300)}`);
  }

  /** Undefined until it is in a block. */
  getAdaTransaction = (hash: string) => this.find<AdaTransaction>(`/txs/${hash}`);

  movesOf = (hash: string) => this.get<{ inputs: Moved[]; outputs: Moved[] }>(`/txs/${hash}/utxos`);

  /** An address's transactions, by their hashes and blocks. */
  transactionsOf = async (address: string, query: { count: number; page: number; order: "asc" | "desc" }) =>
    (await this.find<{ tx_hash: string; block_height: number }[]>(`/addresses/${address}/transactions`, query)) ?? [];
}

const { BLOCKFROST_API_KEY, BLOCKFROST_API_KEY_2, BLOCKFROST_API_KEY_3, BLOCKFROST_API_KEY_TESTNET } = buildConfig;

/** The ledgers of the app's networks. */
export const ledgers: Record<Network, CardanoClient> = {
  mainet: new CardanoClient(buildConfig.CARDANO_CHAIN, [
    BLOCKFROST_API_KEY,
    BLOCKFROST_API_KEY_2,
    BLOCKFROST_API_KEY_3,
  ]),
  testnet: new CardanoClient(buildConfig.CARDANO_CHAIN_TESTNET, [BLOCKFROST_API_KEY_TESTNET]),
};
