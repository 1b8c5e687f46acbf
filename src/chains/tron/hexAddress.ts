import { sha256 } from "@noble/hashes/sha2.js";
import { createBase58check, hex } from "@scure/base";

const base58check = createBase58check(sha256);

/** People see "T…", calls of contracts and some answers have the same in hex from "41" on. */
export const addressStrToHex = (address: string) => hex.encode(base58check.decode(address));

/** "" stays "", and "T…" as it is. */
export const addressHexToStr = (address: string) =>
  /^(41)[\da-f]{40}$/i.test(address) ? base58check.encode(hex.decode(address.toLowerCase())) : address;

/** A token's id is its chain's number, "_" and its address. */
export const getTRC20AddressFromId = (id: string) => id.replace(/^-1_/, "");
