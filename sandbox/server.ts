import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import { type WebSocket, WebSocketServer } from "ws";

/**
 * What stands in for one outside service: it gets the request, the path behind the service's own name, and the web socket
 * that the request came over, for whoever has more to say than an answer.
 */
export type Service = (request: Request, path: string, socket?: WebSocket) => Response | Promise<Response>;

const crossOrigin = {
  "Access-Control-Allow-Origin": "*",
  "Access-Control-Allow-Headers": "*, Authorization",
  "Access-Control-Allow-Methods": "GET, POST, PUT, DELETE, PATCH",
  "Access-Control-Max-Age": "600",
};

type Answer = (request: Request, socket?: WebSocket) => Promise<Response | undefined>;

/** One server for all services, on this machine only. An answer of "undefined" hangs up without a word. */
export async function listen(port: number, answer: Answer) {
  const server = createServer(async (incoming, outgoing) => {
    try {
      const response = incoming.method === "OPTIONS" ? new Response() : await answer(await read(incoming));
      if (!response) return outgoing.destroy();
      await write(outgoing, response);
    } catch (error) {
      console.error(`${incoming.method} ${incoming.url}`, error);
      await write(outgoing, new Response("The sandbox has a fault", { status: 500 }));
    }
  });
  takeSockets(server, answer);
  await new Promise<void>((done, fail) => server.once("error", fail).listen(port, "127.0.0.1", done));
  const address = server.address();
  if (!address || typeof address === "string") throw new Error("No port");
  return { port: address.port, close: () => server.close() };
}

const requestOf = ({ url, headers }: IncomingMessage, method?: string, body?: BodyInit) =>
  new Request(`http://${headers.host}${url}`, {
    method,
    headers: Object.entries(headers).map(([name, value]): [string, string] => [name, String(value)]),
    body,
  });

async function read(incoming: IncomingMessage) {
  const parts: Buffer[] = [];
  for await (const part of incoming) parts.push(part);
  return requestOf(incoming, incoming.method, parts.length ? Buffer.concat(parts) : undefined);
}

/**
 * What comes over a web socket is answered like a request with that body, or not at all where the answer is empty. A service
 * that is down hangs up.
 */
function takeSockets(server: Server, answer: Answer) {
  const sockets = new WebSocketServer({ noServer: true });
  server.on("upgrade", (incoming, connection, head) =>
    sockets.handleUpgrade(incoming, connection, head, (socket) =>
      socket.on("message", async (message) => {
        const request = requestOf(incoming, "POST", String(message));
        const response = await answer(request, socket).catch((error) =>
          console.error(incoming.url, String(message), error),
        );
        const text = await response?.text();
        if (!response?.ok) socket.terminate();
        else if (text) socket.send(text);
      }),
    ),
  );
}

async function write(outgoing: ServerResponse, response: Response) {
  // A chain's node allows the same, and a browser refuses what is allowed twice.
  const headers = new Headers(response.headers);
  for (const [name, value] of Object.entries(crossOrigin)) headers.set(name, value);
  outgoing.writeHead(response.status, Object.fromEntries(headers));
  outgoing.end(Buffer.from(await response.arrayBuffer()));
}
