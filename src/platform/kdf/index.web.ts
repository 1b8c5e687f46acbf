/*
 * Derives keys in the browser: PBKDF2 by Web Crypto, scrypt by a worker that lives for one call.
 * Both go through `attempt`, so a refusal reaches the caller as `undefined` and not as an error.
 */
import { attempt } from "../attempt";
import type { Bytes, Kdf, ScryptInput } from "./api";

const bytes = (input: Bytes) => (typeof input === "string" ? new TextEncoder().encode(input) : new Uint8Array(input));

/** The browser has no scrypt of its own: a worker computes it, so that the page goes on. */
function scryptInWorker(input: ScryptInput) {
  return new Promise<Uint8Array>((done, fail) => {
    const worker = new Worker(new URL("./scrypt.worker", location.href));
    worker.onmessage = ({ data }: MessageEvent<Uint8Array | undefined>) => {
      worker.terminate();
      if (data) done(data);
      else fail(new Error("Refused"));
    };
    // Without this, a worker that fails to load would leave the promise open for good.
    worker.onerror = (event) => {
      worker.terminate();
      fail(event);
    };
    worker.postMessage(input);
  });
}

export const kdf: Kdf = {
  pbkdf2: ({ hash, password, salt, rounds, length }) =>
    attempt(async () => {
      const key = await crypto.subtle.importKey("raw", bytes(password), "PBKDF2", false, ["deriveBits"]);
      const figures = { name: "PBKDF2", hash: hash === "sha512" ? "SHA-512" : "SHA-256", salt: bytes(salt) };
      // Web Crypto counts in bits: a length of 64 bytes is asked for as 512.
      return new Uint8Array(await crypto.subtle.deriveBits({ ...figures, iterations: rounds }, key, length * 8));
    }),
  scrypt: (input) =>
    attempt(async () => {
      if (globalThis.Worker) return scryptInWorker(input);
      // Unit tests have no worker.
      return (await import("./scrypt")).computeScrypt(input);
    }),
};
