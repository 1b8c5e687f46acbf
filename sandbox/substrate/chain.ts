import { AccountId, Binary, compactBn } from "@polkadot-api/substrate-bindings";
import {
  checkForPool,
  describe,
  fromHex,
  hash,
  Refused,
  readTransaction,
  type Transaction,
  toHex,
} from "./transactions";

interface Options {
  metadata: string;
  properties: { ss58Format: number; tokenDecimals: number; tokenSymbol: string };
  /** In base units: what a new account finds, and what each byte of a transaction costs. */
  gift: bigint;
  feePerByte: bigint;
  /** Of which everybody is sent a million beside their coins. */
  otherAsset?: Asset;
}

interface Asset {
  id: string;
  symbol: string;
}

interface Block {
  height: number;
  hash: string;
  parent: string;
  extrinsicsRoot: string;
  extrinsics: string[];
  /** Milliseconds. */
  time: number;
}

/** For the explorers. Accounts are public keys in hex. */
export interface Transfer {
  hash: string;
  from: string;
  to: string;
  amount: bigint;
  fee: bigint;
  isSuccess: boolean;
  height: number;
  time: number;
  /** Missing for the chain's own coin. */
  asset?: Asset;
}

const BLOCK_TIME = 1000;
/** Of older blocks a usual node has forgotten what everybody held. */
const STATE_KEPT = 256;
const ROOT = new Uint8Array(32);
const BANK = toHex(hash(Buffer.from("bank")));
const ANY_WEIGHT = { weight: { ref_time: 1n, proof_size: 1n }, class: { type: "Normal" }, pays_fee: { type: "Yes" } };

const event = (index: number, pallet: string, type: string, value: object) => ({
  phase: { type: "ApplyExtrinsic", value: index },
  event: { type: pallet, value: { type, value } },
  topics: [],
});

/** A Substrate chain without consensus: real metadata, real transactions with checked signatures, and two pallets' logic. */
export function startSubstrate({ metadata, properties, gift, feePerByte, otherAsset }: Options) {
  const description = describe(metadata);
  const { build } = description;
  const [accounts, events, now] = [
    build.buildStorage("System", "Account"),
    build.buildStorage("System", "Events"),
    build.buildStorage("Timestamp", "Now"),
  ];
  const constants = description.metadata.pallets.find(({ name }) => name === "Balances")?.constants;
  const deposit = constants?.find(({ name }) => name === "ExistentialDeposit");
  const leastDeposit: bigint = build.buildConstant("Balances", "ExistentialDeposit").dec(deposit?.value ?? "0x");
  const timestamp = build.buildCall("Timestamp", "set").location;

  const blocks: Block[] = [];
  const transfers: Transfer[] = [];
  let pool: Transaction[] = [];

  // What the chain keeps, with the height at which it was written.
  const storage = new Map<string, { height: number; value: string | null }[]>();
  const height = () => blocks.length - 1;
  function write(key: string, value: Uint8Array | null) {
    const entries = storage.get(key) ?? [];
    entries.push({ height: blocks.length, value: value && toHex(value) });
    const isForgotten = (entry?: { height: number }) => entry && height() - entry.height > STATE_KEPT;
    while (isForgotten(entries[1])) entries.shift();
    storage.set(key, entries);
  }

  function read(key: string, at = height()): string | null {
    if (height() - at > STATE_KEPT)
      throw new Refused(4003, `Client error: UnknownBlock: State already discarded for ${blocks[at]?.hash}`);
    return storage.get(key)?.findLast((entry) => entry.height <= at)?.value ?? null;
  }

  const keyOf = (account: string) => accounts.keys.enc(AccountId().dec(fromHex(account)));

  /** In the block that is being made. */
  function holdings(account: string): { nonce: number; free: bigint } {
    const stored = storage.get(keyOf(account))?.at(-1)?.value;
    if (!stored) return { nonce: 0, free: 0n };
    const { nonce, data } = accounts.value.dec(stored);
    return { nonce, free: data.free };
  }

  function keep(account: string, { nonce, free }: { nonce: number; free: bigint }) {
    const counts = { consumers: 0, providers: 1, sufficients: 0 };
    const data = { free, reserved: 0n, frozen: 0n, flags: 1n << 127n };
    write(keyOf(account), free < leastDeposit ? null : accounts.value.enc({ nonce, ...counts, data }));
  }

  const feeOf = ({ length }: Uint8Array) => BigInt(length) * feePerByte;

  /** Why a payment fails in its block, or nothing. It costs its fee either way. */
  function pay({ signer, name, args }: Transaction): string | undefined {
    const to = toHex(AccountId().enc(args.dest.value));
    const [mine, theirs] = [holdings(signer), holdings(to)];
    const left = mine.free - args.value;
    if (left < 0n) return "FundsUnavailable";
    if (left < leastDeposit && name === "transfer_keep_alive") return "NotExpendable";
    if (theirs.free + args.value < leastDeposit) return "BelowMinimum";
    keep(signer, { ...mine, free: left });
    keep(to, { ...holdings(to), free: holdings(to).free + args.value });
  }

  // biome-ignore lint/suspicious/noExplicitAny: as the runtime describes it
  function keepMemo(args: any) {
    const memo = build.buildStorage("Memo", "Memo");
    write(memo.keys.enc(args.chain_id, args.hash), memo.value.enc(args));
  }

  function run(transaction: Transaction, index: number, time: number) {
    const { signer, pallet, name, args, bytes } = transaction;
    const fee = feeOf(bytes);
    const { free, nonce } = holdings(signer);
    keep(signer, { free: free - fee, nonce: nonce + 1 });
    let fault: string | undefined;
    if (pallet === "Balances" && /^transfer_(keep_alive|allow_death)$/.test(name)) {
      fault = pay(transaction);
      const ends = { from: signer, to: toHex(AccountId().enc(args.dest.value)), amount: args.value };
      transfers.push({ ...ends, hash: transaction.hash, fee, isSuccess: !fault, height: blocks.length, time });
    }
    if (pallet === "Memo") keepMemo(args);
    const who = AccountId().dec(fromHex(signer));
    const paid = event(index, "TransactionPayment", "TransactionFeePaid", { who, actual_fee: fee, tip: 0n });
    if (!fault) return [paid, event(index, "System", "ExtrinsicSuccess", { dispatch_info: ANY_WEIGHT })];
    const error = { type: "Token", value: { type: fault } };
    return [paid, event(index, "System", "ExtrinsicFailed", { dispatch_error: error, dispatch_info: ANY_WEIGHT })];
  }

  /** The next transactions of each account, in their order. */
  function takeFromPool() {
    pool = pool.filter(({ death }) => death > blocks.length);
    const taken: Transaction[] = [];
    for (const one of pool.toSorted((a, b) => a.nonce - b.nonce)) {
      const earlier = taken.filter(({ signer }) => signer === one.signer).length;
      if (one.nonce === holdings(one.signer).nonce + earlier) taken.push(one);
    }
    pool = pool.filter((one) => !taken.includes(one));
    return taken;
  }

  function makeBlock(time: number) {
    const taken = takeFromPool();
    // Each block begins with the clock, which nobody signs.
    const clock = Buffer.concat([new Uint8Array([4, ...timestamp]), compactBn.enc(BigInt(time))]);
    const inherent = toHex(Buffer.concat([compactBn.enc(BigInt(clock.length)), clock]));
    const happened = taken.flatMap((transaction, index) => run(transaction, index + 1, time));
    write(events.keys.enc(), events.value.enc(happened));
    write(now.keys.enc(), now.value.enc(BigInt(time)));

    const extrinsics = [inherent, ...taken.map(({ bytes }) => toHex(bytes))];
    const extrinsicsRoot = hash(...extrinsics.map(fromHex));
    const parent = blocks.at(-1)?.hash ?? toHex(ROOT);
    // Clients work the hash out by themselves: it is that of the header's bytes.
    const header = [fromHex(parent), compactBn.enc(BigInt(blocks.length)), ROOT, extrinsicsRoot, new Uint8Array(1)];
    const name = toHex(hash(...header));
    blocks.push({ height: blocks.length, hash: name, parent, extrinsicsRoot: toHex(extrinsicsRoot), extrinsics, time });
  }

  /** The chain sleeps while nobody looks, and then makes the blocks that are due, or at least some of them. */
  function catchUp() {
    const due = Math.min(Math.floor((Date.now() - (blocks.at(-1)?.time ?? 0)) / BLOCK_TIME), 30);
    for (let left = due - 1; left >= 0; left--) makeBlock(Date.now() - left * BLOCK_TIME);
  }

  // The first block is the same each time: it names the chain.
  makeBlock(0);

  const chain = {
    metadata,
    properties,
    blocks,
    transfers,
    feeOf,
    read,
    height,
    holdings,
    catchUp,
    /** Who looks from where, by journey: the account that was asked about last. */
    visitors: new Map<string, string>(),
    hashAt: (at: number) => blocks[at]?.hash ?? toHex(ROOT),

    /** Its next nonce, with what waits in the pool. */
    nextNonce(account: string) {
      let { nonce } = holdings(account);
      while (pool.some((one) => one.signer === account && one.nonce === nonce)) nonce++;
      return nonce;
    },

    skip(count: number) {
      for (let made = 0; made < count; made++) makeBlock(Date.now());
    },

    parse: (bytes: Uint8Array) => readTransaction(description, bytes, chain),

    submit(bytes: Uint8Array) {
      const read = chain.parse(bytes);
      checkForPool(read, pool, holdings(read.transaction.signer), feeOf(bytes));
      pool.push(read.transaction);
      return read.transaction.hash;
    },

    /** The words that somebody has sent along with a payment on any chain. */
    remember(chain_id: number, texts: Record<"hash" | "content" | "sender" | "receiver", string>) {
      const bytesOf = (text: string) => (text.startsWith("0x") ? Binary.fromHex(text) : Binary.fromText(text));
      const bytes = Object.entries(texts).map(([name, text]) => [name, bytesOf(text)]);
      keepMemo({ chain_id, ...Object.fromEntries(bytes) });
      makeBlock(Date.now());
    },

    /** The bank pays an account that nobody has seen before. It has the coins at once. */
    welcome(account: string) {
      if (storage.has(keyOf(account))) return;
      keep(account, { nonce: 0, free: gift });
      makeBlock(Date.now());
      const payment = { hash: toHex(hash(fromHex(account))), from: BANK, to: account, amount: gift, fee: 0n };
      const told = { isSuccess: true, height: height(), time: Date.now() };
      transfers.push({ ...payment, ...told });
      if (!otherAsset) return;
      const amount = 10n ** 6n * 10n ** BigInt(properties.tokenDecimals);
      transfers.push({ ...payment, ...told, hash: toHex(hash(fromHex(payment.hash))), amount, asset: otherAsset });
    },
  };
  return chain;
}

export type SubstrateChain = ReturnType<typeof startSubstrate>;
