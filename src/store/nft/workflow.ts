import { all, call, put, select, takeEvery, takeLatest } from "redux-saga/effects";
import { NFT_CHAIN_IDS } from "~/chains/catalogue/chainLists";
import type { Network } from "~/chains/catalogue/types";
import { NonEVMChainId } from "~/core/chainIds";
import { findBlockSentIn, findLeavingNFTs, type NFTFetchResult, resumeNFTs } from "~/payments/nftTransfers";
import { forgetPictures } from "~/services/nftPictures";
import { VYNController } from "~/wallet/controller";
import { readState, staticDispatch } from "../access";
import {
  CLEAN_ALL_PENDING_REACTIVE_TRANSACTIONS,
  type cleanAllPendingTransactions,
} from "../reactiveTransaction/actions";
import type { RootState } from "../types";
import { hasWallet, mainWallet } from "../wallet/selectors";
import type { WalletInfo } from "../wallet/state";
import {
  ADD_NFT,
  type addNFT,
  addNFTSuccess,
  doneFetchNFTs,
  FETCH_NFTS,
  FETCH_NFTS_BY_CHAIN,
  fetchNFTsByChain,
  fetchNFTsFailed,
  fetchNFTsSuccess,
  removeNFT,
  updateNFTQuantity,
} from "./actions";
import { allNFTsOfWalletSelector, erc1155NFTsSelector, nftsByWalletByChainSelector } from "./selectors";
import type { NFTRecord } from "./state";

function* addNFTSasga({ payload }: ReturnType<typeof addNFT>) {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (wallet) yield put(addNFTSuccess(wallet.address, payload.data.nft));
}

/** Whether a wallet holds an NFT; undefined while that is not known. */
async function isHeld(wallet: WalletInfo, nft: NFTRecord): Promise<boolean | undefined> {
  if (nft.chainId === NonEVMChainId.SOL)
    return VYNController.getWalletSolanaController()?.isNFTOwnerByWallet(
      wallet.addressSolana ?? "",
      nft.contractAddress,
    );
  return VYNController.getNFTEvmController()?.isNFTOwnerByWallet(nft.chainId, nft, wallet.address);
}

const quantityOf = ({ id, quantity }: NFTRecord) => readState().nft.nfts[id]?.quantity ?? quantity;

/** Stores the NFTs that a list service reports. Lists lag, so those that are new to the wallet are checked on the chain. */
async function keepFound(wallet: WalletInfo, found: NFTRecord[]) {
  const isListed = ({ id }: NFTRecord) => {
    const { nfts, nftIds } = readState().nft;
    return id in nfts && Boolean(nftIds[wallet.address]?.includes(id));
  };
  const unlisted = found.filter((nft) => !isListed(nft));
  const answers = await Promise.all(unlisted.map((nft) => isHeld(wallet, nft)));
  const sent = await Promise.all(unlisted.map(({ id }) => findBlockSentIn(wallet.address, id)));
  // An NFT that was sent comes back only when the chain confirms it.
  const arrived = new Set(unlisted.filter((_, at) => answers[at] ?? sent[at] === undefined));
  const leaving = await findLeavingNFTs(wallet.address);
  // What the chain has called gone meanwhile is in neither.
  const kept = found
    .filter((nft) => (arrived.has(nft) || isListed(nft)) && !leaving.includes(nft.id))
    // Quantities are read from the chain, once all lists are read.
    .map((nft) => (nft.standard === "ERC1155" && isListed(nft) ? { ...nft, quantity: quantityOf(nft) } : nft));
  if (hasWallet(readState(), wallet.address)) staticDispatch(fetchNFTsSuccess(wallet.address, kept));
}

/** What a chain's list service says; undefined when it does not answer. Each part of a long list shows as it comes. */
async function findOn(chainId: number, wallet: WalletInfo) {
  if (chainId === NonEVMChainId.SOL) {
    const held = await VYNController.getWalletSolanaController()?.fetchNFTs(wallet.addressSolana ?? "");
    if (held) await keepFound(wallet, held);
    return held;
  }
  const keeping: Promise<void>[] = [];
  const keep = (nfts: NFTRecord[]) => void keeping.push(keepFound(wallet, nfts));
  const found = await VYNController.getNFTEvmController()?.fetchNFTs(chainId, wallet.address, keep);
  await Promise.all(keeping);
  return found;
}

/** The records that a list no longer has. */
export function calculateNFTChanges(stored: NFTRecord[], found: NFTRecord[]): NFTRecord[] {
  const ids = new Set(found.map(({ id }) => id));
  return stored.filter(({ id }) => !ids.has(id));
}

function* fetchNFTsByChainSaga({ payload }: ReturnType<typeof fetchNFTsByChain>) {
  const { chainId } = payload.data;
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (!wallet) return true;
  const found: NFTRecord[] | undefined = yield call(findOn, chainId, wallet);
  const stored: NFTRecord[] = yield select(nftsByWalletByChainSelector(wallet.address, chainId));
  if (found) yield call(recheckNFTOwnership, wallet, calculateNFTChanges(stored, found));
  return found !== undefined;
}

/** Removes the NFTs that the wallet does not hold any more according to the chain. Without an answer everything stays. */
export function* recheckNFTOwnership(wallet: WalletInfo, records: NFTRecord[]) {
  const answers: (boolean | undefined)[] = yield all(records.map((nft) => call(isHeld, wallet, nft)));
  for (const [at, { id }] of records.entries()) if (answers[at] === false) yield put(removeNFT(wallet.address, id));
}

/** One NFT of the main wallet, by its id. */
export async function lookUpNFT(id: string): Promise<NFTFetchResult | undefined> {
  const [chainId, contract = "", ...rest] = id.split("_");
  return Number(chainId) === NonEVMChainId.SOL
    ? VYNController.getWalletSolanaController()?.fetchNFTByMint(contract)
    : VYNController.getNFTEvmController()?.fetchNFT(Number(chainId), contract, rest.join("_"));
}

/** All wallets share one record of an NFT. When one of them parts with it, the others' has to be found again. */
function* findRecordAgain({ address }: WalletInfo, id: string) {
  const found: NFTFetchResult | undefined = yield call(lookUpNFT, id);
  if (found?.nft) yield put(fetchNFTsSuccess(address, [found.nft]));
  if (found?.error === "not_owner") yield put(removeNFT(address, id));
}

function* recheckAccountNFTsOwnership(wallet: WalletInfo) {
  const { nftIds, nfts }: RootState["nft"] = yield select((state: RootState) => state.nft);
  const lost = (nftIds[wallet.address] ?? []).filter((id) => !(id in nfts));
  const records: NFTRecord[] = yield select(allNFTsOfWalletSelector(wallet.address));
  yield all([call(recheckNFTOwnership, wallet, records), ...lost.map((id) => call(findRecordAgain, wallet, id))]);
}

function* fetchNFTsSaga() {
  const network: Network = yield select((state: RootState) => state.config.network);
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (wallet) {
    const chains = NFT_CHAIN_IDS[network].found.map((chainId) => call(fetchNFTsByChainSaga, fetchNFTsByChain(chainId)));
    const answers: (boolean | undefined)[] = yield all([...chains, call(recheckAccountNFTsOwnership, wallet)]);
    if (answers.includes(false)) yield put(fetchNFTsFailed());
  }
  yield put(doneFetchNFTs());
  if (wallet) yield call(fetchERC1155NFTBalances, wallet);
}

function* fetchERC1155NFTBalances({ address }: WalletInfo) {
  const service = VYNController.getNFTEvmController();
  if (!service) return;
  const leaving: string[] = yield call(findLeavingNFTs, address);
  const shown: NFTRecord[] = yield select(erc1155NFTsSelector(address, { excludeHidden: true }));
  const counted = shown.filter(({ id }) => !leaving.includes(id));
  const quantities: (string | undefined)[] = yield all(
    counted.map((nft) => call([service, service.getERC1155Balance], nft, address)),
  );
  for (const [at, { id, quantity }] of counted.entries()) {
    const now = quantities[at];
    if (now !== undefined && now !== quantity) yield put(updateNFTQuantity(id, now));
  }
}

const broadcasterFor = (chainId: number) =>
  chainId === NonEVMChainId.SOL
    ? VYNController.getWalletSolanaController()?.nftBroadcaster
    : VYNController.getNFTEvmController()?.broadcaster;

/** Goes on with what was on its way when the app ended. */
function* resumeTransfers({ payload }: ReturnType<typeof cleanAllPendingTransactions>) {
  yield call(resumeNFTs, payload.data.wallet, broadcasterFor);
  const records: NFTRecord[] = yield select(({ nft }: RootState) => Object.values(nft.nfts));
  yield call(forgetPictures, new Set(records.map(({ mediaUri }) => mediaUri)));
}

export function* nftSagas() {
  yield takeLatest(ADD_NFT, addNFTSasga);
  yield takeEvery(FETCH_NFTS_BY_CHAIN, fetchNFTsByChainSaga);
  yield takeLatest(FETCH_NFTS, fetchNFTsSaga);
  yield takeEvery(CLEAN_ALL_PENDING_REACTIVE_TRANSACTIONS, resumeTransfers);
}
