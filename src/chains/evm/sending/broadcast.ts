import { firstAnswer, sleeper, withTimeout } from "~/core/async";
import { Refusal } from "~/payments/refusal";
import { attempt } from "~/platform/attempt";
import { loadTools } from "../loadTools";
import { otherProviders } from "../nodes/chooseNode";
import { isPriceRefused } from "../nodes/errors";
import type { EvmProvider } from "../nodes/provider";
import type { SignedTransaction } from "../types";

type Signed = Pick<SignedTransaction, "hash" | "raw">;

/**
 * Sends a signed transaction to a node. Throws a `Refusal` when the node names a reason and nobody has the
 * transaction.
 */
export async function broadcastTo(provider: EvmProvider, signed: Signed) {
  const { sendRaw } = await loadTools();
  const client = await provider.client();
  try {
    await sendRaw(client, signed.raw, provider.isProtected);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    const mayOffer = isPriceRefused(error) && !provider.isProtected;
    if (mayOffer && (await isTakenElsewhere(provider, signed))) return;
    if (!(await isKnownSomewhere(provider, signed))) throw error;
  }
}

/** Long enough for slow nodes: the first question checks which chain they serve. */
const OFFERING_MS = 6000;

/**
 * Each node has a least price of its own, so the others are offered what one finds too low. They are the same bytes, which can
 * arrive only once. Silence does not count as an answer.
 */
async function isTakenElsewhere({ chainId, url }: EvmProvider, { raw }: Signed): Promise<boolean> {
  const { sendRaw } = await loadTools();
  const offers = otherProviders(chainId, url).map((other) =>
    attempt(async () => (await sendRaw(await other.client(), raw)) === "taken" || undefined),
  );
  return (await withTimeout(OFFERING_MS, firstAnswer(offers), undefined)) ?? false;
}

/** By then, what one node has taken has reached the others. */
const SPREADING_MS = 1000;
const TIMEOUT_MS = 3000;

/** Several nodes may stand behind one address: one refuses a transaction that another has taken. */
async function isKnownSomewhere(provider: EvmProvider, { hash }: Signed): Promise<boolean> {
  const { lookUpTransaction } = await loadTools();
  await sleeper(SPREADING_MS);
  const looks = [provider, ...otherProviders(provider.chainId, provider.url)].map((asked) =>
    attempt(async () => (await lookUpTransaction(await asked.client(), hash)) !== "unknown" || undefined),
  );
  return (await withTimeout(TIMEOUT_MS, firstAnswer(looks), undefined)) ?? false;
}
