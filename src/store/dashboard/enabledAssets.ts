import { nativeCoinId } from "~/chains/catalogue/priceIds";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import type { ChainWithBalance } from "../chain/actions";
import type { MarketTicker } from "../contract/actions";
import type { ContractState } from "../contract/state";
import { keepLast } from "../keepLast";
import type { RootState } from "../types";
import { byCash, figuresOf, findTicker, knownTokens } from "./assetValues";

interface Held {
  chain: ChainWithBalance;
  balance?: string;
  /** Fiat value with four decimals; a token without a price has none. */
  cash?: string;
}

type EnabledCoin = Omit<ChainWithBalance, "balance"> & Held & { coin_id: string };
type EnabledToken = SmartContractRecord & Held;

/** A chain's coin, which is a copy of the chain's record, or a token. Only tokens have an `id`. */
export type EnabledAssetRow = EnabledCoin | EnabledToken;

const coin = keepLast((chain: ChainWithBalance, ticker: MarketTicker | undefined): EnabledAssetRow => {
  const balance = chain.balance?.balance;
  return { ...chain, chain, balance, cash: figuresOf(balance, ticker).cashText, coin_id: nativeCoinId(chain) };
});

const token = keepLast(
  (
    record: SmartContractRecord,
    chain: ChainWithBalance,
    balance: string | undefined,
    ticker: MarketTicker | undefined,
  ): EnabledAssetRow =>
    ticker
      ? { ...record, chain, balance: balance ?? "0", cash: figuresOf(balance, ticker).cashText }
      : { ...record, chain, balance },
);

/** The coins with a known balance and the shown tokens on every chain that is not hidden, by value. */
export function listEnabledAssets(
  chains: ChainWithBalance[],
  hidden: string[],
  contract: ContractState,
  shownIds: string[],
): EnabledAssetRow[] {
  const shown = new Set(shownIds);
  const { price, balanceContract } = contract;
  const tokens = Object.values(knownTokens(contract)).filter(({ id }) => shown.has(id));
  return chains
    .filter(({ rpcUrl }) => !hidden.includes(rpcUrl))
    .flatMap((chain) => [
      ...(chain.balance ? [coin(chain, findTicker(price, chain.balance.coin_id))] : []),
      ...tokens
        .filter(({ chainId }) => chainId === chain.chainId)
        .map((record) =>
          token(record, chain, balanceContract[record.id]?.balance, findTicker(price, record.coin_id, record.token_id)),
        ),
    ])
    .sort(byCash);
}

/** What the detail and send screens are opened with. A chain's own coin has no `id`. */
export interface AssetRow {
  chainId: number;
  id?: string;
  coin_id?: string;
  balance?: string;
  cash?: string;
}

/** The asset with its balance and value of this moment; unchanged where nothing newer is known. */
export function infoCoinOrToken<Asset extends AssetRow | undefined>(state: RootState, asset: Asset): Asset {
  if (!asset) return asset;
  const { price, smartContract, newSmartContract, balanceContract } = state.contract;

  if (!asset.id) {
    const held = state.chain.balanceChains[asset.chainId];
    const isListed = state.chain.chains.some(({ chainId }) => chainId === asset.chainId);
    const ticker = findTicker(price, asset.coin_id);
    if (!held || !isListed) return asset;
    // What there is of it, and what it is worth, are two questions: the market may not know the coin.
    return { ...asset, balance: held.balance, ...(ticker && { cash: figuresOf(held.balance, ticker).cashText }) };
  }

  const record = newSmartContract[asset.id] ?? smartContract[asset.id];
  if (!record) return asset;
  const balance = balanceContract[asset.id]?.balance ?? "0";
  const ticker = findTicker(price, record.coin_id, record.token_id);
  return { ...asset, balance, ...(ticker && { cash: figuresOf(balance, ticker).cashText }) };
}
