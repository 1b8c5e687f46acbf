import { BigNumber } from "bignumber.js";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { readDecimal } from "~/core/amounts";
import { listedBalance } from "~/core/balanceTexts";
import { withPlainNames } from "~/core/plainText";
import type { MarketTicker } from "../contract/actions";
import type { ContractState } from "../contract/state";
import { keepLast } from "../keepLast";
import type { RootState } from "../types";

export const ZERO = new BigNumber(0);
const NO_CASH = "0.0000";

interface Figures {
  /** With four decimals; absent when the balance is no number. */
  balance?: string;
  /** The exact fiat value, zero without a price, and its text with four decimals. */
  cash: BigNumber;
  cashText: string;
}

export function figuresOf(balance = "0", ticker?: MarketTicker): Figures {
  const amount = readDecimal(balance);
  const cash = amount?.times(readDecimal(ticker?.price) ?? ZERO) ?? ZERO;
  return { balance: amount && listedBalance(amount), cash, cashText: listedBalance(cash) };
}

/**
 * The most valuable row first; rows that show the same value keep their order. All values have four decimals, so the
 * longer text is the larger number.
 */
export const byCash = ({ cash: a = NO_CASH }: { cash?: string }, { cash: b = NO_CASH }: { cash?: string }) =>
  b.length - a.length || (a === b ? 0 : a < b ? 1 : -1);

/** The ticker under the first of an asset's price ids that has one. */
export function findTicker(prices: ContractState["price"], ...ids: (string | undefined)[]): MarketTicker | undefined {
  for (const id of ids) {
    const ticker = id && prices[id.toLowerCase()];
    if (ticker) return ticker;
  }
}

/**
 * Whether it is still open what an asset is worth: the market has not answered about it. One that the market does not
 * know is worth nothing, as far as anyone can tell.
 */
export function lacksPrice({ price, unpriced }: ContractState, ...ids: (string | undefined)[]) {
  const asked = ids.flatMap((id) => id?.toLowerCase() || []);
  return asked.length > 0 && !findTicker(price, ...asked) && !asked.some((id) => unpriced.includes(id));
}

/** Whether the main wallet's balance of an asset has been read. Until then screens show "–", since a 0 would be a claim. */
export const isBalanceRead = (
  { chain, contract }: Pick<RootState, "chain" | "contract">,
  { id, chainId }: { id?: string; chainId: number },
) => (id ? id in contract.balanceContract : chainId in chain.balanceChains);

type Tokens = Readonly<Record<string, SmartContractRecord>>;

// Every selector and every refresh asks for it, and copying a thousand tokens takes a phone its time.
const merge = keepLast((defaults: Tokens, added: Tokens): Tokens => {
  // Anyone can choose a token's name, and early versions have stored it unchanged.
  const plain = Object.entries(added).map(([id, token]) => [id, withPlainNames(token)]);
  return { ...defaults, ...Object.fromEntries(plain) };
});

/** Every known token by id, the default ones first. Balances are kept apart. */
export const knownTokens = ({ smartContract, newSmartContract }: ContractState) =>
  merge(smartContract, newSmartContract);

const withBalance = keepLast(
  (token: SmartContractRecord, balance: string | undefined): SmartContractRecord => ({ ...token, balance }),
);

/** The same with live balances. Missing when a balance has not been read yet. */
export const tokensWithBalances = (contract: ContractState): Record<string, SmartContractRecord> =>
  Object.fromEntries(
    Object.entries(knownTokens(contract)).map(([id, token]) => [
      id,
      withBalance(token, contract.balanceContract[id]?.balance),
    ]),
  );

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
