/*
 * Computes scrypt on the calling thread, which is blocked until the key is ready.
 */
import { scrypt } from "@noble/hashes/scrypt.js";
import type { ScryptInput } from "./api";

export const computeScrypt = ({ password, salt, n, r, p, length }: ScryptInput) =>
  scrypt(password, salt, { N: n, r, p, dkLen: length, maxmem: 128 * r * (n + p + 2) });
