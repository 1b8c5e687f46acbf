import { createHash, generateKeyPairSync, sign } from "node:crypto";
import type { WebSocket } from "ws";
import type { Service } from "../server";
import { Topics } from "../topics";

interface Message {
  topic: string;
  message: string;
  publishedAt: number;
  tag: number;
  attestation?: string;
}

// The relay vouches for the page that a message comes from. Wallets check that with the public key.
const keys = generateKeyPairSync("ec", { namedCurve: "P-256" });
const inAnHour = () => Date.now() / 1000 + 3600;
const part = (value: object) => Buffer.from(JSON.stringify(value)).toString("base64url");

function attest(origin: string, message: string) {
  const id = createHash("sha256").update(message).digest("hex");
  const claims = { exp: inAnHour(), id, origin, isScam: null, isVerified: true };
  const text = `${part({ alg: "ES256", typ: "JWT" })}.${part(claims)}`;
  const signature = sign("sha256", Buffer.from(text), { key: keys.privateKey, dsaEncoding: "ieee-p1363" });
  return `${text}.${signature.toString("base64url")}`;
}

export const verify: Service = (_request, path) =>
  path === "v3/public-key"
    ? Response.json({ publicKey: keys.publicKey.export({ format: "jwk" }), expiresAt: inAnHour() })
    : new Response("Not found", { status: 404 });

let pushes = 0;
const topics = new Topics<Message>((socket, data) => {
  const id = Date.now() * 1000 + (pushes++ % 1000);
  const params = { id: data.topic, data };
  socket.send(JSON.stringify({ id, jsonrpc: "2.0", method: "irn_subscription", params }));
});

interface Side {
  hear(topic?: string): string;
  leave(topic?: string): boolean;
  say(topic?: string, message?: string, tag?: number): void;
}

const methods: Record<string, (side: Side, params: Record<string, string>) => unknown> = {
  irn_subscribe: (side, { topic }) => side.hear(topic),
  irn_batchSubscribe: (side, params) => [...(params.topics ?? [])].map(side.hear),
  irn_unsubscribe: (side, { topic }) => side.leave(topic),
  irn_publish: (side, { topic, message, tag }) => side.say(topic, message, Number(tag)),
  irn_batchFetchMessages: () => ({ messages: [], hasMore: false }),
  wc_proposeSession: (side, { pairingTopic, sessionProposal }) => {
    side.hear(pairingTopic);
    side.say(pairingTopic, sessionProposal, 1100);
  },
  wc_approveSession: (side, params) => {
    side.hear(params.sessionTopic);
    side.say(params.pairingTopic, params.sessionProposalResponse, 1101);
    side.say(params.sessionTopic, params.sessionSettlementRequest, 1102);
  },
};

/** Each client signs its line with a key of its own. */
function clientOf(query: URLSearchParams) {
  const [, claims = ""] = query.get("auth")?.split(".") ?? [];
  return JSON.parse(Buffer.from(claims, "base64url").toString() || "{}").iss;
}

const alive = new WeakSet<WebSocket>();

/** Clients in Node take a line for dead on which nothing comes for half a minute. */
function keepAlive(socket: WebSocket) {
  if (alive.has(socket)) return;
  alive.add(socket);
  const timer = setInterval(() => socket.ping(), 15_000);
  socket.once("close", () => clearInterval(timer));
}

/**
 * The server between a wallet and the dapps outside that speak WalletConnect 2. It knows topics and sealed texts only. A dapp
 * without a browser names its origin in the address: `?origin=https://dapp.example`.
 */
export const relay: Service = async (request, _path, socket) => {
  if (!socket) return new Response("Speak to me over a web socket", { status: 426 });
  const { id, method, params } = await request.json();
  if (!method) return new Response(); // the receipt for a message
  const answer = methods[method];
  if (!answer) return Response.json({ id, jsonrpc: "2.0", error: { code: -32601, message: "No such method" } });
  keepAlive(socket);
  const query = new URL(request.url).searchParams;
  const origin = query.get("origin") ?? request.headers.get("origin");
  const client = clientOf(query);
  const side: Side = {
    hear: (topic = "") => topics.subscribe(topic, socket, client),
    leave: (topic = "") => topics.unsubscribe(topic, socket),
    say(topic = "", message = "", tag = 0) {
      const attestation = origin ? attest(origin, message) : undefined;
      topics.publish(topic, { topic, message, publishedAt: Date.now(), tag, attestation }, client);
    },
  };
  return Response.json({ id, jsonrpc: "2.0", result: answer(side, params) ?? true });
};
