import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import type { ChainBalance } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import { sleeper } from "~/core/async";
import { updateBalaceAllChain } from "~/store/chain/actions";
import { openWallet } from "~/wallet/testWallet";
import type { Trouble } from "../../../sandbox/weather";
import { ethereumPreTransaction } from "./ethereum";
import { forecast } from "./forecast";
import { readRequest } from "./readRequest";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../../chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(async () => {
  await world.resumeBlocks(1);
  await world.weather();
});

let account = "";
let remember = (_balance: string) => {};
beforeAll(async () => {
  const { info, store } = await openWallet(world);
  account = info.address;
  remember = (balance) => store.dispatch(updateBalaceAllChain({ 1: { balance } as ChainBalance }));
  // From before its coins came.
  remember("0");
});

const friend = privateKeyToAddress(generatePrivateKey());
const USDT = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
const coins = (amount: number) => `0x${(BigInt(amount) * 10n ** 18n).toString(16)}`;
const tooManyTokens = `0xa9059cbb${"1".repeat(128)}`;
const everywhere = (how: Trouble["how"], containing?: string): Trouble => ({ path: "rpc/1", how, containing });
const hanging: Trouble = { path: "rpc/1", alone: true, how: "slow", seconds: 30 };
/** The node estimates without a look at the balance, as some do. */
const blind: Trouble = { ...everywhere("pretends", "eth_estimateGas"), answer: { result: "0x5208" } };

test.each<[what: string, transaction: object, weather: Trouble[], notice: string | undefined]>([
  ["nothing of a good payment", { to: friend, value: coins(1) }, [], undefined],
  ["nothing of it where only the first node hangs", { to: friend, value: coins(1) }, [hanging], undefined],
  [
    "nothing of it where nobody tells of the account's coins in time",
    { to: friend, value: coins(1) },
    [{ ...everywhere("slow", "eth_getBalance"), seconds: 30 }],
    undefined,
  ],
  ["that the fee is missing", { to: friend, value: coins(10) }, [], "insufficientNativeBalance"],
  [
    "that the coins are missing, where the estimate passes",
    { to: friend, value: coins(20) },
    [blind],
    "insufficientNativeBalance",
  ],
  ["that a contract refuses", { to: USDT, data: tooManyTokens }, [], "transactionMayFail"],
  [
    "that too, where the dapp names a limit",
    { to: USDT, data: tooManyTokens, gas: "0x30000" },
    [],
    "transactionMayFail",
  ],
  ["that nobody has answered", { to: friend, value: coins(1) }, [everywhere("down")], "nobodyAnswered"],
])("a sheet says %s", async (_what, transaction, weather, notice) => {
  const call = { method: "eth_sendTransaction", params: [transaction] };
  const facts = readRequest(call, { account, chainId: 1, asker: { host: "shop.example" } });
  await world.weather(...weather);
  const found = await forecast(call, facts);
  expect(found.notice).toBe(notice);
});

/** In gwei. */
const mineAt = async (price: number) => {
  await world.node(1, "anvil_setNextBlockBaseFeePerGas", `0x${(price * 10 ** 9).toString(16)}`);
  await world.node(1, "evm_mine");
  // So long the last price is remembered.
  await sleeper(2100);
};

test("who pays all that they have has counted on the price of the moment, and may, unless blocks ask for more by then", async () => {
  await world.pauseBlocks(1);
  await mineAt(10);
  const held = BigInt(await world.node(1, "eth_getBalance", account, "latest"));
  // The price of the block, and a tip.
  const all = { to: friend, value: `0x${(held - 21_000n * 11n * 10n ** 9n).toString(16)}` };
  const call = { method: "eth_sendTransaction", params: [all] };
  const look = () => forecast(call, readRequest(call, { account, chainId: 1, asker: { host: "shop.example" } }));
  const { quote, notice } = await look();
  expect(notice).toBeUndefined();
  // Where the chain does not tell in time what there is, the last known balance does.
  remember(formatBigNumber(held));
  await world.weather({ ...everywhere("slow", "eth_getBalance"), seconds: 30 });
  expect((await look()).quote).toEqual(quote);
  await world.weather();

  // At the price that the coins are enough for it would wait, and all later payments behind it.
  await mineAt(12);
  expect((await look()).notice).toBe("insufficientNativeBalance");
  expect((await ethereumPreTransaction(call, 1, { account, quote })).error).toBeDefined();
  expect(await world.node(1, "eth_getTransactionCount", account, "pending")).toBe("0x0");
  await mineAt(7);
  expect((await ethereumPreTransaction(call, 1, { account, quote })).result).toMatch(/^0x/);
  await mineAt(7);
  expect(await world.node(1, "eth_getBalance", friend, "latest")).toBe(all.value);
});

test("who gets more coins while the sheet is open pays the price of the moment", async () => {
  await world.pauseBlocks(1);
  await mineAt(10);
  // Enough for that price, but not for the next one.
  await world.node(1, "anvil_setBalance", account, `0x${(21_000n * 11n * 10n ** 9n + 1n).toString(16)}`);
  remember("0");
  const call = { method: "eth_sendTransaction", params: [{ to: friend, value: "0x1" }] };
  const { quote, notice } = await forecast(
    call,
    readRequest(call, { account, chainId: 1, asker: { host: "shop.example" } }),
  );
  expect(notice).toBeUndefined();
  await mineAt(12);
  await world.node(1, "anvil_setBalance", account, coins(1));
  const { result } = await ethereumPreTransaction(call, 1, { account, quote });
  const [{ gasPrice }, { baseFeePerGas }] = await Promise.all([
    world.node(1, "eth_getTransactionByHash", result),
    world.node(1, "eth_getBlockByNumber", "latest", false),
  ]);
  expect(BigInt(gasPrice)).toBeGreaterThan(BigInt(baseFeePerGas));
});

test("coins that have just come can be paid though the wallet's own node is behind", async () => {
  await world.node(1, "anvil_setBalance", account, coins(50));
  const call = { method: "eth_sendTransaction", params: [{ to: friend, value: coins(40) }] };
  const behind = (containing: string): Trouble => ({
    path: "rpc/1",
    alone: true,
    containing,
    how: "pretends",
    answer: { error: { code: -32000, message: "insufficient funds for transfer" } },
  });
  const few = { ...behind("eth_getBalance"), answer: { result: coins(1) } };
  await world.weather(behind("eth_estimateGas"), few);
  const facts = readRequest(call, { account, chainId: 1, asker: { host: "shop.example" } });
  const { quote, notice } = await forecast(call, facts);
  expect(notice).toBeUndefined();
  expect((await ethereumPreTransaction(call, 1, { account, quote })).result).toMatch(/^0x/);
});
