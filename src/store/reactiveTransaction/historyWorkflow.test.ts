/*
 * Runs the history workflow against a sandbox with a chain node and an explorer. Each test gets a
 * new wallet, sends real transactions with it and opens a store that knows nothing of them.
 * `fetchPage` then asks the workflow for a page and waits for the answer, and `list` reads what
 * has arrived in the store for the coin or for one token. The sends bypass the store, so whatever
 * a list shows was either fetched or put there by the test.
 */
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { anything, SAND, TICKET } from "~/chains/evm/testWorld";
import type { EvmRequest } from "~/chains/evm/types";
import { IAppWallet } from "~/chains/evm/wallet";
import { abiERC20 } from "~/core/abis";
import { ChainId } from "~/core/chainIds";
import { held } from "~/wallet/controller";
import { addNewSmartContract } from "../contract/actions";
import { createTestStore } from "../testStore";
import type { WalletInfo } from "../wallet/state";
import { addPendingTransactionAction, cleanAllPendingTransactions, fetchTransactions } from "./actions";
import { historyWorkflow } from "./historyWorkflow";
import { BASE_QUERY } from "./paging";
import { reactiveTransactionSelector } from "./selectors";
import type { TrackedTransaction } from "./state";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * Hoisted code runs before the static imports, so the sandbox is open by the time the app's
 * modules load. That is also why it has to import its own module dynamically.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld());
afterAll(world.stop);
afterEach(() => {
  vi.restoreAllMocks();
  return world.weather();
});

const friend = privateKeyToAddress(generatePrivateKey());
/**
 * The constant is an id, with the chain in front of the address; without its first two characters
 * the address is left.
 */
const ticket = TICKET.slice(2);

let info: WalletInfo;
let wallet: IAppWallet;

async function openApp() {
  const app = await createTestStore({ state: { wallet: { info } }, workflows: [historyWorkflow] });
  const list = (tokenAddress?: string) =>
    reactiveTransactionSelector(app.store.getState(), info.address, 1, tokenAddress);
  /** Asks for a page and waits until there is an answer. */
  async function fetchPage(page: number, offset: number, tokenAddress = "", chainId = 1) {
    app.store.dispatch(
      fetchTransactions({ ...BASE_QUERY, address: info.address, chainId, tokenAddress, page, offset }),
    );
    // Reads the state anew at each try. The wait relies on `loading` being set once the dispatch
    // returns; otherwise it would end at once with the previous answer.
    const query = () => app.store.getState().reactiveTransaction.stateQuery;
    await vi.waitFor(() => expect(query().loading).toBe(false));
    return query();
  }
  return { ...app, list, fetchPage };
}

beforeEach(async () => {
  info = await world.newWallet();
  wallet = new IAppWallet("mainet");
  wallet.initProviders();
  await wallet.connectProviderNetwork(info);
  held.walletApp = wallet;
  // The sandbox greets the wallet with ten coins and tokens.
  await wallet.readBalances(1, []);
});

/** Sends without any trace in the app. */
const send = async (request: EvmRequest) => {
  const signer = wallet.walletWithProvider[1];
  const agreement = anything(signer?.address ?? "", { token: ticket, spender: friend, amount: "all" });
  return (await signer?.sendTransaction(request, agreement))?.hash ?? "";
};

/**
 * A transaction that failed has a receipt too, so this tells that it is in a block, not that it
 * succeeded.
 */
const mined = (hash: string) =>
  vi.waitFor(async () => expect(await world.node(1, "eth_getTransactionReceipt", hash)).toBeTruthy());

test("pages of the explorer tell what was paid, received and called", async () => {
  const { list, fetchPage } = await openApp();
  const call = (functionName: string, amount: bigint) => ({
    to: ticket,
    call: { abi: abiERC20, functionName, args: [friend, amount] },
  });
  await send({ to: friend, value: 1_500_000_000_000_000_000n, gasPrice: 5_000_000_000n });
  await send(call("approve", 5n));
  await send(call("approve", 0n));
  // The token does not accept this call, so it ends up as failed and without a method name. It
  // still costs a fee and belongs in the history.
  await send({ to: ticket, data: "0x12345678", gasLimit: 100_000n });
  // Waiting for the last one is enough, as the transactions of one account are mined in the order
  // of their nonces.
  await mined(await send(call("transfer", 3n)));

  // Six entries fit into two pages of four, yet the end is expected only with the third page: a
  // short page alone does not prove it.
  expect((await fetchPage(1, 4)).canLoadMore).toBe(true);
  expect((await fetchPage(2, 4)).canLoadMore).toBe(true);
  expect((await fetchPage(3, 4)).canLoadMore).toBe(false);
  expect(list().map(({ value, status, extraInfo }) => [value, status, extraInfo?.method])).toEqual([
    ["0", "successful", "transfer"],
    ["0", "failed", undefined],
    ["0", "successful", "revoke"],
    ["0", "successful", "approve"],
    ["1.5", "successful", undefined],
    ["10", "successful", undefined],
  ]);
  // A plain payment uses 21000 gas; at 5 gwei each that makes 105000 gwei, or 0.000105 of the
  // coin.
  expect(list()[4]).toMatchObject({ fee: "0.000105", chainId: 1, hashes: [list()[4]?.id] });
  // Blocks carry their time in seconds. Being within a minute of the current time shows that it
  // was turned into milliseconds.
  expect(Math.abs((list()[4]?.blockTime ?? 0) - Date.now())).toBeLessThan(60_000);

  await fetchPage(1, 10, ticket);
  expect(list(ticket).map(({ value, contractInfo }) => [value, contractInfo?.symbol, contractInfo?.decimals])).toEqual([
    ["3", "TICKET", 0],
    ["1000", "TICKET", 0],
  ]);
});

test("a first page that does not reach what is known leaves no gap", async () => {
  const { list, fetchPage } = await openApp();
  await fetchPage(1, 2);
  for (const value of [1n, 2n, 3n]) await mined(await send({ to: friend, value }));
  await fetchPage(1, 2);
  // The page of two brings only 3 and 2, so the payment of 1 has to be fetched as well. The last
  // digits tell them apart: 1 wei ends in 1, and the greeting of 10 coins in 0.
  expect(list().map(({ value }) => value.slice(-1))).toEqual(["3", "2", "1", "0"]);
});

test("an explorer that does not know a token's decimals tells no other amount", async () => {
  const { store, fetchPage, list } = await openApp();
  const sand = SAND.slice(2);
  await fetchPage(1, 10, sand);
  // Without decimals an amount could be wrong by many powers of ten, so the transfer is withheld
  // until the token's record is known.
  expect(list(sand)).toEqual([]);
  const token = { id: SAND, address: sand, chainId: 1, symbol: "SAND", decimal: 18 } as SmartContractRecord;
  store.dispatch(addNewSmartContract(token));
  await fetchPage(1, 10, sand);
  expect(list(sand).map(({ value }) => value)).toEqual(["1000"]);
});

test("a stranger's transfers of nothing are left out, and pages of them do not end the list", async () => {
  const pay = (amount: bigint) =>
    send({ to: ticket, call: { abi: abiERC20, functionName: "transfer", args: [friend, amount] } });
  await createTestStore({ state: { wallet: { info } } });
  await mined(await pay(3n));

  const victim = info.address;
  const stranger = await world.newWallet();
  // The sender is changed in two places, the store and the connected wallet, and changed back the
  // same way below.
  await createTestStore({ state: { wallet: { info: stranger } } });
  await wallet.connectProviderNetwork(stranger);
  await wallet.readBalances(1, []);
  // ERC-20 lets anyone move an amount of zero from any address without an allowance, and the
  // transfer event names that address as the sender.
  const plant = { abi: abiERC20, functionName: "transferFrom", args: [victim, friend, 0n] };
  for (let count = 0; count < 4; count++) await mined(await send({ to: ticket, call: plant }));
  await createTestStore({ state: { wallet: { info } } });
  await wallet.connectProviderNetwork(info);
  await mined(await pay(4n));

  const { list, fetchPage } = await openApp();
  // Newest first, the token's history is 4, then four zeros, then 3 and 1000. In pages of two, the
  // second holds nothing but zeros, so asking for page 2 has to read on until the older transfers
  // turn up.
  await fetchPage(1, 2, ticket);
  expect(list(ticket).map(({ value }) => value)).toEqual(["4"]);
  await fetchPage(2, 2, ticket);
  expect(list(ticket).map(({ value }) => value)).toEqual(["4", "3", "1000"]);
});

test("an explorer that refuses is asked three times, and what is known stays", async () => {
  const { list, fetchPage } = await openApp();
  await fetchPage(1, 10);
  expect(list()).toHaveLength(1);
  const fetching = vi.spyOn(globalThis, "fetch");
  for (const how of ["wrong", "down"] as const) {
    await world.weather({ path: "explorer/1", how });
    fetching.mockClear();
    expect(await fetchPage(2, 10)).toMatchObject({ errorAt: 2 });
    // The spy lets requests through and also sees those to other services, so only the explorer's
    // are counted, anew for each kind of trouble.
    expect(fetching.mock.calls.filter(([url]) => String(url).includes("/explorer/"))).toHaveLength(3);
  }
  expect(list()).toHaveLength(1);
});

test("a chain that no explorer follows has nothing to try again", async () => {
  const { fetchPage } = await openApp();
  expect(await fetchPage(1, 10, "", ChainId.ATLETA_TESTNET)).toEqual({
    errorAt: null,
    loading: false,
    canLoadMore: false,
  });
});

test("what an earlier run of the app left pending is settled", async () => {
  const { store, list } = await openApp();
  for (const tokenAddress of [undefined, ticket]) {
    // Both are coin payments that are mined before the app lists them. The second is merely filed
    // under the token, so that both kinds of list have something to settle.
    const id = await send({ to: friend, value: 1n });
    await mined(id);
    const transaction = { id, hashes: [id], from: info.address, to: friend, chainId: 1, status: "pending" };
    store.dispatch(
      addPendingTransactionAction(
        { wallet: info.address, chainId: 1, tokenAddress },
        { transaction: transaction as TrackedTransaction },
      ),
    );
  }
  const states = () => [...list(), ...list(ticket)].map(({ status }) => status);
  expect(states()).toEqual(["pending", "pending"]);
  store.dispatch(cleanAllPendingTransactions({ wallet: info.address }));
  await vi.waitFor(() => expect(states()).toEqual(["successful", "successful"]));
});
