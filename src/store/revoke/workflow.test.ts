import { expect, test, vi } from "vitest";
import { type ExplorerTransaction, evmHistoryApi } from "~/services/evmHistoryApi";
import { held } from "~/wallet/controller";
import { createTestStore } from "../testStore";
import type { WalletInfo } from "../wallet/state";
import { fetchAllowances } from "./actions";
import { allowancesSelector } from "./selectors";
import { revokeSagas } from "./workflow";

vi.mock("redux-saga/effects", async (original) => ({
  ...(await original<typeof import("redux-saga/effects")>()),
  delay: () => Promise.resolve(),
}));

const ME = `0x${"Aa".repeat(20)}`;
const [TOKEN, OTHER, NFT] = ["1", "2", "3"].map((digit) => `0x${digit.repeat(40)}`);
const [SHOP, BANK] = ["b", "c"].map((digit) => digit.repeat(40)) as [string, string];
const ALL = "f".repeat(64);

let count = 0;
const call = (to = TOKEN, spender = SHOP, amount = "64", more: Partial<ExplorerTransaction> = {}) =>
  ({
    hash: `h${++count}`,
    from: ME.toLowerCase(),
    to,
    input: `0x095ea7b3${spender.padStart(64, "0")}${amount.padStart(64, "0")}`,
    isError: "0",
    txreceipt_status: "1",
    ...more,
  }) as ExplorerTransaction;

async function search(histories: Record<number, unknown[] | undefined>, left: (token: string) => bigint = () => 1n) {
  const info = { address: ME } as WalletInfo;
  const { store } = await createTestStore({
    state: { wallet: { info, listWallet: [info] } },
    workflows: [revokeSagas],
  });
  vi.spyOn(evmHistoryApi, "fetchFullTransactionHistoryChainApi").mockImplementation(
    async (chainId) => (chainId in histories ? histories[chainId] : []) as ExplorerTransaction[],
  );
  held.walletApp = {} as never;
  const { readStanding } = vi.mocked(await import("~/chains/evm/allowance"));
  readStanding.mockImplementation(async (_service, { token }) => left(token));
  const again = async () => {
    store.dispatch(fetchAllowances());
    await vi.waitFor(() => expect(store.getState().revoke.hasFailed).toBeDefined());
    return allowancesSelector(store.getState()).map(
      ({ chainId, contract, spender, allowance, isUnlimited }) =>
        `${chainId} ${contract[2]} ${spender[2]} ${isUnlimited ? "all" : allowance}`,
    );
  };
  return { store, again };
}

vi.mock("~/chains/evm/allowance", async (original) => ({
  ...(await original<typeof import("~/chains/evm/allowance")>()),
  readStanding: vi.fn(),
}));

test.each([
  ["what came before it", [call(), call(TOKEN, BANK), call(TOKEN, SHOP, "0")], ["1 1 c 100"]],
  ["nothing that follows", [call(TOKEN, SHOP, "0"), call()], ["1 1 b 100"]],
  ["no other token's", [call(), call(OTHER, SHOP, "0")], ["1 1 b 100"]],
  ["nothing when it reverts", [call(), call(TOKEN, SHOP, "0", { isError: "1" })], ["1 1 b 100"]],
  ["nothing when somebody else sends it", [call(), call(TOKEN, SHOP, "0", { from: BANK })], ["1 1 b 100"]],
])("an approval of 0 takes back %s", async (_, history, found) => {
  const { again } = await search({ 1: history });
  expect(await again()).toEqual(found);
});

test("approvals are found whatever stands between them, and only those that the wallet gave", async () => {
  const tooShort = `0x095ea7b3${SHOP.padStart(64, "0")}ff`;
  const history = [
    null,
    "rubbish",
    {},
    call(TOKEN, SHOP, "zz"),
    call(TOKEN, SHOP, "1", { input: tooShort }),
    call(TOKEN, SHOP, "1", { from: `0x${BANK}` }),
    call(TOKEN, SHOP, "1", { txreceipt_status: "0" }),
    call(TOKEN, SHOP.toUpperCase(), ALL),
    { ...call(OTHER, BANK, "5"), input: `${call(OTHER, BANK, "5").input}c0ffee` },
  ];
  const { again } = await search({ 56: history, 43114: [call()] });
  expect((await again()).sort()).toEqual(["43114 1 b 100", "56 1 b all", "56 2 c 5"]);
});

test("the contracts have the last word, and a chain that does not answer is no chain without approvals", async () => {
  const spent = new Set([NFT]);
  const { store, again } = await search({ 1: [call(), call(NFT), call(OTHER)], 10: undefined }, (token) =>
    spent.has(token) ? 0n : 1n,
  );
  expect(await again()).toEqual(["1 1 b 100", "1 2 b 100"]);
  expect(store.getState().revoke).toMatchObject({ hasFailed: true, fetchAllowancesLoading: false });
  spent.add(OTHER);
  expect(await again()).toHaveLength(2);
  await vi.waitFor(() => expect(allowancesSelector(store.getState())).toHaveLength(1));
});
