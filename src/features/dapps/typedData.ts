import { amountOf, type Permission } from "./tokenCalls";

type Fields = { name: string; type: string }[];
type Values = Record<string, unknown>;

interface TypedData {
  types: Record<string, Fields>;
  primaryType: string;
  domain: Values;
  message: Values;
}

const isRecord = (value: unknown): value is Values => typeof value === "object" && value !== null;

const domainFields: Fields = [
  { name: "name", type: "string" },
  { name: "version", type: "string" },
  { name: "chainId", type: "uint256" },
  { name: "verifyingContract", type: "address" },
  { name: "salt", type: "bytes32" },
];

/** Only what the types name is signed, so only that is shown: a dapp could write anything beside it. */
function written(types: TypedData["types"], type: string, value: unknown, indent = "  "): string {
  const item = /^(.*)\[\d*\]$/.exec(type)?.[1];
  const line = (name: string | number, kind: string, one: unknown) =>
    `\n${indent}${name}:${written(types, kind, one, `${indent}  `)}`;
  if (item !== undefined && Array.isArray(value)) return value.map((one, at) => line(at + 1, item, one)).join("");
  const fields = Object.hasOwn(types, type) ? types[type] : undefined;
  if (fields && isRecord(value)) return fields.map((field) => line(field.name, field.type, value[field.name])).join("");
  // A text with lines of its own could look like further fields.
  return ` ${typeof value === "string" ? value.replace(/[\r\n]+/g, " ⏎ ") : JSON.stringify(value)}`;
}

const text = (value: unknown) => (typeof value === "string" ? value : "");

function units(value: unknown) {
  try {
    return amountOf(BigInt(value as string));
  } catch {
    return undefined;
  }
}

/** The signatures that give tokens away as an approval does. Whoever holds one needs no further word of the account. */
function permissionsIn({ domain, message }: TypedData): Permission[] {
  const spender = text(message.spender) || text(message.operator);
  if (!spender) return [];
  const own = { token: domain.verifyingContract, amount: message.value ?? message.amount };
  const listed = [message.details ?? message.permitted ?? []].flat().filter(isRecord);
  return (listed.length ? listed : [own]).flatMap(({ token, amount }) => {
    // One that allows everything says so by a "true" and no amount.
    const allowed = amount === undefined && message.allowed === true ? "all" : units(amount);
    return text(token) && allowed !== undefined ? [{ token: text(token), spender, amount: allowed }] : [];
  });
}

/** A structured message in words. Throws on what is none. */
export function readTypedData(json: string) {
  const data = JSON.parse(json) as TypedData;
  const { types, primaryType, domain = {}, message } = data;
  if (!isRecord(types) || !Array.isArray(types[primaryType]) || !isRecord(message)) throw new Error("No typed data");
  const named = domainFields.filter(({ name }) => domain[name] !== undefined);
  const about = written({ EIP712Domain: named, ...types }, "EIP712Domain", domain);
  const chain = Number(domain.chainId ?? Number.NaN);
  return {
    message: `${primaryType}${written(types, primaryType, message)}\n\nEIP712Domain${about}`,
    /** The chain that it counts on, in the chains' own numbering; missing where it counts on all. */
    networkId: Number.isSafeInteger(chain) ? chain : undefined,
    permissions: permissionsIn({ ...data, domain }),
  };
}
