import type { Client } from "./client";
import { type Answer, keyOf, type SessionRequest } from "./requests";

type Sender = (client: Client | undefined) => Promise<void>;

/** Answers that could not be sent to their dapps for want of a connection, by their requests. */
const unsent = new Map<string, Sender>();

/** Sends a dapp its answer. One that does not get through waits for `sendUnsent`. */
export async function sendAnswer(client: Client | undefined, request: SessionRequest, answer: Answer) {
  const { id, topic } = request;
  const send: Sender = async (line) => {
    try {
      // A session that has ended meanwhile takes no answer.
      if (line?.session.keys.includes(topic))
        await line.respond({ topic, response: { id, jsonrpc: "2.0", ...answer } });
      unsent.delete(keyOf(request));
    } catch {
      // It stays.
    }
  };
  unsent.set(keyOf(request), send);
  await send(client);
}

/** For the moment when there is a connection again. */
export function sendUnsent(client: Client | undefined) {
  for (const send of unsent.values()) send(client);
}
