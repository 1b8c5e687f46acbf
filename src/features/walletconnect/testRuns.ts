import { vi } from "vitest";
import { endRun } from "~/platform/testing/keyval";
import type { WalletInfo } from "~/store/wallet/state";
import type { Client } from "./client";
import type { CallQuestion, Question } from "./questions";

// For tests of dapps outside: runs of the app, one after the other, and somebody who looks at its screen.

export type Word = "yes" | "no" | undefined;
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
  // Loaded at each call: what a mock has loaded once would stay that of the first run.
  const real = () => load<typeof import("./client")>();
  const openClient = async () => {
    running.client = await (await real()).openClient();
    return running.client;
  };
  const closeClient = async (client: Client) => (await real()).closeClient(client);
  return { ...(await real()), openClient, closeClient };
});

/** Ends a run in the middle of whatever it does. */
export async function stop() {
  const { Connector } = await import("./connector");
  Object.assign(Connector.prototype, { open() {}, put() {} });
  const { core } = running.client ?? {};
  core?.heartbeat.stop();
  // What is still to be sent would open the next line.
  Object.assign(core?.relayer ?? {}, { connect: () => new Promise(() => {}) });
  await core?.relayer.transportClose();
  running.client = undefined;
  // Without nodes it sends and follows no payment any more.
  running.wallet.providers = {};
}

/** A run of the app, which finds what the last one has left. */
export async function startApp(info: WalletInfo, ...further: WalletInfo[]) {
  await stop();
  endRun();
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

export const asked = () => person.seen.filter((question): question is CallQuestion => question.kind === "call");

// The runner moves these up, and refuses to export them there.
export { backToLastApp, person, running };
