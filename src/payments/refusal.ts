/**
 * Not sent, and it is known why: funds, fee, the chain's rules. After a broadcast, any other error leaves open whether it
 * was sent. A node may also name a reason and send it all the same: `lostPayments.ts` takes care of that.
 */
export class Refusal extends Error {
  constructor(
    message: string,
    /** What to tell the user. Without it they read the general text. */
    readonly reason?: RefusalReason,
  ) {
    super(message);
  }
}

/** The key of a text, and the values of its placeholders. */
export type RefusalReason =
  | {
      message:
        | "sendTokenScreen.noQuote"
        | "sendTokenScreen.earlierHasArrived"
        | "sendTokenScreen.earlierMayArrive"
        | "notNFTOwner";
      context: Record<string, never>;
    }
  | { message: "minimumTransferForRent"; context: { minimumAmount: string } };

/** What the chain services answer to a payment. Null, or an empty hash with the reason: it was surely not sent. */
export type SendResult = { transactionHash: string; error?: RefusalReason } | null;

/** The hash of a payment that may arrive. Throws when it was surely not sent. */
export function hashOf(result: SendResult): string {
  if (!result?.transactionHash) throw new Refusal("Nothing was sent", result?.error);
  return result.transactionHash;
}
