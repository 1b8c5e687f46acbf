import { Refusal } from "./payments";

/** Surely not sent: it costs more now than the person has agreed to. `withinFee` asks them again. */
export class FeeHasRisen extends Refusal {
  constructor(
    /** The whole fee now: decimal text in the chain's own coin. */
    readonly fee: string,
  ) {
    super(`The fee is ${fee} now`);
  }
}

/** Surely not sent: the person has said no to a new fee, and nobody has to tell them. */
export class Declined extends Refusal {}

/** Prices move while a person reads: up to twice the fee shown is still that fee. Who was shown none has agreed to none. */
export const isFeeAgreed = (fee: bigint, shown: bigint | undefined) => shown !== undefined && fee <= 2n * shown;

/** What the person has to hear of in words of its own: the new fee, or why nothing was sent. */
export const mustReachUser = (error: unknown): error is Refusal =>
  error instanceof FeeHasRisen || (error instanceof Refusal && error.reason !== undefined);
