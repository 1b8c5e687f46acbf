/*
 * Unpacks a stored Polkadot metadata blob and makes variants of it for other simulated chains.
 * Each variant decodes a copy of its own through open, changes the lookup, pallets and extrinsic
 * objects in place, and gets hex from close, which encodes the whole tree again. New types go to
 * the end of lookup, so ids that exist already keep their meaning.
 */
import { brotliDecompressSync } from "node:zlib";
import { metadata as codec, type HexString, u128 } from "@polkadot-api/substrate-bindings";
import polkadot from "./polkadot.json";

const toHex = (bytes: Uint8Array): HexString => `0x${Buffer.from(bytes).toString("hex")}`;

/** What Polkadot's runtime 1002005 tells of itself. */
export const polkadotMetadata = (): string => toHex(brotliDecompressSync(Buffer.from(polkadot.brotli, "base64")));

/** The metadata taken apart, with a way to add a type to it. */
function open() {
  const whole = codec.dec(Buffer.from(polkadotMetadata().slice(2), "hex"));
  if (whole.metadata.tag !== "v14") throw new Error("Another form of metadata");
  const { lookup, pallets, extrinsic } = whole.metadata.value;
  // A type's id has to equal its place in lookup. With 800 entries the new one gets id 800, push
  // returns 801, and the caller receives 800 again.
  const add = (def: (typeof lookup)[0]["def"], path: string[] = []) =>
    lookup.push({ id: lookup.length, path, params: [], def, docs: [] }) - 1;
  return { lookup, pallets, extrinsic, add, close: () => toHex(codec.enc(whole)) };
}

/** The same for the chain that keeps the balances today: its fees could be paid in other assets, too. */
export function assetHubMetadata(): string {
  const { lookup, extrinsic, add, close } = open();
  const charge = extrinsic.signedExtensions.find(({ identifier }) => identifier === "ChargeTransactionPayment");
  const tip = charge && lookup[charge.type]?.def;
  const option = lookup.find(({ path }) => path.at(-1) === "Option");
  if (!charge || tip?.tag !== "composite" || !option) throw new Error("Another form of fee");
  const asset = { name: "asset_id", type: option.id, typeName: undefined, docs: [] };
  charge.identifier = "ChargeAssetTxPayment";
  // The changed shape becomes a new type, as other entries may refer to the old one. The tip keeps
  // its type and comes before the asset: the order of fields is the order of bytes.
  charge.type = add({ tag: "composite", value: [...tip.value.map((one) => ({ ...one, name: "tip" })), asset] });
  return close();
}

/** The same for a chain that also keeps a memo for each pair of chain number and hash, and has another least deposit. */
export function vynMetadata(leastDeposit: bigint): string {
  const { lookup, pallets, add, close } = open();
  type Definition = (typeof lookup)[0]["def"];
  const find = (isWanted: (def: Definition) => boolean) => {
    const found = lookup.find(({ def }) => isWanted(def));
    if (!found) throw new Error("The runtime lacks a plain type");
    return found.id;
  };
  const number = find((def) => def.tag === "primitive" && def.value.tag === "u32");
  const byte = find((def) => def.tag === "primitive" && def.value.tag === "u8");
  const bytes = find((def) => def.tag === "sequence" && def.value === byte);
  const field = (name: string, type: number) => ({ name, type, typeName: undefined, docs: [] });
  // These three alone make up the stored value. The chain number and the hash form its key, while
  // the call carries all five.
  const texts = ["content", "sender", "receiver"].map((name) => field(name, bytes));
  const fields = [field("chain_id", number), field("hash", bytes), ...texts];

  const hasher = { tag: "Blake2128Concat", value: undefined } as const;
  const value = {
    hashers: [hasher, hasher],
    key: add({ tag: "tuple", value: [number, bytes] }),
    value: add({ tag: "composite", value: texts }, ["pallet_memo", "Memo"]),
  };
  // A call begins with its pallet's index, so this one must be free: one above the highest, not
  // the count, as indexes may have gaps.
  pallets.push({
    name: "Memo",
    index: Math.max(...pallets.map(({ index }) => index)) + 1,
    storage: {
      prefix: "Memo",
      items: [{ name: "Memo", modifier: 0, type: { tag: "map", value }, fallback: "0x00", docs: [] }],
    },
    calls: add({ tag: "variant", value: [{ name: "create", index: 0, docs: [], fields }] }, ["pallet_memo", "Call"]),
    events: undefined,
    constants: [],
    errors: undefined,
  } as unknown as (typeof pallets)[0]);

  const balances = pallets.find(({ name }) => name === "Balances");
  // Constants are kept as encoded bytes, so the bigint is written as a u128: 16 bytes, lowest
  // first.
  for (const constant of balances?.constants ?? [])
    if (constant.name === "ExistentialDeposit") constant.value = toHex(u128.enc(leastDeposit));
  return close();
}
