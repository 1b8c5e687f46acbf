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

type Method = (
  socket: WebSocket,
  params: Record<string, string>,
  publish: (topic?: string, message?: string, tag?: number) => void,
) => unknown;

const methods: Record<string, Method> = {
  irn_subscribe: (socket, { topic = "" }) => topics.subscribe(socket, topic),
  irn_batchSubscribe: (socket, params) => [...(params.topics ?? [])].map((topic) => topics.subscribe(socket, topic)),
  irn_unsubscribe: (socket, { topic = "" }) => topics.unsubscribe(socket, topic),
  irn_publish: (_socket, { topic, message, tag }, publish) => publish(topic, message, Number(tag)),
  irn_batchFetchMessages: () => ({ messages: [], hasMore: false }),
  wc_proposeSession: (socket, { pairingTopic = "", sessionProposal }, publish) => {
    topics.subscribe(socket, pairingTopic);
    publish(pairingTopic, sessionProposal, 1100);
  },
  wc_approveSession: (socket, params, publish) => {
    topics.subscribe(socket, params.sessionTopic ?? "");
    publish(params.pairingTopic, params.sessionProposalResponse, 1101);
    publish(params.sessionTopic, params.sessionSettlementRequest, 1102);
  },
};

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
  const origin = new URL(request.url).searchParams.get("origin") ?? request.headers.get("origin");
  const result = answer(socket, params, (topic = "", message = "", tag = 0) => {
    const attestation = origin ? attest(origin, message) : undefined;
    topics.publish(socket, topic, { topic, message, publishedAt: Date.now(), tag, attestation });
  });
  return Response.json({ id, jsonrpc: "2.0", result: result ?? true });
};
