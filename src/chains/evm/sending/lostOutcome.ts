import type { Address, Hex, PublicClient } from "viem";
import { answersWithin } from "~/core/async";
import type { Finding, SentTransaction } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import { allProviders } from "../nodes/chooseNode";
import type { EvmProvider } from "../nodes/provider";
import { agreedCount } from "./minedCounts";
import { nonceOf, recallNonces } from "./nonces";
import { lookUpTransaction } from "./receipt";

const TIMEOUT_MS = 3000;

/** Asks all the chain's nodes about a lost transaction. The next payment waits, so those that hang are left out. */
function askInTime<Answer>(own: EvmProvider, ask: (client: PublicClient) => Promise<Answer>) {
  const asked = allProviders(own).map((provider) => attempt(async () => ask(await provider.client())));
  return answersWithin(TIMEOUT_MS, asked);
}

/** What a node knows of a transaction, and how many of its account's are in blocks. */
export async function askAbout(client: PublicClient, { id, from }: Pick<SentTransaction, "id" | "from">) {
  // The count comes first, or a transaction that is mined between the two questions would count as over.
  const mined = await client.getTransactionCount({ address: from as Address });
  return { mined, found: await lookUpTransaction(client, id as Hex) };
}

/** What has become of a lost transaction. It is not sent again. */
export async function askAboutLost(own: EvmProvider, transaction: SentTransaction): Promise<Finding> {
  const { chainId, from } = transaction;
  const [nonce, { sent, seen }] = await Promise.all([nonceOf(transaction), recallNonces(from, chainId)]);
  const answers = await askInTime(own, (client) => askAbout(client, transaction));
  const arrived = answers.filter(({ found }) => typeof found === "object" && found.status === "successful");
  if (arrived.length > 1) return { status: "successful" };
  // Otherwise the nonce decides first, since a single node may lie.
  const counts = answers.map(({ mined }) => mined);
  const mined = agreedCount(counts, seen);
  if (nonce === undefined || mined === undefined || mined <= nonce) return "pending";
  const isReplaced = sent.some((note) => note.nonce === nonce && note.minedAt);
  if (isReplaced) return { status: "failed" };
  // Nodes that lag may count it before they show it.
  return { unconfirmed: { status: arrived.length ? "successful" : "failed" } };
}

/** Whether some node keeps a transaction until its turn has come. */
export async function isInPool(own: EvmProvider, { id }: Pick<SentTransaction, "id">) {
  return (await askInTime(own, (client) => lookUpTransaction(client, id as Hex))).includes("pending");
}
