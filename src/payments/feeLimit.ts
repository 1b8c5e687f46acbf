import { Refusal } from "./refusal";

/** Nothing was sent: the fee is higher now than the user has agreed to. `withinFee` asks them again. */
export class FeeHasRisen extends Refusal {
  constructor(
    /** The new fee: decimal text in the chain's own coin. */
    readonly fee: string,
  ) {
    super(`The fee is ${fee} now`);
  }
}

/** Nothing was sent: the user has declined a new fee or a risk, and needs no error message. */
export class Declined extends Refusal {}

/** Prices move while the user reads: up to twice the shown fee counts as agreed. */
export const feeLimitOf = (shown: bigint) => 2n * shown;

/** The shown fee that has this limit, rounded up. */
export const shownFeeFor = (limit: bigint) => (limit + 1n) / 2n;

/** No shown fee, no agreement. */
export const isFeeAgreed = (fee: bigint, shown: bigint | undefined) => shown !== undefined && fee <= feeLimitOf(shown);

/** Errors that the screen handles itself: a new fee to confirm, or the reason why nothing was sent. */
export const mustReachUser = (error: unknown): error is Refusal =>
  error instanceof FeeHasRisen || (error instanceof Refusal && error.reason !== undefined);
