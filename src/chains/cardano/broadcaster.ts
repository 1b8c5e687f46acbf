import { hex } from "@scure/base";
import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import type { PaymentBroadcaster } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import type { AdaTransaction, CardanoClient } from "./client";
import { CARDANO_CONSTANTS } from "./constants";
import { findSpendable, nameOf, type SignedTransfer } from "./pendingTransfers";

const detailsOf = ({ fees, block_time }: AdaTransaction) => ({
  blockTime: block_time * 1000,
  fee: formatBigNumber(fees, CARDANO_CONSTANTS.DECIMAL_PLACES_IN_ADA),
});

/** A transfer that is younger than this has hardly had a chance to get into a block. */
const YOUNG = 5000;
/** Nodes may lag: a transfer counts as expired only so long after its validity, or after it has lost an input. */
const LONGEST_LAG = { slots: 600, ms: 3 * 60_000 };
const HISTORY_PAGE = 100;

/** Since when an input of a transfer has been spent by another one, by id. */
const inputsSpentSince = new Map<string, number>();

/** What `payments/submitAndFollow.ts` needs to send and follow a payment on Cardano. `wallet` is named by its EVM address. */
export function broadcasterOf(client: CardanoClient, network: Network, wallet: string): PaymentBroadcaster {
  /** True when another transfer has spent an input for some minutes already. */
  async function hasLostInputs(id: string, own: string) {
    client.forget();
    const { alive } = await findSpendable(client, wallet, own);
    if (alive.includes(id)) inputsSpentSince.delete(id);
    else if (!inputsSpentSince.has(id)) inputsSpentSince.set(id, Date.now());
    return Date.now() - (inputsSpentSince.get(id) ?? Date.now()) > LONGEST_LAG.ms;
  }

  return {
    network,
    isReplacing: true,

    broadcast: ({ signedTransaction = "{}" }) => client.submitTx(hex.decode(JSON.parse(signedTransaction).bytes)),

    async findingOf({ id, from, createdTime, signedTransaction }) {
      const found = await client.getAdaTransaction(id);
      if (found) return { status: "successful", ...detailsOf(found) };
      // Without a sign: the device's clock may have been set back.
      if (!signedTransaction || Math.abs(Date.now() - createdTime) < YOUNG) return "pending";
      const signed: SignedTransfer = JSON.parse(signedTransaction);
      const { slot } = await client.latestBlock();
      if (slot > signed.lastSlot + LONGEST_LAG.slots || (await hasLostInputs(id, from))) return "expired";
      // Send it again: the network may have dropped it, or never received it.
      await client.submitTx(hex.decode(signed.bytes)).catch(() => {});
      return "pending";
    },

    async readHistory({ id, from, signedTransaction = "{}" }, page) {
      const { height }: SignedTransfer = JSON.parse(signedTransaction);
      const rows = await client.transactionsOf(from, { count: HISTORY_PAGE, page, order: "desc" });
      const isListed = rows.some(({ tx_hash }) => tx_hash === id);
      const listed = isListed ? await attempt(() => client.getAdaTransaction(id)) : undefined;
      return {
        entries: rows.map(({ tx_hash }) => ({
          id: tx_hash,
          status: "successful",
          ...(tx_hash === id && listed && detailsOf(listed)),
        })),
        reachesBack: rows.some(({ block_height }) => block_height <= height),
      };
    },

    async findingOfLost({ id, from, signedTransaction = "{}" }) {
      const { lastSlot, spent }: SignedTransfer = JSON.parse(signedTransaction);
      client.forget();
      const [{ slot }, { settled, expected }] = await Promise.all([
        client.latestBlock(),
        findSpendable(client, wallet, from),
      ]);
      const free = new Set([...settled, ...expected].map(nameOf));
      // Asked last, or a payment that arrives between the questions would count as over.
      if (await client.getAdaTransaction(id)) return { status: "successful" };
      return slot <= lastSlot && spent.every((input) => free.has(input)) ? "pending" : "expired";
    },

    onSettled: client.forget,
  };
}
