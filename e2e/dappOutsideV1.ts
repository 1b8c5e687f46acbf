import { createCipheriv, createDecipheriv, createHmac, randomBytes, randomUUID } from "node:crypto";
import WebSocket from "ws";

const { SANDBOX_URL: sandbox = "" } = process.env;

type Message = { id?: number; method?: string; params?: unknown[]; result?: unknown; error?: { message: string } };

/** A dapp outside the wallet that still speaks WalletConnect 1. It meets the weather of the journey that it names. */
export async function openOldDapp(chainId?: number, journey = "") {
  const bridge = `${sandbox}/bridge`;
  const key = randomBytes(32);
  const [own, topic] = [randomUUID(), randomUUID()];
  const open = new Map<number, (answer: Message) => void>();
  const heard: Message[] = [];
  let wallet = "";

  const codeOf = (data: Buffer, iv: Buffer) =>
    createHmac("sha256", key)
      .update(Buffer.concat([data, iv]))
      .digest("hex");
  const seal = (message: Message) => {
    const iv = randomBytes(16);
    const cipher = createCipheriv("aes-256-cbc", key, iv);
    const data = Buffer.concat([cipher.update(JSON.stringify({ jsonrpc: "2.0", ...message })), cipher.final()]);
    return JSON.stringify({ data: data.toString("hex"), hmac: codeOf(data, iv), iv: iv.toString("hex") });
  };
  const unseal = (text: string): Message => {
    const sealed = JSON.parse(text);
    const [data, iv] = [Buffer.from(sealed.data, "hex"), Buffer.from(sealed.iv, "hex")];
    if (codeOf(data, iv) !== sealed.hmac) throw new Error("Somebody else has written this");
    const cipher = createDecipheriv("aes-256-cbc", key, iv);
    return JSON.parse(Buffer.concat([cipher.update(data), cipher.final()]).toString());
  };

  let socket: WebSocket;
  const put = (to: string, type: "pub" | "sub", payload = "") =>
    socket.send(JSON.stringify({ topic: to, type, payload, silent: true }));
  const hear = (text: string) => {
    const message = unseal(JSON.parse(text).payload);
    if (message.method) heard.push(message);
    else open.get(message.id ?? 0)?.(message);
  };
  /** A line that breaks is followed by the next one, as long as the dapp is open. */
  const connect = () => {
    socket = new WebSocket(bridge.replace("http", "ws"), { headers: { "User-Agent": `Journey/${journey}` } });
    socket.on("message", (text) => hear(String(text)));
    // Where nobody listens, "close" follows.
    socket.on("error", () => {});
    socket.on("close", () => setTimeout(connect, 200).unref());
    return new Promise<void>((done) =>
      socket.once("open", () => {
        put(own, "sub");
        done();
      }),
    );
  };
  await connect();
  const ask = (to: string, method: string, params: unknown[]) => {
    const id = Date.now() * 1000 + open.size;
    put(to, "pub", seal({ id, method, params }));
    return new Promise<Message>((done) => open.set(id, done));
  };

  const peerMeta = { name: "Old tea house", url: "https://old.example", description: "", icons: [] };
  const session = ask(topic, "wc_sessionRequest", [{ peerId: own, peerMeta, chainId }]).then(({ result }) => {
    const given = result as { peerId: string; accounts: string[]; chainId: number };
    wallet = given.peerId;
    return given;
  });
  return {
    uri: `wc:${topic}@1?bridge=${encodeURIComponent(bridge)}&key=${key.toString("hex")}`,
    session,
    /** Asks the wallet. An answer of "no" comes as its text. */
    async asks(method: string, params: unknown[]): Promise<unknown> {
      await session;
      const { result, error } = await ask(wallet, method, params);
      return error ? error.message : result;
    },
    /** What the wallet has said on its own. */
    heard,
    losesLine: () => socket.terminate(),
    ends: () => put(wallet, "pub", seal({ id: 1, method: "wc_sessionUpdate", params: [{ approved: false }] })),
  };
}
