import type { Network } from "~/chains/catalogue/types";
import { formatBigNumber } from "~/core/amounts";
import { type Carrier, Refusal } from "~/wallet/payments";
import { type SolanaClient, SolanaError } from "./client";
import { SOL_MINIMUM_ACCOUNT_BALANCE } from "./constants";

/** What is kept of a signed transfer until the chain has decided. */
export interface SignedTransfer {
  /** As it is sent, in base 64. */
  bytes: string;
  /** Above this height no block may hold it. */
  until: number;
}

/** Whoever answers may be behind the chain. Only after this long is a transfer given up. */
const PATIENCE = 3 * 60_000;
/** The same in blocks. */
const SPARE_BLOCKS = 150;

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

/** How Solana takes payments. */
export const carrierOf = (client: SolanaClient, network: Network): Carrier => ({
  network,

  async offer({ signedTransaction = "{}" }) {
    try {
      await client.send(JSON.parse(signedTransaction).bytes);
    } catch (error) {
      const isTaken = error instanceof SolanaError && error.reason === "AlreadyProcessed";
      if (!isTaken) throw refusalIn(error) ?? error;
    }
  },

  async outcomeOf({ id, createdTime, signedTransaction }) {
    const signed: SignedTransfer | undefined = signedTransaction && JSON.parse(signedTransaction);
    const status = await client.statusOf(id);
    if (status) {
      if (status.confirmationStatus !== "finalized") return undefined;
      const found = await client.transactionOf(id).catch(() => null);
      return {
        status: status.err ? "failed" : "successful",
        ...(found?.blockTime && { blockTime: found.blockTime * 1000 }),
        ...(found?.meta && { fee: formatBigNumber(found.meta.fee, 9) }),
      };
    }
    if (!signed) return undefined;
    // The chain's height decides, and is asked only when by this device's clock it may be time.
    const isOld = Date.now() - createdTime > PATIENCE;
    if (isOld && (await client.height()) > signed.until + SPARE_BLOCKS) return { status: "failed" };
    // The network may have forgotten it, or never heard of it.
    await client.send(signed.bytes).catch(() => {});
  },

  onSettled: client.forget,
});
