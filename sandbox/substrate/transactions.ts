/*
 * Decodes signed Substrate transactions by a runtime's metadata and refuses bad ones with error
 * codes. describe turns the metadata into codecs, readTransaction walks the bytes with a Reader
 * and rebuilds the payload that was signed, and checkForPool weighs the result against the pool
 * and the account. Reading does not verify the signature: that waits until somebody calls
 * isSigned, as checkForPool does.
 */
import { blake2b } from "@noble/hashes/blake2.js";
import { getDynamicBuilder, getLookupFn } from "@polkadot-api/metadata-builders";
import { compactBn, decAnyMetadata, u32, unifyMetadata } from "@polkadot-api/substrate-bindings";
import { verify } from "@scure/sr25519";

export const toHex = (bytes: Uint8Array) => `0x${Buffer.from(bytes).toString("hex")}`;
export const fromHex = (text: string) => new Uint8Array(Buffer.from(text.slice(2), "hex"));
export const hash = (...parts: Uint8Array[]) => blake2b(Buffer.concat(parts), { dkLen: 32 });

export const VERSION = { specVersion: 1002005, transactionVersion: 26 };

/** In a node's own words. */
export class Refused extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: string,
  ) {
    super(message);
  }
}

const invalid = (reason: string) => new Refused(1010, "Invalid Transaction", reason);

export interface Transaction {
  bytes: Uint8Array;
  hash: string;
  /** The signer's public key in hex. */
  signer: string;
  nonce: number;
  /** The height at which no block may hold it any more. */
  death: number;
  pallet: string;
  name: string;
  // biome-ignore lint/suspicious/noExplicitAny: whatever the runtime makes of the call's bytes
  args: any;
}

interface Blocks {
  height(): number;
  hashAt(height: number): string;
}

/** Reads a compact number, and moves on behind it. */
class Reader {
  constructor(
    readonly bytes: Uint8Array,
    public at = 0,
  ) {}

  take(length: number) {
    this.at += length;
    return this.bytes.slice(this.at - length, this.at);
  }

  compact() {
    // The decoder does not tell how many bytes it used, so the value is encoded again and
    // measured: 63 takes one byte, 64 takes two. This counts on numbers coming in their shortest
    // form.
    const value = compactBn.dec(this.bytes.slice(this.at));
    this.at += compactBn.enc(value).length;
    return Number(value);
  }
}

/** Everything that a runtime's own description gives: how to read calls and write storage. */
export function describe(code: string) {
  const metadata = unifyMetadata(decAnyMetadata(code));
  return { metadata, build: getDynamicBuilder(getLookupFn(metadata)) };
}

export type Description = ReturnType<typeof describe>;

/** Takes a transaction apart by the metadata. Throws what a node has against it, whoever sends it. */
export function readTransaction({ metadata, build }: Description, bytes: Uint8Array, chain: Blocks) {
  const reader = new Reader(bytes);
  // The left side runs first, so reader.at already stands behind the length prefix when the rest
  // is measured.
  const isWhole = reader.compact() === bytes.length - reader.at;
  const [version, kind] = reader.take(2);
  const signer = reader.take(32);
  const [scheme] = reader.take(1);
  const signature = reader.take(64);
  if (!isWhole || version !== 0x84 || kind !== 0 || scheme !== 1)
    throw new Refused(1002, "Verification Error: Runtime error: Could not decode the transaction");

  const extraAt = reader.at;
  // What the signer signs but does not send, in the order of the extensions. Whoever signed for
  // another version or genesis therefore fails in isSigned, not here.
  const additional: Uint8Array[] = [];
  let [nonce, death] = [0, Number.POSITIVE_INFINITY];
  const genesis = fromHex(chain.hashAt(0));
  const readMortality = () => {
    if (bytes[reader.at] === 0) return reader.take(1) && genesis;
    const [low = 0, high = 0] = reader.take(2);
    // The bytes a5 02 give a period of 2 << 5 = 64 and a phase of 0x2a = 42. At height 200 the
    // birth is 2 * 64 + 42 = 170 and the death 234.
    const period = 2 << (low & 15);
    const phase = ((low | (high << 8)) >> 4) * Math.max(period >> 12, 1);
    const birth = Math.floor((Math.max(chain.height(), phase) - phase) / period) * period + phase;
    death = birth + period;
    return fromHex(chain.hashAt(birth));
  };
  const parts: Record<string, () => Uint8Array | undefined> = {
    CheckSpecVersion: () => u32.enc(VERSION.specVersion),
    CheckTxVersion: () => u32.enc(VERSION.transactionVersion),
    CheckGenesis: () => genesis,
    CheckMortality: readMortality,
    CheckNonce: () => {
      nonce = reader.compact();
      return undefined;
    },
    ChargeTransactionPayment: () => void reader.compact(),
    ChargeAssetTxPayment: () => {
      reader.compact();
      // The sandbox knows no asset whose owner could pay with it.
      if (reader.take(1)[0]) throw invalid("Inability to pay some fees (e.g. account balance too low)");
      return undefined;
    },
    CheckMetadataHash: () => reader.take(1),
  };
  // The metadata's order is the order of the bytes. An extension without an entry in parts moves
  // nothing, so one that has bytes of its own needs an entry, or the call would begin at the wrong
  // place.
  for (const { identifier } of metadata.extrinsic.signedExtensions) {
    const more = parts[identifier]?.();
    if (more) additional.push(more);
  }

  const call = bytes.slice(reader.at);
  const pallet = metadata.pallets.find(({ index }) => index === call[0]);
  if (!pallet?.calls) throw new Refused(1002, "Verification Error: Runtime error: Could not decode the call");
  const { type: name, value: args } = build.buildDefinition(pallet.calls.type).dec(call.slice(1));
  // The call stands first in what is signed, though it comes last in the transaction.
  const payload = Buffer.concat([call, bytes.slice(extraAt, reader.at), ...additional]);
  const transaction: Transaction = {
    bytes,
    hash: toHex(hash(bytes)),
    signer: toHex(signer),
    nonce,
    death,
    pallet: pallet.name,
    name,
    args,
  };
  return {
    transaction,
    // Substrate signs the hash in place of a payload longer than 256 bytes; one of exactly 256 is
    // signed as it is.
    isSigned: () => verify(payload.length > 256 ? hash(payload) : new Uint8Array(payload), signature, signer),
  };
}

/** What a node's pool asks of a transaction before it takes it. */
export function checkForPool(
  { transaction, isSigned }: ReturnType<typeof readTransaction>,
  pool: Transaction[],
  { nonce, free }: { nonce: number; free: bigint },
  fee: bigint,
) {
  // A twin shares signer and nonce. The same bytes again are refused at once, a different
  // transaction only after the other checks, whatever its tip.
  const twin = pool.find((one) => one.signer === transaction.signer && one.nonce === transaction.nonce);
  if (twin?.hash === transaction.hash) throw new Refused(1013, "Transaction Already Imported");
  if (!isSigned()) throw invalid("Transaction has a bad signature");
  // A nonce ahead of the account's passes: when 5 is next, 4 is outdated, but 5 and 7 get in.
  if (transaction.nonce < nonce) throw invalid("Transaction is outdated");
  if (free < fee) throw invalid("Inability to pay some fees (e.g. account balance too low)");
  if (twin) throw new Refused(1014, "Priority is too low: (27 vs 27)");
}
