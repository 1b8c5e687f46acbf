import { hex } from "@scure/base";
import { ShortCache } from "~/core/shortCache";
import { Refusal } from "~/wallet/refusal";
import { accountKey, type Holdings, readHoldings, readNumber } from "./accounts";
import { NodeError, SubstrateNode } from "./node";
import type { Runtime, RuntimeVersion } from "./runtime";

/** A block by its place and its name. */
export interface BlockName {
  height: number;
  hash: string;
}

interface BlockHeader {
  number: string;
  parentHash: string;
}

/** As long as a timer can run. */
const FOR_GOOD = 2 ** 31 - 1;

/** Why no node will ever carry a transaction out as it is. All else leaves it open, a used nonce too: it may be its own. */
const NAMED = /bad signature|Inability to pay|ancient birth|Invalid signing address|not expected/i;

/** Chains may have several coins; the first one is their own. */
const firstOf = <Value>(value: Value | Value[]) => [value].flat()[0] as Value;

/**
 * A Substrate chain, for everybody who reads it or pays on it. Its line is opened with the first question, and what it
 * tells of its runtime, half a megabyte, is read when somebody is about to pay. Every question throws when it is not
 * answered.
 */
export class SubstrateClient {
  private readonly node: SubstrateNode;
  private readonly holdings = new ShortCache<Holdings>();
  private readonly facts = new ShortCache<unknown>(FOR_GOOD);
  private readonly versions = new ShortCache<RuntimeVersion>();
  private readonly runtimes = new ShortCache<Runtime>(FOR_GOOD);

  /** `address` is asked for each new line: it may carry another key each time. */
  constructor(address: () => string) {
    this.node = new SubstrateNode(address);
  }

  // What everybody may know

  /** Now, or after a certain block. */
  holdingsOf = (address: string, block = ""): Promise<Holdings> =>
    this.holdings.get(`${address} ${block}`, async () => readHoldings(await this.stored(accountKey(address), block)));

  /** After this, the next question about what somebody holds reaches the chain. */
  forget = () => this.holdings.forget();

  /** What the chain keeps under a key, now or after a certain block. */
  stored = (key: string, block?: string): Promise<string | null> =>
    this.node.ask<string | null>("state_getStorage", ...(block ? [key, block] : [key]));

  /** Asked once: the chain's own words for itself do not change. */
  private fact = <Answer>(method: string, ...params: unknown[]) =>
    this.facts.get(method, () => this.node.ask<Answer>(method, ...params)) as Promise<Answer>;

  /** Of the chain's coin. */
  async properties(): Promise<{ decimals: number; symbol: string }> {
    type Told = { tokenDecimals: number | number[]; tokenSymbol: string | string[] };
    const { tokenDecimals, tokenSymbol } = await this.fact<Told>("system_properties");
    const decimals = Number(firstOf(tokenDecimals));
    // A guessed number of digits would make a thousand coins out of one.
    if (!Number.isInteger(decimals)) throw new Error("The chain does not tell its coin's decimals");
    return { decimals, symbol: firstOf(tokenSymbol) };
  }

  /** The chain's program, as it is now or was after a certain block. Chains replace it every few months. */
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

  /** The least that an account must hold, in base units. */
  leastDeposit = async (): Promise<bigint> => (await this.runtime()).constant("Balances", "ExistentialDeposit");

  // Blocks

  /** The newest block that no other one can replace. */
  async finalized(): Promise<BlockName> {
    const hash = await this.node.ask("chain_getFinalizedHead");
    const { number } = await this.node.ask<BlockHeader>("chain_getHeader", hash);
    return { hash, height: Number(number) };
  }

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

  /** By the name of its first block no transaction can be taken for another chain's. */
  genesis = () => this.fact<string>("chain_getBlockHash", 0);

  nextNonce = (address: string) => this.node.ask<number>("system_accountNextIndex", address);

  /** What a transaction costs, in base units. Its signature need not be one. */
  async feeOf(extrinsic: Uint8Array): Promise<bigint> {
    const length = new Uint8Array(4);
    new DataView(length.buffer).setUint32(0, extrinsic.length, true);
    const question = `0x${hex.encode(extrinsic)}${hex.encode(length)}`;
    const answer = await this.node.ask("state_call", "TransactionPaymentApi_query_info", question);
    // Its weight stands before it, in a form that has changed with time.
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
