import { toHex } from "viem";
import { afterAll, afterEach, expect, test, vi } from "vitest";
import type { WalletInfo } from "~/store/wallet/state";
import { openDapp } from "../../../e2e/dappOutside";
import { openOldDapp } from "../../../e2e/dappOutsideV1";
import { asked, person, running, startApp, stop, type Word } from "./testRuns";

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
  const [{ journal }, { readStoredSessions }] = [await import("~/store/journal"), await import("./sessionsOfV1")];
  const stored = async () => {
    const session = (await readStoredSessions()).find(({ clientId }) => clientId === peerId);
    return [(await journal.all("answer")).length, session?.waiting?.length];
  };
  // The old dapp is also told again that it is connected.
  await vi.waitFor(async () => expect(await stored()).toEqual([2, 3]));
  expect(answers).toEqual({});

  await startApp(info);
  await world.weather();
  const [signature, refusal] = [/^0x[0-9a-f]{130}$/, /rejected|Internal/].map((text) => expect.stringMatching(text));
  const expected = { "dapp Yes": signature, "dapp No": refusal, "old Yes": signature, "old No": refusal };
  await vi.waitFor(() => expect(answers).toEqual(expected));
  expect(asked()).toEqual([]);
});

test("a signature that went into a dead line reaches its dapp after a restart", async () => {
  const info = await world.newPhraseWallet();
  const app = await startApp(info);
  const old = await openOldDapp(1);
  app.connectByUri(old.uri);
  await old.session;
  let signedAt = Number.POSITIVE_INFINITY;
  person.says = async (): Promise<Word> => {
    await world.weather({ path: "bridge", how: "slow", seconds: 3600 });
    signedAt = Date.now();
    return "yes";
  };
  const answer = old.asks("personal_sign", ["0x12", info.address]);
  const { readStoredSessions } = await import("./sessionsOfV1");
  const lastStored = async () => (await readStoredSessions())[0]?.waiting?.at(-1)?.at;
  await vi.waitFor(async () => expect(await lastStored()).toBeGreaterThanOrEqual(signedAt));

  await startApp(info);
  await world.weather();
  expect(await answer).toMatch(/^0x/);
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
  const name = "Tazmi_WC_SESSIONS";
  const stores = () => Promise.all([import("~/platform/storage"), import("~/platform/secureStore")]);
  const stored = async () => {
    const [{ storage }, { secureStore }] = await stores();
    return {
      open: await storage.get(name),
      sealed: (await secureStore.getGenericPassword({ service: name }))?.password,
    };
  };
  const isSealed = { open: null, sealed: expect.stringContaining(info.address) };
  await vi.waitFor(async () => expect(await stored()).toEqual(isSealed));
  await stop();
  const [{ storage }, { secureStore }] = await stores();
  await storage.set(name, (await stored()).sealed ?? "");
  await secureStore.resetGenericPassword({ service: name });
  await storage.remove("walletconnect");

  const { readConnections } = await startApp(info);
  expect(await readConnections(info)).toMatchObject([{ version: 1, metadata: { name: "Old tea house" } }]);
  await vi.waitFor(() =>
    expect(old.heard.at(-1)?.params).toMatchObject([{ approved: true, accounts: [info.address] }]),
  );
  expect(await stored()).toEqual(isSealed);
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
