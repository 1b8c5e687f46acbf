import { sha256 } from "@noble/hashes/sha2.js";
import { concatBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { base58, hex } from "@scure/base";
import { isOnEd25519 } from "~/core/ed25519";
import { ed25519 } from "~/keys/curves";
import type { SolanaClient } from "./client";
import { keyOf, programAddress } from "./programAddresses";

export const NAMES = "namesLPneVptA9Z5rqUDD9tMTWEJwofgaYwp8cawRkX";
/** The parent of every name that ends in ".sol". */
export const SOL_NAMES = "58PwtjSDuFHuUkYjH9BYnnQKHfwo9reZhC2zMJv9JPkx";
const RECORDS = "2pMnqHvei2N5oDcVGCRdZx48gqti199wr5CsyTTafsbo";
const TEXTS = "33m47vH6Eav6jr5Ry86XjhRft2jRBLDnDgPSHoquXi2Z";
const NAME_TOKENS = "nftD3vbNkNqfj2Sd3HZwbpw4BxxKWr4AjGb9X38JeZk";
const NONE: Uint8Array = new Uint8Array(32);

/** The chain has answered, but not whom the name pays. */
export class UnclearPayee extends Error {}

const nameAccount = (name: string, parent = NONE, kind = NONE) =>
  programAddress(NAMES, sha256(utf8ToBytes(`SPL Name Service${name}`)), kind, parent);

/** The account of a name (without ".sol"). */
export const solNameAccount = (name: string) => nameAccount(name, keyOf(SOL_NAMES));

/** The account that stores a name's text, by the name's account. */
export const nameTextAccount = (account: string) => nameAccount(account, NONE, keyOf(TEXTS));

const areSame = (a: Uint8Array, b: Uint8Array) => a.every((byte, at) => byte === b[at]);

/** The owner's record of the address to pay. Its fields: what has been verified, the length, then three keys. */
function readRecord(record: Uint8Array, owner: Uint8Array) {
  const isWhole = record.length >= 200 && areSame(new Uint8Array([1, 0, 1, 0, 32, 0, 0, 0]), record.subarray(96, 104));
  if (!isWhole) throw new UnclearPayee("The name's record is damaged");
  // A record of an earlier owner is not valid any more.
  if (!areSame(record.subarray(104, 136), owner)) return undefined;
  const payee = record.subarray(168, 200);
  if (!areSame(record.subarray(136, 168), payee)) throw new UnclearPayee("The named account has not agreed");
  return payee;
}

/** The same in its older form: the key, and the owner's signature under it and the record's own address. */
function readOldRecord(record: Uint8Array, address: string, owner: Uint8Array) {
  const payee = record.subarray(96, 128);
  const signed = utf8ToBytes(hex.encode(concatBytes(payee, keyOf(address))));
  return record.length >= 192 && ed25519.verify(record.subarray(128, 192), signed, owner) ? payee : undefined;
}

/** When a name was made a token, its owner is the token's holder. */
async function holderOf(client: SolanaClient, mint: string) {
  const { value } = await client.ask<{ value: { address: string; amount: string }[] }>("getTokenLargestAccounts", mint);
  const [largest] = value;
  const [holding] = largest?.amount === "1" ? await client.accountsAt([largest.address]) : [];
  if (!holding) throw new UnclearPayee("Nobody holds the name");
  return holding.data.subarray(32, 64);
}

/**
 * The address that a name (without ".sol") pays, which need not be its owner's. Undefined when there is no such name;
 * throws `UnclearPayee` when the address is uncertain.
 */
export async function findPayee(client: SolanaClient, name: string): Promise<string | undefined> {
  const account = solNameAccount(name);
  const key = keyOf(account);
  const old = nameAccount("\x01SOL", key);
  const [domain, token, record, oldRecord] = await client.accountsAt([
    account,
    programAddress(NAME_TOKENS, utf8ToBytes("nft_record"), key),
    nameAccount("\x02SOL", key, keyOf(RECORDS)),
    old,
  ]);
  if (!domain) return undefined;
  if (token?.data[0] === 2) {
    const mint = programAddress(NAME_TOKENS, utf8ToBytes("tokenized_name"), key);
    return base58.encode(await holderOf(client, mint));
  }
  const owner = domain.data.subarray(32, 64);
  const named = (record && readRecord(record.data, owner)) ?? (oldRecord && readOldRecord(oldRecord.data, old, owner));
  if (!named && !isOnEd25519(owner)) throw new UnclearPayee("A program owns the name");
  return base58.encode(named ?? owner);
}

/** Every name that an account owns, each with ".sol". */
export async function findNames(client: SolanaClient, owner: string): Promise<string[]> {
  const found = await client.ask<{ pubkey: string }[]>("getProgramAccounts", NAMES, {
    encoding: "base64",
    commitment: "confirmed",
    dataSlice: { offset: 0, length: 0 },
    filters: [{ memcmp: { offset: 32, bytes: owner } }, { memcmp: { offset: 0, bytes: SOL_NAMES } }],
  });
  const texts = await client.accountsAt(found.map(({ pubkey }) => nameTextAccount(pubkey)));
  return texts.flatMap((account) => {
    if (!account) return [];
    const { data } = account;
    const length = new DataView(data.buffer, data.byteOffset).getUint32(96, true);
    return `${new TextDecoder().decode(data.subarray(100, 100 + length))}.sol`;
  });
}
