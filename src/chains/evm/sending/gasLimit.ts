/** The least gas added on top of an estimate. */
export const DEFAULT_GAS_LIMIT_MARGIN = 20000;

const withMargin = (gas: bigint, percent: bigint) => {
  const margin = (gas * percent) / 100n;
  const least = BigInt(DEFAULT_GAS_LIMIT_MARGIN);
  return gas + (margin > least ? margin : least);
};

/** An estimate is only that: the limit sent with a transaction leaves room. */
export const calculateEtherGasMargin = (gas: bigint) => withMargin(gas, 25n);
export const calculateEtherGasMarginForBetting = (gas: bigint) => withMargin(gas, 20n);

/** With so little gas no contract can run. */
export const PLAIN_PAYMENT = 21_000n;

/** A plain payment always takes the same gas. A contract call may take more by the time it is in a block. */
export const withGasMargin = (gas: bigint) => (gas === PLAIN_PAYMENT ? gas : calculateEtherGasMargin(gas));
