import { blake2b } from "@noble/hashes/blake2.js";
import { bech32, hex } from "@scure/base";
import { hexToAscii } from "~/core/texts";
import { CARDANO_CONSTANTS } from "./constants";

/** An asset and its quantity, as the ledger's REST interface returns it. */
export interface CardanoAssetAmount {
  /** "lovelace", or a token's policy (56 hex digits) followed by its name in hex. */
  unit: string;
  quantity: string;
}

/** Lovelace, and tokens by their unit. */
export interface Value {
  coin: bigint;
  multiasset: Map<string, bigint>;
}

const POLICY_LENGTH = 56;
export const policyOf = (unit: string) => unit.slice(0, POLICY_LENGTH);
export const nameOf = (unit: string) => unit.slice(POLICY_LENGTH);

export const ada = (coin: bigint): Value => ({ coin, multiasset: new Map() });
export const createEmptyValue = () => ada(0n);

/** Whether a value holds no tokens. */
export const isInvalidMultiasset = (multiasset?: Value["multiasset"]) => !multiasset?.size;

export function assetsToValue(assets: CardanoAssetAmount[]): Value {
  const value = createEmptyValue();
  for (const { unit, quantity } of assets) {
    if (unit === CARDANO_CONSTANTS.LOVELACE) value.coin = BigInt(quantity);
    else value.multiasset.set(unit, BigInt(quantity));
  }
  return value;
}

/** The ledger's own order: by policy, then shorter names first. */
function inLedgerOrder([a]: [unit: string, quantity: bigint], [b]: [unit: string, quantity: bigint]) {
  if (a.length !== b.length && policyOf(a) === policyOf(b)) return a.length - b.length;
  return a < b ? -1 : 1;
}

export const tokensOf = ({ multiasset }: Value) => [...multiasset].sort(inLedgerOrder);

/** How explorers name a token (CIP-14). */
const fingerprintOf = (unit: string) =>
  bech32.encode("asset", bech32.toWords(blake2b(hex.decode(unit), { dkLen: 20 })));

/** ADA first, also when there is none. */
export const valueToAssets = (value: Value) => [
  { unit: CARDANO_CONSTANTS.LOVELACE, quantity: value.coin.toString() },
  ...tokensOf(value).map(([unit, quantity]) => ({
    unit,
    quantity: quantity.toString(),
    policy: policyOf(unit),
    name: hexToAscii(nameOf(unit)),
    fingerprint: fingerprintOf(unit),
  })),
];

export function addAmounts(a: Value, b: Value): Value {
  const multiasset = new Map(a.multiasset);
  for (const [unit, quantity] of b.multiasset) multiasset.set(unit, (multiasset.get(unit) ?? 0n) + quantity);
  return { coin: a.coin + b.coin, multiasset };
}

export const mergeOutputsAmounts = (outputs: { amount: Value }[]) =>
  outputs.reduce((sum, { amount }) => addAmounts(sum, amount), createEmptyValue());

/** Throws when `b` holds anything that `a` lacks. */
export function subtract(a: Value, b: Value): Value {
  const multiasset = new Map(a.multiasset);
  for (const [unit, quantity] of b.multiasset) {
    const left = (multiasset.get(unit) ?? 0n) - quantity;
    if (left < 0n) throw new Error("Too few tokens");
    if (left) multiasset.set(unit, left);
    else multiasset.delete(unit);
  }
  if (a.coin < b.coin) throw new Error("Too little ADA");
  return { coin: a.coin - b.coin, multiasset };
}

/** Whether the account has spent something in a transaction, or only received. */
export const getTxType = (account: string, { inputs }: { inputs: { address: string }[] }) =>
  inputs.some(({ address }) => address === account) ? "out" : "in";
