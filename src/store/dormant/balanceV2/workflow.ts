/*
 * Reads the main wallet's balances from the chains and hands them to the state. Each of the two
 * requests selects its list, of chains or of tokens, and turns the entries into assets that carry
 * their own read function. From there both take one path: the assets are split into batches, the
 * batches run side by side, and each batch dispatches its balances in a single action. The
 * providers are imported when the first batch needs them.
 */
import { all, call, select, takeLatest } from "redux-saga/effects";
import type { ChainRecordV2, ContractRecordV3 } from "~/chains/catalogue/types";
import { ChainIds } from "~/core/chainIds";
import { getCheckSumAddress } from "~/core/evmAddress";
import { createMultiDimensionArray } from "~/core/lists";
import type { TokenValue } from "~/core/tokenValue";
import { attempt } from "~/platform/attempt";
import { OS } from "~/platform/device/os";
import { staticDispatch } from "../../access";
import type { RootState } from "../../types";
import { mainWallet } from "../../wallet/selectors";
import type { WalletInfo } from "../../wallet/state";
import { updateAllBalanceAssest } from "./actions";
import { GET_LIST_NATIVE_BALANCE, GET_LIST_TOKEN_BALANCE } from "./requests";
import type { AssetBalance } from "./state";

export const chainList = (state: RootState): ChainRecordV2[] => state.chains_v2.listChain;

/**
 * An id without a record yields an empty array, which flatMap drops, so the readers get complete
 * records.
 */
export const contractList = ({ contracts_v3 }: RootState): ContractRecordV3[] =>
  contracts_v3.contractIds.flatMap((id) => contracts_v3.contractDetail[id] ?? []);

/** Large, since it has a provider for every family: loaded only when needed. */
const loadProviders = async () => (await import("~/chains/dormant/registry")).AppControllerV2.provider;

type Providers = Awaited<ReturnType<typeof loadProviders>>;
/**
 * Undefined stands for an asset that no provider here can read, and such an asset is left out of
 * its batch's result.
 */
type Found = Promise<TokenValue> | undefined;

function readCoin(providers: Providers, wallet: WalletInfo, chainId: number): Found {
  // Positive ids go to the EVM providers before the switch is reached, so the constants below work
  // only as long as they are not positive.
  if (chainId > 0) return providers.getEthereumProviderForChain(chainId)?.getBalanceAddress(wallet.address);
  switch (chainId) {
    case ChainIds.SOLANA:
      return providers.getSolanaProvider().getBalanceAddress(wallet.addressSolana);
    case ChainIds.CARDANO:
      return providers.getCardanoProvider().getBalanceAddress(wallet.addressCardano);
    case ChainIds.TRON:
      return providers.getTronProvider().getBalanceAddress(wallet.addressTron);
    case ChainIds.POLKADOT:
      return providers.getPolkadotProvider().getBalanceAddress(wallet.addressPolkadot);
  }
}

/**
 * Covers EVM chains, Solana and Tron; a token on another family gives undefined and is skipped.
 */
function readToken(providers: Providers, wallet: WalletInfo, chainId: number, token: string): Found {
  if (chainId > 0) {
    const [owner, contract] = [wallet.address, token].map((address) => getCheckSumAddress(address));
    return providers.getEthereumProviderForChain(chainId)?.getBalanceContract(owner as string, contract as string);
  }
  if (chainId === ChainIds.SOLANA) return providers.getSolanaProvider().getBalanceContract(wallet.addressSolana, token);
  if (chainId === ChainIds.TRON) return providers.getTronProvider().getBalanceContract(wallet.addressTron, token);
}

/**
 * Coins and tokens differ in how they are read, so each brings its own function and the batch code
 * can treat them alike.
 */
type Asset = Omit<AssetBalance, "balance"> & { read(providers: Providers, wallet: WalletInfo): Found };

const coinOf = ({ chainId, symbol, coin_type }: ChainRecordV2): Asset => ({
  symbol,
  chainId,
  id: coin_type,
  isNative: true,
  read: (providers, wallet) => readCoin(providers, wallet, chainId),
});

const tokenOf = ({ chainId, symbol, token_id, address }: ContractRecordV3): Asset => ({
  symbol,
  chainId,
  id: token_id,
  isNative: false,
  read: (providers, wallet) => readToken(providers, wallet, chainId, address),
});

/** What cannot be read is left out, and keeps the balance that it had. */
async function readAll(wallet: WalletInfo, assets: Asset[]) {
  const providers = await loadProviders();
  // The function is taken off here, so that the action carries plain fields and the balance text.
  const balances = assets.map(async ({ read, ...asset }) => {
    const value = await attempt(() => read(providers, wallet));
    return value && { ...asset, balance: value.toHuman() };
  });
  const balance = (await Promise.all(balances)).filter((one) => one !== undefined);
  // The function is a plain async one and cannot yield a put, hence the direct dispatch, once
  // every read of the batch has settled.
  staticDispatch(updateAllBalanceAssest({ wallet, balance }));
}

/** A few at a time reach the state, so that a slow chain holds up only its neighbours. */
function* readInBatches(assets: Asset[]) {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  // Without a main wallet nothing is read. All batches start at once, and the saga waits for the
  // last of them.
  if (wallet) yield all(createMultiDimensionArray(assets, OS.BATCH_QUERY).map((batch) => call(readAll, wallet, batch)));
}

function* readCoins() {
  const chains: ChainRecordV2[] = yield select(chainList);
  yield call(readInBatches, chains.map(coinOf));
}

function* readTokens() {
  const tokens: ContractRecordV3[] = yield select(contractList);
  yield call(readInBatches, tokens.map(tokenOf));
}

/** Keeps the balances of the second generation. */
export function* watchAssestSaga() {
  // A repeated request cancels the waiting saga, but not the promises already started: their
  // batches still reach the state.
  yield takeLatest(GET_LIST_NATIVE_BALANCE, readCoins);
  yield takeLatest(GET_LIST_TOKEN_BALANCE, readTokens);
}
