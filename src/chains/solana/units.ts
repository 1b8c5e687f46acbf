/*
 * Converts SOL to lamports and back: with 9 decimals, "1.5" SOL is 1500000000 lamports.
 */
import { formatBigNumber, toUnits } from "~/core/amounts";

const DECIMALS = 9;

export const toLamports = (amount: string) => toUnits(amount, DECIMALS);

/** Lamports to SOL. */
export const formatBigNativeValue = (lamports: bigint | number | string) => formatBigNumber(lamports, DECIMALS);
