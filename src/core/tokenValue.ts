import { formatBigNumber } from "./amounts";
import { ChainIds, NonEVMChainId } from "./chainIds";

const coins: Partial<Record<number, number>> = {
  [NonEVMChainId.SOL]: 9,
  [NonEVMChainId.ADA]: 6,
  [NonEVMChainId.TRON]: 6,
  [NonEVMChainId.DOT]: 10,
  // Sui, which only dormant code knows
  [-5]: 9,
};

/** Decimal places of a chain's native coin; 18 wherever nothing else is known. */
export const getNativeTokenDecimals = (chainId: number): number => coins[chainId] ?? 18;

// Agreed names that nothing in the app calls

export const NativeTokenDecimal: Record<number, number> = Object.fromEntries(
  Object.values(ChainIds)
    .filter((id) => typeof id === "number")
    .map((id) => [id, getNativeTokenDecimals(id)]),
);

/** An amount of one coin or token: whole base units of any size, and where the point goes. */
export class TokenValue {
  private constructor(
    readonly raw: string,
    readonly decimals: number,
  ) {}

  /** The amount in base units: its digits, or anything whose text they are. */
  static from(raw: string | bigint | { toString(): string }, decimals: number) {
    return new TokenValue(String(raw), decimals);
  }

  toHuman(): string {
    return formatBigNumber(this.raw, this.decimals);
  }
}
