import { type Hex, hashTypedData } from "viem";

type Types = Record<string, { name: string; type: string }[]>;

/** Letter case does not matter in an address, but the library refuses mixed letters whose checksum is wrong. */
function lowerAddresses(types: Types, type: string, value: unknown): unknown {
  const item = /^(.*)\[\d*\]$/.exec(type)?.[1];
  if (item !== undefined) return Array.isArray(value) ? value.map((one) => lowerAddresses(types, item, one)) : value;
  if (type === "address") return typeof value === "string" ? value.toLowerCase() : value;
  const fields = Object.hasOwn(types, type) ? types[type] : undefined;
  if (!fields || typeof value !== "object" || value === null) return value;
  const values = Object.entries(value).map(([name, one]) => {
    const field = fields.find((known) => known.name === name);
    return [name, field ? lowerAddresses(types, field.type, one) : one];
  });
  return Object.fromEntries(values);
}

/** The digest of a structured message (EIP-712), as a web page sends it. */
export function hashTypedText(typed: string): Hex {
  const { types, primaryType, domain = {}, message } = JSON.parse(typed);
  return hashTypedData({
    types,
    primaryType,
    domain: { ...domain, verifyingContract: domain.verifyingContract?.toLowerCase() },
    message: lowerAddresses(types, primaryType, message) as Record<string, unknown>,
  });
}
