import type { Network } from "~/chains/catalogue/types";
import { Refusal } from "~/payments/refusal";
import type { PaymentBroadcaster } from "~/payments/types";
import { type SolanaClient, SolanaError } from "./client";
import { feeOf, readSignatures } from "./history";
import { SOL_MINIMUM_ACCOUNT_BALANCE } from "./minimumBalance";
import type { ParsedTransaction } from "./parsed";

/** What is stored of a signed transfer until the chain has decided. */
export interface SignedTransfer {
  /** The signed transaction in base 64. */
  bytes: string;
  /** The last block height at which it is valid. */
  until: number;
  /** The slot at signing: it can only be in a later one. */
  slot: number;
}

/** Nodes may lag: a transfer counts as expired only so long after its validity. */
const LONGEST_LAG_MS = 3 * 60_000;
/** The same in blocks. */
const SPARE_BLOCKS = 150;
const HISTORY_PAGE = 100;

/** The receiver would hold less than the minimum: the message of newer and of older nodes. */
const TOO_LITTLE =
  /leaves an account with a lower balance than rent-exempt minimum|account \(1\) with(out)? insufficient funds for rent/;

/** The transaction itself is faulty: no node will ever accept it. */
const [SIMULATION_FAILED, BAD_SIGNATURE, MALFORMED] = [-32002, -32003, -32602];

/** Undefined when the error is not about the transaction, which may then still arrive. */
function refusalIn(error: unknown): Refusal | undefined {
  if (!(error instanceof SolanaError)) return undefined;
  const { code, reason, message } = error;
  // With "BlockhashNotFound" this node lags: it lacks the block that the transaction names.
  if (![SIMULATION_FAILED, BAD_SIGNATURE, MALFORMED].includes(code) || reason === "BlockhashNotFound") return undefined;
  if (code === SIMULATION_FAILED && !reason) return undefined;
  const context = { minimumAmount: SOL_MINIMUM_ACCOUNT_BALANCE };
  return new Refusal(message, TOO_LITTLE.test(message) ? { message: "minimumTransferForRent", context } : undefined);
}

/** Sends a signed transaction, in base 64. Throws a `Refusal`, or any other error when it may have been taken. */
export async function broadcast(client: SolanaClient, bytes: string) {
  try {
    await client.send(bytes);
  } catch (error) {
    const isTaken = error instanceof SolanaError && error.reason === "AlreadyProcessed";
    if (!isTaken) throw refusalIn(error) ?? error;
  }
}

const detailsOf = (found: ParsedTransaction) => ({
  ...(found.blockTime && { blockTime: found.blockTime * 1000 }),
  ...(found.meta && { fee: feeOf(found) }),
});

/** What `payments/submitAndFollow.ts` needs to send and follow a payment on Solana. */
export const broadcasterOf = (client: SolanaClient, network: Network) =>
  ({
    network,

    broadcast: ({ signedTransaction = "{}" }) => broadcast(client, JSON.parse(signedTransaction).bytes),

    async findingOf({ id, createdTime, signedTransaction }) {
      const signed: SignedTransfer | undefined = signedTransaction && JSON.parse(signedTransaction);
      const status = await client.statusOf(id);
      if (status) {
        if (status.confirmationStatus !== "finalized") return "pending";
        const found = await client.transactionOf(id).catch(() => null);
        const details = found ? detailsOf(found) : {};
        return status.err ? { unconfirmed: { status: "failed", ...details } } : { status: "successful", ...details };
      }
      if (!signed) return "pending";
      // The chain's height decides. The device's clock, which may be wrong, only spares the request for young transfers.
      const isOld = Math.abs(Date.now() - createdTime) > LONGEST_LAG_MS;
      if (isOld && (await client.height()) > signed.until + SPARE_BLOCKS) return "expired";
      // Send it again: the network may have dropped it, or never received it.
      await client.send(signed.bytes).catch(() => {});
      return "pending";
    },

    async readHistory({ id, from, signedTransaction = "{}" }, page) {
      const { slot }: SignedTransfer = JSON.parse(signedTransaction);
      const isIn = (list: { signature: string }[]) => list.some(({ signature }) => signature === id);
      const found = await readSignatures(client, from, page, HISTORY_PAGE);
      // `minContextSlot` excludes nodes that lag: they could lack the transfer and still list older ones.
      const rows = isIn(found)
        ? found
        : await readSignatures(client, from, page, HISTORY_PAGE, slot + 2 * SPARE_BLOCKS);
      const listed = isIn(rows) ? await client.transactionOf(id).catch(() => null) : undefined;
      return {
        entries: rows.map(({ signature, err }) => ({
          id: signature,
          status: err ? "failed" : "successful",
          ...(signature === id && listed && detailsOf(listed)),
        })),
        reachesBack: rows.some((row) => row.slot <= slot),
      };
    },

    async findingOfLost({ id, signedTransaction = "{}" }) {
      const { until }: SignedTransfer = JSON.parse(signedTransaction);
      // The height comes first, or a payment that arrives between the two questions would count as over.
      const isOver = (await client.height("processed")) > until;
      const status = await client.statusOf(id);
      if (status && !status.err) return { status: "successful" };
      return status || isOver ? "expired" : "pending";
    },

    onSettled: client.forget,
  }) satisfies PaymentBroadcaster;
