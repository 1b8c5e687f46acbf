import { withTimeout } from "~/core/async";
import { enqueue } from "~/core/enqueue";
import { journal, type Note } from "~/store/journal";
import type { Client } from "./client";
import { type Answer, keyOf, type SessionRequest } from "./requests";

/**
 * An answer that does not get through to the relay. It is stored as it is sent, encrypted for its dapp: a signature may be worth
 * money to whoever finds it.
 */
interface AnswerNote extends Note {
  kind: "answer";
  topic: string;
  /** The request's number. */
  request: number;
  /** When the dapp stops waiting, in seconds. */
  expiry: number;
  message: string;
}

const findUnsent = () => journal.all<AnswerNote>("answer");

/** The requests whose answers an earlier run of the app could not send. */
export const findAnswered = async () => (await findUnsent()).map(({ id }) => id);

/** Whether the relay has taken an answer, also in an earlier run of the app: the client's own list outlives it. */
export const isAnswered = ({ core }: Client, { id, topic }: Pick<SessionRequest, "id" | "topic">) =>
  core.history.values.some((known) => known.id === id && known.topic === topic && known.response !== undefined);

/** Both as the protocol has them. */
const SECONDS_TO_ANSWER = 300;
const ANSWER_TAG = 1109;

const now = () => Date.now() / 1000;

/** Sends a dapp its answer. One that does not get through waits for `sendUnsent`, also over a restart. */
export async function sendAnswer(client: Client | undefined, request: SessionRequest, answer: Answer) {
  const { id, topic, params } = request;
  // A session that has ended meanwhile takes no answer.
  if (!client?.session.keys.includes(topic)) return;
  const note: AnswerNote = {
    kind: "answer",
    id: keyOf(request),
    topic,
    request: id,
    expiry: params.request.expiryTimestamp ?? now() + SECONDS_TO_ANSWER,
    message: await client.core.crypto.encode(topic, { id, jsonrpc: "2.0", ...answer }),
  };
  const sending = send(client, note);
  // Most are never stored: a dapp that asks without end would hold up the notes of payments.
  if (await withTimeout(1000, sending, false)) return;
  await journal.keep(note);
  if (await sending) await journal.remove(note);
}

/** For the moment when there is a connection again. Nothing more goes to the sessions that the user has `ended`. */
export async function sendUnsent(client: Client, ended: ReadonlySet<string>) {
  for (const note of await findUnsent()) {
    const isTooLate = ended.has(note.topic) || now() > note.expiry;
    const sending = isTooLate ? Promise.resolve(true) : send(client, note);
    sending.then((isOver) => isOver && journal.remove(note));
  }
}

/**
 * False: the relay has not taken it. The client's own `respond` would not tell that of a refusal, and forget the request.
 */
const send = (client: Client, { id, topic, request, message }: AnswerNote) =>
  enqueue(`answer ${id}`, async () => {
    const { core, session, pendingRequest } = client;
    if (!session.keys.includes(topic) || isAnswered(client, { id: request, topic })) return true;
    try {
      const internal = { throwOnFailedPublish: true };
      await core.relayer.publish(topic, message, { ttl: SECONDS_TO_ANSWER, tag: ANSWER_TAG, internal });
    } catch {
      return false;
    }
    // Otherwise the next start would ask the user again.
    await core.history.resolve({ id: request, jsonrpc: "2.0", result: true });
    core.expirer.del(request);
    await pendingRequest.delete(request, { code: 0, message: "Answered" });
    return true;
  });
