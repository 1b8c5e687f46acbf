import { type Address, type Hex, type PublicClient, parseTransaction, type TransactionReceipt } from "viem";
import { formatBigNumber } from "~/core/amounts";
import { attempt } from "~/platform/attempt";
import { type Outcome, Refusal } from "~/wallet/payments";
import { readRefusal } from "./nodeErrors";

/** Hands signed bytes to a node. Throws a `Refusal` when it names a reason; else it may have them, whatever it says. */
export async function offer(client: PublicClient, raw: Hex): Promise<"taken" | "used" | "unknown"> {
  try {
    await client.sendRawTransaction({ serializedTransaction: raw });
    return "taken";
  } catch (error) {
    const answer = readRefusal(error);
    if (answer instanceof Refusal) throw answer;
    return answer;
  }
}

const missing = (error: Error) => {
  if (/NotFoundError$/.test(error.name)) return undefined;
  throw error;
};

/** What one node knows of a transaction. Throws when it does not answer. */
export async function lookFor(client: PublicClient, hash: Hex): Promise<Outcome | "waiting" | "unknown"> {
  const [transaction, receipt] = await Promise.all([
    client.getTransaction({ hash }).catch(missing),
    client.getTransactionReceipt({ hash }).catch(missing),
  ]);
  if (receipt) return describe(client, receipt, transaction?.gasPrice ?? 0n);
  return transaction ? "waiting" : "unknown";
}

async function describe(client: PublicClient, receipt: TransactionReceipt, gasPrice: bigint): Promise<Outcome> {
  const { timestamp } = await client.getBlock({ blockNumber: receipt.blockNumber });
  return {
    status: receipt.status === "success" ? "successful" : "failed",
    blockTime: Number(timestamp) * 1000,
    // Chains without a fee market may leave the price out of the receipt.
    fee: formatBigNumber(receipt.gasUsed * (receipt.effectiveGasPrice ?? gasPrice)),
  };
}

/**
 * For a transaction that no node knows: offers it to all of them once more. True when its place is used by another one, or
 * when every node that answers refuses it.
 */
export async function isHopeless(clients: PublicClient[], raw: Hex, from: string): Promise<boolean> {
  const { nonce = 0 } = parseTransaction(raw);
  const answers = await Promise.all(
    clients.map(async (client) => {
      const answer = await offer(client, raw).catch(() => "refused" as const);
      if (answer === "taken" || answer === "refused") return answer;
      // What a node says of a place it may say of this very transaction. Its count it gives without looking at that.
      const counted = await attempt(() => client.getTransactionCount({ address: from as Address }));
      if (counted === undefined) return "silent";
      return counted > nonce ? "used" : "unknown";
    }),
  );
  if (answers.includes("taken")) return false;
  return answers.includes("used") || (answers.includes("refused") && !answers.includes("unknown"));
}
