import { chainConfigs } from "~/chains/catalogue/labels";
import { fromNetworkId, toNetworkId } from "~/chains/catalogue/networkIds";
import { withTimeout } from "~/core/async";
import { isValidURIV1, parseWcUri } from "~/core/walletConnect";
import { getDappLogo } from "~/core/web";
import { attempt } from "~/platform/attempt";
import { globalToastEventHub, walletConnectHub } from "~/services/hubs";
import { readState } from "~/store/access";
import { journal } from "~/store/journal";
import { JsonRpcErrors, type RequestResult } from "../dapps/errors";
import type { Asker } from "../dapps/readRequest";
import { checkActiveAccount } from "./accounts";
import { answerCall, isAboutChains, readWantedChain } from "./answerCall";
import { Connector, type ConnectorCall, type WCPeerInfo } from "./connector";
import { DAPP_TIMEOUT_MS, WalletConnectEvents, WC_CLIENT_METADATA } from "./constants";
import { readMetadata, siteOf } from "./dappMetadata";
import { askUser, isAsking, withdraw } from "./questions";
import { readStoredSessions, type StoredWalletConnectSession, storeSessions } from "./sessionsOfV1";
import { noteAnswer, noteSession } from "./statistics";
import { SUPPORTED_CHAIN_IDS } from "./supportedChains";
import { rememberDapp } from "./trust";
import { type Manager, markUse, type SessionListItem } from "./versionsInUse";
import { METHODS_TO_REDIRECT, pauseAfter, returnToDapp, tellRefusal, type WayBack } from "./wayBack";

interface Connection extends WayBack {
  walletConnector: Connector;
  connectedTime: number;
  /** Numbers of the requests that are dealt with, or about to be. */
  heard: Set<number>;
  disconnect(): Promise<void>;
}

const connections = new Set<Connection>();

const isConnected = ({ walletConnector }: Connection) => walletConnector.session.connected;
const idOf = ({ walletConnector }: Connection) => walletConnector.session.clientId;
const keyOf = (connection: Connection, request: number | string) => `${idOf(connection)} ${request}`;

const metaOf = ({ walletConnector }: Connection) => readMetadata(walletConnector.session.peerMeta);

/** In this version a dapp's identity is not verified: all that is known is what it claims. */
function askerOf(connection: Connection): Asker {
  const metadata = metaOf(connection);
  return { host: siteOf(metadata), name: metadata.name, icon: getDappLogo(metadata.icons), isProven: false };
}

const storedOf = ({
  walletConnector,
  origin,
  isEnded,
}: Connection & { isEnded?: boolean }): StoredWalletConnectSession => ({
  ...walletConnector.session,
  origin,
  isEnded,
  waiting: walletConnector.unproven,
});

/** Ended here, but their dapps have not been told yet. */
const leaving = new Set<Connection>();

async function persistSessions() {
  const read = () => [
    ...WalletConnect.connectors().map(storedOf),
    ...[...leaving].map((connection) => storedOf({ ...connection, isEnded: true })),
  ];
  await Promise.all([storeSessions(read), markUse(1, read().length > 0)]);
}

function tellChange() {
  walletConnectHub.emit(WalletConnectEvents.ConnectedDAppsChanged);
  return persistSessions();
}

function add(walletConnector: Connector, way: WayBack): Connection {
  const connection: Connection = {
    walletConnector,
    ...way,
    connectedTime: Date.now(),
    heard: new Set(),
    disconnect: () => end(connection),
  };
  connections.add(connection);
  walletConnector.on("session_request", (peer) => connect(connection, peer));
  walletConnector.on("call_request", (call) => answer(connection, call));
  walletConnector.on("disconnect", () => end(connection, true));
  walletConnector.on("stuck", persistSessions);
  walletConnector.on("drained", persistSessions);
  return connection;
}

/** Ends a connection. Its dapp is told as soon as there is a connection to the bridge. */
async function end(connection: Connection, isDappGone = false) {
  if (!connections.delete(connection)) return;
  const { walletConnector } = connection;
  const wasConnected = isConnected(connection);
  withdraw(({ session }) => session === idOf(connection));
  if (wasConnected && !isDappGone) walletConnector.killSession();
  leaving.add(connection);
  const closing = walletConnector.close();
  await tellChange();
  closing.then(() => {
    leaving.delete(connection);
    persistSessions();
  });
}

async function connect(connection: Connection, peer: WCPeerInfo) {
  const { walletConnector } = connection;
  const wallet = readState().wallet.info;
  const proposed = peer.chainId ? (fromNetworkId(peer.chainId) ?? Number.NaN) : undefined;
  if (proposed !== undefined && !SUPPORTED_CHAIN_IDS.has(proposed)) {
    tellRefusal("walletConnectChainNotSupported");
  } else if (wallet) {
    const session = idOf(connection);
    const yes = await askUser({
      kind: "connect",
      version: 1,
      session,
      key: keyOf(connection, "connect"),
      asker: askerOf(connection),
      accounts: proposed === undefined ? [] : [{ chainId: proposed, address: wallet.address }],
      choice: wallet.address,
    });
    const chainId = yes?.chainId;
    if (chainId !== undefined && SUPPORTED_CHAIN_IDS.has(chainId) && checkActiveAccount(wallet.address)) {
      walletConnector.approveSession(toNetworkId(chainId), [wallet.address]);
      rememberDapp(metaOf(connection), wallet.address);
      noteSession(metaOf(connection).url);
      await tellChange();
      return returnToDapp(connection);
    }
  }
  walletConnector.rejectSession();
  end(connection);
  returnToDapp(connection);
}

async function answer(connection: Connection, call: ConnectorCall) {
  const { walletConnector, heard } = connection;
  if (heard.has(call.id)) return;
  heard.add(call.id);
  const isOnChains = isAboutChains(call);
  const answer = isOnChains ? await switchChain(connection, call) : await act(connection, call);
  const { result = null, error = JsonRpcErrors.InternalError } = answer;
  const isDone = result !== null || (isOnChains && !answer.error);
  if (isDone) walletConnector.approveRequest(call.id, result);
  else walletConnector.rejectRequest(call.id, error);
  // It stays stored until something else is: a line can be dead for a while before that is noticed.
  if (result !== null) persistSessions();
  noteAnswer(isDone);
  if (METHODS_TO_REDIRECT.includes(call.method)) returnToDapp(connection, pauseAfter(call.method, answer));
}

/** What is on screen, or waits for it, stays on its own chain. */
async function switchChain({ walletConnector }: Connection, call: ConnectorCall): Promise<RequestResult> {
  const chainId = readWantedChain(call);
  if (chainId === undefined) {
    tellRefusal("walletConnectChainNotSupported");
    return { error: JsonRpcErrors.InternalError };
  }
  if (call.method === "wallet_switchEthereumChain") {
    walletConnector.updateSession(toNetworkId(chainId));
    await persistSessions();
    const chainName = chainConfigs[chainId]?.title ?? "";
    // Over an open request it would look as if that had moved, too.
    if (!isAsking()) globalToastEventHub.emit("message", "success", "walletConnectSwitchingChain", { chainName });
  }
  return { result: null };
}

function act(connection: Connection, { id, method, params }: ConnectorCall) {
  const { accounts, chainId } = connection.walletConnector.session;
  return answerCall({
    version: 1,
    session: idOf(connection),
    key: keyOf(connection, id),
    asker: askerOf(connection),
    call: { method, params },
    chainId: fromNetworkId(chainId) ?? Number.NaN,
    accounts,
  });
}

/**
 * The bridge does not repeat requests: a payment from right before the app ended is reported now. Reporting it twice
 * does no harm.
 */
async function tellPaid(connection: Connection) {
  const own = keyOf(connection, "");
  for (const note of await journal.all<{ kind: "dapp"; id: string; hash: string }>("dapp"))
    if (note.id.startsWith(own))
      connection.walletConnector.approveRequest(Number(note.id.slice(own.length)), note.hash);
}

/** Later than this nobody expects any more that a dapp gets what was signed for it. */
const SENDABLE_MS = 60 * 60_000;

function resume({ origin, isEnded, waiting = [], ...session }: StoredWalletConnectSession) {
  const fresh = waiting.filter(({ at }) => Date.now() - at < SENDABLE_MS);
  return { connection: add(new Connector(session, fresh), { origin, redirectUrl: "" }), isEnded };
}

async function restore() {
  // All at first: whatever changes one of them stores the whole list.
  for (const { connection, isEnded } of (await readStoredSessions()).map(resume)) {
    if (isEnded) {
      connection.walletConnector.session.connected = true;
      end(connection);
      continue;
    }
    await tellPaid(connection);
    connection.walletConnector.updateSession();
  }
}

let starting: Promise<void> | undefined;

function init(): Promise<void> {
  starting ??= restore().catch((error) => {
    starting = undefined;
    throw error;
  });
  return starting;
}

const matches = (uri: string) => {
  const { topic, key } = parseWcUri(uri);
  return ({ walletConnector: { session } }: Connection) => session.handshakeTopic === topic && session.key === key;
};

/** Connections to dapps outside, in the first version of the protocol. */
export const WalletConnect = {
  init,

  connectors: () => [...connections].filter(isConnected),

  isSessionConnected: (uri: string) => [...connections].some(matches(uri)),

  /** Connects to the dapp that has made this link, and waits until it introduces itself. */
  async newSession(uri: string, origin = "", redirectUrl = "") {
    await init();
    if (WalletConnect.isSessionConnected(uri)) return;
    const walletConnector = Connector.fromLink(uri, WC_CLIENT_METADATA.clientMeta);
    if (!walletConnector) throw new Error("Not a link to speak over");
    const met = new Promise<boolean>((done) => walletConnector.once("session_request", () => done(true)));
    const connection = add(walletConnector, { origin, redirectUrl });
    if (await withTimeout(DAPP_TIMEOUT_MS, met, false)) return;
    // Otherwise it would listen as long as the app lives, and the same link would count as connected.
    await connection.disconnect();
    throw new Error("No dapp");
  },

  // Agreed names that nothing in the app calls

  isValidUri: isValidURIV1,
};

const toItem = (connection: Connection): SessionListItem => {
  const { accounts, chainId } = connection.walletConnector.session;
  return {
    id: idOf(connection),
    version: 1,
    metadata: metaOf(connection),
    accounts: accounts.map((address) => ({ chainId: fromNetworkId(chainId) ?? chainId, address })),
  };
};

const endAll = (isMeant: (connection: Connection) => boolean) =>
  Promise.all([...connections].filter(isMeant).map((connection) => connection.disconnect()));

export const manager: Manager = {
  init,
  list: () => WalletConnect.connectors().map(toItem),
  end: async (isMeant) => void (await endAll((connection) => isMeant(toItem(connection)))),
  async forget() {
    await withTimeout(
      2000,
      attempt(() => init().then(() => endAll(() => true))),
      undefined,
    );
    leaving.clear();
    await persistSessions();
  },
};
