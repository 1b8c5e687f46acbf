/*
 * Answers Solana JSON-RPC from a simulated chain, and has two smaller services beside it: balances
 * for tests and token descriptions. A request opens the chain, `methodsOf` builds a table of
 * methods around it, and each question is checked, may bring gifts to its asker, and is then
 * looked up in that table. Methods throw `Refused` to give a node's error, which becomes the
 * `error` of that one answer. Amounts are bigints inside and leave as numbers or texts, since JSON
 * cannot carry a bigint.
 */
import { base58, base64 } from "@scure/base";
import { keyOf, SYSTEM, TOKEN } from "~/chains/solana/programAddresses";
import { type ReadInstruction, readMessage } from "~/chains/solana/transaction";
import { isOnEd25519 } from "~/core/ed25519";
import type { Service } from "../server";
import { tokens } from "../solana/accounts";
import { type Entry, Refused, readToken, type SolanaChain, type TokenBalance } from "../solana/chain";
import { hasGifts } from "../weather";

// biome-ignore lint/suspicious/noExplicitAny: each method knows what it is asked
type Params = any[];
type Account = NonNullable<ReturnType<SolanaChain["accountAt"]>>;

interface Shown {
  encoding?: string;
  dataSlice?: { offset: number; length: number };
}

/** A node's way of telling an amount of tokens. */
function amountOf(units: bigint, decimals: number) {
  // Padding keeps at least one digit before the point: 5 units at 6 decimals become "0000005" and
  // then "0.000005".
  const digits = units.toString().padStart(decimals + 1, "0");
  // Trailing zeros go, and the point with them if nothing is left behind it: "1.500000" becomes
  // "1.5" and "10.000000" becomes "10". Without decimals the text must skip this step, or 100
  // would shrink to 1.
  const text = decimals ? `${digits.slice(0, -decimals)}.${digits.slice(-decimals)}`.replace(/\.?0+$/, "") : digits;
  return { amount: units.toString(), decimals, uiAmount: Number(text), uiAmountString: text };
}

/** What a node answers. */
function methodsOf(chain: SolanaChain): Record<string, (...params: Params) => unknown> {
  // These two are called without their object from here on, so they must not depend on `this`.
  const { engine, height, accountAt } = chain;
  const inContext = (value: unknown) => ({ context: { apiVersion: "2.3.0", slot: height() }, value });
  const wrong = (message: string) => new Refused(-32602, message);

  // Doubles as the check that an address is a mint: a missing account, one that holds no token
  // data and one without decimals end in the same refusal.
  const decimalsOf = (mint: string) => {
    const account = accountAt(mint);
    const token = account && readToken(account);
    if (token?.decimals === undefined) throw wrong("Invalid param: not a Token mint");
    return token.decimals;
  };
  // Gives undefined for data that is not a token's, and `show` then falls back to base64. A token
  // account takes its decimals from its mint, so that mint has to exist on the chain or the whole
  // question is refused.
  function readData(account: Account) {
    const token = readToken(account);
    if (!token) return undefined;
    const isNative = false;
    const info = token.mint
      ? { ...token, state: "initialized", isNative, tokenAmount: amountOf(token.units, decimalsOf(token.mint)) }
      : { decimals: token.decimals, supply: String(token.supply), isInitialized: true };
    const type = token.mint ? "account" : "mint";
    // Setting `units` to undefined overrides the bigint from the spread, and JSON then leaves the
    // key out. With the bigint still there, writing the response would throw.
    return {
      program: "spl-token",
      space: account.data().length,
      parsed: { type, info: { ...info, units: undefined } },
    };
  }
  function show(account: Account | undefined, { encoding, dataSlice }: Shown = {}) {
    if (!account) return null;
    const whole = account.data();
    // The slice shortens only the base64 data. `space` still tells the full length, and parsed
    // data ignores the slice.
    const data = dataSlice ? whole.subarray(dataSlice.offset, dataSlice.offset + dataSlice.length) : whole;
    return {
      lamports: Number(account.lamports()),
      owner: base58.encode(account.owner()),
      executable: account.executable(),
      rentEpoch: 0,
      space: whole.length,
      data: (encoding === "jsonParsed" && readData(account)) || [base64.encode(data), "base64"],
    };
  }
  const owned = (program: string) =>
    engine.getProgramAccounts(keyOf(program)).map((one) => ({
      pubkey: base58.encode(one.address),
      account: one.account(),
    }));
  // Mints belong to the token program as well, so accounts without a `mint` are dropped here. In
  // the result `owner` is the holder of the tokens, not the program that owns the account.
  const holdings = () =>
    owned(TOKEN).flatMap(({ pubkey, account }) => {
      const token = readToken(account);
      return token?.mint ? [{ pubkey, account, ...token }] : [];
    });

  // The bytes may be a window into a larger buffer. Without the offset, reads would start at the
  // beginning of that buffer.
  const view = (data: Uint8Array) => new DataView(data.buffer, data.byteOffset, data.length);
  function tell({ program: programId, accounts, data }: ReadInstruction) {
    const [source, second, third, authority] = accounts;
    // Byte 0 tells the kind, bytes 1 to 8 hold the amount with the lowest byte first, and byte 9
    // holds the decimals. The accounts come in the order source, mint, destination, authority.
    if (programId === TOKEN && data[0] === 12) {
      const tokenAmount = amountOf(view(data).getBigUint64(1, true), data[9] ?? 0);
      const info = { source, mint: second, destination: third, authority, tokenAmount };
      return { program: "spl-token", programId, parsed: { type: "transferChecked", info } };
    }
    // The kind takes four bytes in this program, so the amount starts at byte 4 rather than at 1.
    if (programId === SYSTEM && data[0] === 2) {
      const info = { source, destination: second, lamports: Number(view(data).getBigUint64(4, true)) };
      return { program: "system", programId, parsed: { type: "transfer", info } };
    }
    return { programId, accounts, data: base58.encode(data) };
  }
  const tellTokens = (balances: TokenBalance[]) =>
    balances.map(({ units, ...balance }) => ({
      ...balance,
      programId: TOKEN,
      uiTokenAmount: amountOf(units, decimalsOf(balance.mint)),
    }));
  function tellWhole(entry: Entry) {
    const { signatures, accounts, counts, failure, before, after } = entry;
    const [signers, readSigners, readOthers] = counts;
    // Accounts stand with the signers first, and in both groups the read-only ones come last. With
    // four accounts and counts 2, 1, 1, the accounts at 0 and 2 are writable and those at 1 and 3
    // are not.
    const isWritable = (at: number) => (at < signers ? at < signers - readSigners : at < accounts.length - readOthers);
    return {
      slot: entry.height,
      blockTime: entry.time,
      version: entry.version,
      meta: {
        err: failure?.reason ?? null,
        fee: 5000 * signers,
        preBalances: before.coins.map(Number),
        postBalances: after.coins.map(Number),
        preTokenBalances: tellTokens(before.tokens),
        postTokenBalances: tellTokens(after.tokens),
        innerInstructions: [],
        logMessages: entry.logs,
      },
      transaction: {
        signatures,
        message: {
          recentBlockhash: entry.blockhash,
          instructions: entry.instructions.map(tell),
          accountKeys: accounts.map((pubkey, at) => ({ pubkey, signer: at < signers, writable: isWritable(at) })),
        },
      },
    };
  }

  // The keys are the method names as they come in the question, and the question's params are
  // spread over the arguments. A method that returns null says that nothing was found, which is an
  // answer and not an error.
  return {
    getHealth: () => "ok",
    getVersion: () => ({ "solana-core": "2.3.0", "feature-set": 1 }),
    getSlot: height,
    getBlockHeight: height,
    getMinimumBalanceForRentExemption: (size) => Number(engine.minimumBalanceForRentExemption(BigInt(size))),
    getLatestBlockhash: () => inContext(chain.latestBlock()),
    isBlockhashValid: (blockhash) => inContext(chain.isAlive(blockhash)),
    getBalance: (address) => inContext(Number(chain.coinsOf(address))),
    getAccountInfo: (address, options) => inContext(show(accountAt(address), options)),
    // Missing accounts stay in the list as null, so an answer's position matches that of its
    // address.
    getMultipleAccounts: (addresses: string[], options) =>
      inContext(addresses.map((address) => show(accountAt(address), options))),
    // An account has to pass all filters, and without filters each account of the program is
    // listed. What remains of the options, such as `encoding` and `dataSlice`, shapes the output
    // in `show`. Filters see the full data, before any slice.
    getProgramAccounts(program, { filters = [], ...options } = {}) {
      const fits = (data: Uint8Array, { memcmp, dataSize }: { memcmp?: Params[0]; dataSize?: number }) => {
        if (dataSize !== undefined) return data.length === dataSize;
        const wanted: Uint8Array =
          memcmp.encoding === "base64" ? base64.decode(memcmp.bytes) : base58.decode(memcmp.bytes);
        // Reading past the end of the data gives undefined, which equals no byte, so accounts that
        // are too short do not fit.
        return wanted.every((byte, at) => data[memcmp.offset + at] === byte);
      };
      return owned(program)
        .filter(({ account }) => filters.every((filter: object) => fits(account.data(), filter)))
        .map(({ pubkey, account }) => ({ pubkey, account: show(account, options) }));
    },
    // Without a mint in the second param, the owner's accounts for all tokens are listed.
    getTokenAccountsByOwner: (owner, { mint }, options) =>
      inContext(
        holdings()
          .filter((one) => one.owner === owner && (!mint || one.mint === mint))
          .map(({ pubkey, account }) => ({ pubkey, account: show(account, options) })),
      ),
    getTokenAccountBalance(address) {
      const found = holdings().find(({ pubkey }) => pubkey === address);
      if (!found) throw wrong("Invalid param: could not find account");
      return inContext(amountOf(found.units, decimalsOf(found.mint)));
    },
    getTokenLargestAccounts(mint) {
      // Looked up first, so that an address that is no mint is refused, while a mint without
      // holders gives an empty list.
      const decimals = decimalsOf(mint);
      // The difference is taken between bigints and only then made a number, so close amounts
      // still sort correctly. `holdings` builds a new array each time, so sorting in place
      // disturbs nobody.
      const largest = holdings()
        .filter((one) => one.mint === mint)
        .sort((a, b) => Number(b.units - a.units))
        .slice(0, 20);
      return inContext(largest.map(({ pubkey, units }) => ({ address: pubkey, ...amountOf(units, decimals) })));
    },
    getFeeForMessage(text) {
      const { counts, blockhash } = readMessage(base64.decode(text));
      // The first count is the number of signers, so two signers pay 10000. A blockhash that is no
      // longer alive gives null instead of a fee.
      return inContext(chain.isAlive(blockhash) ? 5000 * counts[0] : null);
    },
    sendTransaction(text, { encoding = "base58", skipPreflight } = {}) {
      const bytes = (encoding === "base64" ? base64 : base58).decode(text);
      // The size is checked on the decoded bytes, before the chain sees them.
      if (bytes.length > 1232) throw wrong(`VersionedTransaction too large: ${bytes.length} bytes`);
      return chain.submit(bytes, !skipPreflight);
    },
    getSignatureStatuses: (signatures: string[]) =>
      inContext(
        signatures.map((signature) => {
          const entry = chain.entries.get(signature);
          if (!entry) return null;
          // Until an entry is final, its confirmations are the blocks added since: an entry at
          // height 10 has 2 when the chain is at 12. Once it is final the count turns to null.
          const [isFinal, err] = [chain.isFinal(entry), entry.failure?.reason ?? null];
          const confirmations = isFinal ? null : height() - entry.height;
          const confirmationStatus = isFinal ? "finalized" : "confirmed";
          return {
            slot: entry.height,
            confirmations,
            err,
            status: err ? { Err: err } : { Ok: null },
            confirmationStatus,
          };
        }),
      ),
    getSignaturesForAddress(address, { limit = 1000, before, minContextSlot = 0 } = {}) {
      if (height() < minContextSlot) throw new Refused(-32016, "Minimum context slot has not been reached");
      // A Map keeps the order of insertion, so the latest entry comes first after reversing. The
      // spread makes a copy, and the chain's own entries keep their order.
      const newestFirst = [...chain.entries.values()].reverse().filter(({ accounts }) => accounts.includes(address));
      // The signature in `before` is itself left out: found at index 2, the list starts at 3. One
      // that is not found gives -1 + 1 = 0, so the list starts with the newest.
      const start = before ? newestFirst.findIndex(({ signature }) => signature === before) + 1 : 0;
      return newestFirst.slice(start, start + limit).map(({ signature, height: slot, time, failure }) => ({
        signature,
        slot,
        err: failure?.reason ?? null,
        memo: null,
        blockTime: time,
      }));
    },
    // The commitment defaults to finalized, so a fresh transaction reads as null until the chain
    // calls it final, unless the caller asks for less.
    getTransaction(signature, { commitment = "finalized", maxSupportedTransactionVersion } = {}) {
      const entry = chain.entries.get(signature);
      if (!entry || (commitment === "finalized" && !chain.isFinal(entry))) return null;
      // A maximum of 0 counts as given, which is why this compares with undefined and does not
      // test for a falsy value.
      if (entry.version !== "legacy" && maxSupportedTransactionVersion === undefined)
        throw new Refused(-32015, "Transaction version (0) is not supported by the requesting client.");
      return tellWhole(entry);
    },
  };
}

const COMMITMENTS = ["processed", "confirmed", "finalized"];

/** Today's nodes refuse the older names. */
function checkCommitments(params: Params) {
  // Options stand at different positions depending on the method, so each object among the params
  // is looked at. Lists pass the filter too, but have neither field.
  for (const { commitment, preflightCommitment } of params.filter((one) => one && typeof one === "object"))
    for (const name of [commitment, preflightCommitment])
      if (name !== undefined && !COMMITMENTS.includes(name))
        throw new Refused(-32602, `Invalid params: unknown variant \`${name}\``);
}

/** Whoever asks about their own holdings is asked for first. Accounts of programs are nobody's. */
function askerIn(method: string, [first]: Params): string | undefined {
  if (!/^get(Balance|MultipleAccounts|TokenAccountsByOwner)$/.test(method)) return undefined;
  // `getMultipleAccounts` sends a list, and its first address stands for the asker.
  const [address] = [first].flat();
  // Addresses derived for programs lie off the curve and have no private key, so they are not
  // taken for a person.
  return typeof address === "string" && isOnEd25519(base58.decode(address)) ? address : undefined;
}

interface Question {
  id: unknown;
  method: string;
  params?: Params;
}

/** JSON-RPC, one question or several at once. */
export const solana =
  (open: () => Promise<SolanaChain | undefined>): Service =>
  async (request) => {
    const chain = await open();
    if (!chain) return new Response("Solana does not run here", { status: 503 });
    const methods = methodsOf(chain);
    const answer = ({ id, method, params = [] }: Question) => {
      try {
        checkCommitments(params);
        const asker = askerIn(method, params);
        // Gifts come before the method runs, so this same answer already shows them.
        if (asker && hasGifts(request)) chain.welcome(asker);
        const find = methods[method];
        if (!find) throw new Refused(-32601, "Method not found");
        return { jsonrpc: "2.0", id, result: find(...params) };
      } catch (error) {
        // Errors without a code, such as those from decoding a malformed address, are reported as
        // invalid params.
        const { code = -32602, message, data } = error as Partial<Refused>;
        return { jsonrpc: "2.0", id, error: { code, message, data } };
      }
    };
    const body: Question | Question[] = await request.json();
    // In a batch each question has its own try, so one refusal leaves the other answers intact,
    // and the order stays that of the questions.
    return Response.json(Array.isArray(body) ? body.map(answer) : answer(body));
  };

/** For tests: what an address holds, as texts in base units: its coins, then each token. */
export const solanaControl = (open: () => Promise<SolanaChain | undefined>) => ({
  async forward(body: string) {
    const { params } = JSON.parse(body);
    const chain = await open();
    // The order follows `tokens`, so a test finds a balance by its position after the coins.
    const held = tokens.map(({ mint }) => chain?.heldOf(params[0], mint));
    return Response.json({ result: [chain?.coinsOf(params[0]), ...held].map(String) });
  },
});

/** The explorer that describes tokens. */
export function solanaTokens(request: Request, path: string) {
  const mint = new URL(request.url).searchParams.get("tokenAddress");
  if (path !== "token/meta") return new Response("Not found", { status: 404 });
  if (!request.headers.get("token")) return new Response("No key", { status: 401 });
  // For an unknown mint the three fields are undefined, and the response is an empty object.
  const { name, symbol, decimals } = tokens.find((token) => token.mint === mint) ?? {};
  return Response.json({ name, symbol, decimals });
}
