import type { Task } from "redux-saga";
import { call, cancel, delay, fork, put, select, take } from "redux-saga/effects";
import type { ChainReading, ChainRecord, SmartContractRecord } from "~/chains/catalogue/types";
import { NonEVMChainId } from "~/core/chainIds";
import { serviceOf } from "~/wallet/controller";
import {
  GET_BALACE_ALL_CONTRACT,
  GET_BALANCE_CONTRACT,
  type getBalanceAllContract,
  type getBalanceContract,
  updateAllBalanceSmartContract,
} from "../contract/actions";
import { knownTokens } from "../dashboard/assetValues";
import { retryDelays } from "../retryDelays";
import type { RootState } from "../types";
import { mainWallet } from "../wallet/selectors";
import type { WalletInfo } from "../wallet/state";
import {
  chainUnreachable,
  GET_BALANCE_ALL_CHAIN,
  GET_BALANCE_CARDANO_CHAIN,
  GET_BALANCE_CHAIN,
  GET_BALANCE_POLKADOT_CHAIN,
  GET_BALANCE_SOLANA_CHAIN,
  GET_BALANCE_TRON_CHAIN,
  GET_BALANCE_VYN_CHAIN,
  type getBalanceChain,
  type getBalanceOnAllChain,
  updateBalaceAllChain,
} from "./actions";

/** Families besides the EVM chains have one chain, and a request of their own for it. */
const FAMILY_REQUESTS = {
  [GET_BALANCE_VYN_CHAIN]: NonEVMChainId.VYC,
  [GET_BALANCE_SOLANA_CHAIN]: NonEVMChainId.SOL,
  [GET_BALANCE_CARDANO_CHAIN]: NonEVMChainId.ADA,
  [GET_BALANCE_TRON_CHAIN]: NonEVMChainId.TRON,
  [GET_BALANCE_POLKADOT_CHAIN]: NonEVMChainId.DOT,
};

const ofMainWallet = (state: RootState, lists: Record<string, string[]>) => lists[mainWallet(state)?.address ?? ""];

/** The chains that the main wallet shows. */
function getChains(state: RootState): ChainRecord[] {
  const hidden = ofMainWallet(state, state.settingAccount.chainDisable);
  return state.chain.chains.filter(({ rpcUrl }) => !hidden?.includes(rpcUrl));
}

/** Always all of them: the refreshes of the coins and of the tokens ask the same question, and share the answer. */
function getContractByWallet(state: RootState): SmartContractRecord[] {
  const hidden = ofMainWallet(state, state.settingAccount.tokenDisable);
  return Object.values(knownTokens(state.contract)).filter(({ id }) => !hidden?.includes(id));
}

function* refreshChain({ chainId }: ChainRecord, tokenIds: string[]) {
  for (const pause of retryDelays()) {
    const answer: ChainReading | "unreachable" | "not-connected" | undefined = yield call(async () =>
      serviceOf(chainId)?.readBalances(chainId, tokenIds),
    );
    if (typeof answer === "object") {
      // The user may have switched wallets while the node was thinking.
      const main: WalletInfo | undefined = yield select(mainWallet);
      if (main?.address !== answer.wallet) return;
      yield put(updateBalaceAllChain({ [chainId]: answer.coin }));
      const balances = Object.entries(answer.tokens).map(([id, { balance }]) => [id, { balance }]);
      if (balances.length) yield put(updateAllBalanceSmartContract(Object.fromEntries(balances)));
      return;
    }
    if (answer !== "unreachable") return;
    yield put(chainUnreachable(chainId));
    yield delay(pause * 1000);
  }
}

type Refresh =
  | ReturnType<typeof getBalanceOnAllChain | typeof getBalanceAllContract>
  | ReturnType<typeof getBalanceChain | typeof getBalanceContract>
  | { type: keyof typeof FAMILY_REQUESTS };

function chainsToRefresh(state: RootState, action: Refresh) {
  // The token is on screen: then it is read even on a hidden chain.
  const chains = action.type === GET_BALANCE_CONTRACT ? state.chain.chains : getChains(state);
  if (action.type === GET_BALANCE_ALL_CHAIN || action.type === GET_BALACE_ALL_CONTRACT) return chains;
  const wanted = "payload" in action ? action.payload.data.chainId : FAMILY_REQUESTS[action.type];
  return chains.filter(({ chainId }) => chainId === wanted);
}

/** Keeps the main wallet's balances. A chain's newest refresh takes the place of an earlier one, and of no other chain's. */
export function* balanceWorkflow() {
  const running = new Map<number, Task>();
  while (true) {
    const action: Refresh = yield take([
      GET_BALANCE_ALL_CHAIN,
      GET_BALACE_ALL_CONTRACT,
      GET_BALANCE_CHAIN,
      GET_BALANCE_CONTRACT,
      ...Object.keys(FAMILY_REQUESTS),
    ]);
    const chains: ChainRecord[] = yield select(chainsToRefresh, action);
    const tokens: SmartContractRecord[] = yield select(getContractByWallet);
    for (const chain of chains) {
      const tokenIds = tokens.filter(({ chainId }) => chainId === chain.chainId).map(({ id }) => id);
      const earlier = running.get(chain.chainId);
      if (earlier) yield cancel(earlier);
      running.set(chain.chainId, yield fork(refreshChain, chain, tokenIds));
    }
  }
}
