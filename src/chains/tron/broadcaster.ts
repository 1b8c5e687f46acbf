import type { Network } from "~/chains/catalogue/types";
import type { PaymentBroadcaster } from "~/payments/types";
import type { SignedTransaction, TronClient } from "./client";
import { readRow, readRows } from "./history";
import { fromBigNumber } from "./units";

/** What is stored of a signed transfer until the chain has decided. */
export interface SignedTransfer {
  transaction: SignedTransaction;
  /** When it expires, in milliseconds of the chain's clock. */
  until: number;
  /** When it was signed, by the chain's clock: it can only be in a later block. */
  since: number;
}

/** Nodes may lag: a transfer counts as expired only so long after its validity. */
const LONGEST_LAG_MS = 3 * 60_000;
const HISTORY_PAGE = 50;

/** What `payments/submitAndFollow.ts` needs to send and follow a payment on Tron. */
export const broadcasterOf = (client: TronClient, network: Network): PaymentBroadcaster => ({
  network,

  broadcast: ({ signedTransaction = "{}" }) => client.broadcast(JSON.parse(signedTransaction).transaction),

  async findingOf({ id, createdTime, signedTransaction }) {
    const signed: SignedTransfer | undefined = signedTransaction && JSON.parse(signedTransaction);
    const [info, result] = await Promise.all([client.getTransactionInfoByHash(id), client.findResult(id)]);
    if (info && result) {
      const details = { blockTime: info.blockTimeStamp, fee: fromBigNumber(info.fee) };
      return result === "SUCCESS"
        ? { status: "successful", ...details }
        : { unconfirmed: { status: "failed", ...details } };
    }
    if (!signed) return "pending";
    // The chain's clock decides. The device's clock, which may be wrong, only spares the request for young transfers.
    const isOld = Math.abs(Date.now() - createdTime) > LONGEST_LAG_MS;
    if (isOld && (await client.now()) > signed.until + LONGEST_LAG_MS) return "expired";
    // The node has one of the two answers: the other follows within seconds.
    if (info || result) return "pending";
    // Send it again: the network may have dropped it, or never received it.
    await client.broadcast(signed.transaction).catch(() => {});
    return "pending";
  },

  async readHistory({ from, signedTransaction = "{}" }, page) {
    const { since }: SignedTransfer = JSON.parse(signedTransaction);
    // The coin's list has token payments, too, as calls of the token's contract.
    const rows = await readRows(client, from, { page, offset: HISTORY_PAGE });
    return { entries: rows.flatMap(readRow), reachesBack: rows.some((row) => row.block_timestamp <= since) };
  },

  async findingOfLost({ id, signedTransaction = "{}" }) {
    const { until }: SignedTransfer = JSON.parse(signedTransaction);
    // The clock comes first, or a payment that arrives between the two questions would count as over.
    const isOver = (await client.now()) > until;
    const result = await client.findResult(id);
    if (result === "SUCCESS") return { status: "successful" };
    return result || isOver ? "expired" : "pending";
  },

  onSettled: client.forget,
});
