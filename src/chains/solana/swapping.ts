import { base58, base64 } from "@scure/base";
import { sleeper } from "~/core/async";
import { Refusal } from "~/payments/refusal";
import { attempt } from "~/platform/attempt";
import { broadcast } from "./broadcaster";
import type { SolanaClient } from "./client";
import { serialize, type Transaction } from "./transaction";

/** A market's transactions. `setupTx` prepares accounts for the swap, if needed. */
export interface SwapTransactions {
  setupTx?: Transaction;
  swapTx?: Transaction;
}

/** How long to wait for each, in milliseconds. It may still arrive later. */
const [SETUP_TIMEOUT_MS, SWAP_TIMEOUT_MS] = [20_000, 90_000];
const PAUSE = 1000;

/** The program's own error number in a node's message. */
function wordsOf(failure: unknown): string {
  const [, inner] = (failure as { InstructionError?: [number, { Custom?: number }] }).InstructionError ?? [];
  return inner?.Custom === undefined ? JSON.stringify(failure) : `custom program error: 0x${inner.Custom.toString(16)}`;
}

/** Sends a signed transaction and waits until it is final. Throws when the chain refuses it. */
async function sendAndConfirm(client: SolanaClient, transaction: Transaction, timeout: number): Promise<string> {
  const signature = base58.encode(transaction.signatures[0] ?? new Uint8Array());
  try {
    await broadcast(client, base64.encode(serialize(transaction)));
  } catch (error) {
    // After any error but a `Refusal` it may have been sent: wait for it.
    if (error instanceof Refusal) throw error;
  }
  const { lastValidBlockHeight } = await client.latestBlock();
  for (const end = Date.now() + timeout; Date.now() < end; await sleeper(PAUSE)) {
    const status = await attempt(() => client.statusOf(signature));
    if (status?.err) throw new Error(wordsOf(status.err));
    if (status?.confirmationStatus === "finalized") break;
    if (status === null && (await client.height()) > lastValidBlockHeight) throw new Error("Its time is over");
  }
  return signature;
}

/** The text that the user reads when a swap fails. */
function explain(message: string): string {
  if (message.endsWith("0x1771")) return "An error occurred. Try refreshing the price rate or increase max slippage";
  const words = "Error encountered. We haven't send the transaction yet.";
  return /0x[\da-f]+$/.test(message) ? `${words} Error code ${message.split(" ").at(-1)}` : words;
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : "");

/** Sends the signed transactions of a swap, one after the other. Throws an error whose message is for the user. */
export async function sendInOrder(client: SolanaClient, { setupTx, swapTx }: SwapTransactions): Promise<string[]> {
  const sent: string[] = [];
  if (setupTx) {
    try {
      sent.push(await sendAndConfirm(client, setupTx, SETUP_TIMEOUT_MS));
    } catch (error) {
      throw new Error(["Set up error", messageOf(error)].filter(Boolean).join(": "));
    }
  }
  if (swapTx) {
    try {
      sent.push(await sendAndConfirm(client, swapTx, SWAP_TIMEOUT_MS));
    } catch (error) {
      throw new Error(explain(messageOf(error)));
    }
  }
  return sent;
}
