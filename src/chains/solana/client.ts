import { base58, base64 } from "@scure/base";
import type { Network } from "~/chains/catalogue/types";
import { ShortCache } from "~/core/shortCache";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";
import { readState } from "~/store/access";
import type { ParsedTransaction } from "./parsed";
import { SYSTEM, TOKEN, tokenAccountOf } from "./programAddresses";

/** An error that the node itself returned. Any other error means that there was no answer. */
export class SolanaError extends Error {
  constructor(
    readonly code: number,
    message: string,
    /** The chain's name for the reason why a transaction fails. */
    readonly reason?: unknown,
  ) {
    super(message);
  }
}

export interface AccountState {
  lamports: number;
  /** The program that owns it. A user's account is owned by the system program. */
  owner: string;
  data: Uint8Array;
}

interface Told {
  lamports: number;
  owner: string;
  data: [string, "base64"];
}

export interface Status {
  err: unknown;
  confirmationStatus: "processed" | "confirmed" | "finalized";
}

interface Failure {
  code: number;
  message: string;
  data?: { err?: unknown };
}

interface WithContext<Value> {
  context: { slot: number };
  value: Value;
}

/** An entry in the list of an account's transactions. */
interface Listed {
  signature: string;
  slot: number;
  err: unknown;
}

/** The parsed data of a token account, and of a mint. */
const [HOLDING_SIZE, MINT_SIZE, DECIMALS_AT, UNITS_AT] = [165, 82, 44, 64];
/** A node returns no more accounts at once. */
const MOST_ACCOUNTS = 100;

/** No further headers: public nodes reject a browser's request with one that they do not expect. */
const HEADERS = process.env.EXPO_OS === "web" ? undefined : { "Retry-After": "30" };

const RAW = { encoding: "base64", commitment: "confirmed" };
const PARSED = { encoding: "jsonParsed", commitment: "finalized", maxSupportedTransactionVersion: 0 };

const readAccount = (told: Told | null): AccountState | undefined =>
  told ? { lamports: told.lamports, owner: told.owner, data: base64.decode(told.data[0]) } : undefined;

/** Undefined when the account is no mint. */
export const decimalsIn = (mint: AccountState | undefined) =>
  mint?.owner === TOKEN && mint.data.length === MINT_SIZE ? mint.data[DECIMALS_AT] : undefined;

const isHolding = (account: AccountState | undefined, program = TOKEN): account is AccountState =>
  account?.owner === program && account.data.length >= HOLDING_SIZE;

const unitsAt = ({ buffer, byteOffset }: Uint8Array) => new DataView(buffer, byteOffset).getBigUint64(UNITS_AT, true);

/** In base units; 0 for an account that does not exist. */
const unitsIn = (holding: AccountState | undefined): bigint => (isHolding(holding) ? unitsAt(holding.data) : 0n);

/** The data of a token account; undefined for any other account. */
export function readHolding(account: AccountState | undefined, program?: string) {
  if (!isHolding(account, program)) return undefined;
  const { data } = account;
  const keyAt = (at: number) => base58.encode(data.subarray(at, at + 32));
  return { mint: keyAt(0), owner: keyAt(32), amount: unitsAt(data) };
}

function readAnswer<Value>(answer: { result?: Value; error?: Failure } | undefined): Value {
  if (answer?.error) throw new SolanaError(answer.error.code, answer.error.message, answer.error.data?.err);
  if (answer?.result === undefined) throw new Error("Solana does not answer");
  return answer.result;
}

/** A Solana node's JSON-RPC. Every method throws when the node does not answer. */
export class SolanaClient {
  private last = 0;
  private readonly accounts = new ShortCache<(AccountState | undefined)[]>();
  private readonly deposits = new ShortCache<number>(3_600_000);
  /** Only for as long as they are being asked: a browser opens six connections, and whatever waits for one may come too late. */
  private readonly open = new ShortCache<WithContext<unknown>>(0);

  constructor(private readonly url: string) {}

  ask = async <Answer>(method: string, ...params: unknown[]): Promise<Answer> =>
    readAnswer(await this.post(this.question(method, params)));

  /** Equal questions at the same time are asked once. */
  private askTogether = <Value>(method: string, ...params: unknown[]) =>
    this.open.get(JSON.stringify([method, params]), () => this.ask(method, ...params)) as Promise<WithContext<Value>>;

  private question = (method: string, params: unknown[]) => ({ jsonrpc: "2.0", id: ++this.last, method, params });

  private async post(body: object) {
    const { data } = await apiClient.post(this.url, body, { headers: HEADERS });
    return data;
  }

  /** In the given order, all read from the same block. */
  async accountsAt(addresses: string[]): Promise<(AccountState | undefined)[]> {
    const parts = Array.from({ length: Math.ceil(addresses.length / MOST_ACCOUNTS) }, (_, at) =>
      addresses.slice(at * MOST_ACCOUNTS, (at + 1) * MOST_ACCOUNTS),
    );
    const answers = parts.map((part) => this.ask<WithContext<(Told | null)[]>>("getMultipleAccounts", part, RAW));
    return (await Promise.all(answers)).flatMap(({ value }) => value.map(readAccount));
  }

  async accountAt(address: string, commitment = RAW.commitment): Promise<AccountState | undefined> {
    const { value } = await this.askTogether<Told | null>("getAccountInfo", address, { ...RAW, commitment });
    return readAccount(value);
  }

  /** An owner's coins in lamports, and each token's base units and decimals, with a single request. */
  async holdingsOf(owner: string, mints: string[]) {
    const places = [owner, ...mints.map((mint) => tokenAccountOf(owner, mint)), ...mints];
    const [wallet, ...rest] = await this.accounts.get(places.join(" "), () => this.accountsAt(places));
    return {
      lamports: wallet?.lamports ?? 0,
      tokens: mints.map((mint, at) => ({
        mint,
        units: unitsIn(rest[at]),
        decimals: decimalsIn(rest[mints.length + at]),
      })),
    };
  }

  /** Empties the cache of balances. */
  forget = () => this.accounts.forget();

  /** A transaction that names this block is valid until `lastValidBlockHeight`. */
  async latestBlock() {
    type Told = { blockhash: string; lastValidBlockHeight: number };
    const { context, value } = await this.askTogether<Told>("getLatestBlockhash", { commitment: "confirmed" });
    return { ...value, slot: context.slot };
  }

  height = (commitment = "finalized") => this.ask<number>("getBlockHeight", { commitment });

  /** In lamports. */
  async feeOf(message: Uint8Array): Promise<number> {
    const options = { commitment: "confirmed" };
    const { value } = await this.ask<WithContext<number | null>>("getFeeForMessage", base64.encode(message), options);
    if (value === null) throw new Error("The node does not know the fee");
    return value;
  }

  /** In lamports: the minimum balance of an account of this size. Solana lowers it from time to time. */
  depositFor = (size: number) =>
    this.deposits.get(String(size), () => this.ask("getMinimumBalanceForRentExemption", size));

  depositForTokens = () => this.depositFor(HOLDING_SIZE);

  /** Sends a signed transaction, in base 64. */
  send = (transaction: string) =>
    this.ask<string>("sendTransaction", transaction, { encoding: "base64", preflightCommitment: "processed" });

  /** Null when the node does not know it. */
  async statusOf(signature: string): Promise<Status | null> {
    const options = { searchTransactionHistory: true };
    const { value } = await this.ask<WithContext<(Status | null)[]>>("getSignatureStatuses", [signature], options);
    return value[0] ?? null;
  }

  transactionOf = (signature: string) => this.ask<ParsedTransaction | null>("getTransaction", signature, PARSED);

  /** All of them in one request. */
  async transactionsOf(signatures: string[]): Promise<(ParsedTransaction | null)[]> {
    if (!signatures.length) return [];
    const options = { ...PARSED, commitment: "confirmed" };
    const questions = signatures.map((signature) => this.question("getTransaction", [signature, options]));
    const answers = await this.post(questions);
    if (!Array.isArray(answers)) return [readAnswer(answers)];
    return questions.map(({ id }) => readAnswer(answers.find((answer) => answer.id === id)));
  }

  /** Newest first. Throws when the node has not reached `minContextSlot`. */
  signaturesOf = (address: string, query: { limit: number; before?: string; minContextSlot?: number }) =>
    this.ask<Listed[]>("getSignaturesForAddress", address, { ...query, commitment: "confirmed" });
}

/** A user's account, or an unused address. Funds sent to an account that another program owns may be lost. */
export const isUserAccount = (account: AccountState | undefined) => !account || account.owner === SYSTEM;

/** The nodes of the app's networks. */
export const nodes: Record<Network, SolanaClient> = {
  mainet: new SolanaClient(buildConfig.SOLANA_CHAIN),
  testnet: new SolanaClient(buildConfig.SOLANA_CHAIN_TESTNET),
};

const MOST_OPINIONS = 3;
const { SOLANA_CHAIN, SOLANA_CHAIN_ALCHEMY, SOLANA_PUBLIC_RPC } = buildConfig;

/** For a second opinion. The test network has a single node. */
export const otherNodes: Record<Network, SolanaClient[]> = {
  mainet: [...new Set([...SOLANA_CHAIN_ALCHEMY, ...SOLANA_PUBLIC_RPC])]
    .filter((url) => url !== SOLANA_CHAIN)
    .slice(0, MOST_OPINIONS)
    .map((url) => new SolanaClient(url)),
  testnet: [],
};

// Agreed names that nothing in the app calls

/** The node of the network that the app runs on. */
export const getSolanaConnection = () => nodes[readState().config.network];
