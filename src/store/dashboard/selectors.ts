import { nativeCoinId } from "~/chains/catalogue/priceIds";
import type { ChainBalance, SmartContractRecord } from "~/chains/catalogue/types";
import { buildConfig } from "~/platform/config";
import type { ChainWithBalance } from "../chain/actions";
import type { PriceRequest } from "../contract/actions";
import { createAppSelector, createFieldSelector } from "../createAppSelector";
import { deepEqual } from "../deepEqual";
import { keepLast } from "../keepLast";
import type { RootState } from "../types";
import { knownTokens, lacksPrice, priceIdsOf, tokensWithBalances } from "./assetValues";
import { buildDashboard, type DashboardAssetRow, type DashboardInfo, type DashboardRow } from "./dashboard";
import { type AssetRow, infoCoinOrToken, listEnabledAssets } from "./enabledAssets";

const NONE: string[] = [];

const contractOf = (state: RootState) => state.contract;
const mainAddress = (state: RootState) => state.wallet.info?.address ?? "";
const hiddenChains = (state: RootState) => state.settingAccount.chainDisable[mainAddress(state)] ?? NONE;
const shownTokens = (state: RootState) => state.settingAccount.tokens[mainAddress(state)] ?? NONE;

const withBalance = keepLast(
  (chain: ChainWithBalance, balance: ChainBalance | undefined): ChainWithBalance => ({ ...chain, balance }),
);

/** The chains of the current network, each with the main wallet's balance on it. */
export const chainsSelector = createAppSelector([(state: RootState) => state.chain], ({ chains, balanceChains }) =>
  chains.map((chain) => withBalance(chain, balanceChains[chain.chainId])),
);

/** The same without the VYN chain. */
export const chainsEvmSelector = createAppSelector([chainsSelector], (chains) =>
  chains.filter(({ protocol }) => protocol?.toLowerCase() !== "vyc20"),
);

/** Ids of the chains whose balances are old, because none of their nodes answers. */
export const unreachableChainsSelector = createFieldSelector((state) => state.chain.unreachable);

/** Polkadot itself, or what stands for it on the test network. */
export const isEnablePolkadotChainSelector = createAppSelector(
  [mainAddress, hiddenChains, (state: RootState) => state.config.network],
  (address, hidden, network) =>
    address !== "" && !hidden.includes(network === "mainet" ? buildConfig.POLKADOT_CHAIN : buildConfig.ROCOCO_CHAIN),
);

/** For workflows: every known token by id, with its live balance. */
export const smartContractSupport = (state: RootState) => tokensWithBalances(state.contract);

export const smartContractSupportsSelector = createAppSelector([contractOf], tokensWithBalances);

/** The tokens that the main wallet shows, by id, without unknown ones. */
export const smartContractSearchSupportsSelector = createAppSelector(
  [smartContractSupportsSelector, shownTokens],
  (tokens, shown): Record<string, SmartContractRecord | undefined> =>
    Object.fromEntries(shown.map((id) => [id, tokens[id]])),
);

/** The tokens that a new wallet shows. */
export const whitelistSmartContractSelector = createAppSelector(
  [(state: RootState) => state.contract.whitelistContracts],
  (tokens = []) => tokens.filter(({ id }) => id !== buildConfig.EXCLUDED_BASE_TOKEN),
);

/** What to ask the market for: every known token and every chain's coin, hidden ones included. */
export const paramQueryPriceAssetsSelector = createAppSelector(
  [contractOf, (state: RootState) => state.chain.chains, (state: RootState) => state.config.currency],
  (contract, chains, currency): PriceRequest => ({
    currency,
    assets: priceIdsOf(Object.values(knownTokens(contract)), chains.map(nativeCoinId)),
  }),
);

/** The Wallet tab: what the main wallet shows, and what it is worth. */
export const dashBoardInfoSelector = createAppSelector(
  [(state: RootState) => state.wallet.info !== undefined, chainsSelector, hiddenChains, contractOf, shownTokens],
  (hasWallet, chains, hidden, contract, shown): DashboardInfo =>
    hasWallet
      ? buildDashboard(
          chains.filter(({ rpcUrl }) => !hidden.includes(rpcUrl)),
          contract,
          shown,
        )
      : { balance: "0", data: [] },
);

/** Whether the balance of a shown chain has never been read. */
export const lacksBalancesSelector = createAppSelector([chainsSelector, hiddenChains], (chains, hidden) =>
  chains.some(({ rpcUrl, balance }) => !balance && !hidden.includes(rpcUrl)),
);

/** Whether the total is meaningless: none of these chains has told a balance, or prices could not be read, and no held asset has one. */
export const lacksTotalSelector = createAppSelector(
  [
    (state: RootState) => dashBoardInfoSelector(state).data,
    contractOf,
    (state: RootState) => state.chain.balanceChains,
  ],
  (rows, contract, read) => {
    if (rows.length && !rows.some(({ chainId }) => chainId in read)) return true;
    const held = rows.filter((row): row is DashboardAssetRow => "balance" in row && Number(row.balance) > 0);
    return !held.some(({ price }) => price) && held.some((row) => lacksPrice(contract, row.coin_id, row.token_id));
  },
);

/** What a row draws. The chain's record is left out: it changes with the chain's own balance. */
type DashboardCell = Exclude<DashboardRow, DashboardAssetRow> | Omit<DashboardAssetRow, "chain">;

const cellKey = (row: DashboardRow) => ("chainRPC" in row ? row.chainRPC : row.id || String(row.chainId));

const toCell = keepLast((row: DashboardRow): DashboardCell => {
  if ("chainRPC" in row) return row;
  const { chain: _chain, ...cell } = row;
  return cell;
});

let cells: Record<string, DashboardCell> = {};

// A cell whose content is the same stays the same object, so that one new balance redraws one row.
const dashboardCells = createAppSelector([(state: RootState) => dashBoardInfoSelector(state).data], (data) => {
  const next: typeof cells = {};
  for (const row of data) {
    const key = cellKey(row);
    const cell = toCell(row);
    const known = cells[key];
    next[key] = known && deepEqual(known, cell) ? known : cell;
  }
  cells = next;
  return cells;
});

/** The dashboard as a list of keys; a row reads its own content with the selector below. */
export const dashboardKeysSelector = createAppSelector(
  [(state: RootState) => dashBoardInfoSelector(state).data],
  (data) => data.map(cellKey),
);

export const dashboardCellSelector = (state: RootState, key: string): DashboardCell | undefined =>
  dashboardCells(state)[key];

/** The assets that the token pickers offer, by value. */
export const allContractsEnableSelector = createAppSelector(
  [chainsSelector, hiddenChains, contractOf, shownTokens],
  listEnabledAssets,
);

/** An asset row as it was handed over, with its balance and value of this moment. */
export const infoCoinOrTokenSelector = createAppSelector(
  [(state: RootState, asset: AssetRow | undefined) => infoCoinOrToken(state, asset)],
  (asset) => asset,
) as <Asset extends AssetRow | undefined>(state: RootState, asset: Asset) => Asset;

// Agreed names that nothing in the app calls

export const getTokenOutWhitelistSelector = createAppSelector(
  [(state: RootState) => state.contract.whitelistContracts],
  (tokens) => tokens.map(({ id }) => id),
);
