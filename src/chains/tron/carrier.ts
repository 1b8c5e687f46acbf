import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import type { Carrier } from "~/wallet/payments";
import type { SignedTransaction, TronClient } from "./client";

/** What is kept of a signed transfer until the chain has decided. */
export interface SignedTransfer {
  transaction: SignedTransaction;
  /** After this no block may hold it, in the chain's milliseconds. */
  until: number;
}

/** Whoever answers may be behind the chain. Only after this long is a transfer given up. */
const PATIENCE = 3 * 60_000;

/** How Tron takes payments. */
export const carrierOf = (client: TronClient, network: Network): Carrier => ({
  network,

  offer: ({ signedTransaction = "{}" }) => client.broadcast(JSON.parse(signedTransaction).transaction),

  async outcomeOf({ id, createdTime, signedTransaction }) {
    const signed: SignedTransfer | undefined = signedTransaction && JSON.parse(signedTransaction);
    const [info, result] = await Promise.all([client.findInfo(id), client.findResult(id)]);
    if (info && result) {
      const status = result === "SUCCESS" ? "successful" : "failed";
      return { status, blockTime: info.blockTimeStamp, fee: formatBigNumber(info.fee ?? 0, 6) };
    }
    if (info || result || !signed) return undefined;
    // The chain's clock decides, and is asked only when by this device's clock it may be time.
    const isOld = Date.now() - createdTime > PATIENCE;
    if (isOld && (await client.now()) > signed.until + PATIENCE) return { status: "failed" };
    // The network may have forgotten it, or never heard of it.
    await client.broadcast(signed.transaction).catch(() => {});
  },

  onSettled: client.forget,
});
