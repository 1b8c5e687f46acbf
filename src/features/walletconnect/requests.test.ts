import { createPublicKey, verify } from "node:crypto";
import { base58, hex } from "@scure/base";
import { verify as verifySr25519 } from "@scure/sr25519";
import { toHex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { openDapp } from "../../../e2e/dappOutside";
import type { CallQuestion } from "./questions";
import { asked, backToLastApp, person, startApp, stop, type Word } from "./testRuns";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => {
  const opened = await (await import("../../chains/evm/testWorld")).openWorld([1, 56]);
  process.env.SANDBOX_URL = process.env.EXPO_PUBLIC_SANDBOX_URL;
  return opened;
});
afterAll(world.stop);
afterEach(() => {
  person.says = () => "yes";
  return world.weather();
});
afterEach(stop);

const newAddress = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string) => BigInt(await world.node(1, "eth_getBalance", address, "latest"));

test("a dapp gets what was agreed to, whatever it says of itself and however it asks", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const dapp = await openDapp({ name: { toString: 5 } as never, url: "Your bank", origin: "", chains: [1] });
  app.connectByUri(dapp.uri);
  await dapp.session;
  expect(person.seen).toMatchObject([{ asker: { host: "?", name: "", isProven: false }, accounts: [{ chainId: 1 }] }]);

  const answersTo = (id: number) => dapp.heard.filter((word) => word.id === id && !word.method);
  const answerTo = async (id: number) => {
    await vi.waitFor(() => expect(answersTo(id)).toHaveLength(1));
    return answersTo(id)[0];
  };
  const ask = (method: string, params: unknown[], chainId = 1, id?: number) =>
    dapp.says("wc_sessionRequest", { request: { method, params }, chainId: `eip155:${chainId}` }, id);

  // It takes more for itself than it was given.
  const chains = [1, 56].map((id) => `eip155:${id}`);
  const accounts = chains.map((chain) => `${chain}:${info.address}`);
  const eip155 = { chains, accounts, methods: ["personal_sign", "eth_sign"], events: [] };
  expect(await answerTo(await dapp.says("wc_sessionUpdate", { namespaces: { eip155 } }))).toHaveProperty("error");
  for (const [method, chainId] of [
    ["personal_sign", 56],
    ["eth_sign", 1],
  ] as const)
    expect(await answerTo(await ask(method, ["0x12", info.address], chainId))).toHaveProperty("error");
  expect(asked()).toEqual([]);

  // One number, two payments; and one that names another chain than the one it is for.
  const friend = newAddress();
  const pay = (value: string, number?: number) =>
    ask("eth_sendTransaction", [{ to: friend, value, chainId: "0x38" }], 1, number);
  const id = await pay("0x1");
  await pay("0x2", id);
  expect(await answerTo(id)).toHaveProperty("result");
  expect(asked()).toMatchObject([{ facts: { chainId: 1, amount: "1", account: info.address } }]);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(1n));
  // Structured messages come as texts or as objects.
  const types = { Note: [{ name: "text", type: "string" }] };
  const note = { types, primaryType: "Note", domain: {}, message: { text: "Hi" } };
  const signed: unknown[] = [];
  for (const message of [JSON.stringify(note), note])
    signed.push((await answerTo(await ask("eth_signTypedData_v4", [info.address, message])))?.result);
  expect(signed).toEqual([expect.stringMatching(/^0x.{130}$/), signed[0]]);
  await startApp(info);
  await pay("0x2", id);

  // Nobody reads thirty questions.
  person.says = () => undefined;
  const first = Date.now() * 1000;
  const ids = Array.from({ length: 30 }, (_, at) => first + at);
  for (const one of ids) ask("personal_sign", [toHex(`Hi ${one}`), info.address], 1, one);
  const answered = () => ids.filter((one) => answersTo(one).length);
  await vi.waitFor(() => expect(answered()).toHaveLength(25));
  expect(asked()).toHaveLength(1);
  const { endConnectionsOf } = await import("./connections");
  await endConnectionsOf(info);
  expect(await coinsOf(friend)).toBe(1n);
});

test("who presses the dapp's button again before it has an answer is asked once, and pays once", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const dapp = await openDapp({ chains: [1] });
  app.connectByUri(dapp.uri);
  await dapp.session;
  const friend = newAddress();
  const press = () => dapp.asks("eth_sendTransaction", [{ from: info.address, to: friend, value: "0x5" }]);
  let decide = (_word: Word) => {};
  person.says = () =>
    new Promise((done) => {
      decide = done;
    });
  const first = press();
  await vi.waitFor(() => expect(asked()).toHaveLength(1));
  const second = press();
  await new Promise((done) => setTimeout(done, 500));
  decide("yes");
  expect(await first).toMatch(/^0x/);
  expect(await second).toBe(await first);
  expect(asked()).toHaveLength(1);
  await vi.waitFor(async () => expect(await coinsOf(friend)).toBe(5n));
});

test("who has pressed twice is not asked again when the app ended before the second answer had left", async () => {
  const info = await world.newPhraseWallet();
  const transaction = { from: info.address, to: newAddress(), value: "0x5" };
  const call = { method: "eth_sendTransaction", params: [transaction] };
  const common = { version: 2, session: "shop", asker: { host: "shop.example" }, chainId: 1, call } as const;
  async function press(key: string) {
    const { answerCall } = await import("./answerCall");
    return (await answerCall({ ...common, key, accounts: [info.address] })).result;
  }
  await startApp(info);
  const [hash] = await Promise.all([press("first"), press("second")]);
  expect(hash).toMatch(/^0x/);
  await startApp(info);
  expect(await press("second")).toBe(hash);
  expect(asked()).toEqual([]);
});

test("a second press that names another time is known as one, also when the app began anew meanwhile", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const dapp = await openDapp({ chains: [1] });
  app.connectByUri(dapp.uri);
  await dapp.session;
  const to = newAddress();
  person.says = () => (asked().length === 1 ? "yes" : undefined);
  const [first] = ["0x1234567801", "0x1234567802"].map((data) =>
    dapp.asks("eth_sendTransaction", [{ from: info.address, to, value: "0x5", data }]),
  );
  expect(await first).toMatch(/^0x/);
  await vi.waitFor(() => expect(asked()).toHaveLength(2));
  person.says = () => undefined;
  await startApp(info);
  await vi.waitFor(() => expect(asked()).toHaveLength(1));
  const { forecast } = await import("../dapps/forecast");
  const [{ call, facts }] = asked() as [CallQuestion];
  expect((await forecast(call, facts)).facts.isSecond).toBe(true);
});

test.each([
  ["at once after a no", "no", "", [0, 2500]],
  ["once a failure has been read", "yes", "", [2500, 10_000]],
  ["once it has been read that the account is another one", "yes", newAddress(), [1500, 10_000]],
] as const)("the app goes back to a dapp %s", async (_when, word, other, [least, most]) => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const dapp = await openDapp({ chains: [1] });
  backToLastApp.mockReset();
  app.connectByUri(dapp.uri, "UniversalLink");
  await vi.waitFor(() => expect(backToLastApp).toHaveBeenCalledOnce());
  backToLastApp.mockReset();
  person.says = () => word;
  const tooMuch = `0x${(10n ** 21n).toString(16)}`;
  await dapp.asks("eth_sendTransaction", [{ from: other || info.address, to: newAddress(), value: tooMuch }]);
  const answered = Date.now();
  await vi.waitFor(() => expect(backToLastApp).toHaveBeenCalledOnce(), 10_000);
  const waited = Date.now() - answered;
  expect(waited > least && waited < most).toBe(true);
});

test("dapps on Solana and Polkadot get signatures of just what they have sent", async () => {
  const [solana, polkadot] = ["solana:5eykt4UsFv8P8NJdTREpY1vzqKqZKvdp", "polkadot:91b171bb158e2d3848fa23a9f1c25182"];
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const dapp = await openDapp({ chains: [solana, polkadot] });
  app.connectByUri(dapp.uri);
  const [pubkey, address] = [await dapp.account("solana"), await dapp.account("polkadot")];
  expect([pubkey, address]).toEqual([info.addressSolana, info.addressPolkadot]);
  const signed = async (method: string, params: object, chain: string) =>
    (await dapp.asks(method, params, chain)) as { signature: string; payload?: string };

  const text = new TextEncoder().encode("Gm");
  const x = Buffer.from(base58.decode(pubkey)).toString("base64url");
  const solanaKey = createPublicKey({ key: { kty: "OKP", crv: "Ed25519", x }, format: "jwk" });
  const note = await signed("solana_signMessage", { pubkey, message: base58.encode(text) }, solana);
  expect(verify(null, text, solanaKey, base58.decode(note.signature))).toBe(true);

  const polkadotKey = base58.decode(address).slice(1, 33);
  const word = await signed("polkadot_signMessage", { address, message: "Gm" }, polkadot);
  expect(verifySr25519(text, hex.decode(word.signature.slice(2)), polkadotKey)).toBe(true);
  const transactionPayload = `0x0500${"ab".repeat(60)}`;
  const transfer = await signed("polkadot_signTransaction", { address, transactionPayload }, polkadot);
  expect(transfer.payload).toBe(transactionPayload);
  const [kind, signature] = [transfer.signature.slice(0, 4), hex.decode(transfer.signature.slice(4))];
  expect([kind, verifySr25519(hex.decode(transactionPayload.slice(2)), signature, polkadotKey)]).toEqual([
    "0x01",
    true,
  ]);

  expect(asked().map(({ facts }) => [facts.message, facts.isUnreadable ?? false])).toEqual([
    ["Gm", false],
    ["Gm", false],
    [transactionPayload, true],
  ]);
  // Of somebody else, or of nothing: nobody is asked.
  expect(await signed("solana_signMessage", { pubkey: address, message: "abc" }, solana)).toContain("rejected");
  expect(await signed("polkadot_signTransaction", { address, transactionPayload: {} }, polkadot)).toContain("rejected");
  expect(asked()).toHaveLength(3);
});
