import type { Quote } from "~/chains/evm/types";
import type { DappCall } from "../dapps/errors";
import type { Facts } from "../dapps/readRequest";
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
  /** For transactions: the gas limit that is signed, and the fee that was shown, which limits the price. */
  quote?: Quote;
  messageData: DappBridgeRequest;
  /** What is carried out when the user approves. A request to connect has none. */
  call?: DappCall;
  page: Page;
}

/** Requests in the order in which they could be shown: a transaction only with its fee. The first one is on screen, and stays there until it is answered. */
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

  add = (request: PendingDappRequest) => this.change([...this.waiting, request]);

  /** False when it is decided already. */
  start(request: PendingDappRequest): boolean {
    if (this.approved || request !== this.first()) return false;
    this.approved = request;
    this.change(this.waiting);
    return true;
  }

  /**
   * Returns all that one answer serves: with a request to connect these are all that the page has made. Empty when it was gone
   * before.
   */
  remove(request: PendingDappRequest): PendingDappRequest[] {
    if (!this.waiting.includes(request)) return [];
    const isServed = (one: PendingDappRequest) =>
      one === request || (!one.call && !request.call && one.page === request.page);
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
