import type { DappCall } from "../dapps/errors";
import type { Forecast } from "../dapps/forecast";
import type { Facts } from "../dapps/readRequest";
import { subjectOf } from "../dapps/transaction";
import type { DappBridgeRequest } from "./pageMessages";

/** One page from its loading to its end: a reload makes another one. */
export interface Page {
  name: string;
  origin: string;
  host: string;
}

/** What a page asks and the user has to answer. It stays as it was put on screen. */
export interface PendingDappRequest {
  facts: Facts;
  /** The chain of the moment when it was asked. A structured message may count on another one. */
  chainId: number;
  /** For a transaction: begun before it is shown. Missing for what waits behind another request, which may change it. */
  forecasting?: Promise<Forecast>;
  messageData: DappBridgeRequest;
  /** What is carried out when the user approves. A request to connect has none. */
  call?: DappCall;
  page: Page;
}

/** Requests in the order in which they could be shown. The first one is on screen, and stays there until it is answered. */
export class RequestQueue {
  private waiting: readonly PendingDappRequest[] = [];
  private approved?: PendingDappRequest;
  private listeners = new Set<() => void>();

  first = (): PendingDappRequest | undefined => this.waiting[0];

  /** The first one, once the user has approved it: only its end removes it, since it may have been paid. */
  running = (): PendingDappRequest | undefined => this.approved;

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  private change(next: readonly PendingDappRequest[]) {
    this.waiting = next;
    for (const listener of this.listeners) listener();
  }

  add = (request: PendingDappRequest) =>
    this.change([...this.waiting, this.waiting.length ? { ...request, forecasting: undefined } : request]);

  /** False when it is decided already. */
  start(request: PendingDappRequest): boolean {
    if (this.approved || request !== this.first()) return false;
    this.approved = request;
    this.change(this.waiting);
    return true;
  }

  /**
   * Returns all that one answer serves: who has pressed a page's button twice is asked once, and pays once. Empty when it was
   * gone before.
   */
  remove(request: PendingDappRequest): PendingDappRequest[] {
    if (!this.waiting.includes(request)) return [];
    const subject = subjectOf(request.chainId, request.call);
    const isServed = ({ page, call, chainId }: PendingDappRequest) =>
      page === request.page && subjectOf(chainId, call) === subject;
    const served = this.waiting.filter(isServed);
    if (request === this.approved) this.approved = undefined;
    this.change(this.waiting.filter((one) => !isServed(one)));
    return served;
  }

  /** Removes the requests that the user has not agreed to yet. */
  clear(): PendingDappRequest[] {
    const dropped = this.waiting.filter((one) => one !== this.approved);
    if (dropped.length) this.change(this.waiting.filter((one) => one === this.approved));
    return dropped;
  }
}
