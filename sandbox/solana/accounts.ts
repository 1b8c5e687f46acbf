import { sha256 } from "@noble/hashes/sha2.js";
import { base58 } from "@scure/base";
import type { LiteSvm } from "litesvm/dist/internal.js";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import { NAMES, nameTextAccount, SOL_NAMES, solNameAccount } from "~/chains/solana/names";
import { keyOf, METADATA, metadataAccountOf, SYSTEM, TOKEN, tokenAccountOf } from "~/chains/solana/programAddresses";
import { ed25519 } from "~/keys/curves";

export type EngineLibrary = typeof import("litesvm/dist/internal.js");

export interface Token {
  mint: string;
  name: string;
  symbol: string;
  decimals: number;
}

/** A key pair that comes from a text, the same in every run. */
export function keysOf(text: string) {
  const secret = sha256(new TextEncoder().encode(text));
  return { secret, address: base58.encode(ed25519.getPublicKey(secret)) };
}

/** The app's default tokens, and one that somebody can add by its address. */
export const tokens: Token[] = [
  ...SMART_CONTRACTS_MAINET.filter(({ chainId }) => chainId === -2).map(({ address, name, symbol, decimal = 0 }) => ({
    mint: address,
    name,
    symbol: symbol.toUpperCase(),
    decimals: decimal,
  })),
  { mint: keysOf("Sand Dollar").address, name: "Sand Dollar", symbol: "SAND", decimals: 2 },
];

/** Somebody to pay by name: sandy.sol. */
export const SANDY = keysOf("Sandy").address;

/** Writes what the programs of the real chain would have written long ago. */
export function writer(engine: LiteSvm, { Account }: EngineLibrary) {
  function write(address: string, owner: string, data: Uint8Array, lamports?: bigint) {
    const deposit = lamports ?? engine.minimumBalanceForRentExemption(BigInt(data.length));
    engine.setAccount(keyOf(address), new Account(deposit, data, keyOf(owner), false, 0n));
  }
  /** An account's bytes, with these parts at these places. */
  function bytes(size: number, parts: Record<number, Uint8Array | number | bigint | string>) {
    const data = new Uint8Array(size);
    const view = new DataView(data.buffer);
    for (const [place, part] of Object.entries(parts)) {
      const at = Number(place);
      if (typeof part === "number") data[at] = part;
      else if (typeof part === "bigint") view.setBigUint64(at, part, true);
      else if (typeof part === "string") {
        view.setUint32(at, part.length, true);
        data.set(new TextEncoder().encode(part), at + 4);
      } else data.set(part, at);
    }
    return data;
  }

  return {
    coins: (owner: string, lamports: bigint) => write(owner, SYSTEM, new Uint8Array(), lamports),

    /** A token of which one account holds everything. */
    token({ mint, name, symbol, decimals }: Token, uri: string, owner: string, units: bigint) {
      write(mint, TOKEN, bytes(82, { 36: units, 44: decimals, 45: 1 }));
      const holding = { 0: keyOf(mint), 32: keyOf(owner), 64: units, 108: 1 };
      write(tokenAccountOf(owner, mint), TOKEN, bytes(165, holding));
      // Each text has a place of a fixed size, filled up with zeros.
      const texts = { 65: name.padEnd(32, "\0"), 101: symbol.padEnd(10, "\0"), 115: uri.padEnd(200, "\0") };
      write(metadataAccountOf(mint), METADATA, bytes(679, { 0: 4, 33: keyOf(mint), ...texts }));
    },

    /** A name, without its ".sol". */
    name(name: string, owner: string) {
      const account = solNameAccount(name);
      write(account, NAMES, bytes(200, { 0: keyOf(SOL_NAMES), 32: keyOf(owner) }));
      write(nameTextAccount(account), NAMES, bytes(100 + name.length, { 96: name }));
    },
  };
}
