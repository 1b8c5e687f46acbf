import { createHash, randomBytes } from "node:crypto";
import { SMART_CONTRACTS_MAINET } from "~/chains/catalogue/tokens";
import { bytes, number } from "./protobuf";
import { BANK, signerOf, signForBank, toHex } from "./tronAccounts";

const SUN = 1_000_000n;
/** What everybody may use of the network for nothing, in bytes a day. */
const FREE_BANDWIDTH = 600;
/** Of a token's transfer, and the price of a unit in sun. */
const [ENERGY, ENERGY_PRICE] = [14_650, 210];
const LIFE = 60_000;
/** Information about a transaction comes some seconds after the transaction itself. */
const DELAY = 2000;

export interface Token {
  address: string;
  name: string;
  symbol: string;
  decimals: number;
}

/** The app's default tokens, and one that somebody can add by its address. */
export const tokens: Token[] = [
  ...SMART_CONTRACTS_MAINET.filter(({ chainId }) => chainId === -1).map(({ address, name, symbol, decimal = 0 }) => ({
    address: toHex(address),
    name,
    symbol: symbol.toUpperCase(),
    decimals: decimal,
  })),
  { address: `41${"5a".repeat(20)}`, name: "Sand Dollar", symbol: "SAND", decimals: 2 },
];

/** Where coins go that nobody shall have any more. */
const NOBODY = `41${"0".repeat(40)}`;

const CALL_NUMBERS = { TransferContract: 1, TriggerSmartContract: 31, DelegateResourceContract: 57 };

interface Call {
  type: keyof typeof CALL_NUMBERS;
  /** As the node tells it: addresses are in hex. */
  value: {
    owner_address: string;
    to_address?: string;
    amount?: number;
    contract_address?: string;
    data?: string;
    receiver_address?: string;
  };
}

export interface Transaction {
  txID: string;
  raw_data_hex: string;
  raw_data: {
    contract: [{ type: Call["type"]; parameter: { value: Call["value"]; type_url: string } }];
    ref_block_bytes: string;
    ref_block_hash: string;
    expiration: number;
    timestamp: number;
    fee_limit?: number;
  };
}

export interface Entry {
  transaction: Transaction;
  signature: string;
  time: number;
  fee: number;
  result: "SUCCESS" | "REVERT" | "OUT_OF_ENERGY";
  /** Of a token's transfer. */
  moved?: { token: Token; from: string; to: string; value: bigint };
}

/** What a contract has paid while it was called. */
export interface Payout {
  id: string;
  txID: string;
  from: string;
  to: string;
  sun: number;
  time: number;
  isRejected: boolean;
}

/** In the node's own words: a code for a broadcast, or a reason for what it does not even build. */
export class Refused extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

const fromHex = (text: string) => Buffer.from(text, "hex");

const encodeCall = ({ type, value }: Call) =>
  Buffer.concat([
    bytes(1, fromHex(value.owner_address)),
    ...(type === "TransferContract"
      ? [bytes(2, fromHex(value.to_address ?? "")), number(3, value.amount ?? 0)]
      : [bytes(2, fromHex(value.contract_address ?? "")), bytes(4, fromHex(value.data ?? ""))]),
  ]);

function write(call: Call, feeLimit: number): Transaction {
  const timestamp = Date.now();
  const [refBlock, refHash, expiration] = ["8a5b", "0011223344556677", timestamp + LIFE];
  const type_url = `type.googleapis.com/protocol.${call.type}`;
  const contract = Buffer.concat([
    number(1, CALL_NUMBERS[call.type]),
    bytes(2, Buffer.concat([bytes(1, Buffer.from(type_url)), bytes(2, encodeCall(call))])),
  ]);
  const raw = Buffer.concat([
    bytes(1, fromHex(refBlock)),
    bytes(4, fromHex(refHash)),
    number(8, expiration),
    bytes(11, contract),
    number(14, timestamp),
    number(18, feeLimit),
  ]);
  return {
    txID: createHash("sha256").update(raw).digest("hex"),
    raw_data_hex: raw.toString("hex"),
    raw_data: {
      contract: [{ type: call.type, parameter: { value: call.value, type_url } }],
      ref_block_bytes: refBlock,
      ref_block_hash: refHash,
      expiration,
      timestamp,
      ...(feeLimit && { fee_limit: feeLimit }),
    },
  };
}

/** Receiver and amount of a call of "transfer(address,uint256)". */
const readTransfer = (data: string) => ({ to: `41${data.slice(32, 72)}`, value: BigInt(`0x${data.slice(72, 136)}`) });

/** A Tron node with a chain of its own. It builds transactions, and takes back only what it has built. */
export function startTron() {
  const coins = new Map([
    [BANK, 10n ** 17n],
    [NOBODY, 1n],
  ]);
  const held = new Map<string, bigint>();
  const used = new Map<string, number>();
  /** Accounts whose transfers others have staked for. */
  const sponsored = new Set<string>();
  const built = new Map<string, Transaction>();
  const entries: Entry[] = [];
  const payouts: Payout[] = [];

  const coinsOf = (address: string) => coins.get(address) ?? 0n;
  const heldOf = (address: string, token: Token) => held.get(`${address} ${token.address}`) ?? 0n;
  const hold = (address: string, token: Token, value: bigint) => held.set(`${address} ${token.address}`, value);
  const usedOf = (address: string) => used.get(address) ?? 0;
  for (const token of tokens) hold(BANK, token, 10n ** 30n);

  function build(call: Call, feeLimit = 0) {
    const { owner_address: owner, to_address: to, amount = 0 } = call.value;
    const refuse = (why: string) => new Refused("CONTRACT_VALIDATE_ERROR", `Validate ${call.type} error, ${why}`);
    if (call.type === "TransferContract") {
      if (owner === to) throw refuse("cannot transfer TRX to yourself.");
      if (!coins.has(owner)) throw refuse("no OwnerAccount.");
      if (!(amount > 0)) throw refuse("amount must be greater than 0.");
      if (coinsOf(owner) < BigInt(amount)) throw refuse("balance is not sufficient.");
    }
    const transaction = write(call, feeLimit);
    built.set(transaction.txID, transaction);
    return transaction;
  }

  /** What it costs in bandwidth; nothing as long as the day's free share suffices. */
  function payForBytes(owner: string, { raw_data_hex }: Transaction) {
    const size = raw_data_hex.length / 2 + 65 + 68;
    if (sponsored.has(owner)) return 0n;
    if (usedOf(owner) + size > FREE_BANDWIDTH) return BigInt(size) * 1000n;
    used.set(owner, usedOf(owner) + size);
    return 0n;
  }

  function transferCoins(owner: string, { to_address: to = "", amount = 0 }: Call["value"], fee: bigint) {
    const cost = coins.has(to) ? fee : fee + (11n * SUN) / 10n;
    const left = coinsOf(owner) - BigInt(amount) - cost;
    if (left < 0n) throw new Refused("CONTRACT_VALIDATE_ERROR", "Validate error, balance is not sufficient.");
    coins.set(owner, left).set(to, coinsOf(to) + BigInt(amount));
    return { fee: cost, result: "SUCCESS" as const };
  }

  function transferToken(owner: string, { contract_address, data = "" }: Call["value"], fee: bigint, limit = 0) {
    const token = tokens.find(({ address }) => address === contract_address);
    const bought = sponsored.has(owner) ? 0 : ENERGY;
    const cost = fee + BigInt(Math.min(bought * ENERGY_PRICE, limit));
    if (coinsOf(owner) < cost) throw new Refused("BANDWITH_ERROR", "Account resource insufficient error.");
    coins.set(owner, coinsOf(owner) - cost);
    const { to, value } = readTransfer(data);
    // Whoever allows less than it takes pays that for nothing.
    if (limit < ENERGY * ENERGY_PRICE) return { fee: cost, result: "OUT_OF_ENERGY" as const };
    if (!token || heldOf(owner, token) < value) return { fee: cost, result: "REVERT" as const };
    hold(owner, token, heldOf(owner, token) - value);
    hold(to, token, heldOf(to, token) + value);
    return { fee: cost, result: "SUCCESS" as const, moved: { token, from: owner, to, value } };
  }

  function broadcast(txID: string, signature: string) {
    const transaction = built.get(txID);
    if (!transaction) throw new Refused("SIGERROR", "Validate signature error: no such transaction");
    const [{ type, parameter }] = transaction.raw_data.contract;
    const owner = parameter.value.owner_address;
    if (entries.some((entry) => entry.transaction === transaction))
      throw new Refused("DUP_TRANSACTION_ERROR", "Dup transaction.");
    if (transaction.raw_data.expiration < Date.now())
      throw new Refused("TRANSACTION_EXPIRATION_ERROR", "Transaction expired");
    if (signerOf(txID, signature) !== owner)
      throw new Refused("SIGERROR", "Validate signature error: it is signed by somebody else");
    const transfer = type === "TransferContract" ? transferCoins : transferToken;
    const { fee, ...outcome } = transfer(
      owner,
      parameter.value,
      payForBytes(owner, transaction),
      transaction.raw_data.fee_limit,
    );
    entries.push({ transaction, signature, time: Date.now(), fee: Number(fee), ...outcome });
  }

  const payFromBank = (type: Call["type"], value: Omit<Call["value"], "owner_address">) => {
    const { txID } = build({ type, value: { owner_address: BANK, ...value } }, 10 * ENERGY * ENERGY_PRICE);
    broadcast(txID, signForBank(txID));
  };

  /** Coins and tokens for an account that nobody has seen before. Paid like anything else, so that histories show it. */
  function welcome(address: string) {
    if (coins.has(address)) return;
    payFromBank("TransferContract", { to_address: address, amount: Number(1000n * SUN) });
    for (const { address: contract_address, decimals } of tokens) {
      const units = 1000n * 10n ** BigInt(decimals);
      const data = `a9059cbb${address.slice(2).padStart(64, "0")}${units.toString(16).padStart(64, "0")}`;
      payFromBank("TriggerSmartContract", { contract_address, data });
    }
  }

  /** A contract pays somebody, or tries to. */
  function payOut(to: string, sun: number, isRejected = false) {
    const [id, txID] = [randomBytes(32).toString("hex"), randomBytes(32).toString("hex")];
    if (!isRejected) coins.set(to, coinsOf(to) + BigInt(sun));
    payouts.push({ id, txID, from: tokens[0]?.address ?? NOBODY, to, sun, time: Date.now(), isRejected });
  }

  /** A stranger lends somebody what their transfers of tokens need. The account lists that among its transactions. */
  function lend(receiver_address: string) {
    const transaction = write(
      { type: "DelegateResourceContract", value: { owner_address: BANK, receiver_address } },
      0,
    );
    sponsored.add(receiver_address);
    entries.push({ transaction, signature: "", time: Date.now(), fee: 0, result: "SUCCESS" });
  }

  /**
   * For tests: `payOut` and `lend`, and then what an address holds, as texts in base units: its coins, then each token. Any other
   * method only tells.
   */
  async function forward(body: string) {
    const { method, params } = JSON.parse(body);
    const address = toHex(params[0]);
    if (method === "payOut") payOut(address, params[1], params[2]);
    if (method === "lend") lend(address);
    return Response.json({ result: [coinsOf(address), ...tokens.map((token) => heldOf(address, token))].map(String) });
  }

  return {
    forward,
    build,
    broadcast,
    welcome,
    coinsOf,
    heldOf,
    isKnown: (address: string) => coins.has(address),
    resourcesOf: (address: string) => ({
      freeNetLimit: FREE_BANDWIDTH,
      freeNetUsed: usedOf(address),
      ...(sponsored.has(address) && { NetLimit: 10_000, EnergyLimit: 10 * ENERGY }),
    }),
    find: (txID: string) => entries.find((entry) => entry.transaction.txID === txID),
    isTold: ({ time }: Entry) => Date.now() - time > DELAY,
    entries,
    payouts,
    energy: ENERGY,
    energyPrice: ENERGY_PRICE,
  };
}

export type TronNode = ReturnType<typeof startTron>;
