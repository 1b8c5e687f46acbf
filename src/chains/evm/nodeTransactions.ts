import { type Hex, type PublicClient, parseTransaction, type TransactionReceipt } from "viem";
import { formatBigNumber } from "~/core/amounts";
import type { Outcome } from "~/wallet/paymentTypes";
import { Refusal } from "~/wallet/refusal";
import { readRefusal } from "./nodeErrors";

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

const missing = (error: Error) => {
  if (/NotFoundError$/.test(error.name)) return undefined;
  throw error;
};

/** What one node knows of a transaction: its outcome once it is in a block. Throws when the node does not answer. */
export async function lookUpTransaction(client: PublicClient, hash: Hex): Promise<Outcome | "pending" | "unknown"> {
  const [transaction, receipt] = await Promise.all([
    client.getTransaction({ hash }).catch(missing),
    client.getTransactionReceipt({ hash }).catch(missing),
  ]);
  if (receipt) return describe(client, receipt, transaction?.gasPrice ?? 0n);
  return transaction ? "pending" : "unknown";
}

async function describe(client: PublicClient, receipt: TransactionReceipt, gasPrice: bigint): Promise<Outcome> {
  const { timestamp } = await client.getBlock({ blockNumber: receipt.blockNumber });
  return {
    status: receipt.status === "success" ? "successful" : "failed",
    blockTime: Number(timestamp) * 1000,
    block: String(receipt.blockNumber),
    // Chains without a fee market may leave the price out of the receipt.
    fee: formatBigNumber(receipt.gasUsed * (receipt.effectiveGasPrice ?? gasPrice)),
  };
}

/** Sends a transaction again to nodes that do not know it. True when all of them refuse it. */
export async function rebroadcast(clients: PublicClient[], raw: Hex, isProtected = false): Promise<boolean> {
  const answers = await Promise.all(
    clients.map((client) => sendRaw(client, raw, isProtected).catch(() => "refused" as const)),
  );
  return answers.length > 0 && answers.every((answer) => answer === "refused");
}

/** The nonce, price and amount in a signed transaction. */
export function decodeSigned(raw: Hex) {
  const { nonce = 0, gas = 0n, gasPrice, maxFeePerGas, value = 0n, to } = parseTransaction(raw);
  return { nonce, gas, price: gasPrice ?? maxFeePerGas ?? 0n, value, to };
}
