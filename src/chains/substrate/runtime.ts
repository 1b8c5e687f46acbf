import { concatBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { getDynamicBuilder, getLookupFn } from "@polkadot-api/metadata-builders";
import { AccountId, Binary, decAnyMetadata, unifyMetadata } from "@polkadot-api/substrate-bindings";
import { hex } from "@scure/base";
import { accountOf } from "./holdings";

export interface RuntimeVersion {
  specVersion: number;
  transactionVersion: number;
}

/** A decoded event, and the transaction in the block that caused it. */
interface HappenedEvent {
  phase: { type: string; value?: number };
  event: { type: string; value: { type: string; value: Record<string, unknown> } };
}

/** One version of a chain's runtime: encodes calls and decodes storage by the runtime's own metadata. */
export class Runtime {
  private readonly metadata;
  private readonly lookup;
  private readonly build;

  /** `described`: the metadata in hex, as the node returns it. Parsing bytes would take a phone four times as long. */
  constructor(
    described: string,
    readonly version: RuntimeVersion,
  ) {
    this.metadata = unifyMetadata(decAnyMetadata(described));
    this.lookup = getLookupFn(this.metadata);
    this.build = getDynamicBuilder(this.lookup);
  }

  private pallet(name: string) {
    const pallet = this.metadata.pallets.find((one) => one.name === name);
    if (!pallet) throw new Error(`The chain has no ${name}`);
    return pallet;
  }

  /** The bytes of a call, with its arguments in their own order. */
  call(pallet: string, name: string, ...given: unknown[]): Uint8Array {
    const { index, calls } = this.pallet(pallet);
    const all = calls && this.lookup(calls.type);
    const call = all?.type === "enum" ? all.value[name] : undefined;
    if (call?.type !== "struct") throw new Error(`The chain cannot ${pallet}.${name}`);
    const types = Object.values(call.value);
    if (types.length !== given.length) throw new Error(`The chain asks something else of ${pallet}.${name}`);
    const written = types.map(({ id }, at) => this.build.buildDefinition(id).enc(given[at]));
    return concatBytes(new Uint8Array([index, call.idx]), ...written);
  }

  /** A payment in the chain's coin. It fails when it would close the payer's account. */
  transfer(receiver: string, units: bigint) {
    const account = AccountId().dec(accountOf(receiver));
    return this.call("Balances", "transfer_keep_alive", { type: "Id", value: account }, units);
  }

  constant(pallet: string, name: string) {
    const constant = this.pallet(pallet).constants.find((one) => one.name === name);
    if (!constant) throw new Error(`The chain has no ${pallet}.${name}`);
    return this.build.buildDefinition(constant.type).dec(constant.value);
  }

  /** The storage key of an entry, and the function that decodes it. */
  storage(pallet: string, name: string, ...keys: unknown[]) {
    const { keys: path, value } = this.build.buildStorage(pallet, name);
    return { key: path.enc(...keys), read: (stored: string) => value.dec(stored) };
  }

  readEvents = (stored: string): HappenedEvent[] => this.storage("System", "Events").read(stored);

  /** The signed extensions that the chain requires, in its order. */
  get extensions() {
    return this.metadata.extrinsic.signedExtensions;
  }

  /** The encoding of a type's empty value; undefined when it has none. */
  emptyOf(type: number): Uint8Array | undefined {
    const entry = this.lookup(type);
    const isVoid = entry.type === "void";
    const isHollow = (entry.type === "struct" || entry.type === "tuple") && !Object.keys(entry.value).length;
    if (isVoid || isHollow) return new Uint8Array();
    return entry.type === "option" ? new Uint8Array(1) : undefined;
  }
}

/** Like other clients of these chains: "0x" and hex digits are decoded, any other text is taken as UTF-8. */
export const bytesOf = (text: string) =>
  Binary.fromBytes(/^0x([\da-f]{2})*$/i.test(text) ? hex.decode(text.slice(2)) : utf8ToBytes(text));
