import { cbc } from "@noble/ciphers/aes.js";
import { hmac } from "@noble/hashes/hmac.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { bytesToHex, bytesToUtf8, concatBytes, hexToBytes, randomBytes, utf8ToBytes } from "@noble/hashes/utils.js";
import { EventEmitter } from "eventemitter3";
import { sleeper } from "~/core/async";
import { create_UUID } from "~/core/ids";
import { parseWcUri } from "~/core/walletConnect";
import type { DappCall, RpcError } from "../dapps/errors";
import type { DappMetadata } from "./dappMetadata";

// The wallet's side of WalletConnect 1: sealed texts over a bridge, which passes them on by topic and cannot read them.

/** A connection as it is stored. It contains the key of the session. */
export interface ConnectorSession {
  connected: boolean;
  accounts: string[];
  /** In the dapp's numbering. */
  chainId: number;
  bridge: string;
  key: string;
  clientId: string;
  clientMeta: DappMetadata;
  peerId: string;
  peerMeta: DappMetadata | null;
  handshakeId: number;
  handshakeTopic: string;
}

/** A sealed message to the bridge. */
export interface Message {
  text: string;
  at: number;
}

export interface ConnectorCall extends DappCall {
  id: number;
}

export interface WCPeerInfo {
  peerId: string;
  peerMeta: DappMetadata;
  chainId?: number | null;
}

interface Events {
  /** The dapp introduces itself and wants to be connected. */
  session_request: [WCPeerInfo];
  call_request: [ConnectorCall];
  /** The dapp has ended it. */
  disconnect: [];
  /** Messages wait for a connection to the bridge. */
  stuck: [];
  /** They have all arrived. */
  drained: [];
}

// The code covers the text and the vector, in this order.
const codeOf = (key: Uint8Array, data: Uint8Array, iv: Uint8Array) => hmac(sha256, key, concatBytes(data, iv));

function seal(message: unknown, key: Uint8Array) {
  const iv = randomBytes(16);
  const data = cbc(key, iv).encrypt(utf8ToBytes(JSON.stringify(message)));
  return JSON.stringify({ data: bytesToHex(data), hmac: bytesToHex(codeOf(key, data, iv)), iv: bytesToHex(iv) });
}

function unseal(text: string, key: Uint8Array) {
  const sealed = JSON.parse(text);
  const [data, iv] = [hexToBytes(sealed.data), hexToBytes(sealed.iv)];
  // Both codes are hashed once more, so that the time of the comparison tells nothing.
  const known = bytesToHex(sha256(codeOf(key, data, iv)));
  if (known !== bytesToHex(sha256(hexToBytes(sealed.hmac)))) throw new Error("Not from the dapp");
  return JSON.parse(bytesToUtf8(cbc(key, iv).decrypt(data)));
}

/** For so long a dead connection may go unnoticed: messages of this time are sent again. Receiving one twice does no harm. */
const DOUBT = 60_000;
/** When the connection is still open after so long, the messages have arrived. */
const PROOF = 1000;

const newId = () => Date.now() * 1000 + Math.floor(Math.random() * 1000);

export class Connector extends EventEmitter<Events> {
  private readonly key: Uint8Array;
  private socket?: WebSocket;
  /** A connection can be dead for a while before that is noticed. The messages of that time are sent again. */
  private said: Message[] = [];
  private isClosed = false;
  private pause = 500;

  /** `waiting`: what could not be sent yet, by an earlier run of the app either. */
  constructor(
    readonly session: ConnectorSession,
    readonly waiting: Message[] = [],
  ) {
    super();
    this.key = hexToBytes(session.key);
    this.open();
  }

  /** Undefined for a link whose bridge has no encrypted connection. */
  static fromLink(uri: string, clientMeta: DappMetadata): Connector | undefined {
    const { topic: handshakeTopic, bridge = "", key = "" } = parseWcUri(uri);
    if (!/^(https|wss):|^(http|ws):\/\/127\.0\.0\.1\b/.test(bridge) || !/^[\da-f]{64}$/i.test(key)) return undefined;
    const peer = { peerId: "", peerMeta: null, handshakeId: 0, handshakeTopic };
    const clientId = create_UUID();
    return new Connector({ connected: false, accounts: [], chainId: 0, bridge, key, clientId, clientMeta, ...peer });
  }

  private open() {
    const socket = new WebSocket(this.session.bridge.replace(/^http/, "ws"));
    this.socket = socket;
    socket.onopen = () => {
      this.pause = 500;
      const { connected, clientId, handshakeTopic } = this.session;
      for (const topic of connected ? [clientId] : [handshakeTopic, clientId]) this.put(topic, "sub", "");
      const waiting = this.waiting.splice(0);
      for (const { text } of waiting) this.say(socket, text);
      if (waiting.length) setTimeout(() => socket.readyState === 1 && this.emit("drained"), PROOF);
    };
    socket.onmessage = ({ data }) => this.hear(String(data));
    // What matters is the "close" that follows. Without a listener some platforms throw it.
    socket.onerror = () => {};
    socket.onclose = () => {
      this.waiting.unshift(...this.said.splice(0).filter(({ at }) => Date.now() - at < DOUBT));
      if (this.waiting.length) this.emit("stuck");
      if (!this.isClosed) setTimeout(() => this.isClosed || this.open(), this.pause);
      this.pause = Math.min(this.pause * 2, 30_000);
    };
  }

  /** What may not have arrived. If the app ends now, its next run has to send it. */
  get unproven(): Message[] {
    return [...this.said.filter(({ at }) => Date.now() - at < PROOF), ...this.waiting];
  }

  private say(socket: WebSocket, text: string) {
    this.said = [...this.said.filter(({ at }) => Date.now() - at < DOUBT), { text, at: Date.now() }];
    socket.send(text);
  }

  private put(topic: string, type: "pub" | "sub", payload: string) {
    const text = JSON.stringify({ topic, type, payload, silent: true });
    const isOpen = this.socket?.readyState === 1;
    if (type === "sub") isOpen && this.socket?.send(text);
    else if (isOpen) this.say(this.socket as WebSocket, text);
    else {
      this.waiting.push({ text, at: Date.now() });
      this.emit("stuck");
    }
  }

  private hear(text: string) {
    let message: ConnectorCall;
    try {
      message = unseal(JSON.parse(text).payload, this.key);
    } catch {
      return; // Anyone can write to a bridge.
    }
    const { id, method, params } = message;
    const [first] = Array.isArray(params) ? params : [];
    if (method === "wc_sessionRequest") {
      if (this.session.peerId || !first?.peerId) return;
      Object.assign(this.session, { handshakeId: id, peerId: first.peerId, peerMeta: first.peerMeta });
      this.emit("session_request", first);
    } else if (method === "wc_sessionUpdate") {
      // Accounts and chains are decided by the wallet: only the end of the session matters here.
      if (first?.approved === false) this.emit("disconnect");
    } else if (typeof method === "string" && this.session.connected) this.emit("call_request", message);
  }

  private tell(message: object) {
    this.put(this.session.peerId, "pub", seal({ jsonrpc: "2.0", ...message }, this.key));
  }

  approveSession(chainId: number, accounts: string[]) {
    const { handshakeId: id, clientId: peerId, clientMeta: peerMeta } = this.session;
    Object.assign(this.session, { connected: true, chainId, accounts });
    this.tell({ id, result: { approved: true, chainId, networkId: chainId, accounts, rpcUrl: "", peerId, peerMeta } });
  }

  rejectSession() {
    this.tell({ id: this.session.handshakeId, error: { code: -32000, message: "Session Rejected" } });
  }

  /** Tells the dapp which account and chain there are now. */
  updateSession(chainId = this.session.chainId) {
    this.session.chainId = chainId;
    const { accounts } = this.session;
    const params = [{ approved: true, chainId, networkId: chainId, accounts, rpcUrl: "" }];
    this.tell({ id: newId(), method: "wc_sessionUpdate", params });
  }

  /** Answers that still wait do not leave any more. */
  killSession() {
    this.waiting.length = 0;
    const params = [{ approved: false, chainId: null, networkId: null, accounts: null }];
    this.tell({ id: newId(), method: "wc_sessionUpdate", params });
  }

  approveRequest(id: number, result: unknown) {
    this.tell({ id, result });
  }

  rejectRequest(id: number, { message }: RpcError) {
    this.tell({ id, error: { code: -32000, message } });
  }

  /** Ignores new messages, and closes when all open ones are sent. */
  async close() {
    this.removeAllListeners();
    this.session.connected = false;
    do {
      if (this.waiting.length) await new Promise<void>((done) => this.once("drained", done));
      await sleeper(PROOF);
    } while (this.unproven.length);
    this.isClosed = true;
    this.socket?.close();
  }
}
