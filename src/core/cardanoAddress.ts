import { base58, bech32, hex } from "@scure/base";

/** How the text was written: bech32, base 58 or hex. The ledger asks a different least amount of each. */
export const ADDRESS_TYPE = { SHELLY: 1, BYRON: 2, BASE16: 3 } as const;

export interface NormalizedAddress {
  address: Uint8Array;
  type: (typeof ADDRESS_TYPE)[keyof typeof ADDRESS_TYPE];
}

function crc32(bytes: Uint8Array) {
  let crc = 0xffffffff;
  for (const byte of bytes) {
    crc ^= byte;
    for (let bit = 0; bit < 8; bit++) crc = (crc >>> 1) ^ (crc & 1 ? 0xedb88320 : 0);
  }
  return ~crc >>> 0;
}

/** CBOR: [tagged bytes, their CRC-32], where the bytes hold [28-byte root, attributes, type]. */
function isByron(bytes: Uint8Array) {
  if (!/^82d81858..83581c/.test(hex.encode(bytes.subarray(0, 8)))) return false;
  const end = 5 + (bytes[4] ?? 0);
  const check = bytes.subarray(end + 1);
  // A small number is written in fewer bytes, and the byte before it says in how many.
  const announced = { 1: 0x18, 2: 0x19, 4: 0x1a }[check.length];
  return announced === bytes[end] && Number.parseInt(hex.encode(check), 16) === crc32(bytes.subarray(5, end));
}

/** The first four bits say what an address consists of, and so how long it is. */
function isShelley(bytes: Uint8Array) {
  const kind = (bytes[0] ?? 0xff) >> 4;
  if (kind <= 3) return bytes.length === 57;
  if (kind <= 5) return bytes.length >= 32 && bytes.length <= 57;
  return (kind <= 7 || kind >= 14) && bytes.length === 29;
}

const readings: ((text: string) => NormalizedAddress | undefined)[] = [
  (text) => {
    const { prefix, words } = bech32.decode(text as `${string}1${string}`, false);
    const address = bech32.fromWords(words);
    if (/^(addr|stake)(_test)?$/.test(prefix) && isShelley(address)) return { address, type: ADDRESS_TYPE.SHELLY };
  },
  (text) => {
    const address = base58.decode(text);
    if (isByron(address)) return { address, type: ADDRESS_TYPE.BYRON };
  },
  (text) => {
    const address = hex.decode(text);
    if (isShelley(address) || isByron(address)) return { address, type: ADDRESS_TYPE.BASE16 };
  },
];

/** A Cardano address in any of its three written forms, of any network. */
export function normalizeToAddress(text: string): NormalizedAddress | undefined {
  // Decoding base 58 takes the square of the length: a pasted novel must not freeze the field.
  if (text.length > 200) return;
  for (const read of readings) {
    try {
      const reading = read(text);
      if (reading) return reading;
    } catch {
      // Not this form.
    }
  }
}
