import type { Address, Hex, PublicClient, TransactionReceipt } from "viem";
import { formatBigNumber } from "~/core/amounts";
import { type Outcome, Refusal } from "~/wallet/payments";
import { readRefusal } from "./refusals";
import type { SignedTransaction } from "./types";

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

/** What one node knows of a transaction: its outcome, that it waits, or nothing. Throws when the node does not answer. */
async function ask(client: PublicClient, hash: Hex): Promise<Outcome | "waiting" | undefined> {
  const [transaction, receipt] = await Promise.all([
    client.getTransaction({ hash }).catch(missing),
    client.getTransactionReceipt({ hash }).catch(missing),
  ]);
  if (!receipt) return transaction && "waiting";
  return describe(client, receipt, transaction?.gasPrice ?? 0n);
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

/** Since when no endpoint has known a transaction, by its hash. */
const missingSince = new Map<string, number>();

/** Nodes lag, and forget. Only after this long is a transaction that nobody knows given up. */
const PATIENCE = 3 * 60_000;

/**
 * What has become of a transaction; nothing while that is open. Nodes of one chain disagree: it has failed by its
 * receipt, or when for minutes none of them has known it, and its place is used or all of them refuse it. One that the
 * network has merely forgotten is offered again. Throws when the first endpoint does not answer.
 */
export async function outcomeOf(
  first: PublicClient,
  findOthers: () => Promise<PublicClient[]>,
  { hash, raw, from, nonce }: Pick<SignedTransaction, "hash" | "from"> & Partial<SignedTransaction>,
): Promise<Outcome | undefined> {
  let answer = await ask(first, hash);
  const others = answer ? [] : await findOthers();
  if (!answer) {
    const answers = await Promise.all(others.map((client) => ask(client, hash).catch(() => undefined)));
    answer = answers.find((one) => typeof one === "object") ?? answers.find(Boolean);
  }
  if (answer) missingSince.delete(hash);
  if (answer === "waiting" || (!answer && !raw)) return undefined;
  if (answer) return answer;

  const isOver = await isHopeless([first, ...others], raw as Hex, from, nonce);
  if (!isOver) missingSince.delete(hash);
  else if (!missingSince.has(hash)) missingSince.set(hash, Date.now());
  const since = missingSince.get(hash);
  if (since === undefined || Date.now() - since < PATIENCE) return undefined;
  missingSince.delete(hash);
  return { status: "failed" };
}

/** Offers it to every endpoint once more. True when its place is used, or when all of them refuse it. */
async function isHopeless(clients: PublicClient[], raw: Hex, from: string, nonce?: number): Promise<boolean> {
  const answers = await Promise.all(
    clients.map(async (client) => {
      const answer = await offer(client, raw).catch(() => "refused" as const);
      if (answer !== "used" && answer !== "unknown") return answer;
      const counted = await client.getTransactionCount({ address: from as Address }).catch(() => undefined);
      if (counted === undefined || nonce === undefined) return "silent";
      return counted > nonce ? "used" : "unknown";
    }),
  );
  if (answers.includes("taken")) return false;
  return answers.includes("used") || (answers.includes("refused") && answers.every((one) => one !== "unknown"));
}
