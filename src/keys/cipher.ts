import { cbc } from "@noble/ciphers/aes.js";
import { md5 } from "@noble/hashes/legacy.js";
import { concatBytes, randomBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { base64 } from "@scure/base";

// The format of `openssl enc -aes-256-cbc -md md5`. Its key derivation is a single round, which is no protection: the
// passphrase itself must be strong. That of a backup is the password's scrypt hash, which `backup.ts` makes.
const MAGIC = utf8ToBytes("Salted__");

function cipherFor(passphrase: string, salt: Uint8Array) {
  const input = concatBytes(utf8ToBytes(passphrase), salt);
  const first = md5(input);
  const second = md5(concatBytes(first, input));
  const iv = md5(concatBytes(second, input));
  return cbc(concatBytes(first, second), iv);
}

export function encryptMessage(text: string, passphrase: string): string {
  const salt = randomBytes(8);
  return base64.encode(concatBytes(MAGIC, salt, cipherFor(passphrase, salt).encrypt(utf8ToBytes(text))));
}

/** "" for a wrong passphrase. One in a few hundred wrong ones yields nonsense instead. */
export function decryptMessage(cipherText: string, passphrase: string): string {
  try {
    const bytes = base64.decode(cipherText);
    if (!MAGIC.every((byte, at) => bytes[at] === byte)) return "";
    const text = cipherFor(passphrase, bytes.subarray(8, 16)).decrypt(bytes.subarray(16));
    // Keep a leading U+FEFF, which the decoder would drop as a byte order mark.
    return new TextDecoder("utf-8", { fatal: true, ignoreBOM: true }).decode(text);
  } catch {
    return "";
  }
}
