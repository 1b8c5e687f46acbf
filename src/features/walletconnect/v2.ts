import type { SessionTypes, SignClientTypes } from "@walletconnect/types";
import { getSdkError } from "@walletconnect/utils";
import { timeoutPromise, withTimeout } from "~/core/async";
import { enqueue } from "~/core/enqueue";
import { isValidURIV2, parseWcUri } from "~/core/walletConnect";
import { attempt } from "~/platform/attempt";
import { walletConnectHub } from "~/services/hubs";
import { readState } from "~/store/access";
import { journal, type Note } from "~/store/journal";
import { dappMethods } from "../dapps/confirmedMethods";
import { checkActiveAccount } from "./accounts";
import { type Client, closeClient, openClient } from "./client";
import { clientStorage } from "./clientStorage";
import { WalletConnectEvents } from "./constants";
import { readMetadata } from "./dappMetadata";
import { accountsIn, isTrusted, readAsker, readProposal, whereFrom } from "./proposal";
import { askUser, withdraw } from "./questions";
import { answerRequest, keyOf, type SessionRequest } from "./requests";
import { findAnswered, isAnswered, sendAnswer, sendUnsent } from "./sendAnswer";
import { noteAnswer, noteSession } from "./statistics";
import { rememberDapp } from "./trust";
import { type Manager, markUse, type SessionListItem } from "./versionsInUse";
import { METHODS_TO_REDIRECT, returnToDapp, tellRefusal, type WayBack } from "./wayBack";

type Session = SessionTypes.Struct;
type Proposal = SignClientTypes.EventArguments["session_proposal"];

/** A session that has ended here, but whose dapp has not been told yet. */
interface EndNote extends Note {
  kind: "disconnect";
}

/** A pairing, or a session that has come out of it. It is known until the app ends. */
interface WalletConnectPairingRecord extends WayBack {
  /** The pairing's, in either case. */
  topic: string;
  /** When the pairing runs out, in seconds. */
  expiry: number;
  /** In milliseconds. */
  connectedTime: number;
}

const returning: readonly string[] = [...METHODS_TO_REDIRECT, ...dappMethods.solana];

let starting: Promise<Client> | undefined;
let client: Client | undefined;
const parirings = new Map<string, WalletConnectPairingRecord>();
const sessionConfigs = new Map<string, WalletConnectPairingRecord>();
/** Pairings whose dapp has not sent its proposal yet. */
const awaited = new Map<string, () => void>();
const ended = new Set<string>();
/** Requests that are dealt with, or about to be. */
const heard = new Set<string>();

/** An open question counts, too: without it the next start would not ask again. */
const noteUse = () => markUse(2, sessions().length + ended.size + (client?.proposal.length ?? 0) > 0);

function tellChange() {
  noteUse();
  walletConnectHub.emit(WalletConnectEvents.ConnectedDAppsChanged);
}

async function initSignClient(): Promise<Client> {
  const opened = await openClient();
  for (const { id } of await journal.all<EndNote>("disconnect")) ended.add(id);
  for (const key of await findAnswered()) heard.add(key);
  client = opened;
  opened.on("session_proposal", onProposal);
  opened.on("session_request", onRequest);
  opened.on("session_delete", ({ topic }) => forget(topic));
  opened.on("session_expire", ({ topic }) => forget(topic));
  opened.on("proposal_expire", ({ id }) => withdraw(({ key }) => key === `proposal ${id}`));
  opened.on("session_request_expire", ({ id }) =>
    withdraw(({ version, key }) => version === 2 && key.endsWith(` ${id}`)),
  );
  opened.core.relayer.on("relayer_connect", catchUp);
  // The client reports only one open request, and no open proposals.
  for (const params of opened.proposal.getAll())
    onProposal({ id: params.id, params, verifyContext: await whereFrom(opened, params) });
  for (const request of opened.getPendingSessionRequests()) onRequest(request as SessionRequest);
  catchUp();
  return opened;
}

/** The only client. When it cannot start, the next call tries again. */
function waitForInitialization(): Promise<Client> {
  starting ??= initSignClient().catch((error) => {
    starting = undefined;
    throw error;
  });
  return starting;
}

/** What dapps have missed while there was no line. */
function catchUp() {
  if (client) sendUnsent(client, ended);
  for (const topic of ended) tellEnd(topic);
}

function forget(topic: string) {
  sessionConfigs.delete(topic);
  withdraw(({ session }) => session === topic);
  tellChange();
}

async function onProposal({ id, params, verifyContext }: Proposal) {
  const { pairingTopic } = params;
  const pairing = parirings.get(pairingTopic);
  awaited.get(pairingTopic)?.();
  noteUse();
  try {
    const session = await connect(id, params, verifyContext);
    if (pairing) sessionConfigs.set(session, { ...pairing, connectedTime: Date.now() });
    tellChange();
  } catch {
    await client?.reject({ id, reason: getSdkError("USER_REJECTED_METHODS") }).catch(() => {});
    noteUse();
  }
  returnToDapp(pairing);
}

/** Returns the new session's topic. Throws when the user declines, or when the wallet lacks what the dapp requires. */
async function connect(
  id: number,
  params: Proposal["params"],
  { verified }: Proposal["verifyContext"],
): Promise<string> {
  const wallet = readState().wallet.info;
  const namespaces = wallet && readProposal(params, wallet);
  if (!client || !wallet || !namespaces) {
    tellRefusal("walletConnectChainNotSupported");
    throw new Error("Nothing in common");
  }
  const accounts = accountsIn(namespaces);
  const metadata = readMetadata(params.proposer.metadata);
  const who = readAsker(metadata, verified);
  if (!isTrusted(namespaces, verified)) {
    const key = `proposal ${id}`;
    const yes = await askUser({ kind: "connect", version: 2, session: params.pairingTopic, key, ...who, accounts });
    if (!yes || !checkActiveAccount(wallet.address)) throw new Error("Refused");
  }
  const { topic, acknowledged } = await client.approve({ id, namespaces });
  await acknowledged();
  if (!who.pretends) rememberDapp(metadata, wallet.address);
  noteSession(metadata.url);
  return topic;
}

async function onRequest(request: SessionRequest) {
  const { topic, params } = request;
  const key = keyOf(request);
  // The app may have ended between the end of a session and that of its requests.
  if (!client?.session.keys.includes(topic)) return;
  if (heard.has(key) || ended.has(topic) || isAnswered(client, request)) return;
  heard.add(key);
  const { answer, pause } = await answerRequest(client, request);
  noteAnswer("result" in answer);
  // Without a connection it stays in storage, and nobody waits for it.
  await timeoutPromise(sendAnswer(client, request, answer), 5000);
  if (returning.includes(params.request.method)) returnToDapp(sessionConfigs.get(topic), pause);
}

/** Tells the dapp, offline later. Here the session has ended in any case. */
const tellEnd = (topic: string) => enqueue(`end of ${topic}`, () => sayGoodbye(topic));

async function sayGoodbye(topic: string) {
  if (!ended.has(topic)) return;
  try {
    if (client?.session.keys.includes(topic))
      await client.disconnect({ topic, reason: getSdkError("USER_DISCONNECTED") });
    // What was asked and answered names accounts.
    client?.core.history.delete(topic);
    await journal.remove({ kind: "disconnect", id: topic });
    ended.delete(topic);
    noteUse();
  } catch {
    // `catchUp` comes back to it.
  }
}

const sessions = (): Session[] => client?.session.getAll().filter(({ topic }) => !ended.has(topic)) ?? [];

async function endSessions(topics: string[]) {
  if (!topics.length) return;
  for (const topic of topics) ended.add(topic);
  await journal.add(...topics.map((id): EndNote => ({ kind: "disconnect", id })));
  for (const topic of topics) forget(topic);
  return Promise.all(topics.map(tellEnd));
}

/** Connections to dapps outside, in the second version of the protocol. */
export const WalletConnectV2 = {
  init: async () => void (await waitForInitialization()),

  /** Whether the link has led to a session already. */
  isSessionConnected: (uri: string) => sessions().some(({ pairingTopic }) => pairingTopic === parseWcUri(uri).topic),

  /** Pairs with the dapp that has made this link, and waits for its proposal. Throws when the link has expired. */
  async newPairing(uri: string, origin = "", redirectUrl = "") {
    const opened = await waitForInitialization();
    const { topic } = parseWcUri(uri);
    const isAsked = opened.proposal.getAll().some(({ pairingTopic }) => pairingTopic === topic);
    if (isAsked || WalletConnectV2.isSessionConnected(uri)) return;
    // The proposal may come before the client has finished.
    const pairing = { origin, redirectUrl, topic, expiry: 0, connectedTime: Date.now() };
    parirings.set(topic, pairing);
    // A link that was tapped twice is opened twice, and its proposal comes once.
    const earlier = awaited.get(topic);
    const met = new Promise<void>((done) =>
      awaited.set(topic, () => {
        earlier?.();
        done();
      }),
    );
    pairing.expiry = (await opened.pair({ uri })).expiry;
    await met;
  },

  // Agreed names that nothing in the app calls

  sessions,

  sessionConfig: (topic: string) => sessionConfigs.get(topic),

  isValidUri: isValidURIV2,

  disconnectSession: async (topic: string) => void endSessions([topic]),
};

const list = (): SessionListItem[] =>
  sessions().map(({ topic, peer, namespaces }) => ({
    id: topic,
    version: 2,
    metadata: readMetadata(peer.metadata),
    accounts: accountsIn(namespaces),
  }));

export const manager: Manager = {
  init: WalletConnectV2.init,
  list,
  async end(isMeant) {
    endSessions(
      list()
        .filter(isMeant)
        .map(({ id }) => id),
    );
  },
  async forget() {
    const opening = waitForInitialization();
    const telling = opening.then(() => endSessions(sessions().map(({ topic }) => topic)));
    await withTimeout(
      2000,
      attempt(() => telling),
      undefined,
    );
    starting = client = undefined;
    await withTimeout(
      1000,
      attempt(() => opening.then(closeClient)),
      undefined,
    );
    await clientStorage.clear();
    await markUse(2, false);
  },
};
