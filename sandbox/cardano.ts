import { randomBytes } from "node:crypto";
import {
  Address,
  BigNum,
  ByronAddress,
  DataCost,
  FixedTransaction,
  min_ada_for_output,
  type TransactionBody,
  type TransactionOutput,
  type Value,
} from "@emurgo/cardano-serialization-lib-nodejs";

/** What the ledger asks of a transaction, under the names by which its REST interface tells it. */
export const RULES = {
  epoch: 500,
  min_fee_a: 44,
  min_fee_b: 155381,
  max_tx_size: 16384,
  max_val_size: "5000",
  key_deposit: "2000000",
  pool_deposit: "500000000",
  min_utxo: "4310",
  coins_per_utxo_size: "4310",
  coins_per_utxo_word: "4310",
  price_mem: 0.0577,
  price_step: 0.0000721,
};
const MAIN_NETWORK = 1;
const BANK = "addr1qx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzer3n0d3vllmyqwsx5wktcd8cc3sq835lu7drv2xwl2wywfgse35a3x";
const TOKEN = `${"5a".repeat(28)}${Buffer.from("SAND").toString("hex")}`;

export interface Asset {
  unit: string;
  quantity: string;
}
export interface Output {
  tx_hash: string;
  output_index: number;
  address: string;
  amount: Asset[];
}
export interface Entry {
  hash: string;
  /** In which block it stands. That one may still be to come. */
  height: number;
  time: number;
  fee: bigint;
  size: number;
  inputs: Output[];
  outputs: Output[];
}

/** In the ledger's own words. */
export class Refused extends Error {}

const secondsNow = () => Math.floor(Date.now() / 1000);
const began = secondsNow();

/** A block every second, and a slot too. */
export const height = () => secondsNow() - began + 1;
export const slot = () => 140_000_000 + height();

/** Each unit with its sum, in a fixed order. */
export function sumOf(outputs: Pick<Output, "amount">[]): Asset[] {
  const sums = new Map([["lovelace", 0n]]);
  for (const { unit, quantity } of outputs.flatMap(({ amount }) => amount))
    sums.set(unit, (sums.get(unit) ?? 0n) + BigInt(quantity));
  return [...sums].sort().map(([unit, quantity]) => ({ unit, quantity: quantity.toString() }));
}

const keyOf = ({ tx_hash, output_index }: Output) => `${tx_hash}#${output_index}`;

export function unspentIn(entries: Entry[]): Output[] {
  const spent = new Set(entries.flatMap(({ inputs }) => inputs.map(keyOf)));
  return entries.flatMap(({ outputs }) => outputs.filter((output) => !spent.has(keyOf(output))));
}

function amountOf(value: Value): Asset[] {
  const amount = [{ unit: "lovelace", quantity: value.coin().to_str() }];
  const policies: Record<string, Record<string, string>> = JSON.parse(value.multiasset()?.to_json() ?? "{}");
  for (const [policy, tokens] of Object.entries(policies))
    for (const [name, quantity] of Object.entries(tokens)) amount.push({ unit: policy + name, quantity });
  return amount;
}

const addressOf = (output: TransactionOutput) =>
  ByronAddress.from_address(output.address())?.to_base58() ?? output.address().to_bech32();

const items = <Item>(list: { len(): number; get(at: number): Item } | undefined) =>
  Array.from({ length: list?.len() ?? 0 }, (_, at) => (list as { get(at: number): Item }).get(at));

function read(bytes: Uint8Array) {
  try {
    // The other class of the library writes the inputs anew, which gives another hash.
    return FixedTransaction.from_bytes(bytes);
  } catch (error) {
    throw new Refused(`DeserialiseFailure ${error}`);
  }
}

/** The hashes of the keys that have signed. */
function signersOf(transaction: FixedTransaction) {
  const hash = transaction.transaction_hash().to_bytes();
  return items(transaction.witness_set().vkeys()).map((witness) => {
    const key = witness.vkey().public_key();
    if (!key.verify(hash, witness.signature())) throw new Refused("InvalidWitnessesUTXOW");
    return key.hash().to_hex();
  });
}

function checkOutputs(body: TransactionBody) {
  const price = DataCost.new_coins_per_byte(BigNum.from_str(RULES.coins_per_utxo_size));
  for (const output of items(body.outputs())) {
    if (output.address().network_id() !== MAIN_NETWORK) throw new Refused("WrongNetwork");
    if (output.amount().to_bytes().length > Number(RULES.max_val_size)) throw new Refused("OutputTooBigUTxO");
    if (output.amount().coin().less_than(min_ada_for_output(output, price)))
      throw new Refused("BabbageOutputTooSmallUTxO");
  }
}

/** Cardano's ledger: every transfer is judged by its rules, with the reference library. */
export function startCardano() {
  const entries: Entry[] = [];

  /** Takes a signed transaction and gives its id, or throws what the ledger has against it. */
  function submit(bytes: Uint8Array) {
    const transaction = read(bytes);
    const body = transaction.body();
    const hash = transaction.transaction_hash().to_hex();
    if (bytes.length > RULES.max_tx_size) throw new Refused("MaxTxSizeUTxO");
    if (Number(body.ttl_bignum()?.to_str() ?? Number.POSITIVE_INFINITY) < slot())
      throw new Refused("OutsideValidityIntervalUTxO");

    const unspent = unspentIn(entries);
    const inputs = items(body.inputs()).map((input) => {
      const [id, index] = [input.transaction_id().to_hex(), input.index()];
      const spent = unspent.find(({ tx_hash, output_index }) => tx_hash === id && output_index === index);
      if (!spent) throw new Refused("BadInputsUTxO");
      return spent;
    });
    const signers = signersOf(transaction);
    for (const { address } of inputs) {
      const owner = Address.from_bech32(address).payment_cred()?.to_keyhash()?.to_hex() ?? "";
      if (!signers.includes(owner)) throw new Refused("MissingVKeyWitnessesUTXOW");
    }

    const fee = BigInt(body.fee().to_str());
    const least = BigInt(RULES.min_fee_a * bytes.length + RULES.min_fee_b);
    if (fee < least) throw new Refused(`FeeTooSmallUTxO (Mismatch {supplied: ${fee}, expected: ${least}})`);
    checkOutputs(body);
    const outputs = items(body.outputs()).map((output, output_index) => ({
      tx_hash: hash,
      output_index,
      address: addressOf(output),
      amount: amountOf(output.amount()),
    }));
    const paid = sumOf([...outputs, { amount: [{ unit: "lovelace", quantity: fee.toString() }] }]);
    if (JSON.stringify(sumOf(inputs)) !== JSON.stringify(paid)) throw new Refused("ValueNotConservedUTxO");
    entries.push({ hash, height: height() + 1, time: secondsNow(), fee, size: bytes.length, inputs, outputs });
    return hash;
  }

  /** The bank pays an output that holds all of this. It is in a block at once. */
  function give(address: string, amount: Asset[]) {
    const hash = randomBytes(32).toString("hex");
    const fromBank = { tx_hash: "00".repeat(32), output_index: 0, address: BANK, amount };
    const outputs = [{ tx_hash: hash, output_index: 0, address, amount }];
    entries.push({ hash, height: height(), time: secondsNow(), fee: 0n, size: 300, inputs: [fromBank], outputs });
  }

  /** For tests: `give` with an address and an amount, or `holds` with an address. */
  async function forward(body: string) {
    const { method, params } = JSON.parse(body);
    if (method === "give") give(params[0], params[1]);
    return Response.json({ result: sumOf(unspentIn(entries).filter(({ address }) => address === params[0])) });
  }

  const isKnown = (address: string) => entries.some(({ outputs }) => outputs.some((one) => one.address === address));

  return {
    entries,
    submit,
    give,
    forward,
    isKnown,
    /** A hundred ADA for an address that nobody has seen before; some of it with tokens that others send around. */
    welcome(address: string) {
      if (isKnown(address) || !/^addr1/.test(address)) return;
      give(address, [{ unit: "lovelace", quantity: "60000000" }]);
      give(address, [
        { unit: "lovelace", quantity: "40000000" },
        { unit: TOKEN, quantity: "25" },
      ]);
    },
  };
}

export type Ledger = ReturnType<typeof startCardano>;
