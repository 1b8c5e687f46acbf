/** Texts count as their UTF-8 bytes. */
export type Bytes = string | Uint8Array;

interface Pbkdf2Input {
  hash: "sha256" | "sha512";
  password: Bytes;
  salt: Bytes;
  rounds: number;
  /** Of the result, in bytes. */
  length: number;
}

export interface ScryptInput {
  password: Bytes;
  salt: Bytes;
  /** Cost (a power of two), block size and parallel parts. It takes 128 * n * r bytes of memory. */
  n: number;
  r: number;
  p: number;
  /** Of the result, in bytes. */
  length: number;
}

/** Slow on purpose, and never on the thread that draws. `undefined`: this device refused the figures. */
export interface Kdf {
  pbkdf2(input: Pbkdf2Input): Promise<Uint8Array | undefined>;
  scrypt(input: ScryptInput): Promise<Uint8Array | undefined>;
}
