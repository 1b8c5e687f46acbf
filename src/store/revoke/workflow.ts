import { all, call, delay, put, select, takeLatest } from "redux-saga/effects";
import { MAIN_EVM_CHAIN_IDS } from "~/chains/catalogue/chainLists";
import { readStanding, UNLIMITED } from "~/chains/evm/allowance";
import { ChainId } from "~/core/chainIds";
import { type ExplorerTransaction, evmHistoryApi } from "~/services/evmHistoryApi";
import { VYNController } from "~/wallet/controller";
import type { RootState } from "../types";
import { mainWallet } from "../wallet/selectors";
import type { WalletInfo } from "../wallet/state";
import { clearAllowance, FETCH_ALLOWANCES, fetchAllowancesSuccess } from "./actions";
import type { AllowanceRecord } from "./state";

export const MAINNET_SUPPORTED_CHAIN_IDS: readonly number[] = MAIN_EVM_CHAIN_IDS;
export const TESTNET_SUPPORTED_CHAIN_IDS: readonly number[] = [ChainId.BSCTESTNET];

/** approve(address,uint256), with exactly its two words. Any bytes behind them are ignored. */
const APPROVE = /^0x095ea7b3[\da-f]{24}([\da-f]{40})([\da-f]{64})/i;

/** What a transaction has approved: nothing unless this wallet has sent it and the chain has carried it out. */
function readApproval(entry: ExplorerTransaction, chainId: number, wallet: string): AllowanceRecord | undefined {
  const { hash, from, to, input, isError, txreceipt_status } = Object(entry) as Partial<ExplorerTransaction>;
  const [, spender = "", amount = ""] = APPROVE.exec(String(input)) ?? [];
  const isOwn = String(from).toLowerCase() === wallet.toLowerCase();
  if (!spender || !hash || !to || !isOwn || isError === "1" || txreceipt_status === "0") return undefined;
  const allowance = BigInt(`0x${amount}`);
  return {
    id: `${chainId}_${hash}`,
    symbol: "",
    contract: to.toLowerCase(),
    spender: `0x${spender.toLowerCase()}`,
    chainId,
    allowance: String(allowance),
    isUnlimited: allowance === UNLIMITED,
  };
}

/** What a history has left standing, oldest first. An approval of 0 takes back all that came before it. */
function readApprovals(history: ExplorerTransaction[], chainId: number, wallet: string): AllowanceRecord[] {
  let standing: AllowanceRecord[] = [];
  for (const entry of history) {
    const next = readApproval(entry, chainId, wallet);
    if (!next) continue;
    if (next.allowance !== "0") standing.push(next);
    else standing = standing.filter(({ contract, spender }) => contract !== next.contract || spender !== next.spender);
  }
  return standing;
}

/** The ids of those that the contracts call over: spent, taken back elsewhere, or no allowance at all. */
async function findEnded(owner: string, records: AllowanceRecord[]): Promise<Set<string>> {
  const service = VYNController.getWalletController();
  if (!service) return new Set();
  const ended = await Promise.all(
    records.map(async ({ id, chainId, contract: token, spender }) =>
      (await readStanding(service, { chainId, owner, token, spender })) === 0n ? id : "",
    ),
  );
  return new Set(ended);
}

const knownOn = ({ revoke }: RootState, wallet: string, chainId: number) =>
  (revoke.allowances[wallet] ?? []).filter((record) => record.chainId === chainId);

/** For about a second explorers refuse further requests when many chains are read at once. */
const PAUSES = [1500, 3000];

/** False when the chain's explorer does not answer. */
export function* fetchAllowanceByChain(chainId: number, wallet: string) {
  const ask = call(evmHistoryApi.fetchFullTransactionHistoryChainApi, chainId, wallet);
  let history: ExplorerTransaction[] | undefined = yield ask;
  for (const pause of PAUSES) {
    if (history) break;
    yield delay(pause);
    history = yield ask;
  }
  if (!history) return false;

  const found = readApprovals(history, chainId, wallet);
  const known: AllowanceRecord[] = yield select(knownOn, wallet, chainId);
  const ended: Set<string> = yield call(findEnded, wallet, [...known, ...found]);
  for (const { id } of known) if (ended.has(id)) yield put(clearAllowance(wallet, id));
  const standing = found.filter(({ id }) => !ended.has(id));
  if (standing.length) yield put(fetchAllowancesSuccess(wallet, standing));
  return true;
}

function* fetchAllowances() {
  const wallet: WalletInfo | undefined = yield select(mainWallet);
  if (!wallet) return;
  const network: string = yield select(({ config }: RootState) => config.network);
  const chains = network === "testnet" ? TESTNET_SUPPORTED_CHAIN_IDS : MAINNET_SUPPORTED_CHAIN_IDS;
  const answers: boolean[] = yield all(chains.map((chainId) => call(fetchAllowanceByChain, chainId, wallet.address)));
  yield put(fetchAllowancesSuccess(wallet.address, [], answers.includes(false)));
}

/** Finds what others may draw from the main wallet. A new search takes the place of one that runs. */
export function* revokeSagas() {
  yield takeLatest(FETCH_ALLOWANCES, fetchAllowances);
}
