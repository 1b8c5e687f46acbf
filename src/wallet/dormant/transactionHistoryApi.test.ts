/*
 * Runs six history calls of `transactionHistoryApi` twice against a local test world: once while
 * its nodes answer, once after they are taken down. A fresh wallet goes into the store first, then
 * the controller and the wallet's services are set up, since the calls draw on all three.
 */
import { afterAll, expect, test, vi } from "vitest";
import { createTestStore } from "~/store/testStore";
import { serviceOf } from "../controller";
import { connectServices, setupAppController } from "../setupController";
import { transactionHistoryApi } from "./transactionHistoryApi";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * Hoisted above the imports, so the world is open before the modules under test are evaluated.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([]));
afterAll(world.stop);

const USDT_ON_TRON = "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t";
const USDT_ON_SOLANA = "Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB";

test("every chain's history is read in its own form, and is empty when nobody answers", async () => {
  const info = await world.newPhraseWallet();
  // The TRC20 read takes the wallet from the store, and not only from its arguments.
  await createTestStore({ state: { wallet: { info } } });
  await setupAppController("mainet", true, () => {});
  // The SPL and Cardano reads go through the connected wallet's services, and would give their
  // empty fallbacks without them.
  await connectServices(info);
  // The sandbox gives coins and tokens to whoever asks for a balance.
  await Promise.all([-1, -2, -3, -4].map((chainId) => serviceOf(chainId)?.readBalances(chainId, [])));

  const api = transactionHistoryApi;
  // A function, so that the same six calls can be repeated once the nodes are down.
  const read = async () => [
    await api.fetchTransactionSolanaChainApi({ account: info.addressSolana }),
    await api.fetchSplTransactionSolanaChainApi({ contractAddress: USDT_ON_SOLANA }),
    await api.fetchAdaTransactions({ account: info.addressCardano }),
    await api.fetchTransactionTronChainApi(info.addressTron, {}),
    await api.fetchTRC20TransactionTronChainApi(info.addressTron, { contractAddress: USDT_ON_TRON }),
    await api.fetchTransactionPolkadotChainApi({ address: info.addressPolkadot }),
  ];
  const got = (to: string, value: string, fields: object) =>
    expect.objectContaining({ to, value, status: "successful", blockTime: expect.any(Number), ...fields });
  // Exactly one hash for each transfer, whatever its text.
  const hashes = [expect.any(String)];
  const trx = { hashes, isContractInteraction: false };
  expect(await read()).toEqual([
    [got(info.addressSolana, "10", { signatures: hashes })],
    { transactions: [got(info.addressSolana, "1000", { signatures: hashes })], hasGap: true },
    ["60", "40"].map((value) => got(info.addressCardano, value, { transactionHash: expect.any(String) })),
    { transactions: [got(info.addressTron, "1000", { ...trx, fee: "1.1" })], fingerprint: "" },
    { transactions: [got(info.addressTron, "1000", { ...trx, fee: "0" })], fingerprint: "" },
    [got(info.addressPolkadot, "100", { hashes })],
  ]);
  await world.weather({ path: "", how: "down" });
  const noPage = { transactions: [], fingerprint: "" };
  // Nothing rejects, and each answer keeps its shape: callers can go on reading `transactions`
  // without a check.
  expect(await read()).toEqual([[], { transactions: [], hasGap: false }, [], noPage, noPage, []]);
});
