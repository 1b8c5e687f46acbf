import {
  amountOf,
  type Permission,
  readTokenCall,
  type TokenPart,
  type TokenTransfer,
} from "~/chains/evm/tokenCallData";
import { isOrderContract } from "./orderContracts";

export type Values = Record<string, unknown>;

/** Tokens for others. Whoever has the signature can take it, and leave the other offers in the same message. */
export interface Offer {
  given: TokenPart[];
  /** What the account gets, at least. */
  returned: TokenPart[];
  /** A contract will say what the account gets, and the page may have chosen it. */
  isPricedLater?: boolean;
}

/** What the holder of a signature can take from the account without asking again. */
export interface Gifts {
  permissions: Permission[];
  transfers: TokenTransfer[];
  offers: Offer[];
  /** Something may be given away beyond all this. */
  isUnknown: boolean;
}

export const isRecord = (value: unknown): value is Values => typeof value === "object" && value !== null;
const text = (value: unknown) => (typeof value === "string" ? value : "");
const isSame = (a: unknown, b: string) => text(a).toLowerCase() === b.toLowerCase();
const isNullAddress = (address: unknown) => /^(0x0*)?$/i.test(text(address));
const first = (record: Values, names: readonly string[]) =>
  names.map((name) => record[name]).find((value) => value !== undefined);

const listIn = (value: unknown): Values[] => (Array.isArray(value) ? value.filter(isRecord) : []);

function numberIn(value: unknown): bigint | undefined {
  try {
    return value === undefined || typeof value === "boolean" ? undefined : BigInt(value as string);
  } catch {
    return undefined;
  }
}

/** The amount of a token in a record; undefined when it has none. */
function partIn(record: Values, token: string): (TokenPart & { token: string }) | undefined {
  const [units, id] = [numberIn(first(record, ["value", "amount"])), numberIn(record.tokenId)];
  // Some permits have a flag in place of an amount: everything, or nothing any more.
  const word = first(record, ["allowed", "approved"]);
  const amount = units !== undefined ? amountOf(units) : typeof word === "boolean" ? (word ? "all" : "0") : undefined;
  if (!token || (amount === undefined && id === undefined)) return undefined;
  return { token, amount: amount ?? "1", ...(id !== undefined && { id: String(id) }) };
}

/** Tokens against tokens, as exchanges write it: their names for both sides. */
const sides = {
  given: { token: ["makerToken", "makerAsset", "sellToken"], amount: ["makerAmount", "makingAmount", "sellAmount"] },
  returned: { token: ["takerToken", "takerAsset", "buyToken"], amount: ["takerAmount", "takingAmount", "buyAmount"] },
};

function sideOf(order: Values, { token, amount }: (typeof sides)["given"], fee = 0n): TokenPart[] {
  const [contract, units] = [text(first(order, token)), numberIn(first(order, amount))];
  if (!contract || units === undefined) return [];
  // CoW Swap has this name for the chain's coin, and only where that is bought.
  const isCoin = contract === order.buyToken && /^0xe{40}$/i.test(contract);
  return [{ token: isCoin ? undefined : contract, amount: amountOf(units + fee) }];
}

/**
 * Whether a contract may work out the price when the order is taken. The signed amounts are no more than where it begins. 1inch's
 * orders tell by a flag that more comes with them; its older ones, which hardly anybody makes now, list calls.
 */
const isPricedLater = ({ makerTraits, offsets, getMakerAmount, getTakerAmount }: Values): boolean =>
  ((numberIn(makerTraits) ?? 0n) >> 249n) % 2n === 1n ||
  Boolean(numberIn(offsets)) ||
  [getMakerAmount, getTakerAmount].some((call) => text(call).length > 2);

/** One thing in a marketplace's order. Kinds: 0 coins, 1 tokens, 2 and 3 collectibles, from 4 on any of a collection. */
function itemOf(item: Values, end: "most" | "least"): TokenPart {
  const kind = Number(item.itemType);
  const amounts = [item.startAmount, item.endAmount]
    .map((value) => numberIn(value) ?? 0n)
    .sort((a, b) => (a < b ? -1 : 1));
  const amount = amountOf((end === "most" ? amounts[1] : amounts[0]) ?? 0n);
  const token = kind === 0 ? undefined : text(item.token);
  // Of the whole collection others choose what they take, or what they give.
  if (kind > 3) return { token, amount: end === "most" ? "all" : amount, id: "any" };
  return { token, amount, ...(kind > 1 && { id: String(numberIn(item.identifierOrCriteria) ?? 0n) }) };
}

/** A permit with a note of what has to come back. Anybody but an exchange's contract could ignore the note. */
function readNotedOffer({ spender, permitted, witness }: Values, account: string): Offer | undefined {
  if (!isOrderContract(text(spender)) || !isRecord(permitted) || !isRecord(witness)) return undefined;
  const given = partIn(permitted, text(permitted.token));
  const own = listIn(first(witness, ["outputs", "baseOutputs"])).filter(({ recipient }) => isSame(recipient, account));
  const returned = own.map((output) => ({
    token: isNullAddress(output.token) ? undefined : text(output.token),
    amount: amountOf(numberIn(first(output, ["minAmount", "endAmount", "amount"])) ?? 0n),
  }));
  return given && { given: [given], returned };
}

/** What a signed call can name without paying anybody. */
const FREE =
  /^(from|to|data|functionSignature|nonce|deadline|validUntil(Time)?|gas|safeTxGas|baseGas|gasToken|refundReceiver)$/;

/**
 * Whether nothing but the call itself costs anything. Coins that go along, a refund to the one who sends it, another way to
 * run it: each wallet has its own names for these, and they all count unless they are zero.
 */
const isFree = (value: unknown, account: string, name = ""): boolean =>
  isRecord(value)
    ? Object.entries(value).every(([field, one]) => isFree(one, account, field))
    : FREE.test(name) || !value || value === "0x" || numberIn(value) === 0n || isSame(value, account);

/**
 * Reads what a structured message gives away, by the names that the usual ones have for it: permits of all kinds,
 * signed transfers, signed calls and orders. `account` is the signer, `contract` the one that verifies the message.
 */
export function findGifts(message: Values, account: string, contract: string): Gifts {
  const found: Gifts = { permissions: [], transfers: [], offers: [], isUnknown: false };

  function visit(record: Values, spenderAbove: string) {
    const noted = readNotedOffer(record, account);
    if (noted) {
      found.offers.push(noted);
      return;
    }
    const ownSpender = text(record.spender) || text(record.operator);
    const spender = ownSpender || spenderAbove;
    // Some tokens carry out signed calls of their own.
    const ownCall = text(record.functionSignature);
    const receiver = ownCall ? contract : text(first(record, ["to", "receiver", "recipient"]));
    const data = ownCall || text(record.data);
    const part = partIn(record, text(record.token) || (record === message || ownSpender ? contract : ""));
    // Some orders are signed by both parties: the taker gives what the maker gets. Who sells and buys is clear by itself.
    const isTaker = isSame(record.taker, account) && !isSame(record.maker, account) && record.sellToken === undefined;
    const [out, back] = isTaker ? [sides.returned, sides.given] : [sides.given, sides.returned];
    // Some draw a fee of the sold token on top.
    const given = sideOf(record, out, numberIn(record.feeAmount));

    if (given.length) {
      const isOwn = isNullAddress(receiver) || isSame(receiver, account);
      // The receiver may be the contract that works out the price, and passes on what it gets.
      if (isPricedLater(record)) found.offers.push({ given, returned: [], isPricedLater: true });
      else found.offers.push({ given, returned: isOwn ? sideOf(record, back) : [] });
    } else if (Array.isArray(record.offer) && Array.isArray(record.consideration)) {
      const given = listIn(record.offer).map((item) => itemOf(item, "most"));
      const own = listIn(record.consideration).filter(({ recipient }) => isSame(recipient, account));
      // Lists of orders are filled up with empty ones.
      if (given.length) found.offers.push({ given, returned: own.map((item) => itemOf(item, "least")) });
    } else if (data !== "" && receiver) {
      // A call that another account may send on behalf of this one.
      const { permission, transfers = [] } = readTokenCall(receiver, data);
      if (permission) found.permissions.push(permission);
      found.transfers.push(...transfers);
      found.isUnknown ||= !(permission || transfers.length) || !isFree(message, account);
    } else if (part && (ownSpender || (spender && !receiver))) found.permissions.push({ ...part, spender });
    else if (part && text(record.from) && receiver)
      found.transfers.push({ ...part, owner: text(record.from), receiver });

    for (const value of Object.values(record)) if (isRecord(value)) visit(value, spender);
  }

  visit(message, "");
  found.isUnknown ||= !found.permissions.length && !found.transfers.length && !found.offers.length;
  return found;
}
