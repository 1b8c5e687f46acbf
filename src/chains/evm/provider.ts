import type { PublicClient } from "viem";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { loadTools } from "./loadTools";
import type { Endpoint } from "./types";

class WrongChain extends Error {
  /** Treated like an endpoint that is down: the callers switch to another one. */
  readonly code = "NETWORK_ERROR";
}

/** One endpoint of an EVM chain. It connects with the first question. */
export class EvmProvider implements Endpoint {
  private isChecked = false;

  constructor(
    /** The wallet's own id of the chain. */
    readonly chainId: number,
    readonly url: string,
    /** The node keeps a transaction private until it is in a block, so it must not be sent to any other endpoint. */
    readonly isProtected = false,
  ) {}

  /** The client of the endpoint. Checks first that it serves this chain. */
  async client(): Promise<PublicClient> {
    const client = await this.uncheckedClient();
    if (!this.isChecked) this.check(await client.getChainId());
    return client;
  }

  /** Without that check, for a request that also reads the chain id: pass that to `check` before using the rest. */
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
