import { ed25519 } from "@noble/curves/ed25519.js";
import { secp256k1 } from "@noble/curves/secp256k1.js";

// The library makes ready for thousands of signatures before the first one, which holds a phone up for seconds. For the
// handful of keys of a wallet, small tables take a quarter of the time.
secp256k1.Point.BASE.precompute(4);
ed25519.Point.BASE.precompute(4);

export { ed25519, secp256k1 };
