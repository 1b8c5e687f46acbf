import type { PublicClient } from "viem";
import { answersWithin, firstAnswer, withTimeout } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import { attempt } from "~/platform/attempt";
import { otherProviders } from "./chooseEndpoint";
import type { EvmProvider } from "./provider";

/** How long a payment waits for the price of a second endpoint. */
const SECOND_OPINION_MS = 1500;
/** The same for all others, when the first two disagree. */
const MORE_OPINIONS_MS = 300;

const prices = new ShortCache<bigint>();

/**
 * The price to offer for each unit of gas, in wei. On chains with a fee market it is an eighth above the last block's,
 * since the next block may be dearer. Where two endpoints differ by more than double, the middle one of all counts: no single one
 * can drive the price up, or keep payments waiting with too low a one. If there are only two, it is at most twice the second's.
 */
export function readGasPrice(provider: EvmProvider): Promise<bigint> {
  return prices.get(provider.url, async () => {
    const client = await provider.client();
    const asked = otherProviders(provider.chainId, provider.url).map((other) =>
      attempt(async () => (await other.client()).getGasPrice()),
    );
    const [price, isMarket, second = price] = await Promise.all([
      client.getGasPrice(),
      hasFeeMarket(client),
      withTimeout(SECOND_OPINION_MS, firstAnswer(asked), undefined),
    ]);
    const withMargin = (known: bigint) => (isMarket ? known + known / 8n : known);
    if (price > 2n * second || second > 2n * price) {
      const all = [price, ...(await answersWithin(MORE_OPINIONS_MS, asked))].sort((a, b) => (a < b ? -1 : 1));
      if (all.length > 2) return withMargin(all[all.length >> 1] as bigint);
    }
    const offered = withMargin(price);
    return second && offered > 2n * second ? 2n * second : offered;
  });
}

const hasFeeMarket = async (client: PublicClient) => (await client.getBlock()).baseFeePerGas != null;
