import { hex } from "@scure/base";
import { ShortCache } from "~/core/shortCache";
import { Refusal } from "~/payments/refusal";
import { accountKey, type Holdings, readHoldings, readNumber } from "./holdings";
import type { RpcMethod } from "./methods";
import { NodeError, SubstrateNode } from "./node";
import type { Runtime, RuntimeVersion } from "./runtime";

/** A block's height and hash. */
export interface BlockName {
  height: number;
  hash: string;
}

interface BlockHeader {
  number: string;
  parentHash: string;
}

/** The longest time that a timer accepts. */
const FOR_GOOD = 2 ** 31 - 1;

/**
 * The errors after which a transaction can never be accepted. A used nonce is none: the transaction itself may have used it.
 */
const NAMED = /bad signature|Inability to pay|ancient birth|Invalid signing address|not expected/i;

/** Chains may have several coins; the first one is their own. */
const firstOf = <Value>(value: Value | Value[]) => [value].flat()[0] as Value;

/**
 * Reads a Substrate chain and sends transactions. Connects with the first question. The runtime's metadata, half a
 * megabyte, is loaded only for payments. Every method throws when the node does not answer.
 */
export class SubstrateClient {
  private readonly node: SubstrateNode;
  private readonly holdings = new ShortCache<Holdings>();
  private readonly facts = new ShortCache<unknown>(FOR_GOOD);
  private readonly versions = new ShortCache<RuntimeVersion>();
  private readonly runtimes = new ShortCache<Runtime>(FOR_GOOD);

  /** `address` is called for each new connection, since it may use another API key each time. */
  constructor(address: () => string) {
    this.node = new SubstrateNode(address);
  }

  // Reading

  /** Now, or after the given block. */
  holdingsOf = (address: string, block = ""): Promise<Holdings> =>
    this.holdings.get(`${address} ${block}`, async () => readHoldings(await this.stored(accountKey(address), block)));

  /** Empties the cache of balances. */
  forget = () => this.holdings.forget();

  /** The value of a storage key, now or after the given block. */
  stored = (key: string, block?: string): Promise<string | null> =>
    this.node.ask<string | null>("state_getStorage", ...(block ? [key, block] : [key]));

  /** Asked once, since these never change. */
  private fact = <Answer>(method: RpcMethod, ...params: unknown[]) =>
    this.facts.get(method, () => this.node.ask<Answer>(method, ...params)) as Promise<Answer>;

  /** Of the chain's coin. */
  async chainProperties(): Promise<{ decimals: number; symbol: string }> {
    type Told = { tokenDecimals: number | number[]; tokenSymbol: string | string[] };
    const { tokenDecimals, tokenSymbol } = await this.fact<Told>("system_properties");
    const decimals = Number(firstOf(tokenDecimals));
    // No default: with wrong decimals one coin could become a thousand.
    if (!Number.isInteger(decimals)) throw new Error("The chain does not tell its coin's decimals");
    return { decimals, symbol: firstOf(tokenSymbol) };
  }

  /** The chain's runtime, now or after the given block. Chains replace it every few months. */
  async runtime(block = ""): Promise<Runtime> {
    const at = block ? [block] : [];
    const version = await this.versions.get(block, () => this.node.ask("state_getRuntimeVersion", ...at));
    return this.runtimes.get(String(version.specVersion), async () => {
      const [{ Runtime }, described] = await Promise.all([
        import("./runtime"),
        this.node.ask("state_getMetadata", ...at),
      ]);
      return new Runtime(described, version);
    });
  }

  /** The minimum balance of an account, in base units. */
  minimumBalance = async (): Promise<bigint> => (await this.runtime()).constant("Balances", "ExistentialDeposit");

  // Blocks

  /** The hash of the newest finalized block. */
  finalizedHash = () => this.node.ask("chain_getFinalizedHead");

  async named(hash: string): Promise<BlockName> {
    const { number } = await this.node.ask<BlockHeader>("chain_getHeader", hash);
    return { hash, height: Number(number) };
  }

  /** The newest finalized block. */
  finalized = async () => this.named(await this.finalizedHash());

  async block(hash: string): Promise<{ parent: string; extrinsics: string[] }> {
    const { block } = await this.node.ask<{ block: { header: BlockHeader; extrinsics: string[] } }>(
      "chain_getBlock",
      hash,
    );
    return { parent: block.header.parentHash, extrinsics: block.extrinsics };
  }

  async hashesOf(heights: number[]): Promise<string[]> {
    const hashes = await this.node.ask<(string | null)[]>("chain_getBlockHash", heights);
    return hashes.map((hash) => {
      if (!hash) throw new Error("The node is behind the others");
      return hash;
    });
  }

  // Transactions

  /** The hash of the first block, which is part of every signature. */
  genesisHash = () => this.fact<string>("chain_getBlockHash", 0);

  nextNonce = (address: string) => this.node.ask<number>("system_accountNextIndex", address);

  /** The fee of a transaction, in base units. The signature may be a dummy. */
  async feeOf(extrinsic: Uint8Array): Promise<bigint> {
    const length = new Uint8Array(4);
    new DataView(length.buffer).setUint32(0, extrinsic.length, true);
    const question = `0x${hex.encode(extrinsic)}${hex.encode(length)}`;
    const answer = await this.node.ask("state_call", "TransactionPaymentApi_query_info", question);
    // The fee stands last, after the weight, whose encoding differs between runtimes.
    return readNumber(hex.decode(answer.slice(2)).slice(-16));
  }

  /** Throws a `Refusal` when the node names a reason. Otherwise the chain may have the transaction, whatever it says. */
  async submit(extrinsic: string) {
    try {
      await this.node.askOnce("author_submitExtrinsic", extrinsic);
    } catch (error) {
      const isNamed = error instanceof NodeError && error.code === 1010 && NAMED.test(error.message);
      throw isNamed ? new Refusal(error.message) : error;
    }
  }
}
