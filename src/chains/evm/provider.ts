import type { PublicClient } from "viem";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { loadTools } from "./loadTools";
import type { Endpoint } from "./types";

class WrongChain extends Error {
  /** For the callers it is like an endpoint that is down: they turn to another one. */
  readonly code = "NETWORK_ERROR";
}

/** One endpoint of an EVM chain. It costs nothing until it is asked something. */
export class EvmProvider implements Endpoint {
  private isChecked = false;

  constructor(
    /** The wallet's own id of the chain. */
    readonly chainId: number,
    readonly url: string,
    /** It keeps a transaction to itself until that is in a block: no other endpoint may hear of it before. */
    readonly isProtected = false,
  ) {}

  /** The client of the endpoint, once that has said that it serves this chain. */
  async client(): Promise<PublicClient> {
    const client = await this.uncheckedClient();
    if (!this.isChecked) this.check(await client.getChainId());
    return client;
  }

  /** For a question whose answer names the chain as well: give that to `check` before believing the rest. */
  async uncheckedClient(): Promise<PublicClient> {
    const { clientOf } = await loadTools();
    return clientOf(this.chainId, this.url);
  }

  check(networkId: number | bigint) {
    const expected = toNetworkId(this.chainId);
    if (Number(networkId) !== expected) throw new WrongChain(`The endpoint serves chain ${networkId}, not ${expected}`);
    this.isChecked = true;
  }
}
