/*
 * Holds the phone's and the browser's derivation to the same expected bytes, since the same
 * password must give the same key on either. Each side is imported by its path and run through
 * both algorithms, then given figures that it has to refuse.
 */
import { bytesToHex } from "@noble/hashes/utils.js";
import { describe, expect, test, vi } from "vitest";
import type { Kdf } from "./api";

// The phones' package speaks as Node.js does.
vi.mock("react-native-quick-crypto", () => import("node:crypto"));

const sides = { phone: "./index.ts", browser: "./index.web.ts" };
/**
 * Eleven times "abandon" and one "about" make a phrase of twelve words.
 */
const phrase = `${"abandon ".repeat(11)}about`;

describe.each(Object.entries(sides))("%s", (_, side) => {
  // Published vectors: BIP-39, RFC 7914 sections 11 and 12.
  test("derives what the standards say", async () => {
    const { kdf }: { kdf: Kdf } = await import(side);
    // A refusal becomes an empty text, so it shows as a failed comparison.
    const hex = async (key: Promise<Uint8Array | undefined>) => bytesToHex((await key) ?? new Uint8Array());
    expect(
      await hex(kdf.pbkdf2({ hash: "sha512", password: phrase, salt: "mnemonicTREZOR", rounds: 2048, length: 64 })),
    ).toBe(
      "c55257c360c07c72029aebc1b53c05ed0362ada38ead3e3e9efa3708e53495531f09a6987599d18264c1e1c92f2cf141630c7a3c4ab7c81b2f001698e7463b04",
    );
    expect(await hex(kdf.pbkdf2({ hash: "sha256", password: "passwd", salt: "salt", rounds: 1, length: 64 }))).toBe(
      "55ac046e56e3089fec1691c22544b605f94185216dde0465e68b9d57c20dacbc49ca9cccf179b645991664b39d77ef317c71b845b1e30bd509112041d3a19783",
    );
    // This salt goes in as bytes and the ones above as text, so both forms of `Bytes` are tried.
    const salt = new TextEncoder().encode("SodiumChloride");
    // These figures take 128 * 16384 * 8 bytes, which is 16 MiB.
    expect(await hex(kdf.scrypt({ password: "pleaseletmein", salt, n: 16384, r: 8, p: 1, length: 64 }))).toBe(
      "7023bdcb3afd7348461c06cd81fd38ebfda8fbba904f8e3ea9b543f6545da1f2d5432955613f0fcf62d49705242a9af9e61e85dc0d651e40dfcf017b45575887",
    );
  });

  test("answers nothing for figures that make no sense", async () => {
    const { kdf }: { kdf: Kdf } = await import(side);
    // 15 is no power of two, so scrypt throws, and the caller must see `undefined`.
    expect(await kdf.scrypt({ password: "a", salt: "b", n: 15, r: 8, p: 1, length: 64 })).toBeUndefined();
  });
});
