import type { Hex } from "viem";
import { firstAnswer, sleeper, withTimeout } from "~/core/async";
import { Refusal } from "~/payments/refusal";
import { attempt } from "~/platform/attempt";
import { allProviders, otherProviders } from "../nodes/chooseNode";
import { isPriceRefused, readRefusal } from "../nodes/errors";
import type { EvmProvider } from "../nodes/provider";
import type { SignedTransaction } from "../types";
import { lookUpTransaction } from "./receipt";

type Signed = Pick<SignedTransaction, "hash" | "raw">;

/**
 * Sends a signed transaction to a node. Throws a `Refusal` when the node names a reason and nobody has the
 * transaction.
 */
export async function sendSigned(provider: EvmProvider, signed: Signed) {
  try {
    await sendRaw(provider, signed.raw);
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
async function isTakenElsewhere(provider: EvmProvider, { raw }: Signed): Promise<boolean> {
  const offers = otherProviders(provider).map((other) =>
    attempt(async () => (await sendRaw(other, raw)) === "taken" || undefined),
  );
  return (await withTimeout(OFFERING_MS, firstAnswer(offers), undefined)) ?? false;
}

/** By then, what one node has taken has reached the others. */
const SPREADING_MS = 1000;
const TIMEOUT_MS = 3000;

/** Several nodes may stand behind one address: one refuses a transaction that another has taken. */
async function isKnownSomewhere(provider: EvmProvider, { hash }: Signed): Promise<boolean> {
  await sleeper(SPREADING_MS);
  const looks = allProviders(provider).map((asked) =>
    attempt(async () => (await lookUpTransaction(await asked.client(), hash)) !== "unknown" || undefined),
  );
  return (await withTimeout(TIMEOUT_MS, firstAnswer(looks), undefined)) ?? false;
}

/**
 * Sends signed bytes to a node. Throws a `Refusal` when it names a reason; otherwise it may have taken them, whatever
 * it answers.
 */
async function sendRaw(provider: EvmProvider, raw: Hex): Promise<"taken" | "unknown"> {
  const client = await provider.client();
  try {
    await client.sendRawTransaction({ serializedTransaction: raw });
    return "taken";
  } catch (error) {
    const answer = readRefusal(error, provider.isProtected);
    if (answer instanceof Refusal) throw answer;
    return answer;
  }
}

/** Sends a transaction again to nodes that do not know it. False when all of them refuse it. */
export async function rebroadcast(providers: EvmProvider[], raw: Hex): Promise<boolean> {
  const answers = await Promise.all(providers.map((provider) => sendRaw(provider, raw).catch((error) => error)));
  return !answers.length || answers.some((answer) => !(answer instanceof Refusal));
}
