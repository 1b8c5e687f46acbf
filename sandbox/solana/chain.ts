/*
 * Runs Solana's engine in memory and adds what it lacks as a chain: a height that grows with the
 * clock, blockhashes that expire, and a record of each transaction with the balances around it. At
 * the start a bank is given coins and tokens, and from it new accounts are paid through the same
 * submission path that clients use. Submission checks for duplicates and expiry, tries the
 * transaction out, then sends and records it. Entries are kept by first signature, and every
 * reader of the returned object shares that state.
 */
import { base58 } from "@scure/base";
import {
  createIdempotentAssociatedTokenAccountInstruction,
  type Instruction,
  transfer,
  transferToken,
} from "~/chains/solana/instructions";
import { compileMessage, sealMessage } from "~/chains/solana/message";
import { keyOf, TOKEN, tokenAccountOf } from "~/chains/solana/programAddresses";
import { ed25519 } from "~/keys/curves";
import { sandboxService } from "~/platform/config/sandbox";
import { type EngineLibrary, keysOf, SANDY, type Token, tokens, writer } from "./accounts";
import { type Failure, failureIn, parse, type Transaction } from "./transactions";

const SOL = 1_000_000_000n;
/** Milliseconds. */
const BLOCK = 400;
/** In blocks: how long a transaction may name one, and when nobody can take it back any more. */
const [LIFE, FINAL] = [150, 3];
/** Everybody starts with that many. */
const COLLECTIBLES = 2;

/**
 * Its key comes from a text and is the same in every run. It pays all gifts and signs for them.
 */
const bank = keysOf("Solana's bank");

/**
 * The index is the account's place in the transaction's own list, which has gaps here wherever an
 * account holds no tokens.
 */
export interface TokenBalance {
  accountIndex: number;
  mint: string;
  owner: string;
  units: bigint;
}

export interface Entry extends Transaction {
  signature: string;
  height: number;
  /** Seconds. */
  time: number;
  failure?: Failure;
  logs: string[];
  /** Of each account, in lamports, and what it holds of tokens. */
  before: { coins: bigint[]; tokens: TokenBalance[] };
  after: { coins: bigint[]; tokens: TokenBalance[] };
}

/** In the node's own form. */
export class Refused extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: object,
  ) {
    super(message);
  }
}

/** What an account holds of a token, or how a token is made. */
export function readToken(account: { data(): Uint8Array; owner(): Uint8Array }) {
  const data = account.data();
  // Other programs may have data of the same length, so the owner is checked before the bytes are
  // read as a token's.
  if (base58.encode(account.owner()) !== TOKEN) return undefined;
  // The bytes may be a window into a larger buffer, so the view needs their offset as well.
  const view = new DataView(data.buffer, data.byteOffset, data.length);
  // The length tells the two kinds apart: 82 bytes describe the token itself, 165 one holder's
  // account. The offsets must agree with those that the writer uses.
  if (data.length === 82) return { supply: view.getBigUint64(36, true), decimals: data[44] ?? 0 };
  if (data.length !== 165) return undefined;
  const [mint, owner] = [data.subarray(0, 32), data.subarray(32, 64)].map((key) => base58.encode(key));
  return { mint: mint as string, owner: owner as string, units: view.getBigUint64(64, true) };
}

/** Solana's own engine with a chain around it: it judges signatures, balances, deposits and all that programs do. */
export function startSolana(library: EngineLibrary) {
  const engine = new library.LiteSvm();
  engine.withNativeMints();
  // It would take its newest block alone. How old the named one is, is judged here.
  engine.setBlockhashCheck(false);
  const write = writer(engine, library);
  const entries = new Map<string, Entry>();
  const blocks = new Map<string, number>();
  const welcomed = new Set<string>();
  const began = Date.now();
  // Derived from the clock, with no timer: one second after the start, 2 blocks have passed and
  // the height is 1002.
  const height = () => 1000 + Math.floor((Date.now() - began) / BLOCK);

  // The bank must own its coins and tokens before the first welcome, since gifts are real
  // transfers. Its 10^16 units of a token with 9 decimals last for 10,000 gifts of 1000.
  write.coins(bank.address, 10n ** 6n * SOL);
  write.coins(SANDY, SOL);
  write.name("sandy", SANDY);
  for (const token of tokens) write.token(token, "", bank.address, 10n ** 16n);

  const accountAt = (address: string) => {
    const account = engine.getAccount(keyOf(address));
    // An account without lamports counts as one that doesn't exist.
    return account?.lamports() ? account : undefined;
  };
  const coinsOf = (address: string) => engine.getBalance(keyOf(address)) ?? 0n;
  function heldOf(owner: string, mint: string) {
    const account = accountAt(tokenAccountOf(owner, mint));
    return (account && readToken(account)?.units) ?? 0n;
  }

  function latestBlock() {
    // Forces a new blockhash on every call. Otherwise two equal payments would have the same
    // signature, and the second would be refused as already processed.
    engine.expireBlockhash();
    const blockhash = engine.latestBlockhash();
    const lastValidBlockHeight = height() + LIFE;
    blocks.set(blockhash, lastValidBlockHeight);
    return { blockhash, lastValidBlockHeight };
  }
  // A blockhash handed out at height 1000 is good up to and including 1150, about a minute later.
  // One that was never handed out counts as 0 and is refused.
  const isAlive = (blockhash: string) => (blocks.get(blockhash) ?? 0) >= height();

  const holdings = (accounts: string[]) => ({
    coins: accounts.map(coinsOf),
    tokens: accounts.flatMap((address, accountIndex) => {
      const account = accountAt(address);
      const token = account && readToken(account);
      // A token's own description has no mint field, so it drops out here along with accounts that
      // hold no tokens.
      return token?.mint ? [{ accountIndex, ...token }] : [];
    }),
  });

  // Throws when the transaction is a duplicate, has expired or fails its trial, and then nothing
  // is recorded. Without the trial, a transaction that fails in the engine is still kept, with its
  // failure.
  function submit(bytes: Uint8Array, isTried = true): string {
    const transaction = parse(bytes);
    const { signatures, accounts, version, blockhash } = transaction;
    const [signature = ""] = signatures;
    const fail = ({ reason, words }: Failure, logs: string[] = []) =>
      new Refused(-32002, `Transaction simulation failed: ${words}`, { err: reason, logs, accounts: null });
    if (entries.has(signature))
      throw fail({ reason: "AlreadyProcessed", words: "This transaction has already been processed" });
    if (!isAlive(blockhash)) throw fail({ reason: "BlockhashNotFound", words: "Blockhash not found" });

    // Completes the name of the engine's method, as in "simulateLegacyTransaction" or
    // "sendVersionedTransaction".
    const kind = version === "legacy" ? "LegacyTransaction" : "VersionedTransaction";
    if (isTried) {
      const trial = engine[`simulate${kind}`](bytes);
      const failure = failureIn(trial);
      if (failure) throw fail(failure, trial.meta().logs());
    }
    // Must be read before sending, because the engine changes the balances at once.
    const before = holdings(accounts);
    const result = engine[`send${kind}`](bytes);
    // A failure wraps its details in "meta", while a success is those details itself.
    const logs = "meta" in result ? result.meta().logs() : result.logs();
    const [time, failure, after] = [Math.floor(Date.now() / 1000), failureIn(result), holdings(accounts)];
    entries.set(signature, { ...transaction, signature, height: height(), time, failure, logs, before, after });
    return signature;
  }

  function payFromBank(...instructions: Instruction[]) {
    const message = compileMessage(bank.address, latestBlock().blockhash, instructions);
    submit(sealMessage(message, ed25519.sign(message, bank.secret)));
  }

  // The receiving token account has to exist before the transfer, so both instructions go into one
  // transaction, in this order. Creating it again does no harm.
  const give = (owner: string, { mint, decimals }: Token, units: bigint) =>
    payFromBank(
      createIdempotentAssociatedTokenAccountInstruction(bank.address, tokenAccountOf(owner, mint), owner, mint),
      transferToken(bank.address, owner, mint, units, decimals),
    );

  /** A collectible that nobody else has. */
  function giveCollectible(owner: string, number: number) {
    const { address: mint } = keysOf(`Sea Shell ${number}`);
    const token = { mint, name: `Sea Shell #${number}`, symbol: "SHELL", decimals: 0 };
    // The bank is written as the holder of the single unit, which then moves to the owner by an
    // ordinary payment.
    write.token(token, sandboxService(`gallery/shells/${number}.json`), bank.address, 1n);
    give(owner, token, 1n);
    return mint;
  }

  /** Coins, tokens and collectibles for an account that nobody has seen before. Paid, so that histories show them. */
  function welcome(owner: string) {
    if (welcomed.has(owner) || coinsOf(owner)) return;
    // Counted before the account is added: the first one gets shells 1 and 2, the second 3 and 4.
    const first = welcomed.size * COLLECTIBLES + 1;
    welcomed.add(owner);
    payFromBank(transfer(bank.address, owner, 10n * SOL));
    // A thousand whole tokens in base units: with 2 decimals, that is 100,000.
    for (const token of tokens) give(owner, token, 1000n * 10n ** BigInt(token.decimals));
    for (let at = 0; at < COLLECTIBLES; at++) giveCollectible(owner, first + at);
  }

  return {
    engine,
    entries,
    height,
    accountAt,
    coinsOf,
    heldOf,
    latestBlock,
    isAlive,
    submit,
    welcome,
    // An entry from height 1000 is final at 1003, a little over a second later.
    isFinal: (entry: Entry) => height() - entry.height >= FINAL,
  };
}

export type SolanaChain = ReturnType<typeof startSolana>;
