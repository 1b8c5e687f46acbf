import type { Network } from "~/chains/catalogue/types";
import type { Broadcaster } from "~/wallet/paymentTypes";
import { Refusal } from "~/wallet/refusal";
import { type SolanaClient, SolanaError } from "./client";
import { SOL_MINIMUM_ACCOUNT_BALANCE } from "./constants";
import { feeOf, readSignatures } from "./history";
import type { ParsedTransaction } from "./parsed";

/** What is kept of a signed transfer until the chain has decided. */
export interface SignedTransfer {
  /** As it is sent, in base 64. */
  bytes: string;
  /** Above this height no block may hold it. */
  until: number;
  /** No earlier slot than the one after this can hold it. */
  slot: number;
}

/** Whoever answers may be behind the chain. Only after this long is a transfer given up. */
const GIVE_UP_AFTER_MS = 3 * 60_000;
/** The same in blocks. */
const SPARE_BLOCKS = 150;
const HISTORY_PAGE = 100;

/** The node's own words for a receiver who would be left with less than an account must hold, today and before. */
const TOO_LITTLE =
  /leaves an account with a lower balance than rent-exempt minimum|account \(1\) with(out)? insufficient funds for rent/;

/** The transaction does not work: as it is no node will ever take it. */
const [SIMULATION_FAILED, BAD_SIGNATURE, MALFORMED] = [-32002, -32003, -32602];

/** Nothing when it is no word against the transaction, which may then be on its way. */
function refusalIn(error: unknown): Refusal | undefined {
  if (!(error instanceof SolanaError)) return undefined;
  const { code, reason, message } = error;
  // This node has not heard yet of the block that the transaction names.
  if (![SIMULATION_FAILED, BAD_SIGNATURE, MALFORMED].includes(code) || reason === "BlockhashNotFound") return undefined;
  if (code === SIMULATION_FAILED && !reason) return undefined;
  const context = { minimumAmount: SOL_MINIMUM_ACCOUNT_BALANCE };
  return new Refusal(message, TOO_LITTLE.test(message) ? { message: "minimumTransferForRent", context } : undefined);
}

/** Offers a signed transaction, in base 64. Throws a `Refusal`, or anything else when nobody can tell whether it was taken. */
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

/** How Solana takes payments. */
export const broadcasterOf = (client: SolanaClient, network: Network) =>
  ({
    network,

    broadcast: ({ signedTransaction = "{}" }) => broadcast(client, JSON.parse(signedTransaction).bytes),

    async outcomeOf({ id, createdTime, signedTransaction }) {
      const signed: SignedTransfer | undefined = signedTransaction && JSON.parse(signedTransaction);
      const status = await client.statusOf(id);
      if (status) {
        if (status.confirmationStatus !== "finalized") return undefined;
        const found = await client.transactionOf(id).catch(() => null);
        return { status: status.err ? "failed" : "successful", ...(found && detailsOf(found)) };
      }
      if (!signed) return undefined;
      // The chain's height decides, and is asked only when by this device's clock, which may have been set back, it may be time.
      const isOld = Math.abs(Date.now() - createdTime) > GIVE_UP_AFTER_MS;
      if (isOld && (await client.height()) > signed.until + SPARE_BLOCKS) return "over";
      // The network may have forgotten it, or never heard of it.
      await client.send(signed.bytes).catch(() => {});
    },

    async readHistory({ id, from, signedTransaction = "{}" }, page) {
      const { slot }: SignedTransfer = JSON.parse(signedTransaction);
      // A node that is behind may know something older, and the transfer not yet.
      const rows = await readSignatures(client, from, page, HISTORY_PAGE, slot + 2 * SPARE_BLOCKS);
      const listed = rows.some(({ signature }) => signature === id) ? await client.transactionOf(id) : undefined;
      return {
        entries: rows.map(({ signature, err }) => ({
          id: signature,
          status: err ? "failed" : "successful",
          ...(signature === id && listed && detailsOf(listed)),
        })),
        hasOlder: rows.some((row) => row.slot <= slot),
      };
    },

    async outcomeOfRefused({ id, signedTransaction = "{}" }) {
      const { until }: SignedTransfer = JSON.parse(signedTransaction);
      // First the height: what arrives between the two answers must not be missed.
      const isOver = (await client.height("processed")) > until;
      const status = await client.statusOf(id);
      if (status) return status.err ? "over" : "arrived";
      return isOver ? "over" : "open";
    },

    onSettled: client.forget,
  }) satisfies Broadcaster;
