import type { WebSocket } from "ws";

interface Kept<Message> {
  author: unknown;
  message: Message;
}

/**
 * Passes messages on by topic, as both WalletConnect servers do. What nobody was there to hear is kept for the next one who
 * asks for that topic. Nobody hears what they have said themselves: an author stays the same when the line breaks.
 */
export class Topics<Message> {
  private readonly listeners = new Map<string, Map<WebSocket, unknown>>();
  private readonly kept = new Map<string, Kept<Message>[]>();

  constructor(private readonly push: (to: WebSocket, message: Message) => void) {}

  publish(topic: string, message: Message, author: unknown) {
    const open = [...(this.listeners.get(topic) ?? [])].filter(([socket]) => socket.readyState === socket.OPEN);
    const others = open.filter(([, listener]) => listener !== author);
    for (const [socket] of others) this.push(socket, message);
    if (!others.length) this.kept.set(topic, [...(this.kept.get(topic) ?? []), { author, message }]);
  }

  subscribe(topic: string, socket: WebSocket, listener: unknown) {
    this.listeners.set(topic, (this.listeners.get(topic) ?? new Map()).set(socket, listener));
    const waiting = this.kept.get(topic) ?? [];
    this.kept.set(
      topic,
      waiting.filter(({ author }) => author === listener),
    );
    // After the answer to the question that brought it here.
    for (const { author, message } of waiting) if (author !== listener) setTimeout(() => this.push(socket, message));
    return topic;
  }

  unsubscribe(topic: string, socket: WebSocket) {
    this.listeners.get(topic)?.delete(socket);
    return true;
  }
}
