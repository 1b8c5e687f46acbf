import { hex } from "@scure/base";
import { fromNetworkId } from "~/chains/catalogue/networkIds";
import { type Permission, readTokenCall, type TokenPart, type TokenTransfer } from "~/chains/evm/tokenCallData";
import { decodeBase58 } from "~/core/base58";
import { plainText } from "~/core/plainText";
import { getDomain } from "~/core/web";
import { byWorth } from "./byWorth";
import type { DappMethod } from "./confirmedMethods";
import { type DappCall, textOf } from "./errors";
import type { Offer } from "./permits";
import { bytesOf, shownText, textIn } from "./readableText";
import { evmRequestOf } from "./transaction";
import { readTypedData } from "./typedData";

/** Who asks. */
export interface Asker {
  /** The request's origin, according to the web view or the sign client. */
  host: string;
  /** What the dapp claims about itself. */
  name?: string;
  icon?: string;
  /** False when the host is not verified. */
  isProven?: boolean;
}

export type RequestKind =
  "connect" | "payment" | "call" | "creation" | "permission" | "transfer" | "order" | "message" | "raw";

/** What a transaction does beyond what its call says. People are told, but the signer is not bound to it. */
export interface Findings {
  /** What leaves the account, the most valuable first. */
  losses: TokenPart[];
  /** Who may draw more than before. */
  approvals: Permission[];
  /** There may be more: nobody could list it all, or try the call. */
  isPartial: boolean;
  /** Where nobody could find that out: the tokens that the called contract may draw by earlier approvals. */
  exposed?: string[];
}

/** All that a user should know before saying yes. Frozen when it is put on screen. */
export interface Facts {
  /** In milliseconds. */
  askedAt?: number;
  kind: RequestKind;
  asker: Asker;
  /** The account that acts, on the chain of the request. */
  account: string;
  /** The chain on which it counts, by the wallet's own id. */
  chainId: number;
  /** The receiver of the coins, or the called contract. */
  receiver?: string;
  /** Of the chain's coin, in its smallest units; only where some is sent. */
  amount?: string;
  permissions: Permission[];
  transfers: TokenTransfer[];
  offers?: Offer[];
  found?: Findings;
  /** While the user was asked about one like it, which has been sent since. They may have pressed a button twice. */
  isSecond?: boolean;
  /** The message or call; both ends of a very long one. */
  message?: string;
  /** How long the message is, where its middle is left out. All of it is signed. */
  length?: number;
  /** The signed content is unreadable: it may be a payment. */
  isUnreadable?: boolean;
  /** A structured message that may give something away beyond what was read. */
  isUnknown?: boolean;
  /** The message signs the account in at this host, which is not the one that asks. */
  otherSite?: string;
}

/** Who asks, and for which account and chain. */
type RequestContext = Pick<Facts, "asker" | "account" | "chainId" | "askedAt">;
type Reading = Partial<Facts> & Pick<Facts, "kind">;

function readTransaction(call: DappCall): Reading {
  const { to, value = 0n, data = "0x" } = evmRequestOf(call);
  const amount = value > 0n || data === "0x" ? String(value) : undefined;
  if (!to) return { kind: "creation", amount, message: data };
  if (data === "0x") return { kind: "payment", receiver: to, amount };
  const { permission, transfers } = readTokenCall(to, data);
  const kind = permission ? "permission" : "call";
  return { kind, receiver: to, amount, transfers, permissions: permission && [permission], message: data };
}

/** Its dapp sends it whenever it likes: what a call takes then, nobody can try now. */
function readSignedOnly(call: DappCall): Reading {
  const reading = readTransaction(call);
  return { ...reading, isUnreadable: reading.kind === "call" && !reading.transfers };
}

function readMessage(message: string | Uint8Array, host: string): Reading {
  const text = typeof message === "string" ? message : textIn(message);
  if (text === undefined) return { kind: "message", message: hexOf(message as Uint8Array), isUnreadable: true };
  // A site that passes on another one's sign-in gets into the account there.
  const [, site = host] =
    /^(?:https?:\/\/)?(\S+?)(?::\d+)? wants you to sign in with your \w+ account:/.exec(text) ?? [];
  const isOwn = getDomain(`https://${site}`) === getDomain(`https://${host}`);
  // The dapp chooses this text, so its length is limited.
  const otherSite = isOwn ? undefined : plainText(site).slice(0, 60);
  return { kind: "message", message: text, otherSite };
}

const hexOf = (bytes: Uint8Array) => `0x${hex.encode(bytes)}`;

function readStructured(json: string, account: string): Reading {
  const { message, networkId, ...gifts } = readTypedData(json, account);
  const chain = networkId === undefined ? {} : { chainId: fromNetworkId(networkId) ?? networkId };
  const reading = { message, ...gifts, ...chain };
  if (gifts.offers.length) return { kind: "order", ...reading };
  if (gifts.transfers.length) return { kind: "transfer", ...reading };
  return { kind: gifts.permissions.length ? "permission" : "message", ...reading };
}

interface Instruction {
  programId?: string;
  data?: string | number[];
  keys?: { pubkey?: string }[];
}

/** On Solana a transaction is a list of calls. A plain payment is one call of the system's own program. */
function readInstructions({ instructions }: { instructions?: Instruction[] }): Reading {
  if (!Array.isArray(instructions)) throw new Error("No transaction");
  const message = JSON.stringify(instructions, null, 2);
  const [{ programId, data = [], keys = [] } = {}, ...others] = instructions;
  const bytes = typeof data === "string" ? decodeBase58(data) : Uint8Array.from(data);
  const receiver = keys[1]?.pubkey;
  if (others.length || programId !== "1".repeat(32) || bytes.length !== 12 || bytes[0] !== 2 || !receiver)
    return { kind: "call", message, isUnreadable: true };
  const amount = new DataView(bytes.buffer, bytes.byteOffset).getBigUint64(4, true);
  return { kind: "payment", receiver, amount: String(amount), message };
}

function fieldOf(call: DappCall, name: string): string {
  const text = textOf((Object(call.params) as Record<string, unknown>)[name]);
  if (text === undefined) throw new Error(`No ${name}`);
  return text;
}

const textAt = (call: DappCall, at: number) => fieldOf(call, String(at));

function readPersonal(message: string | Uint8Array, host: string): Reading {
  const reading = readMessage(message, host);
  const bytes = typeof message === "string" ? new TextEncoder().encode(message) : message;
  // Exchanges take an order whose digest is signed like this, and with patience one is found that looks like a text. None is found
  // of letters and digits alone, as some logins use them.
  if (bytes.length !== 32 || /^[a-z\d]*$/i.test(textIn(bytes) ?? "?")) return reading;
  return { ...reading, isUnreadable: true };
}

/** Signed without the prefix that distinguishes a message from a payment. */
function readBareMessage(text: string, host: string): Reading {
  const bytes = new TextEncoder().encode(text);
  const reading = readMessage(bytes, host);
  // So many bytes may stand for a long payment.
  return bytes.length === 32 ? { ...reading, isUnreadable: true } : reading;
}

function readPayload(payload: string): Reading {
  if (!/^(0x)?([\da-f]{2})+$/i.test(payload)) throw new Error("No payload");
  return { kind: "call", message: payload, isUnreadable: true };
}

type Read = (call: DappCall, host: string, account: string) => Reading;

const methods: Record<string, Read> = {
  eth_sendTransaction: readTransaction,
  eth_signTransaction: readSignedOnly,
  eth_sendRawTransaction: (call) => ({ kind: "raw", message: textAt(call, 0), isUnreadable: true }),
  eth_sign(call, host) {
    const bytes = bytesOf(textAt(call, 1));
    // So many bytes are signed as they are, and any transaction comes down to so many.
    return bytes.length === 32
      ? { kind: "message", message: textAt(call, 1), isUnreadable: true }
      : readMessage(bytes, host);
  },
  personal_sign: (call, host) => readPersonal(bytesOf(textAt(call, 0)), host),
  eth_signTypedData: (call, _host, account) => readStructured(textAt(call, 1), account),
  eth_signTypedData_v4: (call, _host, account) => readStructured(textAt(call, 1), account),
  solana_signTransaction: (call) => readInstructions(Object(call.params)),
  solana_signMessage: (call, host) => readMessage(decodeBase58(fieldOf(call, "message")), host),
  polkadot_signTransaction: (call) => readPayload(fieldOf(call, "transactionPayload")),
  polkadot_signMessage: (call, host) => readBareMessage(fieldOf(call, "message"), host),
} satisfies Record<DappMethod, Read>;

/** A longer list is unreadable, and honest dapps have none. */
export const MOST_TOKENS = 100;

/** Reads what a request would do. Throws when it is malformed: it is refused without asking the user. */
export function readRequest(call: DappCall, context: RequestContext): Facts {
  const read = Object.hasOwn(methods, call.method) ? methods[call.method] : undefined;
  if (!read) throw new Error(`Not a request to confirm: ${call.method}`);
  const { message, ...reading } = read(call, context.asker.host, context.account);
  const { chainId, permissions = [], transfers = [], offers = [] } = { ...context, ...reading };
  const parts = [...permissions, ...transfers, ...offers.flatMap(({ given, returned }) => [...given, ...returned])];
  if (parts.length > MOST_TOKENS) throw new Error("Too much to read");
  return {
    askedAt: Date.now(),
    ...context,
    ...reading,
    permissions: byWorth(permissions, chainId),
    transfers: byWorth(transfers, chainId),
    offers: byWorth(offers, chainId).map((offer) => ({ ...offer, given: byWorth(offer.given, chainId) })),
    ...(message && shownText(message)),
  };
}
