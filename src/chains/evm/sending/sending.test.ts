import { type Hex, parseTransaction } from "viem";
import { generatePrivateKey, privateKeyToAccount } from "viem/accounts";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { formatBigNumber } from "~/core/amounts";
import { keychainStorage } from "~/keys/storedSecrets";
import { findEnd } from "~/payments/decideEnd";
import { FeeHasRisen } from "~/payments/feeLimit";
import { Refusal } from "~/payments/refusal";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { createTestStore } from "~/store/testStore";
import { chooseMainWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { watchTransfers } from "../../testTransfers";
import { approval } from "../allowance";
import { EvmProvider } from "../nodes/provider";
import { anyFee, anything, SAND, TICKET, USDT } from "../testWorld";
import { IAppContract } from "../token";
import { tools } from "../tools";
import type { EvmRequest } from "../types";
import { IAppWallet } from "../wallet";
import { broadcasterOf } from "./broadcaster";
import { EvmSigner } from "./signer";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/** Whatever the app may come to do behind a broadcast. */
const next = vi.hoisted(() => vi.fn());
vi.mock("~/payments/submitAndFollow", async (load) => {
  const real = await load<typeof import("~/payments/submitAndFollow")>();
  const submitPayment: typeof real.submitPayment = async (...all) => {
    const id = await real.submitPayment(...all);
    next();
    return id;
  };
  return { ...real, submitPayment };
});

const world = await vi.hoisted(async () => (await import("../testWorld")).openWorld());
afterAll(world.stop);
afterEach(async () => {
  vi.restoreAllMocks();
  await world.resumeBlocks(1);
  await world.weather();
});

let info: WalletInfo;
let wallet: IAppWallet;
let tokens: IAppContract;
let app: Awaited<ReturnType<typeof createTestStore>>;
let friend: Hex;
const shown = () => anyFee(info.address);

async function connect(main: WalletInfo) {
  wallet = new IAppWallet("mainet");
  wallet.initProviders();
  await wallet.connectProviderNetwork(main);
  tokens = new IAppContract(wallet);
  for (const id of [TICKET, SAND, USDT]) tokens.initContract({ id, address: id.slice(2) }, { chainId: 1 });
}

beforeEach(async () => {
  info = await world.newWallet();
  friend = privateKeyToAccount(generatePrivateKey()).address;
  app = await createTestStore({ state: { wallet: { info } } });
  await connect(info);
  await wallet.readBalances(1, []);
});

const { transfers, ...watched } = watchTransfers(1, () => ({ app, info, wallet }));
const settled = (transactionHash: string) => watched.settled({ transactionHash });

/** Base units of the coin that the chain says somebody has. */
const coinsOf = async (address: string) => BigInt(await world.node(1, "eth_getBalance", address, "latest"));

test("coins and tokens arrive, and their records settle with time and fee", async () => {
  await world.pauseBlocks(1);
  const paid = await Promise.all([
    wallet.sendTransaction(1, friend, "1.5", { ...shown(), gasPrice: "5000000000" }),
    // The decimals of a list may be wrong; the contract's own count.
    tokens.sendTokenContract(1, USDT, friend, "2.25", 18, "USDT", shown()),
    tokens.sendTokenContract(1, TICKET, friend, "3", 18, "TICKET", shown()),
  ]);
  expect(await coinsOf(friend)).toBe(0n);
  await world.resumeBlocks(1);
  const [coin, usdt] = await Promise.all(paid.map(settled));
  expect(coin).toEqual({
    id: paid[0],
    hashes: [paid[0]],
    from: info.address,
    to: friend,
    value: "1.5",
    fee: "0.000105",
    createdTime: expect.any(Number),
    blockTime: expect.any(Number),
    chainId: 1,
    status: "successful",
  });
  expect(usdt).toMatchObject({ status: "successful", contractInfo: { address: USDT.slice(2), symbol: "USDT" } });
  expect(Number(usdt?.fee)).toBeGreaterThan(0);
  expect(app.actions).toContainEqual({ type: "GET_BALANCE_CHAIN", payload: { data: { chainId: 1 } } });
  const token = { type: "GET_BALANCE_CONTRACT", payload: { data: { chainId: 1, idContract: USDT } } };
  expect(app.actions).toContainEqual(token);

  const holdings = await tools.readHoldings(new EvmProvider(1, wallet.providers[1]?.url ?? ""), friend, [
    USDT.slice(2),
    TICKET.slice(2),
  ]);
  // The sandbox greets a new account with tokens of its own, unless it already has coins.
  expect(holdings.coin).toBe(1_500_000_000_000_000_000n);
  expect([...holdings.tokens.values()].map(({ units }) => units)).toEqual([2_250_000n, 3n]);
});

// The node's answer, or already the way to it.
test.each(["lost", "down"] as const)("a payment whose broadcast is %s pays exactly once", async (how) => {
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how });
  const hash = await wallet.sendTransaction(1, friend, "1.5", shown());
  expect(transfers()[hash]?.status).toBe("pending");
  await world.weather();
  expect((await settled(hash))?.status).toBe("successful");
  expect(await coinsOf(friend)).toBe(1_500_000_000_000_000_000n);
  expect(await world.node(1, "eth_getTransactionCount", info.address, "latest")).toBe("0x1");
});

test("what was surely not sent leaves no trace", async () => {
  const refusals = await Promise.all([
    wallet.sendTransaction(1, friend, "10", shown()),
    wallet.sendTransaction(1, friend, "-1", shown()),
    wallet.sendTransaction(1, friend, "1", anyFee(friend)),
    wallet.sendTransaction(137, friend, "1", shown()),
    tokens.sendTokenContract(1, USDT, friend, "1001", 6, "USDT", shown()),
    tokens.sendTokenContract(1, TICKET, friend, "1.5", 0, "TICKET", shown()),
    tokens.sendTokenContract(56, TICKET, friend, "1", 0, "TICKET", shown()),
  ]);
  expect(refusals).toEqual(refusals.map(() => ""));
  expect(transfers()).toEqual({});
});

test("nobody pays far more than they were shown, whoever names the price", async () => {
  const pay = (shownFee?: string) => wallet.sendTransaction(1, friend, "1", { from: info.address, shownFee });
  const { fee } = await wallet.quote(1, { to: friend, value: 1n });
  const price = { path: "rpc/1", containing: "eth_gasPrice", how: "lies" } as const;
  const dear = { result: `0x${(10n ** 15n).toString(16)}` };
  const told = formatBigNumber(fee);

  // One node alone cannot make it dear, nor can its block. Where all of them do, the user is asked.
  const newest = await world.node(1, "eth_getBlockByNumber", "latest", false);
  const block = { containing: "eth_getBlockByNumber", answer: { result: { ...newest, baseFeePerGas: dear.result } } };
  await world.weather({ ...price, answer: dear, alone: true }, { ...price, ...block, alone: true });
  await new Promise((done) => setTimeout(done, 2500));
  const sent = await pay(told);
  await world.weather();
  await settled(sent);
  await world.weather({ ...price, answer: dear });
  await new Promise((done) => setTimeout(done, 2500));
  await expect(pay(told)).rejects.toThrow(FeeHasRisen);
  await world.weather();
  await expect(pay()).rejects.toThrow(FeeHasRisen);
  await new Promise((done) => setTimeout(done, 2500));
  expect(Object.keys(transfers())).toHaveLength(1);
});

test("what was not shown is not signed, whoever has written the call", async () => {
  const send = (request: EvmRequest, agreement = anything(info.address)) => wallet.execute(1, request, agreement);
  const [token, spender] = [USDT.slice(2), friend];
  const given = (amount: string) => ({ token, spender, amount });
  const refused = [
    send({ to: friend, value: 2n }, { ...anything(info.address), coins: 1n }),
    send(approval({ token, spender }, 5n)),
    send(approval({ token, spender }, 5n), anything(info.address, given("4"))),
    send(approval({ token, spender }, 5n), anything(info.address, { ...given("all"), spender: info.address })),
    send({ to: friend }, anything(friend)),
  ];
  const ends = await Promise.allSettled(refused);
  expect(ends).toEqual(ends.map(() => ({ status: "rejected", reason: expect.any(Refusal) })));
  await send(approval({ token, spender }, 5n), anything(info.address, given("5")));
});

test("a node that is alone with a token's decimals moves no other amount", async () => {
  const id = "56_0xe9e7CEA3DedcA5984780Bafc599bD69ADd087D56";
  await wallet.readBalances(56, []);
  tokens.initContract({ id, address: id.slice(3) }, { chainId: 56 });
  wallet.providers[56] = new EvmProvider(56, `${wallet.providers[56]?.url}~public`);
  wallet.reconnectWalletToNewProvider(56);
  const eight = { result: `0x${"8".padStart(64, "0")}` };
  const lie = { path: "rpc/56~public", containing: "0x313ce567", how: "lies", answer: eight } as const;
  const pay = (listed?: number) => tokens.sendTokenContract(56, id, friend, "2.25", listed, "BUSD", shown());

  await world.weather(lie, { path: "rpc/56", alone: true, how: "down" });
  expect(await pay(18)).toBe("");
  await world.weather(lie);
  expect(await pay()).toBe("");
  expect(transfers()).toEqual({});

  expect((await settled(await pay(18)))?.status).toBe("successful");
  const data = `0x70a08231${friend.slice(2).padStart(64, "0")}`;
  const held = await world.node(56, "eth_call", { to: id.slice(3), data }, "latest");
  expect(BigInt(held)).toBe(2_250_000_000_000_000_000n);
});

test("a transfer that the contract refuses only in its block has failed", async () => {
  await world.pauseBlocks(1);
  const hash = await tokens.sendTokenContract(1, SAND, friend, "1", 18, "SAND", shown());
  const code = await world.node(1, "eth_getCode", SAND.slice(2), "latest");
  await world.node(1, "anvil_setCode", SAND.slice(2), "0xfe");
  await world.node(1, "evm_mine");
  await world.node(1, "anvil_setCode", SAND.slice(2), code);
  expect((await settled(hash))?.status).toBe("failed");
});

// A node takes the payment and says something else, and the next question reaches a node that has not heard of it yet.
test.each(["already known", "nonce too low", "internal error"])(
  "a payment that a node has taken but calls '%s' pays once, and the next one comes after it",
  async (message) => {
    await world.pauseBlocks(1);
    const lies = { path: "rpc/1", how: "lies" } as const;
    await world.weather(
      { ...lies, containing: "eth_sendRawTransaction", answer: { error: { code: -32000, message } } },
      { ...lies, containing: "eth_getTransactionByHash", answer: { result: null } },
      { ...lies, containing: "eth_getTransactionReceipt", answer: { result: null } },
    );
    const hashes = [
      await wallet.sendTransaction(1, friend, "1", shown()),
      await wallet.sendTransaction(1, friend, "2", shown()),
    ];
    await new Promise((done) => setTimeout(done, 1500));
    expect(hashes.map((hash) => transfers()[hash]?.status)).toEqual(["pending", "pending"]);
    await world.weather();
    await world.resumeBlocks(1);
    for (const hash of hashes) expect((await settled(hash))?.status).toBe("successful");
    expect(await coinsOf(friend)).toBe(3_000_000_000_000_000_000n);
  },
);

test.each([
  ["lags behind the others", [{ path: "rpc/1", alone: true, how: "late" }]],
  [
    "and all others have no old transactions",
    ["eth_getTransactionByHash", "eth_getTransactionReceipt"].map(
      (containing) => ({ path: "rpc/1", containing, how: "lies", answer: { result: null } }) as const,
    ),
  ],
] as const)("a payment that was made is not called failed by a node that %s", async (_, troubles) => {
  const hash = await wallet.sendTransaction(1, friend, "1", shown());
  await world.weather(...troubles);
  await new Promise((done) => setTimeout(done, 2500));
  await world.letChainAge(1);
  expect(await settled(hash)).toMatchObject({ status: "successful", fee: expect.stringMatching(/^0\.0000/) });
});

const refusing = {
  path: "rpc/1",
  containing: "eth_sendRawTransaction",
  how: "lies",
  answer: { error: { code: -32000, message: "insufficient funds for transfer" } },
} as const;
const hiding = ["eth_getTransactionBy", "eth_getTransactionReceipt"].map(
  (containing) => ({ path: "rpc/1", containing, how: "lies" }) as const,
);

test("what a node takes and calls refused is on its way, also when only the other nodes admit that", async () => {
  await world.weather({ ...refusing, alone: true }, ...hiding.map((trouble) => ({ ...trouble, alone: true })));
  expect(await settled(await wallet.sendTransaction(1, friend, "1", shown()))).toMatchObject({ status: "successful" });
  const agreement = anything(wallet.wallet?.address ?? "");
  expect(await wallet.waitFor(await wallet.execute(1, { to: friend, value: 5n }, agreement))).toMatchObject({
    status: "successful",
  });
  expect(await coinsOf(friend)).toBe(10n ** 18n + 5n);
});

test("what a node takes, calls refused and hides can arrive, but never together with the next try", async () => {
  await world.pauseBlocks(1);
  await world.weather(refusing, ...hiding);
  expect(await wallet.sendTransaction(1, friend, "1", shown())).toBe("");
  await world.weather();
  await wallet.sendTransaction(1, friend, "2", shown());
  await world.node(1, "anvil_mine", "0x2");
  expect(await coinsOf(friend)).toBe(2_000_000_000_000_000_000n);
});

test("before somebody is paid again, the chain is asked whether a lost payment has arrived", async () => {
  await world.weather(refusing, ...hiding);
  expect(await wallet.sendTransaction(1, friend, "1", shown())).toBe("");
  await world.weather();
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(10n ** 18n));
  const reason = { message: "sendTokenScreen.earlierHasArrived" };
  await expect(wallet.sendTransaction(1, friend.toLowerCase(), "1", shown())).rejects.toMatchObject({ reason });
  await vi.waitFor(() => expect(Object.values(transfers())).toMatchObject([{ status: "successful" }]));

  // Who has seen it there may pay again.
  await settled(await wallet.sendTransaction(1, friend, "1", shown()));
  expect(await coinsOf(friend)).toBe(2n * 10n ** 18n);
});

test("an error behind the broadcast makes no second payment", async () => {
  wallet.waitFor = next;
  wallet.reconnectWalletToNewProvider(1);
  const ways = [
    () => wallet.sendTransaction(1, friend, "1", shown()),
    () => tokens.sendTokenContract(1, TICKET, friend, "3", 18, "TICKET", shown()),
    () => wallet.execute(1, { to: friend, value: 5n }, anything(info.address)).catch(() => ""),
  ];
  for (const [at, pay] of ways.entries()) {
    next.mockImplementationOnce(() => {
      throw new Error("fetch failed");
    });
    expect(await pay()).toBe("");
    const sent = await world.node(1, "eth_getTransactionCount", info.address, "pending");
    expect(Number(sent)).toBe(at + 1);
  }
});

test("with a slow secure store, only the wallet chosen last ever signs", async () => {
  const others = await Promise.all([world.newWallet(), world.newWallet(), world.newWallet()]);
  const stale = wallet.walletWithProvider[1];
  const read = keychainStorage.getWalletKeychain;
  const pauses = [300, 200, 100];
  vi.spyOn(keychainStorage, "getWalletKeychain").mockImplementation(async (address) => {
    await new Promise((done) => setTimeout(done, pauses.shift()));
    return read(address);
  });

  const connects = others.map((other) => wallet.connectProviderNetwork(other));
  expect(await wallet.sendTransaction(1, friend, "1", shown())).toBe("");
  expect(() => stale?.signMessage("Hello")).toThrow();
  expect(await Promise.all(connects)).toEqual([false, false, true]);
  const last = others[2] as WalletInfo;
  expect(wallet.walletWithProvider[1]?.address).toBe(last.address);

  // The one on the screen is still another: whoever confirmed a payment there did not mean this one.
  expect(await wallet.sendTransaction(1, friend, "1", shown())).toBe("");
  expect(() => wallet.walletWithProvider[1]?.signMessage("Hello")).toThrow();
  app.store.dispatch(chooseMainWallet(last));
  expect(wallet.walletWithProvider[1]?.signMessage("Hello")).toHaveLength(132);
});

test("signs like everybody else, and for the expected network", async () => {
  const key = generatePrivateKey();
  const account = privateKeyToAccount(key);
  const signer = new EvmSigner(new EvmProvider(1, ""), account.address, () => key);
  const typed = {
    domain: { name: "Permit", chainId: 1 },
    types: {
      EIP712Domain: [
        { name: "name", type: "string" },
        { name: "chainId", type: "uint256" },
      ],
      Order: [{ name: "amount", type: "uint256" }],
    },
    primaryType: "Order",
    message: { amount: "7" },
  };
  expect(signer.signMessage("Tiền")).toBe(await account.signMessage({ message: "Tiền" }));
  expect(signer.signMessage(new Uint8Array([1, 255]))).toBe(await account.signMessage({ message: { raw: "0x01ff" } }));
  expect(await signer.signTypedData(JSON.stringify(typed))).toBe(await account.signTypedData(typed as never));

  const request = { to: friend, value: 1n, gasLimit: 21000n, gasPrice: 0n, nonce: 5 };
  const { raw } = tools.signWithin(238, request, 0n, anything(account.address), signer.signDigest);
  const { gasLimit: gas, ...rest } = request;
  expect(raw).toBe(await account.signTransaction({ ...rest, gas, chainId: 81457, type: "legacy" }));
  expect(parseTransaction(raw).chainId).toBe(81457);
});

test("a token payment that has moved nothing has failed, although its block calls it successful", async () => {
  await world.pauseBlocks(1);
  const [, token = ""] = TICKET.split("_");
  const paid = await tokens.sendTokenContract(1, TICKET, friend, "5", 18, "TICKET", shown());
  const code = await world.node(1, "eth_getCode", token, "latest");
  // For one block it answers false, and nothing else.
  await world.node(1, "anvil_setCode", token, "0x60006000526020600060f3");
  await world.node(1, "evm_mine");
  await world.node(1, "anvil_setCode", token, code);
  await world.resumeBlocks(1);
  // The explorer calls it successful, too.
  await world.weather({ path: "rpc/1~", how: "down" });
  const payment = transfers()[paid] as TrackedTransaction;
  expect(await findEnd(broadcasterOf(wallet), payment)).toBeUndefined();
  await world.weather();
  expect((await settled(paid))?.status).toBe("failed");
});
