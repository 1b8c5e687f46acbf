/** Whether an address can be paid: stake addresses and those of the other network cannot. */
export function isPayable(address: Uint8Array, own: Uint8Array) {
  const [kind, network] = [(address[0] ?? 0) >> 4, (address[0] ?? 0) & 15];
  // Byron addresses do not tell their network here.
  return kind === 8 || (kind < 8 && network === ((own[0] ?? 0) & 15));
}
