import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import type { Broadcaster } from "~/wallet/paymentTypes";
import type { SignedTransaction, TronClient } from "./client";
import { readRow, readRows } from "./history";

/** What is kept of a signed transfer until the chain has decided. */
export interface SignedTransfer {
  transaction: SignedTransaction;
  /** After this no block may hold it, in the chain's milliseconds. */
  until: number;
  /** Every block that can hold it is younger than this. */
  since: number;
}

/** Whoever answers may be behind the chain. Only after this long is a transfer given up. */
const GIVE_UP_AFTER_MS = 3 * 60_000;
const HISTORY_PAGE = 50;

/** How Tron takes payments. */
export const broadcasterOf = (client: TronClient, network: Network): Broadcaster => ({
  network,

  broadcast: ({ signedTransaction = "{}" }) => client.broadcast(JSON.parse(signedTransaction).transaction),

  async outcomeOf({ id, createdTime, signedTransaction }) {
    const signed: SignedTransfer | undefined = signedTransaction && JSON.parse(signedTransaction);
    const [info, result] = await Promise.all([client.findInfo(id), client.findResult(id)]);
    if (info && result) {
      const status = result === "SUCCESS" ? "successful" : "failed";
      return { status, blockTime: info.blockTimeStamp, fee: formatBigNumber(info.fee ?? 0, 6) };
    }
    if (!signed) return undefined;
    // The chain's clock decides, and is asked only when by this device's clock, which may have been set back, it may be time.
    const isOld = Math.abs(Date.now() - createdTime) > GIVE_UP_AFTER_MS;
    if (isOld && (await client.now()) > signed.until + GIVE_UP_AFTER_MS) return "over";
    // The rest follows in some seconds, unless the node has forgotten it.
    if (info || result) return undefined;
    // The network may have forgotten it, or never heard of it.
    await client.broadcast(signed.transaction).catch(() => {});
  },

  async readHistory({ from, signedTransaction = "{}" }, page) {
    const { since }: SignedTransfer = JSON.parse(signedTransaction);
    // Whoever pays in a token calls its contract: that stands in the coin's list, too.
    const rows = await readRows(client, from, { page, offset: HISTORY_PAGE });
    return { entries: rows.flatMap(readRow), hasOlder: rows.some((row) => row.block_timestamp <= since) };
  },

  async outcomeOfRefused({ id, signedTransaction = "{}" }) {
    const { until }: SignedTransfer = JSON.parse(signedTransaction);
    // First the clock: what arrives between the two answers must not be missed.
    const isOver = (await client.now()) > until;
    const result = await client.findResult(id);
    if (result) return result === "SUCCESS" ? "arrived" : "over";
    return isOver ? "over" : "open";
  },

  onSettled: client.forget,
});
