import { ed25519 } from "@noble/curves/ed25519.js";
import { secp256k1 } from "@noble/curves/secp256k1.js";

// By default the library precomputes tables for thousands of signatures, which takes a phone seconds. For the few keys
// of a wallet, small tables take a quarter of the time.
secp256k1.Point.BASE.precompute(4);
ed25519.Point.BASE.precompute(4);

export { ed25519, secp256k1 };
