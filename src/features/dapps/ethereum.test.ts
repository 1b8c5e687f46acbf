import { parseTransaction, recoverMessageAddress } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { endRun } from "~/platform/testing/keyval";
import type { WalletInfo } from "~/store/wallet/state";
import { later } from "~/wallet/testApp";
import type { DappCall } from "./errors";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
const askAboutFee = vi.hoisted(() => vi.fn());
vi.mock("~/features/fees/FeeQuestion", () => ({ askAboutFee }));

const world = await vi.hoisted(async () => (await import("../../chains/evm/testWorld")).openWorld());
afterAll(world.stop);
afterEach(() => world.weather());

let stop = () => {};

/** A new run of the app, which finds what the last one has written down. */
async function startApp(info: WalletInfo) {
  stop();
  endRun();
  const [{ createTestStore }, { IAppWallet }, { held }, ethereum, estimates, { findPaid }] = await Promise.all([
    import("~/store/testStore"),
    import("~/chains/evm/wallet"),
    import("~/wallet/controller"),
    import("./ethereum"),
    import("./estimates"),
    import("./paidRequests"),
  ]);
  await createTestStore({ state: { wallet: { info } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  held.walletApp = wallet;
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(1, []);
  stop = () => wallet.forgetKeys();
  return { ...ethereum, ...estimates, findPaid, wallet };
}

/** What the sheet has shown. */
const quote = { gasLimit: 41_000n, gasPrice: 3n * 10n ** 9n, fee: 123n * 10n ** 12n };
const newFriend = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string) => BigInt(await world.node(1, "eth_getBalance", address, "latest"));
const send = (transaction: object): DappCall => ({ method: "eth_sendTransaction", params: [transaction] });

test("a request is paid once, however often it comes, and also when the app ends before the dapp hears of it", async () => {
  const info = await world.newWallet();
  const friend = newFriend();
  const first = await startApp(info);
  const request = send({
    from: info.address.toLowerCase(),
    to: friend,
    value: "0x7",
    gas: "0x5208",
    nonce: "0x5",
    type: "0x2",
  });
  const key = "session 1";
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "lost" });
  const answers = await Promise.all([1, 2].map(() => first.ethereumPreTransaction(request, 1, { key, quote })));
  expect(answers[0]?.result).toMatch(/^0x[\da-f]{64}$/);
  expect(answers[1]).toEqual(answers[0]);
  await world.weather();

  const second = await startApp(info);
  expect(await second.findPaid(key)).toBe(answers[0]?.result);
  expect(await second.ethereumPreTransaction(request, 1, { key, quote })).toEqual(answers[0]);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(7n));
  const sent = await world.node(1, "eth_getTransactionByHash", answers[0]?.result);
  expect(sent).toMatchObject({ gas: "0xa028", nonce: "0x0", type: "0x0" });
  expect(await world.node(1, "eth_getTransactionCount", info.address, "pending")).toBe("0x1");
});

test("an error behind the broadcast makes no second payment", async () => {
  const info = await world.newWallet();
  const { wallet, ethereumPreTransaction } = await startApp(info);
  wallet.waitFor = () => {
    throw new Error("fetch failed");
  };
  wallet.reconnectWalletToNewProvider(1);
  await ethereumPreTransaction(send({ to: newFriend(), value: "0x7" }), 1, { quote });
  expect(await world.node(1, "eth_getTransactionCount", info.address, "pending")).toBe("0x1");
});

test("what could not leave within twenty minutes does not leave after a restart, and may be asked for anew", async () => {
  const info = await world.newWallet();
  const friend = newFriend();
  const first = await startApp(info);
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "down" });
  const request = send({ to: friend, value: "0x7" });
  const { result } = await first.ethereumPreTransaction(request, 1, { key: "late", quote });
  expect(result).toMatch(/^0x/);

  later(21);
  const second = await startApp(info);
  await world.weather();
  await new Promise((done) => setTimeout(done, 4000));
  later(4);
  await vi.waitFor(async () => expect(await second.findPaid("late")).toBeUndefined());
  expect(await coinsOf(friend)).toBe(0n);
  vi.useRealTimers();
});

test.each(["no", "yes"])(
  "when the price has jumped since the sheet, the person is asked once, whatever the node does then, and says %s",
  async (answer) => {
    const info = await world.newWallet();
    const friend = newFriend();
    const app = await startApp(info);
    const request = send({ to: friend, value: "0x7" });
    const shown = await app.quoteRequest(request, 1);
    if (!shown) throw new Error("No quote");
    askAboutFee.mockReset().mockImplementation(async () => {
      await world.weather({ path: "rpc/1", alone: true, how: "down" });
      return answer;
    });
    await world.node(1, "anvil_setNextBlockBaseFeePerGas", `0x${(5n * shown.gasPrice).toString(16)}`);
    await new Promise((done) => setTimeout(done, 2500));

    const { result } = await app.ethereumPreTransaction(request, 1, { quote: shown });
    expect(askAboutFee).toHaveBeenCalledOnce();
    expect(Boolean(result)).toBe(answer === "yes");
    await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(answer === "yes" ? 7n : 0n));
  },
);

test("what the chain refuses leaves no mark: asked again it is a new request", async () => {
  const info = await world.newWallet();
  const app = await startApp(info);
  const request = send({ to: newFriend(), value: `0x${(100n * 10n ** 18n).toString(16)}`, gas: "0x5208" });
  expect(await app.ethereumPreTransaction(request, 1, { key: "poor", quote })).toMatchObject({
    error: { code: -32603 },
  });
  expect(await app.findPaid("poor")).toBeUndefined();
  // Nor when the app ends before the note of the request is removed.
  const { journal } = await import("~/store/journal");
  const refused = (await journal.all("evm")).at(-1);
  await journal.keep({ kind: "dapp", id: "poor", hash: refused?.id, at: Date.now() } as never);
  expect(await app.findPaid("poor")).toBeUndefined();
  expect(await app.ethereumMayFail(request, 1)).toMatchObject({ mayFail: true });
});

test("only the account on the sheet signs, and only what makes sense", async () => {
  const info = await world.newWallet();
  const app = await startApp(info);
  const ask = (method: string, ...params: unknown[]) => app.ethereumPreTransaction({ method, params }, 1, { quote });

  const other = newFriend();
  const refused = { result: null, error: { code: -32602 } };
  expect(await app.ethereumPreTransaction(send({ from: other, to: other }), 1)).toMatchObject(refused);
  expect(await app.ethereumPreTransaction(send({ to: other }), 1, { account: other })).toMatchObject(refused);
  expect(await ask("wallet_switchEthereumChain", {})).toMatchObject({ error: { code: -32601 } });
  expect(await ask("eth_signTypedData_v4", info.address, { types: {} })).toMatchObject({ error: { code: -32603 } });

  const [bytes, text] = [await ask("personal_sign", "0x6869", info.address), await ask("personal_sign", "hi")];
  expect(bytes).toEqual(text);
  expect(await recoverMessageAddress({ message: "hi", signature: bytes.result as "0x" })).toBe(info.address);

  const signed = await ask("eth_signTransaction", { to: other, value: "5", chainId: "0x38", nonce: "0x7" });
  expect(parseTransaction(signed.result as "0x")).toMatchObject({
    chainId: 1,
    value: 5n,
    gas: 41000n,
    nonce: 7,
    type: "legacy",
  });
});

test("a page names the next chain as the standard wants it", async () => {
  const { parseChainIdWalletSwitchEthereumChain: read } = await import("./ethereum");
  const ask = (chainId: unknown) => read({ method: "wallet_switchEthereumChain", params: [{ chainId }] });
  expect([ask("0x38"), ask("0X38"), ask("0xfffffffffffec")]).toEqual([56, 56, 4503599627370476]);
  for (const wrong of ["0x038", "56", "0x0", 56, "0xfffffffffffed"]) expect(() => ask(wrong)).toThrow("InternalError");
});
