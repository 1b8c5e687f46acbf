import { hex } from "@scure/base";
import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import type { Carrier } from "~/wallet/payments";
import type { CardanoClient } from "./client";
import { CARDANO_CONSTANTS } from "./constants";
import { nameOf, openTransfers, type SignedTransfer } from "./openTransfers";

/** A transfer that is younger than this has hardly had a chance to get into a block. */
const YOUNG = 5000;
/** Whoever answers may be behind the ledger. Only after this long is a transfer given up, in slots or in milliseconds. */
const PATIENCE = { slots: 600, ms: 3 * 60_000 };

/** Since when a transfer has been without one of its inputs, by id. */
const robbedSince = new Map<string, number>();

/** How Cardano takes the payments of a wallet, which is named by its EVM address. */
export function carrierOf(client: CardanoClient, network: Network, wallet: string): Carrier {
  /** True when something else has spent what the transfer wants to spend, and for minutes nobody has known it. */
  async function isRobbed(id: string, own: string, { spent }: SignedTransfer) {
    client.forget();
    const listed = await client.utxosOf(own);
    const expected = openTransfers(wallet).flatMap(({ change }) => change);
    const there = new Set([...listed, ...expected].map(nameOf));
    if (spent.every((input) => there.has(input))) robbedSince.delete(id);
    else if (!robbedSince.has(id)) robbedSince.set(id, Date.now());
    return Date.now() - (robbedSince.get(id) ?? Date.now()) > PATIENCE.ms;
  }

  return {
    network,

    offer: ({ signedTransaction = "{}" }) => client.submit(hex.decode(JSON.parse(signedTransaction).bytes)),

    async outcomeOf({ id, from, createdTime, signedTransaction }) {
      const found = await client.transaction(id);
      if (found) {
        const fee = formatBigNumber(found.fees, CARDANO_CONSTANTS.DECIMAL_PLACES_IN_ADA);
        return { status: "successful", blockTime: found.block_time * 1000, fee };
      }
      if (!signedTransaction || Date.now() - createdTime < YOUNG) return undefined;
      const signed: SignedTransfer = JSON.parse(signedTransaction);
      const isOver = (await client.latestSlot()) > signed.lastSlot + PATIENCE.slots;
      if (isOver || (await isRobbed(id, from, signed))) return { status: "failed" };
      // The network may have forgotten it, or never heard of it.
      await client.submit(hex.decode(signed.bytes)).catch(() => {});
    },

    onSettled: client.forget,
  };
}
