import { useEffect, useState } from "react";
import { compareChecksumAddress } from "~/core/evmAddress";
import type { TokenListToken } from "~/data/tokens/tokenList";

/** What the user has entered for a swap through the router. */
export interface SwapFormState {
  from?: TokenListToken;
  to?: TokenListToken;
  /** In whole tokens. */
  inAmount?: string;
  /** In percent. */
  slippage?: number;
  /** In minutes. */
  expiry?: number;
  saveGas?: boolean;
}

export const isSameToken = (a?: { address: string }, b?: { address: string }) =>
  a !== undefined &&
  b !== undefined &&
  (a.address.toLowerCase() === b.address.toLowerCase() || compareChecksumAddress(a.address, b.address));

/** A value once it has stayed the same for a while. */
export function useSettled<Value>(value: Value, ms: number): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), ms);
    return () => clearTimeout(timer);
  }, [value, ms]);
  return settled;
}
