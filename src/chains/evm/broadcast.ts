import { withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { Refusal } from "~/wallet/refusal";
import { loadTools } from "./loadTools";
import { settleNonce } from "./nonces";
import type { EvmProvider } from "./provider";
import type { SignedTransaction } from "./types";

/** How long to wait for the node to tell whether it has the refused transaction all the same. */
const TIMEOUT_MS = 3000;

/**
 * Sends a signed transaction to a node. Throws a `Refusal` when the node names a reason and does not have the
 * transaction: then its nonce is free again.
 */
export async function broadcastTo(provider: EvmProvider, { hash, raw }: Pick<SignedTransaction, "hash" | "raw">) {
  const { sendRaw, lookUpTransaction } = await loadTools();
  const client = await provider.client();
  try {
    await sendRaw(client, raw, provider.isProtected);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    const found = await withTimeout(
      TIMEOUT_MS,
      attempt(() => lookUpTransaction(client, hash)),
      undefined,
    );
    if (found && found !== "unknown") return;
    await settleNonce(hash, "lost");
    throw error;
  }
}
