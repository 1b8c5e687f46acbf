import { firstAnswer, sleeper, withTimeout } from "~/core/async";
import { attempt } from "~/platform/attempt";
import { Refusal } from "~/wallet/refusal";
import { otherProviders } from "./chooseEndpoint";
import { loadTools } from "./loadTools";
import type { EvmProvider } from "./provider";
import type { SignedTransaction } from "./types";

/**
 * Sends a signed transaction to a node. Throws a `Refusal` when the node names a reason and no endpoint has the
 * transaction.
 */
export async function broadcastTo(provider: EvmProvider, { hash, raw }: Pick<SignedTransaction, "hash" | "raw">) {
  const { sendRaw } = await loadTools();
  const client = await provider.client();
  try {
    await sendRaw(client, raw, provider.isProtected);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    if (!(await isKnownSomewhere(provider, hash))) throw error;
  }
}

/** By then, what one node has taken has reached the others. */
const SPREADING_MS = 1000;
const TIMEOUT_MS = 3000;

/** Several nodes may stand behind one address: one refuses a transaction that another has taken. */
async function isKnownSomewhere(provider: EvmProvider, hash: SignedTransaction["hash"]): Promise<boolean> {
  const { lookUpTransaction } = await loadTools();
  await sleeper(SPREADING_MS);
  const looks = [provider, ...otherProviders(provider.chainId, provider.url)].map((asked) =>
    attempt(async () => (await lookUpTransaction(await asked.client(), hash)) !== "unknown" || undefined),
  );
  return (await withTimeout(TIMEOUT_MS, firstAnswer(looks), undefined)) ?? false;
}
