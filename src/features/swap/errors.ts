import type { MarketType } from "~/chains/catalogue/swapMarkets";
import type { ErrorCode, SwapQuoteFailure } from "./types";

/** Why there is no route. */
export class SwapError extends Error {
  constructor(
    readonly code: ErrorCode,
    message: string,
  ) {
    super(message);
  }
}

const kind = (code: ErrorCode, text: string) =>
  class extends SwapError {
    constructor(message = text) {
      super(code, message);
    }
  };

export const NoRoute = kind("NoRoute", "Don't have route to swap");
export const ChainNotSupportSwap = kind("ChainNotSupportSwap", "Chain not support swap");
export const SlippageTooLow = kind("SlippageTooLow", "Slippage too low");
export const SlippageTooHigh = kind("SlippageTooHigh", "SlippageTooHigh");
export const DuplicateToken = kind("Duplicate Token", "Token swap and receive are the same");
export const Timeout = kind("Timeout", "Timeout get quote");

export const failureOf = (type: MarketType, { code, message }: SwapError): SwapQuoteFailure => ({
  type,
  errorCode: code,
  message,
});
