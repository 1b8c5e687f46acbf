import { cbc } from "@noble/ciphers/aes.js";
import { md5 } from "@noble/hashes/legacy.js";
import { concatBytes, randomBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { base64 } from "@scure/base";

// What `openssl enc -aes-256-cbc -md md5` writes. Its own key derivation is a single round and keeps nobody out: the
// strength must be in the passphrase.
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

/** "" for a text that this passphrase does not open. Once in a few hundred times, a wrong one yields nonsense instead. */
export function decryptMessage(cipherText: string, passphrase: string): string {
  try {
    const bytes = base64.decode(cipherText);
    if (!MAGIC.every((byte, at) => bytes[at] === byte)) return "";
    const text = cipherFor(passphrase, bytes.subarray(8, 16)).decrypt(bytes.subarray(16));
    // A text may begin with the sign that decoders otherwise take for a byte order mark.
    return new TextDecoder("utf-8", { fatal: true, ignoreBOM: true }).decode(text);
  } catch {
    return "";
  }
}
