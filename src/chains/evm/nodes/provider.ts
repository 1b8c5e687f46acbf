import type { PublicClient } from "viem";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { loadTools } from "../loadTools";
import type { EvmNode } from "../types";

/** The node is stuck, or serves another chain. */
export class UnfitNode extends Error {
  /** Treated like a node that is down: the callers switch to another one. */
  readonly code = "NETWORK_ERROR";
}

/** A node whose newest block is older is stuck. */
const STUCK_MS = 10 * 60_000;
const CHECKING_MS = 3000;
/** After that it is asked again. */
const KEPT_MS = 60_000;

/** One node of an EVM chain. It connects with the first question. */
export class EvmProvider implements EvmNode {
  private isChecked = false;
  /** The time of its newest block, and when that was asked for. Also kept when there was no answer. */
  private newest?: { askedAt: number; time: Promise<number | undefined> };

  constructor(
    /** The wallet's own id of the chain. */
    readonly chainId: number,
    readonly url: string,
    /** The node keeps a transaction private until it is in a block, so it must not be sent to any other node. */
    readonly isProtected = false,
  ) {}

  /** The client of the node. Checks first that it serves this chain. */
  async client(): Promise<PublicClient> {
    const client = await this.uncheckedClient();
    if (!this.isChecked) this.check(await client.getChainId());
    return client;
  }

  /** Asks the node something, and checks it at the same time. */
  async ask<Answer>(question: (client: PublicClient) => Promise<Answer>): Promise<Answer> {
    const client = await this.uncheckedClient();
    const checking = this.isChecked ? undefined : client.getChainId();
    const [answer, networkId] = await Promise.all([question(client), checking]);
    if (networkId !== undefined) this.check(networkId);
    return answer;
  }

  /**
   * Whether it seems to be stuck, so that what it says is out of date; undefined when it does not tell. The device's clock may be
   * wrong: see `withoutStuck`.
   */
  async isStuck(): Promise<boolean | undefined> {
    // By the clock, not by a timer: that stands still while the device sleeps, and all nodes would seem to be stuck afterwards.
    if (!this.newest || Math.abs(Date.now() - this.newest.askedAt) > KEPT_MS) {
      const time = attempt(async () => Number((await this.ask((client) => client.getBlock())).timestamp) * 1000);
      this.newest = { askedAt: Date.now(), time };
    }
    const time = await withTimeout(CHECKING_MS, this.newest.time, undefined);
    return time === undefined ? undefined : Math.abs(Date.now() - time) > STUCK_MS;
  }

  /** Without that check, for a request that also reads the chain id: pass that to `check` before using the rest. */
  async uncheckedClient(): Promise<PublicClient> {
    const { clientOf } = await loadTools();
    return clientOf(this.chainId, this.url);
  }

  check(networkId: number | bigint) {
    const expected = toNetworkId(this.chainId);
    if (Number(networkId) !== expected) throw new UnfitNode(`The node serves chain ${networkId}, not ${expected}`);
    this.isChecked = true;
  }
}
