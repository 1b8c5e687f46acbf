import { BigNumber } from "bignumber.js";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { readDecimal } from "~/core/amounts";
import type { MarketTicker } from "../contract/actions";
import type { ContractState } from "../contract/state";

export const ZERO = new BigNumber(0);

/** Four digits after the point; a half-way value moves away from zero. */
export const toFourDecimals = (amount: BigNumber) => amount.toFixed(4, BigNumber.ROUND_HALF_UP);

/** What an asset costs, if the market's answer can be used as a price. */
export function readPrice(ticker: MarketTicker | undefined): BigNumber | undefined {
  const price = readDecimal(ticker?.price);
  return price?.isNegative() ? undefined : price;
}

/** What an amount is worth; nothing as long as either side is unknown. */
export const worth = (ticker: MarketTicker | undefined, balance: string | undefined): BigNumber =>
  readPrice(ticker)?.times(readDecimal(balance) ?? ZERO) ?? ZERO;

/** The first usable ticker among an asset's price ids. */
export const findTicker = (prices: ContractState["price"], ...ids: (string | undefined)[]) =>
  ids.map((id) => (id ? prices[id.toLowerCase()] : undefined)).find((ticker) => readPrice(ticker) !== undefined);

const withBalance = (record: SmartContractRecord, read: { balance: string } | undefined): SmartContractRecord => {
  const { balance: _stored, ...token } = record;
  return read ? { ...token, balance: String(read.balance) } : token;
};

/** One token with its live balance. */
export function findToken({ smartContract, newSmartContract, balanceContract }: ContractState, id: string) {
  const record = newSmartContract[id] ?? smartContract[id];
  return record && withBalance(record, balanceContract[id]);
}

/** Every known token by id, default ones first, with its live balance: without one until it has been read. */
export function tokensWithBalances(contract: ContractState): Record<string, SmartContractRecord> {
  const records = { ...contract.smartContract, ...contract.newSmartContract };
  return Object.fromEntries(
    Object.entries(records).map(([id, record]) => [id, withBalance(record, contract.balanceContract[id])]),
  );
}

/** The price ids to ask the market for, each once: those of the tokens, then those of the given coins. */
export function priceIdsOf(tokens: SmartContractRecord[], coinIds: string[]): string[] {
  const ids = new Set<string>();
  for (const { token_id, coin_id } of tokens) {
    if ((token_id && ids.has(token_id)) || (coin_id && ids.has(coin_id))) continue;
    if (token_id) ids.add(token_id);
    if (coin_id) ids.add(coin_id);
  }
  for (const id of coinIds) ids.add(id);
  return [...ids];
}
