import type { BigNumber } from "bignumber.js";
import { nativeCoinId } from "~/chains/catalogue/priceIds";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { listedBalance } from "~/core/balanceTexts";
import { checkIsValidIdContract } from "~/core/ids";
import type { ChainWithBalance } from "../chain/actions";
import type { MarketTicker } from "../contract/actions";
import type { ContractState } from "../contract/state";
import { reportStoreFault } from "../faults";
import { keepLast } from "../keepLast";
import { byCash, figuresOf, findTicker, knownTokens, ZERO } from "./assetValues";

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
  decimal?: number;
}

export type DashboardRow = DashboardHeaderRow | DashboardAssetRow;

export interface DashboardInfo {
  /** What everything shown is worth. */
  balance: string;
  /** Chain by chain: the header, the chain's coin, its tokens by value. */
  data: DashboardRow[];
}

/** A row with its exact value, until the total is known. */
interface Valued<Row> {
  row: Row;
  cash: BigNumber;
}

function nativeRow(chain: ChainWithBalance, prices: ContractState["price"]): Valued<DashboardAssetRow> {
  const price = findTicker(prices, chain.balance?.coin_id, nativeCoinId(chain));
  const { balance = "0", cash, cashText } = figuresOf(chain.balance?.balance, price);
  return {
    cash,
    row: {
      chain,
      balance: chain.balance ? balance : "0",
      price,
      cash: cashText,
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

/** Returns only the value when the record is too damaged to be shown. */
const tokenRow = keepLast(
  (
    token: SmartContractRecord,
    chain: ChainWithBalance,
    held: string | undefined,
    price: MarketTicker | undefined,
  ): Valued<DashboardAssetRow | undefined> => {
    const { balance, cash, cashText } = figuresOf(held, price);
    if (!balance || !token.symbol) {
      const reason = balance ? "it has no symbol" : "its balance is no number";
      reportStoreFault(`Contract-Selector-Error - ${token.id}: ${reason}`);
      return { row: undefined, cash };
    }
    return {
      cash,
      row: {
        chain,
        balance,
        price,
        cash: cashText,
        coin_id: token.coin_id ?? "",
        token_id: token.token_id ?? "",
        id: token.id,
        address: token.address,
        symbol: token.symbol.toUpperCase(),
        chainId: token.chainId,
        decimal: token.decimal,
      },
    };
  },
);

/** What the main wallet shows: `chains` without the hidden ones, and the ids of its tokens in any letter case. */
export function buildDashboard(chains: ChainWithBalance[], contract: ContractState, shownIds: string[]): DashboardInfo {
  const shown = new Set(shownIds.map((id) => id.toLowerCase()));
  const tokens = Object.values(knownTokens(contract)).filter(
    ({ id }) => checkIsValidIdContract(id) && shown.has(id.toLowerCase()),
  );

  let total = ZERO;
  const data = chains.flatMap((chain): DashboardRow[] => {
    const native = nativeRow(chain, contract.price);
    const ofChain = tokens
      .filter(({ chainId }) => chainId === chain.chainId)
      .map((token) => {
        const price = findTicker(contract.price, token.coin_id, token.token_id);
        return tokenRow(token, chain, contract.balanceContract[token.id]?.balance, price);
      });
    for (const { cash } of [native, ...ofChain]) total = total.plus(cash);

    const { name, protocol, chainId, rpcUrl } = chain;
    return [
      { name, protocol, chainId, chainRPC: rpcUrl },
      native.row,
      ...ofChain.flatMap(({ row }) => row ?? []).sort(byCash),
    ];
  });
  return { balance: listedBalance(total), data };
}
