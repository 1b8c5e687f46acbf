import { findGifts, isRecord, type Values } from "./permits";

type Fields = { name: string; type: string }[];

interface TypedData {
  types: Record<string, Fields>;
  primaryType: string;
  domain: Values;
  message: Values;
}

const domainFields: Fields = [
  { name: "name", type: "string" },
  { name: "version", type: "string" },
  { name: "chainId", type: "uint256" },
  { name: "verifyingContract", type: "address" },
  { name: "salt", type: "bytes32" },
];

/** Only what the types name is signed, and the rest is left out: a dapp could write anything beside it. */
function signedPart(types: TypedData["types"], type: string, value: unknown): unknown {
  const item = /^(.*)\[\d*\]$/.exec(type)?.[1];
  if (item !== undefined && Array.isArray(value)) return value.map((one) => signedPart(types, item, one));
  const fields = Object.hasOwn(types, type) ? types[type] : undefined;
  if (!fields || !isRecord(value)) return value;
  return Object.fromEntries(fields.map((field) => [field.name, signedPart(types, field.type, value[field.name])]));
}

function written(value: unknown, indent = "  "): string {
  const nameOf = (name: string) => (Array.isArray(value) ? Number(name) + 1 : name);
  if (isRecord(value))
    return Object.entries(value)
      .map(([name, one]) => `\n${indent}${nameOf(name)}:${written(one, `${indent}  `)}`)
      .join("");
  // A text with lines of its own could look like further fields.
  return ` ${typeof value === "string" ? value.replace(/[\r\n]+/g, " ⏎ ") : JSON.stringify(value)}`;
}

/**
 * A structured message (EIP-712) in readable form, and what `account` would give away by signing it. Throws when it is
 * malformed.
 */
export function readTypedData(json: string, account: string) {
  const data = JSON.parse(json) as TypedData;
  const { types, primaryType, domain = {}, message } = data;
  if (!isRecord(types) || !Array.isArray(types[primaryType]) || !isRecord(message)) throw new Error("No typed data");
  const named = domainFields.filter(({ name }) => domain[name] !== undefined);
  const signedDomain = signedPart({ EIP712Domain: named, ...types }, "EIP712Domain", domain) as Values;
  const signed = signedPart(types, primaryType, message) as Values;
  // Where the domain lacks a chain, some tokens have it in the salt. Other salts are much larger numbers.
  const chain = Number(signedDomain.chainId ?? signedDomain.salt);
  const contract = typeof signedDomain.verifyingContract === "string" ? signedDomain.verifyingContract : "";
  return {
    ...findGifts(signed, account, contract),
    message: `${primaryType}${written(signed)}\n\nEIP712Domain${written(signedDomain)}`,
    /** The chain that it counts on, in the chains' own numbering; missing where it counts on all. */
    networkId: chain > 0 && Number.isSafeInteger(chain) ? chain : undefined,
  };
}
