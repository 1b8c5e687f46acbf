import type { Hex, PublicClient, Transaction, TransactionReceipt } from "viem";
import { formatBigNumber } from "~/core/amounts";
import type { Outcome } from "~/payments/types";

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
  if (receipt) return describe(client, receipt, transaction ?? undefined);
  return transaction ? "pending" : "unknown";
}

/** The call `transfer(address,uint256)` of a token. */
export const TRANSFER = "0xa9059cbb";

async function describe(
  client: PublicClient,
  receipt: TransactionReceipt,
  { gasPrice = 0n, input = "0x" }: Partial<Transaction> = {},
): Promise<Outcome> {
  const { timestamp } = await client.getBlock({ blockNumber: receipt.blockNumber });
  // Some tokens return false where others revert. Whatever moves tokens reports it in the logs.
  const hasMovedNothing = input.startsWith(TRANSFER) && !receipt.logs.length;
  return {
    status: receipt.status === "success" && !hasMovedNothing ? "successful" : "failed",
    blockTime: Number(timestamp) * 1000,
    block: String(receipt.blockNumber),
    // Chains without a fee market may leave the price out of the receipt.
    fee: formatBigNumber(receipt.gasUsed * (receipt.effectiveGasPrice ?? gasPrice)),
  };
}
