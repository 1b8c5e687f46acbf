import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import type { Outcome, PaymentBroadcaster } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { SubstrateClient } from "./client";
import { findTransfer, type SignedTransfer } from "./transferOutcome";

/** A transfer that is younger than this has hardly had a chance to get into a block. */
const YOUNG = 5000;
/** For about this long nodes keep the state after each block, by which `findTransfer` finds a transfer. */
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

/** What `payments/submitAndFollow.ts` needs to send and follow a payment on a Substrate chain. */
export const broadcasterOf = ({ network, client, decimals, lookUp }: SubstrateChain): PaymentBroadcaster => ({
  network,

  broadcast: ({ signedTransaction = "{}" }) => client.submit(JSON.parse(signedTransaction).bytes),

  async findingOf({ id, from, createdTime, signedTransaction }) {
    if (!signedTransaction) return (await lookUp(id)) ?? "pending";
    const signed: SignedTransfer = JSON.parse(signedTransaction);
    // Without a sign: the device's clock may have been set back.
    const age = Math.abs(Date.now() - createdTime);
    const found = await attempt(() => findTransfer(client, from, signed));
    if (!found) return age > REMEMBERED ? "forgotten" : "pending";
    if (found !== "pending") {
      const fee = found.fee === undefined ? undefined : formatBigNumber(found.fee, await decimals());
      const end = { ...found, fee };
      return end.status === "successful" ? end : { unconfirmed: end };
    }
    // Send it again: the network may have dropped it, or never received it.
    if (age > YOUNG) await client.submit(signed.bytes).catch(() => {});
    return "pending";
  },

  /** The explorer tells of single transfers alone, so it never proves that one is missing. */
  async readHistory({ id }) {
    const listed = await lookUp(id);
    return { entries: listed ? [{ id, ...listed }] : [], reachesBack: false };
  },

  async findingOfLost({ from, signedTransaction = "{}" }) {
    const found = await findTransfer(client, from, JSON.parse(signedTransaction));
    return found === "pending" ? found : { status: found.status };
  },

  onSettled: client.forget,
});
