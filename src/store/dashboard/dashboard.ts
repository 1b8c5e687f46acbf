import type { BigNumber } from "bignumber.js";
import { nativeCoinId } from "~/chains/catalogue/priceIds";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { readDecimal } from "~/core/amounts";
import { checkIsValidIdContract } from "~/core/ids";
import type { ChainWithBalance } from "../chain/actions";
import type { MarketTicker } from "../contract/actions";
import type { ContractState } from "../contract/state";
import { reportStoreFault } from "../faults";
import { findTicker, toFourDecimals, tokensWithBalances, worth, ZERO } from "./assets";

/** Opens a chain's section. Only these rows have `chainRPC`. */
export interface DashboardHeaderRow {
  name: string;
  protocol: string;
  chainId: number;
  chainRPC: string;
}

export interface DashboardAssetRow {
  chain: ChainWithBalance;
  /** With four decimals. */
  balance: string;
  price?: MarketTicker;
  /** Fiat value with four decimals. */
  cash: string;
  coin_id: string;
  token_id: string;
  /** The token's id and address; both are empty for a chain's own coin. */
  id: string;
  address: string;
  symbol: string;
  chainId: number;
  decimal: number;
}

export type DashboardRow = DashboardHeaderRow | DashboardAssetRow;

export interface DashboardInfo {
  /** What everything shown is worth. */
  balance: string;
  /** Chain by chain: the header, the chain's coin, its tokens by value. */
  data: DashboardRow[];
}

/** An asset with its exact value, until the rows are in order. */
export interface Valued<Row> {
  row: Row;
  cash: BigNumber;
}

export const byCash = (a: Valued<unknown>, b: Valued<unknown>) => b.cash.comparedTo(a.cash) ?? 0;

function nativeRow(chain: ChainWithBalance, prices: ContractState["price"]): Valued<DashboardAssetRow> {
  const price = findTicker(prices, chain.balance?.coin_id, nativeCoinId(chain));
  const balance = readDecimal(chain.balance?.balance);
  const cash = worth(price, chain.balance?.balance);
  return {
    cash,
    row: {
      chain,
      balance: balance ? toFourDecimals(balance) : "0",
      price,
      cash: toFourDecimals(cash),
      coin_id: nativeCoinId(chain),
      token_id: chain.token_type,
      id: "",
      address: "",
      symbol: chain.symbol.toUpperCase(),
      chainId: chain.chainId,
      decimal: 18,
    },
  };
}

/** Answers with a value alone where the record is too broken to be shown. */
function tokenRow(
  token: SmartContractRecord,
  chain: ChainWithBalance,
  prices: ContractState["price"],
): Valued<DashboardAssetRow | undefined> {
  const price = findTicker(prices, token.coin_id, token.token_id);
  const balance = readDecimal(token.balance ?? 0);
  const cash = worth(price, token.balance);
  if (!balance || !token.symbol) {
    const reason = balance ? "it has no symbol" : "its balance is no number";
    reportStoreFault(`Contract-Selector-Error - ${token.id}: ${reason}`);
    return { row: undefined, cash };
  }
  return {
    cash,
    row: {
      chain,
      balance: toFourDecimals(balance),
      price,
      cash: toFourDecimals(cash),
      coin_id: token.coin_id ?? "",
      token_id: token.token_id ?? "",
      id: token.id,
      address: token.address,
      symbol: token.symbol.toUpperCase(),
      chainId: token.chainId,
      decimal: token.decimal,
    },
  };
}

/** What the main wallet shows: `chains` without the hidden ones, and the ids of its tokens in any letter case. */
export function buildDashboard(chains: ChainWithBalance[], contract: ContractState, shownIds: string[]): DashboardInfo {
  const shown = new Set(shownIds.map((id) => id.toLowerCase()));
  const tokens = Object.entries(tokensWithBalances(contract)).flatMap(([id, token]) =>
    token.id && shown.has(token.id.toLowerCase()) && checkIsValidIdContract(id) ? [token] : [],
  );

  let total = ZERO;
  const data = chains.flatMap((chain): DashboardRow[] => {
    const native = nativeRow(chain, contract.price);
    const ofChain = tokens
      .filter(({ chainId }) => chainId === chain.chainId)
      .map((token) => tokenRow(token, chain, contract.price));
    for (const { cash } of [native, ...ofChain]) total = total.plus(cash);

    const { name, protocol, chainId, rpcUrl } = chain;
    return [
      { name, protocol, chainId, chainRPC: rpcUrl },
      native.row,
      ...ofChain.sort(byCash).flatMap(({ row }) => (row ? [row] : [])),
    ];
  });
  return { balance: toFourDecimals(total), data };
}
