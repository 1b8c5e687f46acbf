import { sha256 } from "@noble/hashes/sha2.js";
import { createBase58check, hex } from "@scure/base";

const base58check = createBase58check(sha256);

/** Users see "T…"; contract calls and some answers have the same address in hex, beginning with "41". */
export const addressStrToHex = (address: string) => hex.encode(base58check.decode(address));

/** "" and "T…" are returned unchanged. */
export const addressHexToStr = (address: string) =>
  /^(41)[\da-f]{40}$/i.test(address) ? base58check.encode(hex.decode(address.toLowerCase())) : address;

/** A token's id is its chain's number, "_" and its address. */
export const getTRC20AddressFromId = (id: string) => id.replace(/^-1_/, "");
