import type { Hex, PublicClient } from "viem";
import { Refusal } from "~/payments/refusal";
import { readRefusal } from "../nodes/errors";

/**
 * Sends signed bytes to a node. Throws a `Refusal` when it names a reason; otherwise it may have taken them, whatever
 * it answers. `isProtected`: the node simulates a transaction before it takes it.
 */
export async function sendRaw(
  client: PublicClient,
  raw: Hex,
  isProtected = false,
): Promise<"taken" | "used" | "unknown"> {
  try {
    await client.sendRawTransaction({ serializedTransaction: raw });
    return "taken";
  } catch (error) {
    const answer = readRefusal(error, isProtected);
    if (answer instanceof Refusal) throw answer;
    return answer;
  }
}

/** Sends a transaction again to nodes that do not know it. "refused": by all of them. */
export async function rebroadcast(
  clients: PublicClient[],
  raw: Hex,
  isProtected = false,
): Promise<"refused" | undefined> {
  const answers = await Promise.all(
    clients.map((client) => sendRaw(client, raw, isProtected).catch(() => "refused" as const)),
  );
  return answers.length > 0 && answers.every((answer) => answer === "refused") ? "refused" : undefined;
}
