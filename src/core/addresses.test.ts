/*
 * Runs the offline address checks against sample addresses and library results. The first test
 * crosses every sample with every sample's chain, so one table covers acceptance, refusal and
 * changed last letters. Later tests cover EVM letter case, Substrate keys in hex, points on the
 * ed25519 curve, the ways of writing a Cardano address, and shortened display texts. The samples
 * are shared constants, and nothing here needs a network.
 */
import { ed25519 } from "@noble/curves/ed25519.js";
import { base58 } from "@scure/base";
import { expect, test } from "vitest";
import {
  checkIsAddressByChain,
  checkIsAddressMultichain,
  checkIsAddressMultichain2,
  checkIsSolanaAddress,
  checkIsSolanaTokenAddress,
  formatDisplayAddress,
  formatDisplayLongText,
} from "./addresses";
import { ADDRESS_TYPE, normalizeToAddress } from "./cardanoAddress";
import { isOnEd25519 } from "./ed25519";
import { checkIsAddress, compareChecksumAddress, getCheckSumAddress, isAddress } from "./evmAddress";

const evm = "0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed";
const vyn = "ni34GUrJwjWBVy9MBaY4TBn2HkASr5qkRzdnJry4zq7zhCVtz";
const polkadot = "15oF4uVJwmo4TdGW7VfQxNLavjCXviqxT9S1MgbjMNHr6Sp5";
const solana = "So11111111111111111111111111111111111111112";
const tron = "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t";
const cardano =
  "addr1qx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzer3n0d3vllmyqwsx5wktcd8cc3sq835lu7drv2xwl2wywfgse35a3x";
const byron = "Ae2tdPwUPEZFRbyhz3cpfC2CumGzNkFBN2L42rcUc2yjQpEkxDbkPodpMAi";

test("each chain takes its own kind of address and no other's, nor one with a wrong sign", () => {
  // Chain -3 stands twice, since its two ways of writing an address must both pass. Chain 1 has no
  // entry in the table of checks and so reaches the EVM check by default.
  const samples: [number, string][] = [
    [1, evm],
    [0, vyn],
    [-4, polkadot],
    [-2, solana],
    [-1, tron],
    [-3, cardano],
    [-3, byron],
  ];
  // The VYN chain and Polkadot accept each other's addresses: one key, written with another network's number.
  const family = (chain: number) => (chain === 0 ? -4 : chain);
  for (const [chain, address] of samples) {
    for (const [other] of samples) {
      expect(checkIsAddressByChain(other, address), `${address} on ${other}`).toBe(family(other) === family(chain));
    }
    const last = address.at(-1);
    // The new last letter must differ from the old one: "d" turns into "D", which breaks only the
    // letter case of the EVM checksum, "3" turns into "4", and others turn into "3".
    const mistyped = address.slice(0, -1) + (last === "d" ? "D" : last === "3" ? "4" : "3");
    // Solana is left out because its addresses carry no checksum: a changed letter can give
    // another valid key.
    if (chain !== -2) expect(checkIsAddressByChain(chain, mistyped), mistyped).toBe(false);
    expect(checkIsAddressMultichain2(address)).toBe(true);
    expect(checkIsAddressMultichain(address)).toBe(chain !== -3);
  }
  // The 5000 letters exceed the 100 that fromBase58 will decode, so it yields no bytes.
  for (const text of ["", "0x", "hello", "x".repeat(5000)]) expect(checkIsAddressMultichain2(text)).toBe(false);
});

test("EVM addresses are read in any single case and written with their checksum", () => {
  expect(isAddress(evm.toLowerCase())).toBe(evm);
  expect(checkIsAddress(`0x${evm.slice(2).toUpperCase()}`)).toBe(true);
  // Swapping the case of two letters leaves mixed case that no longer matches the checksum, and
  // the answer is an empty text.
  expect(isAddress(evm.replace("aA", "Aa"))).toBe("");
  expect(getCheckSumAddress(vyn, 0)).toBe(vyn);
  // For this chain id the text comes back untouched, even though it is an EVM address in lower
  // case.
  expect(getCheckSumAddress(evm.toLowerCase(), -1)).toBe(evm.toLowerCase());
  expect(compareChecksumAddress(evm, evm.toLowerCase())).toBe(true);
  // Equal texts are not enough: both must be addresses.
  expect(compareChecksumAddress("nobody", "nobody")).toBe(false);
});

test("a Substrate public key in hex is an address, an EVM address is none", () => {
  const key = "0xd43593c715fdd31c61141abd04a99fd6822c8558854ccde39a5684e7a56da27d";
  expect(checkIsAddressByChain(-4, key)).toBe(true);
  expect(checkIsAddressByChain(-4, evm)).toBe(false);
});

test("only points on the curve are wallets; a token's mint need not be one", () => {
  // The library's strict decoding serves as the reference; it throws for bytes that are no point.
  const known = (key: Uint8Array) => {
    try {
      ed25519.Point.fromBytes(key);
      return true;
    } catch {
      return false;
    }
  };
  // The first byte is 1 and the last varies. With 0x80 only the sign bit is added to y = 1, where
  // x is 0, and strict decoding refuses that.
  const edge = [0, 1, 0x80].map((last) =>
    Uint8Array.from({ length: 32 }, (_, i) => (i === 0 ? 1 : i === 31 ? last : 0)),
  );
  const tooLarge = new Uint8Array(32).fill(0xff);
  // A formula instead of random bytes gives the same 60 keys in each run, so a failure can be
  // repeated.
  const keys = Array.from({ length: 60 }, (_, n) =>
    Uint8Array.from({ length: 32 }, (_, i) => (n * 89 + i * i * 31 + n * i) % 256),
  );
  for (const key of [...edge, tooLarge, ...keys]) expect(isOnEd25519(key)).toBe(known(key));
  const ownedByProgram = base58.encode(keys.find((key) => !known(key)) ?? tooLarge);
  expect([checkIsSolanaAddress(ownedByProgram), checkIsSolanaTokenAddress(ownedByProgram)]).toEqual([false, true]);
});

test("a Cardano address is known by the way it is written", () => {
  const bytes = normalizeToAddress(cardano)?.address ?? [];
  // Padding keeps two digits per byte: 5 must become "05", or the later digits would shift.
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
  expect(normalizeToAddress(cardano)?.type).toBe(ADDRESS_TYPE.SHELLY);
  expect(normalizeToAddress(byron)?.type).toBe(ADDRESS_TYPE.BYRON);
  expect(normalizeToAddress(hex)?.type).toBe(ADDRESS_TYPE.BASE16);
  const testnetDaedalus =
    "37btjrVyb4KDXBNC4haBVPCrro8AQPHwvCMp3RFhhSVWwfFmZ6wwzSK6JK1hY6wHNmtrpTf1kdbva8TCneM2YsiXT7mrzT21EacHnPpz5YyUdj64na";
  expect(normalizeToAddress(testnetDaedalus)?.type).toBe(ADDRESS_TYPE.BYRON);
});

test("shortened forms keep both ends", () => {
  // This function does not look at the length, so six letters appear twice; formatDisplayLongText
  // shortens only from 13 letters on, as 12 is exactly both ends.
  expect(formatDisplayAddress("abcdef")).toBe("abcdef...abcdef");
  expect(formatDisplayLongText("abcdefghijkl")).toBe("abcdefghijkl");
  expect(formatDisplayLongText("abcdefghijklm")).toBe("abcdef...hijklm");
  expect(formatDisplayAddress("")).toBe("");
});
