import { expect, test } from "vitest";
import type { TokenListToken } from "~/data/tokens/tokenList";
import type { SwapQuote } from "~/features/swap/types";
import { feeText, leastReceived, rateText } from "./routeTexts";

const usdt = { symbol: "usdt", decimals: 6 } as TokenListToken;
const route = { amountReturned: "3200000001", price: 3200.000001, invertPrice: 0.000312499 };

test("a route's figures", () => {
  const quote = route as SwapQuote;
  expect(leastReceived(quote, usdt, 0.07)).toBe("3197.76");
  expect(rateText(quote, { from: "eth", to: "usdt" }, false)).toBe("1 ETH ~ 3,200 USDT");
  expect(rateText(quote, { from: "eth", to: "usdt" }, true)).toBe("1 USDT ~ 0.0003125 ETH");
  const coin = { symbol: "ETH", decimals: 18 } as TokenListToken;
  expect(feeText(0n, undefined, coin)).toBe("–");
  expect(feeText(1_234_567_800_000_000n, "3.95", coin)).toBe("0.001235 ETH (~$3.95)");
});
