import type { Hex, PublicClient, TransactionReceipt } from "viem";
import { formatBigNumber } from "~/core/amounts";
import type { Outcome } from "~/wallet/paymentTypes";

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
