// The whole curve library for one yes or no would weigh more than everything else in this folder.

const P = (1n << 255n) - 19n;
const D = 37095705934669439343138083508754565189542113879843219016388785533085940283555n;

function power(base: bigint, exponent: bigint) {
  let answer = 1n;
  for (let square = base % P, rest = exponent; rest > 0n; rest >>= 1n) {
    if (rest & 1n) answer = (answer * square) % P;
    square = (square * square) % P;
  }
  return answer;
}

/** Whether 32 bytes are a public key: only such a point has a private key that could spend what is sent to it. */
export function isOnEd25519(key: Uint8Array): boolean {
  if (key.length !== 32) return false;
  const number = key.reduceRight((sum, byte) => (sum << 8n) | BigInt(byte), 0n);
  const y = number & ((1n << 255n) - 1n);
  if (y >= P) return false;
  const yy = (y * y) % P;
  // x² = (y² - 1) / (d·y² + 1) has a root where numerator times denominator is a square.
  const square = (yy - 1n + P) * (D * yy + 1n);
  // x = 0 has no negative twin.
  if (square % P === 0n) return number === y;
  return power(square, (P - 1n) / 2n) === 1n;
}
