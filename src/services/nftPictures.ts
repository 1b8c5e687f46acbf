import { sha256 } from "@noble/hashes/sha2.js";
import { hex } from "@scure/base";
import { storage } from "~/platform/storage";

const PREFIX = "nftPicture_";
/** A longer address is a picture in itself. */
const SHORT = 2000;

export const isKeptPicture = (address: string) => address.startsWith(PREFIX);

/**
 * Pictures that are written on a chain lie beside the stored state: that is written again and again, and anyone can put
 * as many of them into a wallet as they like. Returns the reference that the state stores instead.
 */
export async function keepPicture(address: string): Promise<string> {
  if (address.length < SHORT || !address.startsWith("data:")) return address;
  const key = PREFIX + hex.encode(sha256(address)).slice(0, 32);
  return (await storage.set(key, address)) ? key : "";
}

/** What an image can show. */
export const readPicture = async (address: string): Promise<string> =>
  isKeptPicture(address) ? ((await storage.get(address)) ?? "") : address;

/** Lets go of the pictures that no record names any more. */
export async function forgetPictures(named: Set<string>) {
  const kept = ((await storage.keys()) ?? []).filter(isKeptPicture);
  await Promise.all(kept.filter((key) => !named.has(key)).map(storage.remove));
}
