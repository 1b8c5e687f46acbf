import type { Abi, Address } from "viem";
import { loadTools } from "../loadTools";
import type { EvmSigner } from "../sending/signer";
import type { EvmRequest } from "../types";

/** A contract, and the wallet that calls it. A wallet that is no longer connected signs nothing through it. */
export class SignedContract {
  constructor(
    readonly address: string,
    readonly abi: Abi,
    readonly signer: EvmSigner,
  ) {}

  /** Simultaneous reads are batched in one request. Throws when the node does not answer. */
  async read<Answer>(functionName: string, ...args: unknown[]): Promise<Answer> {
    const { provider } = this.signer;
    const [{ clientOf }] = await Promise.all([loadTools(), provider.client()]);
    const client = clientOf(provider.chainId, provider.url, "asked");
    const answer = await client.readContract({ address: this.address as Address, abi: this.abi, functionName, args });
    return answer as Answer;
  }

  /** The arguments may end in an amount of coins that goes along. */
  request(functionName: string, all: readonly unknown[]): EvmRequest {
    const last = all.at(-1);
    const options = typeof last === "object" && !Array.isArray(last) ? (last as { value: bigint }) : undefined;
    const args = options ? all.slice(0, -1) : all;
    return { to: this.address, value: options?.value, call: { abi: this.abi, functionName, args } };
  }
}
