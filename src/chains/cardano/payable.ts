/** Addresses of stakes and of other networks are addresses, too, but nothing can be sent to them. */
export function isPayable(address: Uint8Array, own: Uint8Array) {
  const [kind, network] = [(address[0] ?? 0) >> 4, (address[0] ?? 0) & 15];
  // The first years' addresses name no network here.
  return kind === 8 || (kind < 8 && network === ((own[0] ?? 0) & 15));
}
