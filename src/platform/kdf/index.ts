import { pbkdf2, scrypt } from "react-native-quick-crypto";
import { attempt } from "../attempt";
import type { Kdf } from "./api";

type Answer = (error: Error | null, key?: Uint8Array) => void;

const answered = (start: (answer: Answer) => void) =>
  attempt(
    () =>
      new Promise<Uint8Array>((done, fail) => {
        start((error, key) => (key && !error ? done(new Uint8Array(key)) : fail(error)));
      }),
  );

export const kdf: Kdf = {
  pbkdf2: ({ hash, password, salt, rounds, length }) =>
    answered((answer) => pbkdf2(password, salt, rounds, length, hash, answer)),
  scrypt: ({ password, salt, n, r, p, length }) =>
    // The package allows 32 MB by itself; what is too much is for the caller to say.
    answered((answer) => scrypt(password, salt, length, { N: n, r, p, maxmem: 128 * r * (n + p + 2) }, answer)),
};
