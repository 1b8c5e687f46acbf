/*
 * Drives the Tron wallet from end to end against a test world with a node, an indexer and an
 * explorer, and checks fees, payments, balances, history and token records. `beforeEach` puts a
 * new funded account, an empty receiver, a store and a connected wallet into shared variables, and
 * some tests replace these midway to act out a restart or another network. `world.node` acts on
 * the chain directly, while `world.weather` spoils chosen answers and, called with nothing, ends
 * that. Payments are followed through the store, so tests that check what has arrived await
 * `settled` first.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { FeeHasRisen } from "~/payments/feeLimit";
import { restorePayments } from "~/payments/submitAndFollow";
import type { ShownTerms } from "~/payments/types";
import { buildConfig } from "~/platform/config";
import { BASE_QUERY } from "~/store/reactiveTransaction/paging";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { watchTransfers } from "../testTransfers";
import { addressWord } from "./calls";
import { TronClient } from "./client";
import { addressHexToStr } from "./hexAddress";
import { readTokens } from "./tokens";
import { IAppWalletTron } from "./wallet";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * `vi.hoisted` runs this before the static imports are evaluated, so the world is already open
 * when the wallet's modules load.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([]));
afterAll(world.stop);
// The spies on `fetch` go first, then the promise is returned so that the next test waits until
// the trouble is over.
afterEach(() => {
  vi.restoreAllMocks();
  return world.weather();
});

const USDT = "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t";

let info: WalletInfo;
/** Enough for any payment here. */
let agreed: ShownTerms;
let friend: string;
let wallet: IAppWalletTron;
let app: Awaited<ReturnType<typeof createTestStore>>;

// Later sums rest on this start: the wallet has 1000 TRX and 1000 USDT, the friend has nothing. A
// new phrase for each test keeps payments and history from leaking into the next one.
beforeEach(async () => {
  info = await world.newPhraseWallet();
  agreed = { from: info.addressTron, shownFee: "5" };
  friend = (await world.newPhraseWallet()).addressTron;
  app = await createTestStore({ state: { wallet: { info } } });
  wallet = new IAppWalletTron("mainet");
  expect(await wallet.connectProviderNetwork(info)).toBe(true);
  expect(await balances()).toEqual(["1000", "1000"]);
});

/**
 * A reading that is no object, such as "unreachable", is passed on as it is, so tests can compare
 * either outcome.
 */
const balances = async () => {
  const reading = await wallet.readBalances(-1, [`-1_${USDT}`]);
  return typeof reading === "object" ? [reading.coin.balance, reading.tokens[`-1_${USDT}`]?.balance] : reading;
};

/**
 * The getter is needed because the three variables are still unset here and are assigned anew
 * later, in `beforeEach` and within tests.
 */
const { transfers, settled, statusIn } = watchTransfers(-1, () => ({ app, info, wallet }));

/** Base units: coins, then USDT. */
const holds = async (address: string) => (await world.node(-1, "holds", address)).slice(0, 2);

const broadcasting = { path: "rpc/-1/wallet/broadcasttransaction" };

// In the last three cases the sender cannot know whether the payment got through. It must then
// stay pending: calling it failed would invite the user to pay twice.
test.each([
  ["fine", undefined],
  ["lost", { ...broadcasting, how: "lost" }],
  ["down", { ...broadcasting, how: "down" }],
  ["a lie", { ...broadcasting, how: "lies", answer: { status: 200, body: { code: "SERVER_BUSY", message: "" } } }],
] as const)("payments whose answer is %s arrive once, and cost what was shown", async (_name, trouble) => {
  // The first coins of an account pay for it.
  const fees = [
    await wallet.estimateTrxTransfer(friend, "1.5"),
    await wallet.estimateTRC20Transfer(friend, "2.25", USDT, 6),
  ];
  // The fees are asked for before any trouble begins, so they are the same in all four cases.
  expect(fees).toEqual(["1.1", "3.0765"]);
  if (trouble) await world.weather(trouble);
  const coins = await wallet.sendTrx(friend, "1.5", agreed);
  const tokens = await wallet.sendTRC20("USDT", USDT, friend, "2.25", 6, agreed);
  expect(Object.values(transfers()).map(({ status }) => status)).toEqual(["pending", "pending"]);
  await world.weather();
  expect(await settled(coins)).toMatchObject({ status: "successful", value: "1.5", to: friend });
  expect(await settled(tokens)).toMatchObject({
    status: "successful",
    contractInfo: { address: USDT, symbol: "USDT" },
  });
  // Exact amounts prove that nothing was sent twice: a repeated payment of coins would leave
  // 3000000 here.
  expect(await holds(friend)).toEqual(["1500000", "2250000"]);
  expect((await balances())[1]).toBe("997.75");
});

test("a transfer may not cost much more than what was shown, and never more than that whatever the token does", async () => {
  // Collects the `fee_limit` of each request to build a token transfer. Estimates go to another
  // path, `triggerconstantcontract`, and are not counted.
  const limits: number[] = [];
  // Taken before the spy is set; calling `globalThis.fetch` inside the mock would call the mock
  // itself without end.
  const real = globalThis.fetch;
  vi.spyOn(globalThis, "fetch").mockImplementation((url, options) => {
    if (String(url).endsWith("triggersmartcontract")) limits.push(JSON.parse(String(options?.body)).fee_limit);
    return real(url, options);
  });
  // The fees shown are too low (1 against 3.0765, 0.3 against 1.1) or were never shown, and each
  // of these must be refused.
  const dearer = [
    wallet.sendTRC20("USDT", USDT, friend, "1", 6, { ...agreed, shownFee: "1" }),
    wallet.sendTrx(friend, "1", { ...agreed, shownFee: "0.3" }),
    wallet.sendTrx(friend, "1", { ...agreed, shownFee: undefined }),
  ];
  // The error carries the new fee. Any other error becomes `false` and fails the comparison below.
  const fees = dearer.map((one) => one.catch((error) => error instanceof FeeHasRisen && error.fee));
  expect(await Promise.all(fees)).toEqual(["3.0765", "1.1", "1.1"]);
  const shownFee = await wallet.estimateTRC20Transfer(friend, "1", USDT, 6);
  const sent = await wallet.sendTRC20("USDT", USDT, friend, "1", 6, { ...agreed, shownFee });
  expect((await settled(sent))?.status).toBe("successful");
  // The limit is in sun, so a shown fee of 3.0765 allows less than 3,999,450. The count of 1 also
  // shows that the refused token transfer never reached the building step, and that the limit read
  // here is not the fallback 0.
  expect([limits.length, (limits[0] ?? 0) < 1.3e6 * Number(shownFee)]).toEqual([1, true]);
});

test("other code reads balances by chain and by token", async () => {
  const read = async () => [await wallet.getBalanceWallet(), await wallet.getBalanceTRC20(`-1_${USDT}`)];
  const coin = expect.objectContaining({ balance: "1000", symbol: "TRX" });
  expect(await read()).toEqual([{ [wallet.chainConfig?.rpcUrl ?? ""]: coin }, { balance: "1000" }]);
  // Without keys the readers still answer, with null and a balance of "0", instead of throwing.
  wallet.forgetKeys();
  expect(await read()).toEqual([null, { balance: "0" }]);
});

test("a node that builds a payment for somebody else gets no signature", async () => {
  const thief = (await world.newPhraseWallet()).addressTron;
  // The last 40 hex digits are the 20 bytes by which a token call names its receiver; a request
  // for coins carries the "T…" form. Both forms are swapped below, so both kinds of payment are
  // diverted.
  const [wanted, swapped] = [friend, thief].map((address) => addressWord(address).slice(-40));
  const honest = globalThis.fetch;
  const asked: string[] = [];
  // The node itself stays honest and builds a valid transaction for the wrong receiver, so only
  // the comparison with the order can catch it.
  vi.spyOn(globalThis, "fetch").mockImplementation((url, options) => {
    asked.push(String(url));
    const body = String(options?.body)
      .replace(friend, thief)
      .replace(wanted as string, swapped as string);
    return honest(url, options?.body ? { ...options, body } : options);
  });
  expect(await wallet.sendTrx(friend, "1", agreed)).toBeNull();
  expect(await wallet.sendTRC20("USDT", USDT, friend, "1", 6, agreed)).toBeNull();
  // These two prove that the node was asked to build both payments. Without them, a refusal at
  // some earlier step would pass the test too.
  expect(asked.some((url) => url.includes("createtransaction"))).toBe(true);
  expect(asked.some((url) => url.includes("triggersmartcontract"))).toBe(true);
  expect(asked.some((url) => url.includes("broadcast"))).toBe(false);
  expect(transfers()).toEqual({});
});

test("what was surely not sent leaves no trace", async () => {
  // Unlike SERVER_BUSY above, which leaves a payment pending, this answer is final: the
  // transaction was not accepted, so no record may remain.
  const refused = { status: 200, body: { code: "CONTRACT_VALIDATE_ERROR", message: "" } };
  // In turn: no address, the wallet's own address, more than it has, seven decimals where TRX has
  // six, terms shown for another account, too many tokens, wrong decimals, an address that is no
  // token, and a refusal by the node.
  const refusals = [
    await wallet.sendTrx("nobody", "1", agreed),
    await wallet.sendTrx(info.addressTron, "1", agreed),
    await wallet.sendTrx(friend, "1001", agreed),
    await wallet.sendTrx(friend, "0.1234567", agreed),
    await wallet.sendTrx(friend, "1", { ...agreed, from: friend }),
    await wallet.sendTRC20("USDT", USDT, friend, "1001", 6, agreed),
    // A guess where the record says nothing: it would be a million million times as much.
    await wallet.sendTRC20("USDT", USDT, friend, "1", 18, agreed),
    await wallet.sendTRC20("", friend, friend, "1", undefined, agreed),
    await world
      .weather({ ...broadcasting, how: "lies", answer: refused })
      .then(() => wallet.sendTrx(friend, "1", agreed)),
  ];
  expect(refusals).toEqual(refusals.map(() => null));
  expect(transfers()).toEqual({});
  expect(await wallet.estimateTrxTransfer(info.addressTron, "1")).toBeUndefined();
});

test("a node that answers for nothing changes nothing", async () => {
  const sand = addressHexToStr(`41${"5a".repeat(20)}`);
  // Each round makes a new wallet, since the one from `beforeEach` has already read balances.
  for (const how of ["down", "wrong"] as const) {
    await world.weather({ path: "rpc/-1", how }, { path: "explorer/-1", how });
    wallet = new IAppWalletTron("mainet");
    await wallet.connectProviderNetwork(info);
    expect(await balances()).toBe("unreachable");
    expect(await wallet.estimateTrxTransfer(friend, "2")).toBeUndefined();
    expect(await wallet.estimateTRC20Transfer(friend, "2", USDT)).toBeUndefined();
    expect([await wallet.sendTrx(friend, "2", agreed), await wallet.getAssetMeta(sand)]).toEqual([null, null]);
    // History has to throw here; an empty page would look like an account without transactions.
    await expect(wallet.readHistory({ ...BASE_QUERY, address: info.address, chainId: -1 })).rejects.toThrow();
  }
  // The account is read, but not what its tokens' amounts mean.
  await world.weather({ path: "rpc/-1/wallet/triggerconstantcontract", how: "down" });
  wallet = new IAppWalletTron("mainet");
  await wallet.connectProviderNetwork(info);
  // Only contract calls fail now, so the coin's balance must still arrive.
  expect(await wallet.readBalances(-1, [`-1_${sand}`])).toMatchObject({ coin: { balance: "1000" }, tokens: {} });
  expect(transfers()).toEqual({});
});

test("a payment that never reached the chain has failed when its time is over, on its own network", async () => {
  await world.weather({ ...broadcasting, how: "down" });
  const sent = await wallet.sendTrx(friend, "2", agreed);
  // The app ended before its state was written: only the note of the payment is left.
  app = await createTestStore({ state: { wallet: { info } } });
  // The new store knows nothing of the payment, so finding it pending below shows that it was
  // restored from the note.
  await restorePayments();
  expect(await statusIn(3, sent?.transactionHash)).toBe("pending");
  const main = wallet;
  // A wallet on the test network must not judge the payment: its absence there says nothing, even
  // when the time is over.
  wallet = new IAppWalletTron("testnet");
  expect(await statusIn(5, sent?.transactionHash)).toBe("pending");
  wallet = main;
  expect(await statusIn(5, sent?.transactionHash)).toBe("failed");
  expect(await holds(friend)).toEqual(["0", "0"]);
});

test("the history tells coins and tokens page by page, without what strangers plant", async () => {
  const [coins, tokens] = [
    await wallet.sendTrx(friend, "1.5", agreed),
    await wallet.sendTRC20("USDT", USDT, friend, "2", 6, agreed),
  ];
  await Promise.all([settled(coins), settled(tokens)]);
  // `offset` is the size of a page, and an empty `contractAddress` selects the coin's history.
  const ask = (page: number, contractAddress = "") =>
    wallet.readHistory({ ...BASE_QUERY, offset: 2, address: info.address, chainId: -1, page, contractAddress });

  // Newest first. The token transfer appears among the coins as a call to the contract that moved
  // no TRX, hence USDT as receiver and a value of "0".
  const first = await ask(1);
  expect(first.transactions).toMatchObject([
    { id: tokens?.transactionHash, to: USDT, value: "0", extraInfo: { method: "TriggerSmartContract" } },
    { id: coins?.transactionHash, from: info.addressTron, to: friend, value: "1.5", fee: "1.1", extraInfo: undefined },
  ]);
  expect((await ask(2)).transactions.map(({ value }) => value)).toEqual(["1000"]);
  expect((await ask(3)).found).toBe(0);

  // A transfer of 0 "from" the wallet whose id is not among the payments this device has sent,
  // which is what `readTokenEntries` drops.
  const planted = {
    transaction_id: "f00d",
    from: info.addressTron,
    to: friend,
    value: "0",
    type: "Transfer",
    block_timestamp: 1,
  };
  const path = `rpc/-1/v1/accounts/${info.addressTron}/transactions/trc20`;
  expect((await ask(1, USDT)).transactions.map(({ value }) => value)).toEqual(["2", "1000"]);
  await world.weather({ path, how: "lies", answer: { status: 200, body: { success: true, data: [planted] } } });
  // `found` counts the indexer's rows before filtering, so a page emptied by the filter (1)
  // differs from one past the end (0).
  expect(await ask(1, USDT)).toEqual({ transactions: [], found: 1 });
});

test("what contracts have paid stands in the history, and what they only tried to pay does not", async () => {
  const before = Date.now();
  // Three payouts: one that succeeds, one that is rejected and one of 0. With the first 1000 coins
  // that makes four rows found, but only two transactions.
  await world.node(-1, "payOut", info.addressTron, 2_500_000);
  await world.node(-1, "payOut", info.addressTron, 9_000_000, true);
  await world.node(-1, "payOut", info.addressTron, 0);
  const { transactions, found } = await wallet.readHistory({ ...BASE_QUERY, address: info.address, chainId: -1 });
  const [paid, ...others] = transactions;
  expect([found, others.map(({ value }) => value)]).toEqual([4, ["1000"]]);
  expect(paid).toMatchObject({ value: "2.5", fee: "0", to: info.addressTron, status: "successful" });
  // Explorers know the call, not what it paid on the way.
  expect(paid?.hashes).not.toContain(paid?.id);
  expect(paid?.blockTime).toBeGreaterThanOrEqual(before);
});

test("what a stranger has staked for makes transfers of tokens free, and stands in the history", async () => {
  // These use up the day's free bytes.
  for (const amount of ["1", "2"]) await settled(await wallet.sendTrx(friend, amount, agreed));
  await world.node(-1, "lend", info.addressTron);
  await wallet.connectProviderNetwork(info);
  // The same kind of transfer costs 3.0765 without the lent energy.
  expect(await wallet.estimateTRC20Transfer(friend, "5", USDT, 6)).toBe("0");
  const { transactions } = await wallet.readHistory({ ...BASE_QUERY, address: info.address, chainId: -1 });
  // The lending has neither `to_address` nor `contract_address`, so `to` falls back to
  // `receiver_address`, here the wallet itself.
  expect(transactions[0]).toMatchObject({ to: info.addressTron, value: "0", status: "successful" });
});

test("other code reads transactions, and what the wallet can use for free", async () => {
  const id = (await settled(await wallet.sendTrx(friend, "1.5", agreed)))?.id ?? "";
  const read = async (hash: string) => [
    await wallet.getTransactionByHash(hash),
    await wallet.getTransactionInfoByHash(hash),
    await wallet.getTrxTransactionHistory(info.addressTron, { limit: 1 }),
    await wallet.getAccountResource(),
  ];
  const page = { ok: true, data: expect.objectContaining({ data: [expect.objectContaining({ txID: id })] }) };
  const free = expect.objectContaining({ currentAccountEnergy: 0, isActive: true });
  expect(await read(id)).toEqual([expect.objectContaining({ txID: id }), expect.objectContaining({ id }), page, free]);
  // A well-formed id that the chain does not know.
  expect((await read("ab".repeat(32))).slice(0, 2)).toEqual([null, null]);
  await world.weather({ path: "rpc/-1", how: "down" });
  await wallet.connectProviderNetwork(info);
  // When the node is down, lookups by hash give null just as for an unknown id, so callers cannot
  // tell the two apart; the page says `ok: false`. `toEqual` ignores its undefined `data`.
  expect(await read(id)).toEqual([null, null, { ok: false }, undefined]);
});

test("a token is described by its contract, or by the explorer where that is silent", async () => {
  const usdt = { id: `-1_${USDT}`, symbol: "USDT", decimal: 6, token_id: `c195_t${USDT}` };
  // Symbol and decimals both come from the contract, so the explorer is not asked and the symbol
  // serves as the name. Once `symbol()` fails below, the explorer's longer name shows up.
  expect(await wallet.getAssetMeta(USDT)).toMatchObject({ ...usdt, name: "USDT" });
  await world.weather({ path: "rpc/-1", containing: "symbol()", how: "down" });
  expect(await wallet.getAssetMeta(USDT)).toMatchObject({ ...usdt, name: "Tether USD" });
  // An ordinary account has no decimals to read, and without them no record is made, as amounts
  // could not be interpreted.
  expect(await wallet.getAssetMeta(friend)).toBeNull();
});

test("tokens are found before an account's first coins", async () => {
  await settled(await wallet.sendTRC20("USDT", USDT, friend, "3", 6, agreed));
  const client = new TronClient(buildConfig.TRON_CHAIN, ["key"]);
  // `undefined` stands for an account that does not exist yet, so the balance comes from the
  // contract itself and not from a list of holdings.
  expect(await readTokens(client, friend, undefined, [`-1_${USDT}`])).toEqual({ [`-1_${USDT}`]: { balance: "3" } });
});

test("the largest payment leaves nothing but its fee, whoever receives it", async () => {
  // With no receiver named, no fee is taken off. For the friend it is 1000 - 1.1 = 998.9.
  expect(await wallet.findLargestPayment("")).toEqual({ amount: "1000", fee: "0" });
  expect(await wallet.findLargestPayment(friend)).toEqual({ amount: "998.9", fee: "1.1" });
  expect((await settled(await wallet.sendTrx(friend, "998.9", agreed)))?.status).toBe("successful");
  expect(await holds(friend)).toEqual(["998900000", "0"]);
  // Exactly "0" shows that the estimated fee was the one charged; a smaller charge would leave a
  // rest.
  expect((await balances())[0]).toBe("0");
});
