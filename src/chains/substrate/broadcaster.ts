import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import { firstAnswer } from "~/core/async";
import { attempt } from "~/platform/attempt";
import type { Broadcaster, Outcome } from "~/wallet/paymentTypes";
import type { SubstrateClient } from "./client";
import { findTransfer, type SignedTransfer } from "./transferOutcome";

/** A transfer that is younger than this has hardly had a chance to get into a block. */
const YOUNG = 5000;
/**
 * For about this long nodes keep the state after each block, by which `findTransfer` finds a transfer. After that the
 * explorer is asked.
 */
const REMEMBERED = 20 * 60_000;

/** What differs between the Substrate chains. */
export interface SubstrateChain {
  /** Set when each network has a chain of its own. */
  network?: Network;
  client: SubstrateClient;
  /** Of the chain's coin. */
  decimals(): Promise<number>;
  /** A transfer's outcome according to the chain's explorer. */
  lookUp(hash: string): Promise<Outcome | undefined>;
}

/** What `wallet/payments.ts` needs to send and follow a payment on a Substrate chain. */
export const broadcasterOf = ({ network, client, decimals, lookUp }: SubstrateChain): Broadcaster => ({
  network,

  broadcast: ({ signedTransaction = "{}" }) => client.submit(JSON.parse(signedTransaction).bytes),

  async outcomeOf({ id, from, createdTime, signedTransaction }) {
    // Without a sign: the device's clock may have been set back.
    const age = Math.abs(Date.now() - createdTime);
    const listed = age > REMEMBERED || !signedTransaction ? await lookUp(id) : undefined;
    if (listed?.status === "successful" || !signedTransaction) return listed;

    const signed: SignedTransfer = JSON.parse(signedTransaction);
    const search = () => findTransfer(client, from, signed);
    // A failure that the explorer reports counts only where the node has forgotten the block.
    const found = listed ? await attempt(search) : await search();
    if (!found) return listed;
    if (found === "over") return { status: "failed" };
    if (found !== "open") {
      const fee = found.fee === undefined ? undefined : formatBigNumber(found.fee, await decimals());
      return { status: found.isSuccess ? "successful" : "failed", blockTime: found.time, fee };
    }
    // Send it again: the network may have dropped it, or never received it.
    if (age > YOUNG) await client.submit(signed.bytes).catch(() => {});
  },

  async outcomeOfLost({ id, from, signedTransaction = "{}" }) {
    const search = async () => {
      const found = await findTransfer(client, from, JSON.parse(signedTransaction));
      if (typeof found === "string") return found;
      return found.isSuccess ? "arrived" : "over";
    };
    // Where the node does not answer, the explorer may.
    const look = async () => ((await lookUp(id))?.status === "successful" ? "arrived" : undefined);
    const state = await firstAnswer([attempt(search), attempt(look)]);
    if (!state) throw new Error("Nobody tells what has become of it");
    return state;
  },

  onSettled: client.forget,
});
