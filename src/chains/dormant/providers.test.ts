/*
 * Checks the chain providers against a simulated world of nodes, and Sui against a stubbed
 * `fetch`. The tests share one world and, but for the last two, the app's own registry, whose
 * providers stay connected from test to test. Mocks and the world's weather are therefore reset
 * after each test. Wallets are made fresh in each test that needs one.
 */
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { ChainIds } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import { sagaGetListBalanceContract, sagaGetListNativeBalance } from "~/store/dormant/balanceV2/requests";
import { watchAssestSaga } from "~/store/dormant/balanceV2/workflow";
import { createTestStore } from "~/store/testStore";
import { InvalidAddressToDomain } from "./errors";
import { EVMProvider } from "./evm";
import { AppControllerV2 } from "./registry";
import { SuiProvider } from "./sui";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * `vi.hoisted` runs before the static imports. The registry connects its providers while it is
 * being imported, so the world has to be open by then.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([1, 56]));
afterAll(world.stop);
afterEach(() => {
  vi.restoreAllMocks();
  // Ends an outage that a test has set, so that it does not reach the next one. It is returned for
  // Vitest to wait on.
  return world.weather();
});

const { provider } = AppControllerV2;
const USDT = {
  evm: "0xdAC17F958D2ee523a2206206994597C13D831ec7",
  solana: "Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB",
  tron: "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t",
};

/**
 * A missing provider comes out as undefined and fails the comparison, instead of breaking off the
 * list with a TypeError.
 */
const human = async (value: Promise<{ toHuman(): string }> | undefined) => (await value)?.toHuman();

test("every family reads coins, tokens and fees in one way", async () => {
  const [own, friend] = [await world.newPhraseWallet(), await world.newPhraseWallet()];
  // Awaited here, because the registry starts this connection without waiting for it, and
  // Polkadot's readings reject until it stands.
  await provider.setPolkadotProvider({
    chainId: -4,
    rpcUrl: buildConfig.POLKADOT_CHAIN,
    fallbackRpcUrl: [],
    apiKeys: [],
  });
  const evm = provider.getEthereumProviderForChain(1);
  const [solana, tron] = [provider.getSolanaProvider(), provider.getTronProvider()];
  const [cardano, polkadot] = [provider.getCardanoProvider(), provider.getPolkadotProvider()];

  expect([
    await human(evm?.getBalanceAddress(own.address)),
    await human(evm?.getBalanceContract(own.address, USDT.evm)),
    await human(solana.getBalanceAddress(own.addressSolana)),
    await human(solana.getBalanceContract(own.addressSolana, USDT.solana)),
    await human(tron.getBalanceAddress(own.addressTron)),
    await human(tron.getBalanceContract(own.addressTron, USDT.tron)),
    await human(cardano.getBalanceAddress(own.addressCardano)),
    await human(polkadot.getBalanceAddress(own.addressPolkadot)),
  ]).toEqual(["10", "1000", "10", "1000", "1000", "1000", "100", "100"]);

  const fees = [
    await human(evm?.estimateSendTransaction({ from: own.address, to: friend.address, value: "1" })),
    await human(solana.estimateSendTransaction({ from: own.addressSolana, to: friend.addressSolana, value: "1" })),
    await human(tron.estimateSendTransaction({ from: own.addressTron, to: friend.addressTron, value: "1" })),
    await human(cardano.estimateSendTransaction({ from: own.addressCardano, to: friend.addressCardano, value: "2" })),
    await human(polkadot.estimateSendTransaction({ from: own.addressPolkadot, value: "1" })),
  ];
  for (const fee of fees) expect(Number(fee)).toBeGreaterThan(0);
  // Solana and Tron, the second and third entries, have exact fees in this world. Solana's is 5000
  // lamports, or 0.000005 SOL at 10^9 lamports each.
  expect(fees.slice(1, 3)).toEqual(["0.000005", "1.1"]);

  // EVM gives decimals as a string and Solana as a number, and callers see that difference.
  expect(await evm?.getAssetInfo(USDT.evm)).toMatchObject({ decimal: "6", chainId: 1 });
  expect(await solana.getAssetInfo(USDT.solana)).toMatchObject({ symbol: "USDT", decimal: 6, chainId: -2 });
  expect(await evm?.resolveNameSerivce("sandy.eth")).toMatch(/^0x/);
  // The address found for the name goes back in, so the two directions are checked against each
  // other.
  const sandy = (await solana.resolveNameSerivce("sandy.sol")) ?? "";
  expect(await solana.resolveAddressService(sandy)).toBe("sandy.sol");
});

test("what cannot be read fails, and is no zero", async () => {
  const own = await world.newPhraseWallet();
  // From here on the nodes fail, and each family has to reject rather than report a balance of
  // zero.
  await world.weather({ path: "rpc/", how: "down" });
  const readings = [
    provider.getEthereumProviderForChain(1)?.getBalanceAddress(own.address),
    provider.getSolanaProvider().getBalanceAddress(own.addressSolana),
    provider.getTronProvider().getBalanceAddress(own.addressTron),
    provider.getCardanoProvider().getBalanceAddress(own.addressCardano),
  ];
  // `allSettled` waits for every reading instead of stopping at the first rejection. A missing EVM
  // provider would put undefined in the list, which counts as fulfilled and fails the test.
  expect((await Promise.allSettled(readings)).map(({ status }) => status)).toEqual(readings.map(() => "rejected"));
  await expect(provider.getSolanaProvider().resolveAddressService(own.addressSolana)).rejects.toThrow(
    InvalidAddressToDomain,
  );
  // A chain outside the settings gives undefined and does not throw.
  expect(provider.getEthereumProviderForChain(ChainIds.ROPSTEN)).toBeUndefined();
});

test("the balances of the second generation come through the providers", async () => {
  const info = await world.newPhraseWallet();
  const { store } = await createTestStore({ state: { wallet: { info } }, workflows: [watchAssestSaga] });
  // Reads the state anew at each call. Until details exist for the address it gives an empty
  // object, so a lookup in it is undefined and the waiting goes on.
  const found = () => store.getState().balance_v2.assest[info.address]?.details ?? {};
  store.dispatch(sagaGetListNativeBalance());
  // The same amounts that the first test reads from the providers directly.
  const coins = { c60: "10", c501: "10", c195: "1000", c1815: "100" };
  // The workflow goes on after `dispatch` has returned, so the checks repeat until they pass or
  // time runs out.
  await vi.waitFor(() => {
    for (const [id, balance] of Object.entries(coins)) expect(found()[id]).toMatchObject({ balance, isNative: true });
  });
  store.dispatch(sagaGetListBalanceContract());
  // A token's key joins the key of its chain, c501, with its mint.
  const id = `c501_t${USDT.solana}`;
  await vi.waitFor(() => expect(found()[id]).toMatchObject({ balance: "1000", isNative: false }));
});

test.each([
  ["wss://node.test", "webSocket"],
  ["https://node.test", "http"],
])("clients reach %s over %s", (url, type) => {
  // A viem transport is a function. Calling it with an empty object gives its config without
  // sending a request.
  expect(EVMProvider.getViemClientTransport(url)({}).config.type).toBe(type);
});

test("Sui's names come from all pages, and a payment is priced by playing it through", async () => {
  const asked: { method: string; params: unknown[] }[] = [];
  const answers: Record<string, (params: unknown[]) => unknown> = {
    // Two pages: without a cursor comes "a.sui" with cursor "2", and with a cursor comes "b.sui"
    // and the end.
    suix_resolveNameServiceNames: ([, cursor]) =>
      cursor ? { data: ["b.sui"], hasNextPage: false } : { data: ["a.sui"], nextCursor: "2", hasNextPage: true },
    suix_getCoins: () => ({ data: [{ coinObjectId: "0x1", balance: "5" }], hasNextPage: false }),
    unsafe_paySui: () => ({ txBytes: "AAA=" }),
    // 1000000 less the rebate of 400000 leaves 600000 units, which is 0.0006 SUI at nine decimals.
    // The storage cost is left out to show that it counts as 0.
    sui_dryRunTransactionBlock: () => ({
      effects: { status: { status: "success" }, gasUsed: { computationCost: "1000000", storageRebate: "400000" } },
    }),
  };
  // Records each question and answers under its id. A method that is not in the table gets no
  // `result`, which the client turns into an error.
  vi.spyOn(globalThis, "fetch").mockImplementation(async (_url, options) => {
    const question = JSON.parse(String(options?.body));
    asked.push(question);
    return Response.json({ id: question.id, result: answers[question.method]?.(question.params) });
  });
  const sui = new SuiProvider();
  sui.connect({ chainId: -5, rpcUrl: "http://sui.test/", fallbackRpcUrl: [], apiKeys: [] });
  expect(await sui.resolveAddressService("0xA")).toBe("a.sui,b.sui");
  expect(await human(sui.estimateSendTransaction({ from: "0xA", to: "0xB", value: "3" }))).toBe("0.0006");
  // The first four parameters are sender, coin objects, receivers and amounts; the gas budget
  // after them is not checked.
  expect(asked.find(({ method }) => method === "unsafe_paySui")?.params.slice(0, 4)).toEqual([
    "0xA",
    ["0x1"],
    ["0xB"],
    ["3"],
  ]);
});
