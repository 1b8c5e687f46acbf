import { createPublicKey, verify } from "node:crypto";
import { base58, hex } from "@scure/base";
import { verify as verifySr25519 } from "@scure/sr25519";
import { toHex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import type { WalletInfo } from "~/store/wallet/state";
import { openDapp } from "../../../e2e/dappOutside";
import { openOldDapp } from "../../../e2e/dappOutsideV1";
import type { Client } from "./client";
import type { CallQuestion, Question } from "./questions";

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

type Word = "yes" | "no" | undefined;
/** Whoever looks at the screen. Nothing: they have not decided yet. */
const person = vi.hoisted(() => ({
  seen: [] as Question[],
  says: (_question: Question): Word | Promise<Word> => "yes",
  sees(_question: Question) {},
}));
vi.mock("~/services/navigation", () => ({
  NavigationService: { navigate: (_route: string, { data }: { data: Question }) => person.sees(data) },
}));

const backToLastApp = vi.hoisted(() => vi.fn());
vi.mock("~/platform/lastApp", () => ({ backToLastApp }));

/** Of the app's present run. */
const running = vi.hoisted(() => ({ client: undefined as Client | undefined, wallet: { providers: {} } }));
vi.mock("./client", async (load) => {
  const real = await load<typeof import("./client")>();
  const openClient = async () => {
    running.client = await real.openClient();
    return running.client;
  };
  return { ...real, openClient };
});

/** Ends a run in the middle of whatever it does. */
async function stop() {
  const { Connector } = await import("./connector");
  Object.assign(Connector.prototype, { open() {}, put() {} });
  const { core } = running.client ?? {};
  core?.heartbeat.stop();
  // What is still to be sent would open the next line.
  Object.assign(core?.relayer ?? {}, { connect: () => new Promise(() => {}) });
  await core?.relayer.transportClose();
  running.client = undefined;
  // Without nodes it follows no payment any more, whose end it would write over what the next run has stored.
  running.wallet.providers = {};
}
afterEach(stop);

/** A run of the app, which finds what the last one has left. */
async function startApp(info: WalletInfo, ...further: WalletInfo[]) {
  await stop();
  vi.resetModules();
  const [{ createTestStore }, { setIsAppUnlocked }, { IAppWallet }, { IAppWalletSolana }, { IAppWalletPolkadot }] =
    await Promise.all([
      import("~/store/testStore"),
      import("~/store/auth/actions"),
      import("~/chains/evm/wallet"),
      import("~/chains/solana/wallet"),
      import("~/chains/polkadot/wallet"),
    ]);
  const [{ held }, questions, connections, { connectByUri }] = await Promise.all([
    import("~/wallet/controller"),
    import("./questions"),
    import("./connections"),
    import("./connectByUri"),
  ]);
  const { store } = await createTestStore({ state: { wallet: { info, listWallet: [info, ...further] } } });
  store.dispatch(setIsAppUnlocked(true));
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  running.wallet = wallet;
  const others = { walletSolana: new IAppWalletSolana("mainet"), walletPolkadot: new IAppWalletPolkadot("mainet") };
  Object.assign(held, { walletApp: wallet, ...others });
  for (const service of [wallet, ...Object.values(others)]) await service.connectProviderNetwork(info);

  person.seen = [];
  person.sees = async (question) => {
    const { hub, approved, rejected } = questions.roadOf(question);
    questions.takeQuestion(question.key, () => hub.emit(rejected, question.key));
    person.seen.push(question);
    const word = await person.says(question);
    const quote = { gasLimit: 100_000n, gasPrice: 5n * 10n ** 9n, fee: 5n * 10n ** 14n };
    if (word === "yes") hub.emit(approved, { key: question.key, chainId: 1, quote });
    if (word) hub.emit(rejected, question.key);
  };
  await connections.resumeConnections();
  return { ...connections, connectByUri, store };
}

const newAddress = () => privateKeyToAddress(generatePrivateKey());
const coinsOf = async (address: string) => BigInt(await world.node(1, "eth_getBalance", address, "latest"));
const asked = () => person.seen.filter((question): question is CallQuestion => question.kind === "call");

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
  ["at once after a no", "no", false],
  ["once a failure has been read", "yes", true],
] as const)("the app goes back to a dapp %s", async (_when, word, isLate) => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const dapp = await openDapp({ chains: [1] });
  backToLastApp.mockReset();
  app.connectByUri(dapp.uri, "UniversalLink");
  await vi.waitFor(() => expect(backToLastApp).toHaveBeenCalledOnce());
  backToLastApp.mockReset();
  person.says = () => word;
  const tooMuch = `0x${(10n ** 21n).toString(16)}`;
  await dapp.asks("eth_sendTransaction", [{ from: info.address, to: newAddress(), value: tooMuch }]);
  const answered = Date.now();
  await vi.waitFor(() => expect(backToLastApp).toHaveBeenCalledOnce(), 10_000);
  expect(Date.now() - answered > 2500).toBe(isLate);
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

test("what has ended stays so without a line, and the dapps hear of it after a restart", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const [dapp, old] = [await openDapp(), await openOldDapp(1)];
  for (const { uri } of [dapp, old]) app.connectByUri(uri);
  await Promise.all([dapp.session, old.session]);
  let isGone = false;
  dapp.client.on("session_delete", () => {
    isGone = true;
  });
  const last = () => old.heard.at(-1)?.params?.[0];
  await vi.waitFor(async () => expect(await app.readConnections(info)).toHaveLength(2));

  await world.weather({ path: "relay", how: "down" }, { path: "bridge", how: "down" });
  const answer = dapp.asks("personal_sign", ["0x12", info.address]);
  answer.catch(() => {});
  await app.endConnectionsOf(info);
  expect(await app.readConnections(info)).toEqual([]);

  const next = await startApp(info);
  expect(await next.readConnections(info)).toEqual([]);
  await world.weather();
  await vi.waitFor(() => expect([isGone, last()]).toMatchObject([true, { approved: false }]));
  expect(asked()).toEqual([]);
});

test("what was answered without a line reaches its dapp after a restart, and nobody is asked again", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const [dapp, old] = [await openDapp(), await openOldDapp(1)];
  for (const { uri } of [dapp, old]) app.connectByUri(uri);
  const [{ topic }, { peerId }] = await Promise.all([dapp.session, old.session]);

  const { countWaiting } = await import("./questions");
  const haveArrived = vi.waitFor(() => expect([topic, peerId].map(countWaiting)).toEqual([2, 2]));
  person.says = async (question) => {
    await haveArrived;
    await world.weather({ path: "relay", how: "down" }, { path: "bridge", how: "down" });
    return question.kind === "call" && question.facts.message === "Yes" ? "yes" : "no";
  };
  const answers: Record<string, unknown> = {};
  for (const [name, { asks }] of Object.entries({ dapp, old }))
    for (const word of ["Yes", "No"])
      asks("personal_sign", [toHex(word), info.address]).then((answer) => {
        answers[`${name} ${word}`] = answer;
      });
  await vi.waitFor(() => expect(asked()).toHaveLength(4));
  // It takes a second to notice that an answer does not get through.
  await new Promise((done) => setTimeout(done, 1500));
  expect(answers).toEqual({});

  await startApp(info);
  await world.weather();
  const [signature, refusal] = [/^0x[0-9a-f]{130}$/, /rejected|Internal/].map((text) => expect.stringMatching(text));
  const expected = { "dapp Yes": signature, "dapp No": refusal, "old Yes": signature, "old No": refusal };
  await vi.waitFor(() => expect(answers).toEqual(expected));
  expect(asked()).toEqual([]);
});

test("a wallet's dapps stay connected while another one is the main wallet, and end with it", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const [dapp, old] = [await openDapp(), await openOldDapp(1)];
  for (const { uri } of [dapp, old]) app.connectByUri(uri);
  await Promise.all([dapp.session, old.session]);
  const next = await world.newPhraseWallet();
  for (const wallets of [[info], [next, info]] as [WalletInfo, ...WalletInfo[]][]) {
    const { readConnections } = await startApp(...wallets);
    expect(await readConnections(info)).toHaveLength(2);
  }

  // The app has ended as soon as the wallet was deleted.
  const gone = new Promise((done) => dapp.client.on("session_delete", done));
  await startApp(next);
  await gone;
  await vi.waitFor(() => expect(old.heard.at(-1)?.params?.[0]).toMatchObject({ approved: false }));
  const { hasStoredSessions } = await import("./sessionsOfV1");
  await vi.waitFor(async () => expect(await hasStoredSessions()).toBe(false));
});

test("sessions that an old release has left in open storage go on, and lie in the secure store from then on", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const old = await openOldDapp(1);
  app.connectByUri(old.uri);
  await old.session;
  const [{ storage }, { secureStore }] = [await import("~/platform/storage"), await import("~/platform/secureStore")];
  const name = "Tazmi_WC_SESSIONS";
  const sealed = () => secureStore.getGenericPassword({ service: name });
  await vi.waitFor(async () => expect((await sealed())?.password).toContain(info.address));
  await stop();
  await storage.set(name, (await sealed())?.password ?? "");
  await secureStore.resetGenericPassword({ service: name });
  await storage.remove("walletconnect");

  const { readConnections } = await startApp(info);
  expect(await readConnections(info)).toMatchObject([{ version: 1, metadata: { name: "Old tea house" } }]);
  await vi.waitFor(() =>
    expect(old.heard.at(-1)?.params).toMatchObject([{ approved: true, accounts: [info.address] }]),
  );
  expect(await storage.get(name)).toBeNull();
  expect((await sealed())?.password).toContain(info.address);
});

test("who was asked about a connection when the app ended is asked again", async () => {
  const info = await world.newPhraseWallet();
  // It is the first connection.
  await (await import("./clientStorage")).clientStorage.clear();
  await startApp(info);
  person.says = () => undefined;
  const dapp = await openDapp();
  const { WalletConnectV2 } = await import("./v2");
  await WalletConnectV2.init();
  const lines = vi.spyOn(running.client?.core.relayer as never, "createProvider");
  // An impatient finger taps the link again and again.
  await Promise.all([1, 2, 3, 4].map(() => WalletConnectV2.newPairing(dapp.uri)));
  await vi.waitFor(() => expect(person.seen).toHaveLength(1));
  expect(lines).toHaveBeenCalledTimes(1);
  const [question] = person.seen;
  person.says = () => "yes";
  await startApp(info);
  await dapp.session;
  expect(person.seen).toEqual([question]);
});

test("a page that opens link after link gets few questions onto the screen, and an answer to each", async () => {
  const app = await startApp(await world.newPhraseWallet());
  person.says = () => undefined;
  const { client } = await openDapp();
  const wishes = { eip155: { chains: ["eip155:1"], methods: ["personal_sign"], events: [] } };
  let refused = 0;
  for (let at = 0; at < 8; at++) {
    const { uri = "", approval } = await client.connect({ optionalNamespaces: wishes });
    approval().catch(() => refused++);
    app.connectByUri(uri);
  }
  await vi.waitFor(() => expect(refused).toBe(3));
  expect(person.seen).toHaveLength(1);
});

test("the link of a dapp that has gone leads nowhere, however often it is opened", async () => {
  await startApp(await world.newPhraseWallet());
  const { WalletConnect } = await import("./v1");
  const uri = `wc:gone@1?bridge=${encodeURIComponent(`${process.env.SANDBOX_URL}/bridge`)}&key=${"ab".repeat(32)}`;
  const open = vi.spyOn(WebSocket.prototype, "send");
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  for (const times of [1, 2]) {
    const failing = expect(WalletConnect.newSession(uri)).rejects.toThrow("No dapp");
    while (open.mock.calls.length < 2 * times) await new Promise(setImmediate);
    await vi.advanceTimersByTimeAsync(20_000);
    await failing;
  }
  vi.useRealTimers();
});
