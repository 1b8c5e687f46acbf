import type { WebSocket } from "ws";

/**
 * Passes messages on by topic, as both WalletConnect servers do. What nobody was there to hear is kept for the next one who
 * asks for that topic.
 */
export class Topics<Message> {
  private readonly listeners = new Map<string, Set<WebSocket>>();
  private readonly kept = new Map<string, { from: WebSocket; message: Message }[]>();

  constructor(private readonly push: (to: WebSocket, message: Message) => void) {}

  publish(from: WebSocket, topic: string, message: Message) {
    const others = [...(this.listeners.get(topic) ?? [])].filter((socket) => socket !== from);
    if (others.length) for (const other of others) this.push(other, message);
    else this.kept.set(topic, [...(this.kept.get(topic) ?? []), { from, message }]);
  }

  subscribe(socket: WebSocket, topic: string) {
    const known = this.listeners.get(topic) ?? new Set();
    this.listeners.set(topic, known.add(socket));
    socket.once("close", () => known.delete(socket));
    const waiting = this.kept.get(topic) ?? [];
    const isOwn = ({ from }: { from: WebSocket }) => from === socket;
    this.kept.set(topic, waiting.filter(isOwn));
    // After the answer to the question that brought it here.
    for (const { message } of waiting.filter((entry) => !isOwn(entry))) setTimeout(() => this.push(socket, message));
    return topic;
  }

  unsubscribe(socket: WebSocket, topic: string) {
    this.listeners.get(topic)?.delete(socket);
    return true;
  }
}
