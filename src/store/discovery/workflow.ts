import { all, call, put, select, takeLatest } from "redux-saga/effects";
import { chains } from "~/chains/catalogue/all";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { getCoinIdOrTokenId } from "~/chains/catalogue/priceIds";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { isAddress } from "~/core/evmAddress";
import { constructTokenId } from "~/core/ids";
import { fetchHeldTokens, type IndexedToken } from "~/services/indexerApi";
import { marketApi } from "~/services/marketApi";
import { VYNController } from "~/wallet/controller";
import { saveState } from "../access";
import { updateLogoCrypto } from "../config/actions";
import { addNewSmartContract, FETCH_TOKENS_WALLET, getBalanceAllContract, getPriceAssest } from "../contract/actions";
import { enableChain, enableToken } from "../settingAccount/actions";
import type { RootState } from "../types";
import { getListWallet, mainWallet } from "../wallet/selectors";
import type { WalletInfo } from "../wallet/state";
import { endDiscovery, readChainsLeft } from "./openDiscoveries";

/** The chains that the indexer knows, by its own names. */
const CHAINS = chains.flatMap(({ id, indexerName }): [name: string, chainId: number][] =>
  indexerName ? [[indexerName, id]] : [],
);

const priceIdOf = ({ coin_id, token_id }: SmartContractRecord) => (coin_id ?? token_id ?? "").toLowerCase();

/** Some lists leave them out, which is not the same as none. */
const wholeNumber = (listed: unknown) => (/^\d+$/.test(String(listed)) ? Number(listed) : Number.NaN);

function toRecord(token: IndexedToken, chainId: number): SmartContractRecord[] {
  const chain = CHAINS_SUPPORT_MAINET.find((known) => known.chainId === chainId);
  const address = isAddress(String(token.token_address));
  if (!chain || !address || token.possible_spam || typeof token.symbol !== "string") return [];
  const { type, value } = getCoinIdOrTokenId({ address, symbol: token.symbol }, chain);
  return [
    {
      id: constructTokenId(chainId, address),
      address,
      symbol: token.symbol,
      name: "",
      description: "",
      url: "",
      chainId,
      decimal: wholeNumber(token.decimals),
      ...(token.logo && { logo: token.logo }),
      ...(type === "coin" ? { coin_id: value } : { token_id: value }),
    },
  ];
}

/** Undefined without an answer. */
async function findOn([name, chainId]: (typeof CHAINS)[number], address: string) {
  const { data } = await fetchHeldTokens(address, name);
  return Array.isArray(data) ? data.flatMap((token) => toRecord(token, chainId)) : undefined;
}

/** What the market does not know is most likely a lure. Undefined without an answer. */
async function isKnown(token: SmartContractRecord) {
  const { ok, status } = await marketApi.getInfoCryptoCurrency({ cryptocurrency: priceIdOf(token), currency: "USD" });
  return status === undefined ? undefined : ok;
}

/** The decimals come from the token's contract, whatever a list says. Without an answer the token is not added yet. */
async function withSureDecimals(token: SmartContractRecord): Promise<SmartContractRecord[]> {
  const chain = CHAINS_SUPPORT_MAINET.find(({ chainId }) => chainId === token.chainId);
  const said = chain && (await VYNController.getContractController()?.getInfoContractAddress(token.address, chain));
  const decimal = Number(said?.decimal ?? token.decimal);
  return Number.isNaN(decimal) ? [] : [{ ...token, decimal }];
}

/** Finds the tokens that the main wallet holds and does not show yet. */
function* discoverTokens() {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (!wallet) return;
  const left: number[] | undefined = yield call(readChainsLeft, wallet.address);
  const chains = CHAINS.filter(([, chainId]) => left?.includes(chainId) ?? true);
  const found: Awaited<ReturnType<typeof findOn>>[] = yield all(
    chains.map((chain) => call(findOn, chain, wallet.address)),
  );
  const unsure: number[] = yield call(
    addTokens,
    wallet,
    found.flatMap((tokens) => tokens ?? []),
  );
  // A chain without an answer is asked again when the wallet is next connected. The others are not: a token that was hidden
  // since would come back.
  const silent = chains.flatMap(([, chainId], at) => (!found[at] || unsure.includes(chainId) ? chainId : []));
  const isStored: boolean = yield call(saveState);
  if (isStored) yield call(endDiscovery, wallet.address, silent);
}

/** Returns the chains of those tokens that the market has said nothing about. */
function* addTokens(wallet: WalletInfo, found: SmartContractRecord[]) {
  const shown: string[] = yield select((state: RootState) => state.settingAccount.tokens[wallet.address] ?? []);
  const kept: RootState["contract"]["newSmartContract"] = yield select(
    (state: RootState) => state.contract.newSmartContract,
  );
  // Earlier versions took missing decimals for 0, and only whole tokens could be sent.
  const candidates = found.filter(({ id }) => !shown.includes(id) || kept[id]?.decimal === 0);
  const known: (boolean | undefined)[] = yield all(candidates.map((token) => call(isKnown, token)));
  const unsure = candidates.filter((_, at) => known[at] === undefined).map(({ chainId }) => chainId);

  const read: SmartContractRecord[][] = yield all(
    candidates.filter((_, at) => known[at]).map((token) => call(withSureDecimals, token)),
  );
  const tokens = read.flat();
  // Another wallet may be shown by now: what was found belongs to the one that was asked about.
  const wallets: WalletInfo[] = yield select(getListWallet);
  if (!tokens.length || !wallets.some(({ address }) => address === wallet.address)) return unsure;
  for (const token of tokens) {
    if (token.logo) yield put(updateLogoCrypto({ [priceIdOf(token)]: token.logo }));
    yield put(addNewSmartContract(token));
    if (shown.includes(token.id)) continue;
    yield put(
      enableToken(
        wallet.address,
        token.id,
        wallets.map(({ address }) => address),
      ),
    );
  }
  // A wallet that arrives with a history shows it, whichever chains a new one begins with.
  const hidden: string[] = yield select((state: RootState) => state.settingAccount.chainDisable[wallet.address] ?? []);
  const held = CHAINS_SUPPORT_MAINET.filter(({ chainId }) => tokens.some((token) => token.chainId === chainId));
  for (const { rpcUrl } of held) if (hidden.includes(rpcUrl)) yield put(enableChain(wallet.address, rpcUrl));
  const currency: string = yield select((state: RootState) => state.config.currency);
  yield put(getPriceAssest({ currency, assets: tokens.map(priceIdOf) }));
  yield put(getBalanceAllContract());
  return unsure;
}

export function* configV2Sagas() {
  yield takeLatest(FETCH_TOKENS_WALLET, discoverTokens);
}
