import type { RpcMethod } from "./methods";

/** An error that the node itself returned. Any other error means that there was no answer. */
export class NodeError extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}

interface Asked {
  done(answer: unknown): void;
  fail(error: Error): void;
}

/** How long a node may take to answer, in milliseconds: its metadata is half a megabyte long. */
const TIMEOUT_MS = 8000;
const TIMEOUTS_MS: Partial<Record<RpcMethod, number>> = { state_getMetadata: 60_000 };
/** A connection that is unused for so long is closed. */
const IDLE = 60_000;

/** One web socket. When it closes, all open requests fail. */
class Line {
  isOpen = true;
  isProven = false;
  private readonly asked = new Map<number, Asked>();
  private readonly socket: WebSocket;
  private readonly opened: Promise<unknown>;
  private last = 0;
  private idle?: ReturnType<typeof setTimeout>;

  constructor(address: string) {
    this.socket = new WebSocket(address);
    this.opened = this.wait(0, TIMEOUT_MS);
    this.socket.onopen = () => this.settle(0, ({ done }) => done(undefined));
    this.socket.onerror = () => this.end("The node cannot be reached");
    this.socket.onclose = () => this.end("The node has hung up");
    this.socket.onmessage = ({ data }) => this.hear(String(data));
  }

  async ask(method: RpcMethod, params: unknown[]) {
    clearTimeout(this.idle);
    await this.opened;
    const id = ++this.last;
    const answer = this.wait(id, TIMEOUTS_MS[method] ?? TIMEOUT_MS);
    this.socket.send(JSON.stringify({ jsonrpc: "2.0", id, method, params }));
    return answer;
  }

  private wait(id: number, timeout: number) {
    return new Promise((done, fail) => {
      // A silent connection is dead even if it was not closed: phones lose theirs while the app is in the background.
      const timer = setTimeout(() => this.end("The node does not answer"), timeout);
      const settled =
        <Value>(tell: (value: Value) => void) =>
        (value: Value) => {
          clearTimeout(timer);
          tell(value);
        };
      this.asked.set(id, { done: settled(done), fail: settled(fail) });
    });
  }

  private hear(text: string) {
    try {
      const { id, result, error } = JSON.parse(text);
      this.isProven = true;
      const refusal = error && new NodeError(error.code, [error.message, error.data].filter(Boolean).join(": "));
      this.settle(id, ({ done, fail }) => (refusal ? fail(refusal) : done(result)));
    } catch {
      this.end("This is no node");
    }
  }

  private settle(id: number, tell: (asked: Asked) => void) {
    const asked = this.asked.get(id);
    this.asked.delete(id);
    if (asked) tell(asked);
    clearTimeout(this.idle);
    if (!this.asked.size) this.idle = setTimeout(() => this.end("Nobody has asked for long"), IDLE);
  }

  private end(reason: string) {
    if (!this.isOpen) return;
    this.isOpen = false;
    clearTimeout(this.idle);
    for (const { fail } of this.asked.values()) fail(new Error(reason));
    this.asked.clear();
    this.socket.close();
  }
}

/** JSON-RPC with a Substrate node. Connects with the first request, and again after the connection was lost. */
export class SubstrateNode {
  private line?: Line;

  constructor(private readonly address: () => string) {}

  /** Throws a `NodeError`, or any other error when there is no answer. */
  async ask<Answer = string>(method: RpcMethod, ...params: unknown[]): Promise<Answer> {
    const { isProven } = this.openLine();
    try {
      return await this.askOnce(method, ...params);
    } catch (error) {
      // The idle connection was lost, so the node may be fine: try once more.
      if (error instanceof NodeError || !isProven) throw error;
      return this.askOnce(method, ...params);
    }
  }

  /** The same without a second try, for requests that must not be repeated. */
  askOnce = <Answer = string>(method: RpcMethod, ...params: unknown[]) =>
    this.openLine().ask(method, params) as Promise<Answer>;

  private openLine() {
    if (!this.line?.isOpen) this.line = new Line(this.address());
    return this.line;
  }
}
