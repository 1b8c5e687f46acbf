import type { Outcome } from "~/payments/types";
import type { SubstrateClient } from "./client";
import { LIFETIME } from "./extrinsic";
import { accountKey } from "./holdings";
import { NodeError } from "./node";
import type { Runtime } from "./runtime";

/** What is stored of a signed transfer until the chain has decided. */
export interface SignedTransfer {
  /** The signed transaction in hex. */
  bytes: string;
  nonce: number;
  /** The height of the block from which it is valid. */
  birth: number;
}

/** How a transfer has ended, according to the finalized blocks. */
interface Settled extends Pick<Outcome, "status" | "blockTime"> {
  /** In base units. */
  fee?: bigint;
}

/** Up to which block each transfer has been searched for, by its bytes. */
const searched = new Map<string, number>();

/**
 * Searches the blocks for an account's transfer, since nodes cannot find one by its hash. It is valid for few blocks, and has
 * failed when it is in none of them. Its fee changes the account, so only blocks that change the account are read.
 */
export async function findTransfer(
  client: SubstrateClient,
  account: string,
  { bytes, birth }: SignedTransfer,
): Promise<Settled | "pending"> {
  const { height } = await client.finalized();
  const last = Math.min(height, birth + LIFETIME);
  const first = searched.get(bytes) ?? birth;
  if (first < last) {
    const heights = Array.from({ length: last - first + 1 }, (_, at) => first + at);
    const hashes = await client.hashesOf(heights);
    const states = await Promise.all(hashes.map((hash) => stateIn(client, account, hash)));
    const changed = hashes.filter((_, at) => at > 0 && (states[at] === undefined || states[at] !== states[at - 1]));
    for (const hash of changed) {
      const { parent, extrinsics } = await client.block(hash);
      const place = extrinsics.indexOf(bytes);
      // Events are encoded by the runtime that was active before the block.
      if (place >= 0) return readOutcome(client, await client.runtime(parent), hash, place);
    }
    searched.set(bytes, last);
  }
  return height > birth + LIFETIME ? { status: "failed" } : "pending";
}

/**
 * Undefined when the node does not have it any more: then the block has to be read, too. Some nodes answer null then, but
 * an account that pays is never empty.
 */
async function stateIn(client: SubstrateClient, account: string, block: string): Promise<string | undefined> {
  try {
    return (await client.stored(accountKey(account), block)) ?? undefined;
  } catch (error) {
    if (error instanceof NodeError) return undefined;
    throw error;
  }
}

async function readOutcome(client: SubstrateClient, runtime: Runtime, block: string, place: number): Promise<Settled> {
  const [events, now] = [runtime.storage("System", "Events"), runtime.storage("Timestamp", "Now")];
  const [happened, time] = await Promise.all([client.stored(events.key, block), client.stored(now.key, block)]);
  if (!happened || !time) throw new Error("The node has forgotten the block");
  const own = runtime.readEvents(happened).filter(({ phase }) => phase.value === place);
  const find = (pallet: string, name: string) =>
    own.find(({ event }) => event.type === pallet && event.value.type === name)?.event.value.value;
  const paid = find("TransactionPayment", "TransactionFeePaid")?.actual_fee;
  return {
    status: find("System", "ExtrinsicFailed") ? "failed" : "successful",
    blockTime: Number(now.read(time)),
    fee: typeof paid === "bigint" ? paid : undefined,
  };
}
