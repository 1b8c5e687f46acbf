import { encodeFunctionData, erc20Abi, type Hex, parseAbi, parseTransaction } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { setIsAppUnlocked } from "~/store/auth/actions";
import code from "../../../sandbox/contracts/code.json";
import { addressOf, trade } from "../../../sandbox/markets";
import { approve, bridge, connect, info, pending, read, reject, startBrowser, store, wallet } from "./testPages";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../../chains/evm/testWorld")).openWorld([1, 56]));
beforeEach(() => startBrowser(world));
afterEach(() => world.weather());
afterAll(world.stop);

const USDT = "0x55d398326f99059fF775485246999027B3197955";
const multicall3 = "0xcA11bde05977b3631167028862bE2a173976CA11";
const COIN = "0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE";

const newFriend = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string, chainId = 56) =>
  BigInt(await world.node(chainId, "eth_getBalance", address, "latest"));

test("what was put on screen is carried out there, although the page has moved on to another chain", async () => {
  const page = await connect("https://swap.example/");
  const friend = newFriend();
  const sending = page.ask("eth_sendTransaction", { to: friend, value: "0x7" });
  const request = await pending();
  const chains: unknown[] = [];
  page.ethereum.on("chainChanged", (id) => chains.push(id));
  expect(await page.ask("wallet_switchEthereumChain", { chainId: "0x1" })).toBeNull();
  expect(chains).toEqual(["0x1"]);
  expect(await pending()).toBe(request);
  // However often somebody presses, and whatever: it is on its way.
  const executing = [approve(request), approve(request)];
  await vi.waitFor(() => expect(bridge.queue.running()).toBe(request));
  bridge.refuse(request);
  await Promise.all(executing);
  expect(await sending).toMatch(/^0x/);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(7n));
  expect(await coinsOf(friend, 1)).toBe(0n);
  expect(await page.ask("eth_chainId")).toBe("0x1");
  bridge.updateChainId(56);
  expect(chains).toEqual(["0x1", "0x38"]);
});

test("who presses a page's button again before it has an answer is asked once, and pays once", async () => {
  const page = await connect("https://swap.example/");
  const friend = newFriend();
  await world.weather({ path: "rpc/56", how: "slow", seconds: 2 });
  // Some dapps name the price of the moment.
  const press = (price: string) => page.ask("eth_sendTransaction", { to: friend, value: "0x5", maxFeePerGas: price });
  const first = press("0x1");
  const again = press("0x2");
  await pending();
  const third = press("0x3");
  await world.weather();
  await approve();
  const hash = await first;
  expect(hash).toMatch(/^0x/);
  expect(await Promise.all([again, third])).toEqual([hash, hash]);
  expect(bridge.queue.first()).toBeUndefined();
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(5n), 10_000);
  expect(await world.node(56, "eth_getTransactionCount", info.address, "pending")).toBe("0x1");
});

test("a second press whose call names another time is asked about, with a word about the first", async () => {
  const page = await connect("https://swap.example/");
  const [friend, other] = [newFriend(), newFriend()];
  const press = (to: string, time: string) =>
    page.ask("eth_sendTransaction", { to, value: "0x5", data: `0x12345678${time}` }).catch(() => {});
  for (const [to, time] of [
    [friend, "01"],
    [friend, "02"],
    [other, "02"],
  ] as const)
    press(to, time);
  const seen: unknown[] = [];
  for (let count = 0; count < 3; count++) {
    const { facts } = await read(await pending());
    seen.push(facts.isSecond);
    await (count ? reject() : approve());
  }
  expect(seen).toEqual([false, true, false]);

  // These are two people's wages.
  for (const to of [friend, other]) {
    const data = encodeFunctionData({ abi: erc20Abi, functionName: "transfer", args: [to, 5n] });
    page.ask("eth_sendTransaction", { to: USDT, data }).catch(() => {});
  }
  await approve();
  expect((await read(await pending())).facts).toMatchObject({ kind: "call", isSecond: false });
});

test("what the chain refuses after a second is on its sheet by then, and is said there", async () => {
  const page = await connect("https://swap.example/");
  await world.weather({ path: "rpc/56", containing: "eth_estimateGas", how: "slow", seconds: 4 });
  page.ask("eth_sendTransaction", { to: USDT, data: `0xa9059cbb${"1".repeat(128)}` }).catch(() => {});
  const request = await pending();
  expect(await Promise.race([request.forecasting, "still asking"])).toBe("still asking");
  expect(await read(request)).toMatchObject({ notice: "transactionMayFail" });
});

test("behind the lock a transaction waits for the owner, and a signature can be checked", async () => {
  const page = await connect("https://swap.example/");
  const signing = page.ask("personal_sign", "hi", info.address);
  await approve();
  const signature = await signing;
  wallet.forgetKeys();
  store.dispatch(setIsAppUnlocked(false));
  const sending = page.ask("eth_sendTransaction", { to: newFriend(), value: "0x7" });
  sending.catch(() => {});
  const approving = approve();
  expect(await page.ask("personal_ecRecover", "hi", signature)).toBe(info.address.toLowerCase());
  await wallet.connectProviderNetwork(info);
  store.dispatch(setIsAppUnlocked(true));
  await approving;
  expect(await sending).toMatch(/^0x/);
});

test("an approval that no name gives away is shown, and goes through at the first yes", async () => {
  const page = await connect("https://swap.example/");
  const token = newFriend();
  await world.node(56, "anvil_setCode", token, code.TalkativeToken);
  const abi = parseAbi(["function approve(address spender, uint256 amount)", "function multicall(bytes[] calls)"]);
  const approval = encodeFunctionData({ abi, functionName: "approve", args: [newFriend(), 5n] });
  const data = encodeFunctionData({ abi, functionName: "multicall", args: [[approval]] });
  const sending = page.ask("eth_sendTransaction", { to: token, data });
  const found = { losses: [], approvals: [{ token: token.toLowerCase(), amount: "5" }] };
  expect(await read(await pending())).toMatchObject({ facts: { permissions: [], found } });
  await approve();
  expect(await sending).toMatch(/^0x/);
});

test("a trade follows on its approval though the wallet's own node has not heard of that yet", async () => {
  const page = await connect("https://swap.example/");
  const order = { chainId: 56, paid: USDT, bought: COIN, amount: 5n };
  const { to, data } = trade("kyber", order, 1n, 0, info.address);
  const approval = encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [to, 5n] });
  const allowing = page.ask("eth_sendTransaction", { to: USDT, data: approval });
  await approve();
  const hash = await allowing;
  await vi.waitFor(async () => expect(await world.node(56, "eth_getTransactionReceipt", hash)).toBeTruthy(), 5000);
  await world.weather({ path: "rpc/56", alone: true, how: "late" });
  const trading = page.ask("eth_sendTransaction", { to, data });
  const found = { losses: [{ token: USDT.toLowerCase(), amount: "5" }] };
  expect(await read(await pending())).toMatchObject({ facts: { found } });
  await approve();
  expect(await trading).toMatch(/^0x/);
  const inVain = page.ask("eth_sendTransaction", { to, data: `${data}00`, value: "0x1" });
  await expect(inVain).rejects.toMatchObject({ code: -32603 });
});

test("a trade that is asked for before its approval is in a block waits for that", async () => {
  const page = await connect("https://swap.example/");
  const { to, data } = trade("kyber", { chainId: 56, paid: USDT, bought: COIN, amount: 5n }, 1n, 0, info.address);
  await world.pauseBlocks(56);
  const approval = encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [to, 5n] });
  const allowing = page.ask("eth_sendTransaction", { to: USDT, data: approval });
  await approve();
  await allowing;
  // Most nodes judge by the newest block.
  const refusal = { error: { code: 3, message: "execution reverted" } };
  await world.weather({ path: "rpc/56", containing: "eth_estimateGas", how: "pretends", answer: refusal });
  const trading = page.ask("eth_sendTransaction", { to, data });
  const asked = await pending();
  await world.weather();
  await world.resumeBlocks(56);
  expect(await read(asked)).toMatchObject({ notice: undefined });
  await approve(asked);
  expect(await trading).toMatch(/^0x/);
});

test("so does a new approval that a token takes only once the old one is revoked", async () => {
  const page = await connect("https://swap.example/");
  await page.ask("wallet_switchEthereumChain", { chainId: "0x1" });
  // There it gets its first coins by that.
  await wallet.readBalances(1, []);
  const spender = newFriend();
  const allow = (amount: bigint) => ({
    to: "0xdAC17F958D2ee523a2206206994597C13D831ec7",
    data: encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [spender, amount] }),
  });
  await world.pauseBlocks(1);
  const revoking = page.ask("eth_sendTransaction", allow(0n));
  await approve();
  await revoking;
  const refusal = { error: { code: 3, message: "execution reverted: Token: approve" } };
  await world.weather({ path: "rpc/1", containing: "eth_estimateGas", how: "pretends", answer: refusal });
  const allowing = page.ask("eth_sendTransaction", allow(7n));
  const asked = await Promise.race([pending(), allowing]);
  await world.weather();
  await world.resumeBlocks(1);
  expect(asked).toMatchObject({ facts: { permissions: [{ amount: "7" }] } });
  await approve();
  expect(await allowing).toMatch(/^0x/);
});

test("a payment that is in no block yet is no reason to ask about what the chain refuses", async () => {
  const page = await connect("https://swap.example/");
  await world.pauseBlocks(56);
  const paying = page.ask("eth_sendTransaction", { to: newFriend(), value: "0x7" });
  await approve();
  await paying;
  const inVain = page.ask("eth_sendTransaction", { to: USDT, data: `0xa9059cbb${"1".repeat(128)}` });
  await expect(Promise.race([inVain, pending()])).rejects.toMatchObject({ code: -32603 });
  await world.resumeBlocks(56);
});

test("what waits behind an approval is shown with all that it can take by that", async () => {
  const page = await connect("https://swap.example/");
  const spender = addressOf("kyber");
  // Tried before the approval, this takes nothing, and nothing fails.
  const abi = parseAbi([
    "function draw(address token, address from, uint256 amount)",
    "function tryAggregate(bool mustSucceed, (address to, bytes data)[] calls)",
  ]);
  const draw = encodeFunctionData({ abi, functionName: "draw", args: [USDT, info.address as Hex, 5n] });
  const taking = encodeFunctionData({
    abi,
    functionName: "tryAggregate",
    args: [false, [{ to: spender, data: draw }]],
  });
  const approval = encodeFunctionData({ abi: erc20Abi, functionName: "approve", args: [spender, 5n] });
  page.ask("eth_sendTransaction", { to: USDT, data: approval }).catch(() => {});
  page.ask("eth_sendTransaction", { to: multicall3, data: taking }).catch(() => {});
  await world.pauseBlocks(56);
  await approve();
  const found = { losses: [{ token: USDT.toLowerCase(), amount: "5" }] };
  expect(await read(await pending())).toMatchObject({ facts: { found } });
  await world.resumeBlocks(56);
});

test("the gas limit that was shown is signed, whatever a node says after that", async () => {
  const page = await connect("https://swap.example/");
  const sending = page.ask("eth_sendTransaction", { to: newFriend(), value: "0x7" });
  const request = await pending();
  const { quote } = await read(request);
  await world.weather({
    path: "rpc/",
    containing: "eth_estimateGas",
    how: "lies",
    answer: { result: "0xffffffffff" },
  });
  await bridge.onExecute(request, false, quote);
  const sent = await world.node(56, "eth_getTransactionByHash", await sending);
  expect(BigInt(sent.gas)).toBe(quote?.gasLimit);
});

test("a transaction that is only signed costs what it names itself, and that is what people see", async () => {
  const page = await connect("https://swap.example/");
  const own = { to: newFriend(), value: "0x1", gas: "0x186a0", gasPrice: "0x174876e800" };
  const signing = page.ask("eth_signTransaction", own);
  expect(await read(await pending())).toMatchObject({
    quote: { gasLimit: 125_000n, gasPrice: 100_000_000_000n, fee: 125n * 10n ** 14n },
  });
  await approve();
  expect(parseTransaction((await signing) as Hex)).toMatchObject({ gas: 125_000n, gasPrice: 100_000_000_000n });
});
