// Fetches the parts that are only loaded when they are needed.
import "expo";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { IAppWallet } from "~/chains/evm/wallet";
import { getBalanceOnAllChain, initChainsSupport } from "~/store/chain/actions";
import { balanceWorkflow } from "~/store/chain/balanceWorkflow";
import { configureStoreVYN } from "~/store/configureStore";
import { getBalanceAllContract, initSmartContractSupport } from "~/store/contract/actions";
import { setInfoWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { held } from "~/wallet/controller";
import { makeTokens, SIMULATED } from "../chains";
import { middle } from "../middle";

// A refresh as the Wallet tab asks for it, against one plain question to each of the same nodes.

const info = { address: "0x00000000000000000000000000000000000000aa", name: "Bench" } as WalletInfo;
const chains = CHAINS_SUPPORT_MAINET.filter(({ chainId }) => SIMULATED.includes(chainId));
const tokens = makeTokens(100, SIMULATED);

const { store, persistor } = configureStoreVYN({ workflows: [balanceWorkflow] });
const service = new IAppWallet("mainet");

let requests = 0;
const { fetch } = globalThis;
globalThis.fetch = (...question) => {
  requests++;
  return fetch(...question);
};

/** Until the last chain has answered. */
async function refresh() {
  for (const { chainId } of chains) service.clearBalanceCache(chainId);
  const waiting = new Set(chains.map(({ chainId }) => chainId));
  const start = performance.now();
  await new Promise<void>((done) => {
    let { balanceChains } = store.getState().chain;
    const stop = store.subscribe(() => {
      const next = store.getState().chain.balanceChains;
      for (const chainId of waiting) if (next[chainId] !== balanceChains[chainId]) waiting.delete(chainId);
      balanceChains = next;
      if (waiting.size) return;
      stop();
      done();
    });
    store.dispatch(getBalanceOnAllChain());
    store.dispatch(getBalanceAllContract());
  });
  return performance.now() - start;
}

async function askPlainly() {
  const question = { jsonrpc: "2.0", id: 1, method: "eth_getBalance", params: [info.address, "latest"] };
  const options = { method: "POST", headers: { "Content-Type": "application/json" }, body: JSON.stringify(question) };
  const start = performance.now();
  await Promise.all(chains.map(async ({ rpcUrl }) => (await fetch(rpcUrl, options)).json()));
  return performance.now() - start;
}

async function measure() {
  await persistor.restored;
  store.dispatch(setInfoWallet(info));
  store.dispatch(initChainsSupport(chains));
  store.dispatch(initSmartContractSupport(Object.fromEntries(tokens.map((token) => [token.id, token]))));
  service.initProviders();
  await service.connectProviderNetwork(info);
  held.walletApp = service;

  // The first time brings the code, the names of the tokens and the browser's own questions.
  await refresh();
  await askPlainly();
  requests = 0;
  await refresh();
  const perRefresh = requests;
  const times = { refresh: [] as number[], plain: [] as number[] };
  for (let round = 0; round < 21; round++) {
    times.refresh.push(await refresh());
    times.plain.push(await askPlainly());
  }
  const tokensRead = Object.keys(store.getState().contract.balanceContract).length;
  return { requests: perRefresh, tokens: tokensRead, refresh: middle(times.refresh), plain: middle(times.plain) };
}

Object.assign(globalThis, { result: measure() });
