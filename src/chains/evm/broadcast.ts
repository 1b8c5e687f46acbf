import { Refusal } from "~/wallet/refusal";
import { loadTools } from "./loadTools";
import { settleNonce } from "./nonces";
import type { EvmProvider } from "./provider";
import type { SignedTransaction } from "./types";

/** Sends a signed transaction to a node. Throws a `Refusal` when the node names a reason: its nonce is free again then. */
export async function broadcast(provider: EvmProvider, { hash, raw }: Pick<SignedTransaction, "hash" | "raw">) {
  const { sendRaw } = await loadTools();
  try {
    await sendRaw(await provider.client(), raw, provider.isProtected);
  } catch (error) {
    if (error instanceof Refusal) await settleNonce(hash, "lost");
    throw error;
  }
}
