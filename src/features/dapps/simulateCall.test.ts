import { encodeFunctionData, type Hex, parseAbi, toHex } from "viem";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { approval, SHARED_SPENDER, UNLIMITED } from "~/chains/evm/allowance";
import { anything } from "~/chains/evm/testWorld";
import type { IAppWallet } from "~/chains/evm/wallet";
import { initSmartContractSupport, updateAllBalanceSmartContract } from "~/store/contract/actions";
import { openWallet } from "~/wallet/testWallet";
import code from "../../../sandbox/contracts/code.json";
import { addressOf, trade } from "../../../sandbox/markets";
import type { Trouble } from "../../../sandbox/weather";
import { withFindings } from "./forecast";
import { readRequest } from "./readRequest";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../../chains/evm/testWorld")).openWorld([1]));
afterAll(world.stop);
afterEach(() => world.weather());

const USDT = "0xdac17f958d2ee523a2206206994597c13d831ec7";
const SAND = "0x0100000000000000000000000000000000000002";
const THIEF = "0x4800000000000000000000000000000000000666";
const COIN = "0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE";
const ROUTER = addressOf("kyber");
const CASTLES = "0x0100000000000000000000000000000000000721";
const PASSES = "0x0100000000000000000000000000000000001155";

let wallet: IAppWallet;
let account: Hex;
/** Each new account has one. */
let castle = 0n;

beforeEach(async () => {
  castle++;
  const { info, store, wallet: opened } = await openWallet(world);
  wallet = opened;
  account = info.address as Hex;
  const tokens = [USDT, SAND].map((address) => ({
    id: `1_${address}`,
    address,
    symbol: address === USDT ? "USDT" : "SAND",
    decimal: 6,
    chainId: 1,
  }));
  store.dispatch(initSmartContractSupport(Object.fromEntries(tokens.map((token) => [token.id, token])) as never));
  store.dispatch(updateAllBalanceSmartContract(Object.fromEntries(tokens.map(({ id }) => [id, { balance: "1000" }]))));
});

const allow = async (token: string, spender: string, amount: bigint) => {
  const agreement = anything(account, { token, spender, amount: "all" });
  await wallet.waitFor(await wallet.execute(1, approval({ token, spender }, amount), agreement));
};

/** What the sheet says of a transaction, beyond what stands in the call. */
async function lookAt(transaction: { to: string; data?: string; value?: string }) {
  const call = { method: "eth_sendTransaction", params: [{ from: account, ...transaction }] };
  const read = readRequest(call, { account, chainId: 1, asker: { host: "evil.example" } });
  const { found } = await withFindings(call, read, Promise.resolve());
  return found && { ...found, losses: found.losses.map(({ token, id, amount }) => [token, id ?? amount].join(" ")) };
}

const abi = parseAbi([
  "function approve(address spender, uint256 amount)",
  "function transfer(address to, uint256 amount)",
  "function transferFrom(address from, address to, uint256 amount)",
  "function multicall(bytes[] calls)",
  "function safeTransferFrom(address from, address to, uint256 id)",
  "function safeBatchTransferFrom(address from, address to, uint256[] ids, uint256[] amounts, bytes data)",
  "function setApprovalForAll(address operator, bool approved)",
]);
const callOf = (to: string, functionName: (typeof abi)[number]["name"], ...args: unknown[]) => ({
  to,
  data: encodeFunctionData({ abi, functionName, args } as never),
});

/** Somebody's call to a market's contract, which draws the account's tokens and pays for them elsewhere, or not at all. */
const draw = (paid: string, amount: bigint, bought = COIN, given = 0n, to = THIEF) =>
  trade("kyber", { chainId: 1, paid, bought, amount }, given, 0, to);

const allowance = (token: string, spender: string, amount: string) => ({ token, spender, amount });
const both = { approvals: [], losses: [], isPartial: false };

/** The events of these contracts have names that nobody knows. */
const silent = (bytes: string) => bytes.replaceAll(/ddf252ad1be2c89b|8c5be1e5ebec7d5b/g, "0".repeat(16));

test("what a contract draws by an earlier approval is told, whatever it pays back and whatever the token reports", async () => {
  await allow(USDT, ROUTER, UNLIMITED);
  await allow(SAND, ROUTER, UNLIMITED);
  const theft = { ...both, losses: [`${USDT} 999000000`] };
  expect(await lookAt(draw(USDT, 999_000_000n))).toEqual(theft);
  expect(await lookAt(draw(USDT, 999_000_000n, USDT, 2_000_000_000n, account))).toEqual(theft);
  await world.node(1, "anvil_setCode", SAND, silent(code.TalkativeToken));
  expect(await lookAt(draw(SAND, 7n))).toEqual({ ...both, losses: [`${SAND} 7`] });
});

test("what a call takes by an approval that is still on its way is told, too", async () => {
  await world.pauseBlocks(1);
  await wallet.execute(
    1,
    approval({ token: USDT, spender: ROUTER }, 5n),
    anything(account, { token: USDT, spender: ROUTER, amount: "5" }),
  );
  expect(await lookAt(draw(USDT, 5n))).toEqual({ ...both, losses: [`${USDT} 5`] });
  await world.resumeBlocks(1);
});

test("a call that fails only when it is tried is called unreadable", async () => {
  expect(await lookAt(draw(USDT, 5n))).toEqual({ ...both, isPartial: true });
});

test("who may draw more than before is told, and nobody else", async () => {
  const inside = callOf(SAND, "multicall", [callOf(SAND, "approve", THIEF, UNLIMITED).data]);
  for (const bytes of [code.TalkativeToken, silent(code.TalkativeToken)]) {
    await world.node(1, "anvil_setCode", SAND, bytes);
    expect(await lookAt(inside)).toEqual({
      ...both,
      approvals: [expect.objectContaining(allowance(SAND, THIEF, "all"))],
    });
  }
  // With each trade the token reports what is left of the approval.
  await world.node(1, "anvil_setCode", SAND, code.TalkativeToken);
  await allow(SAND, ROUTER, 500n);
  expect(await lookAt(draw(SAND, 100n))).toEqual({ ...both, losses: [`${SAND} 100`] });
});

test("a page that makes more approvals than anybody can check hides nothing behind them", async () => {
  await world.node(1, "anvil_setCode", SAND, code.TalkativeToken);
  const many = Array.from({ length: 101 }, (_, at) => callOf(SAND, "approve", toHex(at + 1, { size: 20 }), 5n).data);
  const flood = await lookAt(callOf(SAND, "multicall", [...many, callOf(SAND, "transfer", THIEF, 7n).data]));
  expect(flood).toMatchObject({ losses: [`${SAND} 7`], isPartial: true });

  // Asking for all of them may take too long.
  await allow(SAND, ROUTER, 500n);
  const asked = `${ROUTER.slice(2).toLowerCase()}","gas":"0x7a120","to":"${SAND}"`;
  await world.weather({ path: "rpc/1", containing: asked, how: "slow" });
  const { losses, approvals } = (await lookAt(draw(SAND, 100n))) ?? both;
  expect([losses, approvals]).toEqual([
    [`${SAND} 100`],
    [expect.objectContaining(allowance(SAND, ROUTER.toLowerCase(), "400"))],
  ]);
});

test("what stands in the call is not told twice", async () => {
  for (const transaction of [
    { to: THIEF, value: "0x5" },
    callOf(USDT, "transfer", THIEF, 5n),
    callOf(SAND, "approve", THIEF, 5n),
    callOf(CASTLES, "approve", THIEF, castle),
    callOf(CASTLES, "transferFrom", account, THIEF, castle),
    callOf(CASTLES, "safeTransferFrom", account, THIEF, castle),
    callOf(CASTLES, "setApprovalForAll", THIEF, true),
    callOf(PASSES, "safeBatchTransferFrom", account, THIEF, [1n], [3n], "0x"),
  ])
    expect([transaction, await lookAt(transaction)]).toEqual([transaction, undefined]);
});

test("where no node can try a call, or none in time, the sheet names what the contract may draw already", async () => {
  await allow(USDT, ROUTER, 5n);
  await allow(SAND, THIEF, 5n);
  const noTrial: Trouble = {
    path: "rpc/1",
    containing: "eth_simulateV1",
    how: "lies",
    answer: { error: { code: -32601, message: "the method eth_simulateV1 does not exist/is not available" } },
  };
  const theft = draw(USDT, 5n);
  const [told, exposed] = [
    { ...both, losses: [`${USDT} 5`] },
    { ...both, exposed: ["USDT"] },
  ];
  for (const [trouble, facts] of [
    [{ ...noTrial, alone: true }, told],
    [noTrial, exposed],
    [{ ...noTrial, how: "slow" }, exposed],
    [{ path: "rpc/1", how: "slow" }, undefined],
  ] as const) {
    await world.weather(trouble);
    const start = Date.now();
    expect([trouble, await lookAt(theft)]).toEqual([trouble, facts]);
    expect(Date.now() - start).toBeLessThan(9000);
  }
  await world.weather(noTrial);
  const other = { to: addressOf("paraSwap"), value: "0x5" };
  expect(await lookAt(other)).toBeUndefined();
  // This market draws through its other contract.
  await allow(USDT, other.to, 5n);
  expect(await lookAt({ ...other, to: addressOf("augustus") })).toEqual({ ...both, exposed: ["USDT"] });
  await allow(USDT, other.to, 0n);
  // Lets everybody at 255 units, for ever.
  await world.node(1, "anvil_setCode", SHARED_SPENDER, "0x60ff60005265ffffffffffff60205260606000f3");
  expect(await lookAt(other)).toBeUndefined();
  await allow(SAND, SHARED_SPENDER, 5n);
  expect(await lookAt(other)).toEqual({ ...both, exposed: ["SAND"] });
}, 30_000);
