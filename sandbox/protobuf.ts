/** The protobuf encoding, as much of it as a node writes transactions in. */

function varint(value: number | bigint) {
  const bytes: number[] = [];
  let rest = BigInt(value);
  for (; rest >= 128n; rest >>= 7n) bytes.push(Number(rest & 127n) | 128);
  return Buffer.from([...bytes, Number(rest)]);
}

/** Zero is what a field is without being written. */
export const number = (field: number, value: number | bigint) =>
  value ? Buffer.concat([varint(field << 3), varint(value)]) : Buffer.alloc(0);

export function bytes(field: number, value: Uint8Array) {
  return Buffer.concat([varint((field << 3) | 2), varint(value.length), value]);
}
