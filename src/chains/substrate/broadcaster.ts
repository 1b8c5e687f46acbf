import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import type { Broadcaster, Outcome } from "~/wallet/paymentTypes";
import type { SubstrateClient } from "./client";
import { findTransfer, type SignedTransfer } from "./transferOutcome";

/** A transfer that is younger than this has hardly had a chance to get into a block. */
const YOUNG = 5000;
/** Nodes know for about this long what an account held after a block. Without that, they have to hand over all blocks. */
const REMEMBERED = 20 * 60_000;

/** What the service of a Substrate chain brings along. */
export interface SubstrateChain {
  /** Where each network has a chain of its own. */
  network?: Network;
  client: SubstrateClient;
  /** Of the chain's coin. */
  decimals(): Promise<number>;
  /** What the chain's explorer knows of a transfer. */
  lookUp(hash: string): Promise<Outcome | undefined>;
}

/** How a Substrate chain takes payments. */
export const broadcasterOf = ({ network, client, decimals, lookUp }: SubstrateChain): Broadcaster => ({
  network,

  broadcast: ({ signedTransaction = "{}" }) => client.submit(JSON.parse(signedTransaction).bytes),

  async outcomeOf({ id, from, createdTime, signedTransaction }) {
    // This device's clock may have been set back.
    const age = Math.abs(Date.now() - createdTime);
    const listed = age > REMEMBERED || !signedTransaction ? await lookUp(id) : undefined;
    if (listed || !signedTransaction) return listed;

    const signed: SignedTransfer = JSON.parse(signedTransaction);
    const found = await findTransfer(client, from, signed);
    if (found === "over") return { status: "failed" };
    if (found !== "open") {
      const fee = found.fee === undefined ? undefined : formatBigNumber(found.fee, await decimals());
      return { status: found.isSuccess ? "successful" : "failed", blockTime: found.time, fee };
    }
    // The network may have forgotten it, or never heard of it.
    if (age > YOUNG) await client.submit(signed.bytes).catch(() => {});
  },

  async outcomeOfRefused({ from, signedTransaction = "{}" }) {
    const found = await findTransfer(client, from, JSON.parse(signedTransaction));
    if (typeof found === "string") return found;
    return found.isSuccess ? "arrived" : "over";
  },

  onSettled: client.forget,
});
