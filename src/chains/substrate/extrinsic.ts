import { blake2b } from "@noble/hashes/blake2.js";
import { concatBytes } from "@noble/hashes/utils.js";
import { compactNumber, u16, u32 } from "@polkadot-api/substrate-bindings";
import { hex } from "@scure/base";
import type { Runtime } from "./runtime";

/** For how many blocks a transaction is valid. */
export const LIFETIME = 64;

/** What a transaction contains besides its call. */
interface Bond {
  /** How many transactions the account has sent before. */
  nonce: number;
  /** The hash of the chain's first block, which makes the transaction invalid on any other chain. */
  genesisHash: string;
  /** The finalized block from which it is valid. */
  birth: { height: number; hash: string };
}

const fromHex = (text: string) => hex.decode(text.slice(2));
const zero = new Uint8Array(1);

/** The bytes of each signed extension: those that are sent, and those that are only signed. */
function extras(runtime: Runtime, { nonce, genesisHash, birth }: Bond) {
  const { version, extensions } = runtime;
  const era = u16.enc((Math.log2(LIFETIME) - 1) | ((birth.height % LIFETIME) << 4));
  const mortality = [era, fromHex(birth.hash)];
  const known: Record<string, (Uint8Array | undefined)[]> = {
    CheckMortality: mortality,
    CheckEra: mortality,
    CheckNonce: [compactNumber.enc(nonce)],
    // No tip, and the fee in the chain's own coin.
    ChargeTransactionPayment: [zero],
    ChargeAssetTxPayment: [new Uint8Array(2)],
    CheckMetadataHash: [zero, zero],
    CheckSpecVersion: [undefined, u32.enc(version.specVersion)],
    CheckTxVersion: [undefined, u32.enc(version.transactionVersion)],
    CheckGenesis: [undefined, fromHex(genesisHash)],
  };
  return extensions.map(({ identifier, type, additionalSigned }) => {
    const [sent = runtime.emptyOf(type), signed = runtime.emptyOf(additionalSigned)] = known[identifier] ?? [];
    // An unknown extension could mean anything: do not sign.
    if (!sent || !signed) throw new Error(`The chain asks for ${identifier}`);
    return { sent, signed };
  });
}

/** The bytes to sign: the payload, or its hash when it is long. */
export const signable = (payload: Uint8Array) => (payload.length > 256 ? blake2b(payload, { dkLen: 32 }) : payload);

/** An unsigned transaction: the bytes to sign, and the function that adds the signature. */
export function prepareExtrinsic(runtime: Runtime, call: Uint8Array, bond: Bond) {
  const rows = extras(runtime, bond);
  const sent = rows.map((row) => row.sent);
  return {
    toSign: signable(concatBytes(call, ...sent, ...rows.map(({ signed }) => signed))),
    seal(publicKey: Uint8Array, signature: Uint8Array) {
      // Version 4, signed; an account by its key; a signature of the kind that sr25519 makes.
      const head = concatBytes(new Uint8Array([0x84, 0]), publicKey, new Uint8Array([1]), signature);
      const body = concatBytes(head, ...sent, call);
      return concatBytes(compactNumber.enc(body.length), body);
    },
  };
}

/** The transaction's hash, as explorers show it. */
export const hashOf = (extrinsic: Uint8Array) => `0x${hex.encode(blake2b(extrinsic, { dkLen: 32 }))}`;
